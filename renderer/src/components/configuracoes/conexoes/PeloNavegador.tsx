/*
 * Draws the cards of the accounts that are authorised in the browser: Spotify, Twitch and YouTube.
 * One component serves the three, with texts taken from `PLATAFORMAS` and behaviour from an
 * authorisation object made for each card. That object holds the state in a store; the card reads
 * it from there, and its buttons call the object's methods directly.
 */
import { type ReactNode, useEffect, useMemo } from 'react'
import { useStore } from 'zustand'
import type { StatusDaLigacao } from '#comum/tipos/conexoes.ts'
import { criarAutorizacao } from '../../../lib/conexoes/autorizacao.ts'
import { PLATAFORMAS, type Site } from '../../../lib/conexoes/plataformas.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { IconMusic } from '../../icons/index.ts'
import { Acoes, Cartao, Dica, Link, Nota, Pilula } from './pecas.tsx'

/**
 * The channel's name serves as the text when there is one; `||` makes an empty name fall back to
 * "Vinculado" as well.
 */
function situacao({ linked, enabled, canal }: StatusDaLigacao): string {
  if (linked) return canal?.nome || 'Vinculado'
  return enabled ? 'Não vinculado' : 'Indisponível'
}

function PeloNavegador({ site, marca }: { site: Site; marca: ReactNode }) {
  const api = useApi()
  const plataforma = PLATAFORMAS[site]
  // Kept between renders, since the object owns the state of the sign-in: a new one on each render
  // would start over and run the effect below again.
  const autorizacao = useMemo(() => criarAutorizacao(api, plataforma), [api, plataforma])
  // What `iniciar` returns goes back to React as the cleanup, run when the card leaves the page or
  // the object is replaced.
  useEffect(() => autorizacao.iniciar(), [autorizacao])
  const { status, ocupado, esperando, erro, aviso } = useStore(autorizacao.estado)
  const { titulo, sub, texto, dica, avisos } = plataforma

  function corpo() {
    // After a failed first read the alert below speaks for itself, so the checking note gives way
    // to it.
    if (!status) return !erro && <Nota>Verificando conexão…</Nota>
    if (status.linked) {
      return (
        <Acoes>
          <Botao ocupado={ocupado} onClick={autorizacao.desvincular}>
            {ocupado ? 'Desvinculando…' : `Desvincular ${titulo}`}
          </Botao>
        </Acoes>
      )
    }
    if (status.enabled === false) return <Nota>{avisos.indisponivel}</Nota>
    // The button has two kinds of wait. `ocupado` covers a request under way and its label wins;
    // `esperando` covers the time the user spends in the browser, and only then is there a button
    // to give up.
    const parado = esperando ? 'Aguardando autorização…' : `Vincular ${titulo}`
    return (
      <Acoes>
        <Botao estilo="cheio" ocupado={ocupado || esperando} onClick={autorizacao.vincular}>
          {ocupado ? `Abrindo ${titulo}…` : parado}
        </Botao>
        {esperando ? (
          <Botao onClick={autorizacao.desistir}>{plataforma.desistir}</Botao>
        ) : (
          <Dica>A autorização abre no navegador.</Dica>
        )}
      </Acoes>
    )
  }

  // Left out until a status is known, so the card doesn't claim "not linked" before it has asked.
  const pilula = status && <Pilula ligada={status.linked} texto={situacao(status)} />
  return (
    <Cartao {...{ site, marca, titulo, sub, pilula, ocupado }}>
      <p>{texto}</p>
      {dica && <Dica>{dica}</Dica>}
      {corpo()}
      {esperando && <Nota>{avisos.esperando}</Nota>}
      {erro && (
        <Alerta aVista>
          {erro}{' '}
          <Link disabled={ocupado} onClick={autorizacao.conferir}>
            Verificar novamente
          </Link>
        </Alerta>
      )}
      {aviso && <Nota>{aviso}</Nota>}
    </Cartao>
  )
}

export const SpotifyConnection = () => <PeloNavegador site="spotify" marca={<IconMusic size={22} />} />

export const ConexaoAoVivo = ({ plataforma }: { plataforma: 'twitch' | 'youtube' }) => (
  <PeloNavegador site={plataforma} marca={plataforma === 'twitch' ? 'T' : '▶'} />
)
