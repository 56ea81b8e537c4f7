/*
 * Shows a person's games as tabs, with the panel of the current one below. Counter-Strike,
 * Valorant and League are drawn from the person's record and show a note when it has no data,
 * while any other tab goes to `PainelExtra` with the name and the `api`. The small readers of the
 * record serve both the panels and the choice of the first tab, so the two agree on what counts as
 * data.
 */
import { useState } from 'react'
import type { Api } from '../../../lib/api/index.ts'
import { ehSeloCs } from '../../../lib/jogos/ranksCs.ts'
import { resumoValorant } from '../../../lib/jogos/valorant.ts'
import { type PessoaDoCartao, ranksLolDoPerfil } from '../../../lib/perfil/ranks.ts'
import { Abas } from '../../base/controles/Abas.tsx'
import { IconTrofeu } from '../../icons/index.ts'
import { Secao } from '../cartao/Secao.tsx'
import { RankLol, RanksCs } from '../selos/Ranks.tsx'
import { type AbaDeJogo, abasExtras, JOGOS } from './abas.ts'
import { PainelExtra } from './PainelExtra.tsx'
import { LinhaDaConta, Marca, Nota } from './pecas.tsx'
import { EstatisticasValorant, PartidasValorant, RankValorant } from './Valorant.tsx'
import './JogosPerfil.css'

/**
 * `ranks` wins whenever it is present, even if empty: `ranks: []` beside a full `selos` gives no
 * ranks at all.
 */
const ranksCs = ({ ranks, selos }: PessoaDoCartao) => (ranks ?? selos ?? []).filter(ehSeloCs)

/**
 * A linked Riot account is enough without any rank, so an unranked player gets the panel and not
 * the note that asks to link.
 */
const valorantDe = ({ valorant }: PessoaDoCartao) => (resumoValorant(valorant) || valorant?.riotId ? valorant : null)

function PainelCs({ user }: { user: PessoaDoCartao }) {
  const ranks = ranksCs(user)
  if (ranks.length) return <RanksCs selos={ranks} />
  return (
    <Nota marca={<IconTrofeu size={24} />} titulo="Nenhum rank disponível">
      Os ranks de Premier, FACEIT e Gamers Club aparecem aqui quando há dados disponíveis.
    </Nota>
  )
}

function PainelValorant({ user }: { user: PessoaDoCartao }) {
  const valorant = valorantDe(user)
  if (!valorant) {
    return (
      <Nota
        marca={<Marca cor={JOGOS.valorant.cor}>V</Marca>}
        titulo="Seu próximo destaque"
        dica="Vincule em Configurações → Conexões"
      >
        Os dados competitivos de Valorant ainda não estão disponíveis no Murel.
      </Nota>
    )
  }
  // Also reached with a `riotId` alone, so the rank part may be handed a record that has no rank.
  return (
    <>
      <RankValorant rank={valorant} />
      <EstatisticasValorant estatisticas={valorant.estatisticas} />
      <PartidasValorant partidas={valorant.partidas} />
      {valorant.riotId && <LinhaDaConta rotulo="RIOT ID">{valorant.riotId}</LinhaDaConta>}
    </>
  )
}

function PainelLol({ user }: { user: PessoaDoCartao }) {
  // One rank for each queue, since `fila` is the key. With none, the note's title depends on
  // whether an account is linked, and its text on whether the season is known to have no ranked
  // games.
  const ranks = ranksLolDoPerfil(user)
  return (
    <>
      {ranks.map((rank) => (
        <RankLol key={rank.fila} rank={rank} />
      ))}
      {!ranks.length && (
        <Nota
          marca={<Marca cor={JOGOS.lol.cor}>L</Marca>}
          titulo={user.riotId ? 'Ranque não disponível' : 'Conta Riot não vinculada'}
        >
          {user.elo?.semRanqueada
            ? 'Sem ranqueadas nesta temporada.'
            : 'Solo/Duo e Flex aparecem quando há dados disponíveis.'}
        </Nota>
      )}
      {user.riotId && <LinhaDaConta rotulo="RIOT ID">{user.riotId}</LinhaDaConta>}
    </>
  )
}

/**
 * The first game with data, in this order. Somebody with a Valorant `riotId` and League ranks but
 * no Counter-Strike ones opens on 'valorant'; with no data at all it is 'cs2'.
 */
function primeiraAba(user: PessoaDoCartao): AbaDeJogo {
  if (ranksCs(user).length) return 'cs2'
  if (valorantDe(user)) return 'valorant'
  return ranksLolDoPerfil(user).length ? 'lol' : 'cs2'
}

/** A tab for each game, with all that is known of the person in it. A preview has no `api`. */
export function JogosPerfil({ user, api }: { user: PessoaDoCartao; api?: Api | undefined }) {
  // Worked out at mount only, so data that arrives later doesn't move the user to another tab.
  const [escolhida, setEscolhida] = useState(() => primeiraAba(user))
  // The choice itself stays in state when its tab goes away, and only the tab shown falls back to
  // CS2. If the game returns, so does its tab.
  const abas = [...Object.values(JOGOS), ...abasExtras(user)]
  // A tab goes away when its game is closed or unlinked.
  const { id: atual, nome } = abas.find(({ id }) => id === escolhida) ?? JOGOS.cs2

  // The three checks leave only the extra games' ids for the last line.
  function painel() {
    if (atual === 'cs2') return <PainelCs user={user} />
    if (atual === 'valorant') return <PainelValorant user={user} />
    if (atual === 'lol') return <PainelLol user={user} />
    return <PainelExtra jogo={atual} name={user.name} api={api} />
  }

  return (
    <Secao titulo="Jogos" nota="COMPETITIVO">
      <Abas
        className="pj-abas"
        rotulo="Jogos do perfil"
        atual={atual}
        onTrocar={setEscolhida}
        abas={abas.map(({ id, nome, marca, cor }) => ({
          id,
          rotulo: (
            <>
              <Marca cor={cor}>{marca}</Marca>
              {nome}
            </>
          ),
        }))}
      />
      <div className="pj-painel" role="tabpanel" aria-label={nome}>
        {painel()}
      </div>
    </Secao>
  )
}
