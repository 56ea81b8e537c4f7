// Counter-Strike's two platforms, whose links rest on the user's Steam account.
import { useState } from 'react'
import { GAMERS_CLUB } from '#comum/enderecos.ts'
import { useConta } from '../../../lib/conexoes/useConta.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { murelApp } from '../../../ponte.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { EmblemaFaceit } from '../../perfil/selos/Emblemas.tsx'
import { Acoes, Cartao, Dica, Link, Nota, Pedido, PelaSeguranca, Vinculada } from './pecas.tsx'

const A_CADA_HORA = 'O nível é atualizado automaticamente a cada hora.'

/**
 * Makes no request and does not know whether a Steam account is linked: it only leads to the
 * security tab.
 */
export const ConexaoSteam = () => (
  <Cartao site="steam" marca="STEAM" titulo="Conta Steam">
    <PelaSeguranca>Vincule sua conta na aba Segurança para identificar seu perfil e mostrar seus jogos.</PelaSeguranca>
  </Cartao>
)

/**
 * The FACEIT card. Nothing is typed here, as the service looks the account up by the linked Steam,
 * so `faceitVincular` takes no argument. The body goes through the cases in order: not loaded, no
 * Steam, linked, integration off, ready to link.
 */
export function FaceitConnection() {
  const api = useApi()
  const { conta, setConta, ocupado, mensagem, fazer } = useConta(api.faceitStatus)

  async function vincular() {
    // The reply is itself a full status, so it replaces `conta` and the card changes without a
    // second read.
    setConta(await api.faceitVincular())
    return 'Conta da FACEIT vinculada! Ligue o selo no Perfil para mostrar o nível.'
  }

  async function desvincular() {
    await api.faceitDesvincular()
    // Edits the local copy instead of reading the status again. The spread keeps `steam` and
    // `disponivel`, so the body goes back to the link button and not to the notice asking for
    // Steam.
    if (conta) setConta({ ...conta, vinculada: false, apelido: null, nivel: null, elo: null })
  }

  function corpo() {
    // Without a status, an existing message takes the place of the loading note; after a failed
    // first read the card would otherwise say it is still loading beside the error.
    if (!conta) return !mensagem && <Nota>Carregando…</Nota>
    const { steam, vinculada, disponivel, apelido, nivel, elo } = conta
    if (!steam) {
      return (
        <PelaSeguranca>
          A conta da FACEIT é encontrada pela sua Steam. Vincule a Steam primeiro, na aba Segurança.
        </PelaSeguranca>
      )
    }
    // Tested before `disponivel`, so an existing link can be seen and ended even where the
    // integration is off. With level 7 and 1500 of elo the text after the name is " · Nível 7 —
    // 1500 de elo"; with no level, the emblem and the whole text are left out, elo included.
    if (vinculada) {
      return (
        <Vinculada
          nome={apelido ?? 'FACEIT'}
          emblema={nivel ? <EmblemaFaceit nivel={nivel} tamanho={22} /> : null}
          dica={A_CADA_HORA}
          ocupado={ocupado}
          onDesvincular={() => fazer(desvincular)}
        >
          {nivel ? ` · Nível ${nivel}${elo ? ` — ${elo} de elo` : ''}` : null}
        </Vinculada>
      )
    }
    if (!disponivel) return <Nota>A integração com a FACEIT ainda não está disponível neste servidor.</Nota>
    return (
      <>
        <Acoes>
          <Botao estilo="cheio" ocupado={ocupado} onClick={() => fazer(vincular)}>
            {ocupado ? 'Procurando…' : 'Vincular FACEIT'}
          </Botao>
        </Acoes>
        <Dica>
          Eu procuro a conta da FACEIT ligada à mesma Steam que está vinculada aqui e passo a ler o seu nível sozinho.
          Não precisa digitar nada.
        </Dica>
      </>
    )
  }

  return (
    <Cartao site="faceit" marca="FACEIT" titulo="FACEIT" ocupado={ocupado} mensagem={mensagem}>
      {corpo()}
    </Cartao>
  )
}

/**
 * The Gamers Club card. Unlike FACEIT it needs the link to the user's profile, and the service
 * then compares the Steam account found there with the one linked here.
 */
export function GamersClubConnection() {
  const api = useApi()
  const { conta, setConta, ocupado, mensagem, fazer } = useConta(api.gcStatus)
  const [perfil, setPerfil] = useState('')

  async function vincular() {
    // The text goes out as typed; the form only asks that it is not blank, and leaves judging the
    // link to the service.
    setConta(await api.gcVincular(perfil))
    // Comes after the reply, so a refused link stays in the field.
    setPerfil('')
    return 'Conta da GC vinculada! Ligue o selo no Perfil para mostrar o nível.'
  }

  async function desvincular() {
    await api.gcDesvincular()
    // Clears `id` along with the name, because the linked view builds a name from it when
    // `apelido` is null.
    if (conta) setConta({ ...conta, vinculada: false, id: null, apelido: null, nivel: null })
  }

  function corpo() {
    if (!conta) return !mensagem && <Nota>Carregando…</Nota>
    const { steam, vinculada, id, apelido, nivel } = conta
    if (!steam) {
      return (
        <PelaSeguranca>
          A conta da GC é conferida pela sua Steam. Vincule a Steam primeiro, na aba Segurança.
        </PelaSeguranca>
      )
    }
    // With no `apelido` and an id of 123 the name shown is "player/123". A missing level is said
    // in words, as an account may be linked without having one.
    if (vinculada) {
      return (
        <Vinculada
          nome={apelido ?? `player/${id ?? ''}`}
          dica={A_CADA_HORA}
          ocupado={ocupado}
          onDesvincular={() => fazer(desvincular)}
        >
          {` · ${nivel ? `Nível ${nivel}` : 'sem nível nesta temporada'}`}
        </Vinculada>
      )
    }
    return (
      <>
        <Pedido
          aria-label="Link do seu perfil na Gamers Club"
          placeholder={`${new URL(GAMERS_CLUB).host}/player/123456`}
          value={perfil}
          botao={ocupado ? 'Conferindo…' : 'Vincular'}
          pronto={perfil.trim() !== ''}
          ocupado={ocupado}
          onMudar={setPerfil}
          onEnviar={() => fazer(vincular)}
        />
        <Dica>
          Na GC, abra o seu perfil e copie o link.{' '}
          <Link onClick={() => murelApp.openExternal(GAMERS_CLUB).catch(() => {})}>Abrir a Gamers Club ↗</Link> Eu
          confiro que a Steam de lá é a sua e passo a ler o seu nível sozinho.
        </Dica>
      </>
    )
  }

  return (
    <Cartao site="gc" marca="GC" titulo="Gamers Club" ocupado={ocupado} mensagem={mensagem}>
      {corpo()}
    </Cartao>
  )
}
