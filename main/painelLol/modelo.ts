// Who is ahead, from nothing but what the game's own scoreboard shows.

import {
  type Cartao,
  type Diferenca,
  type Duelo,
  ESPACOS_DE_ITEM,
  type ModeloPainelLol,
  type Objetivos,
  type Somas,
} from '#comum/lol/painel.ts'
import { type EventoLol, type JogadorAoVivo, type Lado, type PartidaLolAoVivo, semTag } from '#comum/lol/partida.ts'
import { nomeDaPosicao, POSICAO_DA_ROTA } from '#comum/lol/rotas.ts'
import { umaCasa } from '#comum/numeros.ts'
import type { CatalogoPainelLol } from './catalogo.ts'

type Jogador = Omit<JogadorAoVivo, 'rota' | 'visao' | 'aliado'>
type Evento = Omit<EventoLol, 'em'>

/** What the panel reads of a match. */
export interface PartidaDoPainel extends Pick<PartidaLolAoVivo, 'tempo' | 'modo' | 'meuTime'> {
  jogadores: Jogador[]
  eventos: Evento[]
}

type Contagem = Exclude<keyof Objetivos, 'dragoes'>
const ESTRUTURAS = new Map<string, Contagem>([
  ['TurretKilled', 'torres'],
  ['InhibKilled', 'inibidores'],
])
const MONSTROS = new Map<string, Contagem>([
  ['HeraldKill', 'arautos'],
  ['HordeKill', 'vastilarvas'],
  ['BaronKill', 'baroes'],
  ['AtakhanKill', 'atakhan'],
])

const somar = <T>(lista: T[], valor: (de: T) => number) => lista.reduce((soma, de) => soma + valor(de), 0)
const menos = (a: number | null, b: number | null) => (a === null || b === null ? null : a - b)

/** A structure's name tells whose it was, in one of three spellings; the other team took it, whoever hit it last. */
function quemDerrubou(estrutura: string): Lado | undefined {
  if (/_T(1|100|Order)_/.test(estrutura)) return 'CHAOS'
  return /_T(2|200|Chaos)_/.test(estrutura) ? 'ORDER' : undefined
}

function objetivos(eventos: Evento[], timeDe: (quem: string | null) => Lado | undefined): Record<Lado, Objetivos> {
  const zero = (): Objetivos => ({
    torres: 0,
    inibidores: 0,
    dragoes: [],
    arautos: 0,
    vastilarvas: 0,
    baroes: 0,
    atakhan: 0,
  })
  const por = { ORDER: zero(), CHAOS: zero() }
  for (const { nome, quem, tipo, alvo } of eventos) {
    const time = ESTRUTURAS.has(nome) ? quemDerrubou(alvo ?? tipo ?? '') : timeDe(quem)
    if (!time) continue
    const contagem = ESTRUTURAS.get(nome) ?? MONSTROS.get(nome)
    if (contagem) por[time][contagem]++
    if (nome === 'DragonKill') por[time].dragoes.push(tipo ?? 'Dragon')
  }
  return por
}

function cartaoDe(jogador: Jogador, tempo: number, catalogo: CatalogoPainelLol | null): Cartao {
  const { campeao, chave, itens, nivel, abates, mortes, assistencias, cs, morto, voltaEm, eu } = jogador
  const retrato = catalogo?.campeoes[chave?.toLowerCase() ?? ''] ?? catalogo?.campeoes[campeao.toLowerCase()]
  return {
    ...{ nivel, abates, mortes, assistencias, cs, morto, voltaEm, eu },
    campeao: campeao || '?',
    icone: retrato?.icone ?? null,
    nome: semTag(jogador.riotId),
    rota: jogador.posicaoCrua,
    csMin: umaCasa(cs / Math.max(1, tempo / 60)),
    ouro: catalogo && somar(itens, (id) => catalogo.itens[id]?.preco ?? 0),
    completos: itens.filter((id) => catalogo?.itens[id]?.completo).length,
    itens: itens.slice(0, ESPACOS_DE_ITEM).map((id) => ({ id, icone: catalogo?.itens[id]?.icone ?? null })),
  }
}

const diferenca = (a: Cartao, b: Cartao): Diferenca => ({
  ouro: menos(a.ouro, b.ouro),
  cs: a.cs - b.cs,
  nivel: a.nivel - b.nivel,
  abates: a.abates - b.abates,
  mortes: b.mortes - a.mortes,
  completos: a.completos - b.completos,
})

const duelo = (a: Cartao, b: Cartao): Duelo => ({ rota: a.rota, nome: nomeDaPosicao(a.rota), diff: diferenca(a, b) })

export function montarPainel(partida: PartidaDoPainel, catalogo: CatalogoPainelLol | null): ModeloPainelLol | null {
  const { tempo, modo, meuTime, jogadores, eventos } = partida
  if (!jogadores.length) return null
  const outroTime = meuTime === 'ORDER' ? 'CHAOS' : 'ORDER'
  const cartoes = (lado: Lado) => jogadores.filter(({ time }) => time === lado).map((j) => cartaoDe(j, tempo, catalogo))
  const [aliados, inimigos] = [cartoes(meuTime), cartoes(outroTime)]
  const naRota = (time: Cartao[], posicao?: string | null) =>
    (posicao && time.find(({ rota }) => rota === posicao)) || null

  // Events name players with or without their tag.
  const feitos = objetivos(
    eventos,
    (quem) => jogadores.find(({ riotId }) => quem && [riotId, semTag(riotId)].includes(quem))?.time,
  )
  const somas = (time: Cartao[], lado: Lado): Somas => ({
    lado: lado === 'ORDER' ? 'azul' : 'vermelho',
    abates: somar(time, ({ abates }) => abates),
    ouro: catalogo && somar(time, ({ ouro }) => ouro ?? 0),
    cs: somar(time, ({ cs }) => cs),
    nivelMedio: umaCasa(somar(time, ({ nivel }) => nivel) / (time.length || 1)),
    mortosAgora: time.filter(({ morto }) => morto).length,
    ...feitos[lado],
  })
  const [nos, eles] = [somas(aliados, meuTime), somas(inimigos, outroTime)]

  const eu = aliados.find((cartao) => cartao.eu) ?? null
  const oponente = naRota(inimigos, eu?.rota)
  return {
    tempo,
    modo,
    semPrecos: !catalogo,
    eu,
    oponente,
    rota: eu && oponente && duelo(eu, oponente),
    rotas: Object.values(POSICAO_DA_ROTA).flatMap((posicao) => {
      const [aliado, inimigo] = [naRota(aliados, posicao), naRota(inimigos, posicao)]
      return aliado && inimigo ? { ...duelo(aliado, inimigo), aliado, inimigo } : []
    }),
    times: {
      nos,
      eles,
      diff: {
        ouro: menos(nos.ouro, eles.ouro),
        abates: nos.abates - eles.abates,
        torres: nos.torres - eles.torres,
        cs: nos.cs - eles.cs,
        dragoes: nos.dragoes.length - eles.dragoes.length,
      },
    },
  }
}
