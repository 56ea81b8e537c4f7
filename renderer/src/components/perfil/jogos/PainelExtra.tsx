import type { Fortnite, PartidaPubg, Pubg, Robrun } from '#comum/tipos/ranques.ts'
import type { Api } from '../../../lib/api/index.ts'
import { num, quando } from '../../../lib/jogos/formato.ts'
import { resumoPubg } from '../../../lib/jogos/tiersPubg.ts'
import { useJogosPerfil } from '../../../lib/perfil/useJogosPerfil.ts'
import { tingido } from '../selos/tingido.ts'
import { EXTRAS, type JogoExtra } from './abas.ts'
import { BlocoComSelo, LinhaDaConta, Nota, Numeros } from './pecas.tsx'

export function RanquePubg({ ranque }: { ranque: Pubg['ranque'] }) {
  if (!ranque) return null
  const { casa, cor } = resumoPubg(ranque)
  return (
    <BlocoComSelo cor={cor} selo={casa.charAt(0)} acima={`RANQUEADA · ${ranque.modo ?? ''}`} titulo={casa}>
      {num(ranque.pontos)} pontos · {ranque.partidas} partidas · KDA {num(ranque.kda)} · {ranque.dano} de dano/partida
    </BlocoComSelo>
  )
}

function Partida({ partida: p }: { partida: PartidaPubg }) {
  const entreOsDez = p.colocacao !== undefined && p.colocacao >= 1 && p.colocacao <= 10
  const cor = p.venceu ? EXTRAS.pubg.cor : entreOsDez && 'var(--accent)'
  const colegas = p.squad?.map(({ nome }) => nome).join(', ')
  return (
    <li className="pj-partida" data-venceu={p.venceu || undefined} {...(cor && tingido(cor))}>
      <b className="pj-lugar">{p.venceu ? '🍗' : `#${p.colocacao || '–'}`}</b>
      <div>
        <b>{[p.mapa, p.modo, p.tipo === 'competitive' && 'Ranqueada'].filter(Boolean).join(' · ')}</b>
        <small>
          {p.abates} {p.abates === 1 ? 'abate' : 'abates'} · {p.dano} de dano{colegas && ` · com ${colegas}`}
        </small>
      </div>
      <small>{quando(p.em)}</small>
    </li>
  )
}

export function PartidasPubg({ partidas, limite = 5 }: { partidas: Pubg['partidas']; limite?: number }) {
  if (!partidas?.length) return null
  return (
    <ul className="pj-partidas">
      {partidas.slice(0, limite).map((partida) => (
        <Partida key={partida.id} partida={partida} />
      ))}
    </ul>
  )
}

function PubgPerfil({ pubg }: { pubg: Pubg }) {
  return (
    <>
      <RanquePubg ranque={pubg.ranque} />
      <PartidasPubg partidas={pubg.partidas} />
      {!pubg.partidas?.length && (
        <Nota>As partidas aparecem aqui assim que terminarem — e o resumo chega na DM pelo Placar do Murel.</Nota>
      )}
      <LinhaDaConta rotulo="PUBG">{pubg.apelido}</LinhaDaConta>
    </>
  )
}

function FortnitePerfil({ fortnite: { privada, stats, apelido } }: { fortnite: Fortnite }) {
  const geral = stats?.geral
  return (
    <>
      {privada && <Nota>As estatísticas dessa conta estão privadas no Fortnite.</Nota>}
      {geral && (
        <Numeros
          numeros={[
            [num(geral.vitorias), 'vitórias'],
            [num(geral.kd), 'K/D'],
            [`${num(geral.taxaVitoria)}%`, 'vitória'],
            [num(geral.partidas), 'partidas'],
            [num(geral.abates), 'abates'],
            stats.nivelPasse ? [stats.nivelPasse, 'nível do passe'] : [`${num(geral.horas)}h`, 'jogadas'],
          ]}
        />
      )}
      {!geral && !privada && <Nota>As estatísticas ainda não chegaram.</Nota>}
      <LinhaDaConta rotulo="EPIC">{apelido}</LinhaDaConta>
    </>
  )
}

function RobrunPerfil({ robrun: r }: { robrun: Robrun }) {
  return (
    <>
      <BlocoComSelo
        cor={EXTRAS.robrun.cor}
        selo="$"
        acima="DINHEIRO JÁ FEITO · ROB RUN"
        titulo={`$ ${num(r.dinheiro)}`}
      >
        {num(r.saques)} {r.saques === 1 ? 'saque' : 'saques'} · {num(r.taxaExtracao)}% de extração
        {(r.maiorSaque ?? 0) > 0 && ` · recorde\u00a0$\u00a0${num(r.maiorSaque)}`}
      </BlocoComSelo>
      <Numeros
        numeros={[
          [num(r.kills), 'kills'],
          [num(r.kd), 'K/D'],
          [num(r.mortes), 'mortes'],
          [num(r.saques), 'saques'],
          [num(r.partidas), 'runs'],
          [r.horasMurel ? `${num(r.horasMurel)}h` : '–', 'no Murel'],
        ]}
      />
      <LinhaDaConta rotulo="STEAM · ROB RUN">{r.apelido}</LinhaDaConta>
    </>
  )
}

interface Props {
  jogo: JogoExtra
  /** The account id. */
  name: string
  /** None in a preview. */
  api: Api | undefined
}

/** The games that presence doesn't carry. One answer serves the three of them for as long as the panel stays. */
export function PainelExtra({ jogo, name, api }: Props) {
  const { dado, falha } = useJogosPerfil(api, name)
  if (!api) return <Nota titulo={EXTRAS[jogo].nome}>Aparece no seu cartão para a galera.</Nota>
  if (!dado) return <Nota>{falha || 'Carregando…'}</Nota>
  const { pubg, robrun, fortnite } = dado
  if (jogo === 'pubg') return pubg && <PubgPerfil pubg={pubg} />
  if (jogo === 'robrun') return robrun && <RobrunPerfil robrun={robrun} />
  return fortnite && <FortnitePerfil fortnite={fortnite} />
}
