import { iconeCampeao } from '#comum/lol/enderecos.ts'
import type { JogadorDaRiot } from '#comum/lol/jogadores.ts'
import { type PartidaLolAoVivo, semTag } from '#comum/lol/partida.ts'
import { resumoDeElo } from '../../../../lib/jogos/elo.ts'
import { kda } from '../../../../lib/jogos/formato.ts'
import { jogadorAoVivo } from '../../../../lib/jogos/lol/rotas.ts'
import { campeaoPeloNome } from '../../../../lib/jogos/lol/tabela.ts'
import { pontosDeMaestria } from '../../../../lib/jogos/lol/textos.ts'
import { useTracker } from '../../../../lib/jogos/lol/useTracker.ts'
import { Imagem } from '../../../base/Imagem.tsx'
import { Elo, Fileira } from '../pecas.tsx'

const MAESTRIA_DE_MAIN = 100_000

/** Somebody of the service's roster, or, with only a champion's name, of the live game. */
export type NoCartao = Omit<JogadorDaRiot, 'championId'> & { championId?: number; campeaoNome?: string }

function Maestria({ maestria, campeao = 'campeão' }: { maestria: NoCartao['maestria']; campeao: string | undefined }) {
  const { nunca, pontos } = maestria ?? {}
  if (typeof pontos !== 'number' && !nunca) return null
  const tom = nunca ? 'novato' : (pontos ?? 0) >= MAESTRIA_DE_MAIN && 'main'
  return (
    <p className="lol-tom lolvivo-maestria" data-tom={tom || undefined}>
      {nunca ? `nunca jogou de ${campeao}` : `${pontosDeMaestria(pontos ?? 0)} de maestria`}
    </p>
  )
}

function Runas({ j: { runaPrincipal, arvores } }: { j: NoCartao }) {
  const nome = useTracker((t) => t.tabela?.runas[runaPrincipal ?? 0]?.nome)
  if (!runaPrincipal && !arvores?.length) return null
  return (
    <p className="lolvivo-runas">
      <Fileira ids={runaPrincipal ? [runaPrincipal] : []} tipo="runas" noJogo />
      <Fileira ids={arvores} tipo="estilos" noJogo />
      {nome}
    </p>
  )
}

interface Props {
  j: NoCartao
  aoVivo: PartidaLolAoVivo | null
  /** The match is the user's, not a friend's. */
  minha: boolean
  espelhado: boolean
}

export function Jogador({ j, aoVivo, minha, espelhado }: Props) {
  const tabela = useTracker((t) => t.tabela)
  const campeao = tabela?.campeoes[j.championId ?? 0] ?? campeaoPeloNome(tabela, j.campeaoNome)
  const vivo = jogadorAoVivo(j, aoVivo, tabela)
  const resumo = resumoDeElo(j.elo)
  // What a live game tells of somebody says nothing of their rank.
  const ranque = resumo ? <Elo resumo={resumo} /> : j.anonimo ? 'perfil oculto' : j.elo && 'sem ranqueada'
  const souEu = j.eu && minha
  return (
    <article
      className="kit-cartao lolvivo-jogador"
      data-eu={souEu || undefined}
      data-espelhado={espelhado || undefined}
      data-morto={vivo?.morto || undefined}
    >
      <div className="lolvivo-arte">
        <Imagem fontes={[campeao?.arte, j.championId !== undefined && iconeCampeao(j.championId)]} />
        <Fileira ids={j.feiticos} tipo="invocador" noJogo />
        {j.selva && <b>Selva</b>}
      </div>
      <div className="lolvivo-dados">
        <small className="rubrica lolvivo-lado">{j.aliado ? 'Aliado' : 'Inimigo'}</small>
        <p className="lolvivo-nome">
          <strong>{souEu ? 'Você' : j.anonimo ? 'anônimo' : (semTag(j.riotId) ?? '—')}</strong>{' '}
          {campeao?.nome ?? j.campeaoNome ?? `#${j.championId}`}
        </p>
        {ranque && <p>{ranque}</p>}
        {vivo && (
          <p className="lolvivo-placar">
            <b>{kda(vivo)}</b>{' '}
            <span>
              {vivo.cs} CS · nv {vivo.nivel}
              {vivo.morto && ' ·'}
            </span>
            {vivo.morto && ' '}
            {vivo.morto && <span className="lolvivo-volta">volta em {vivo.voltaEm}s</span>}
          </p>
        )}
        <Maestria maestria={j.maestria} campeao={campeao?.nome} />
        <Runas j={j} />
      </div>
    </article>
  )
}
