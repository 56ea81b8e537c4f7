/*
 * Turns a played match into one player's numbers, a grade and written advice. desempenhoDe does
 * the arithmetic and desempenhosDe repeats it over a list of matches, while analiseDe takes one
 * finished Desempenho and adds the lane opponent, the tips and the key moments. The same four
 * ratios feed both the grade and the tips, so changing a reference moves both. Nothing is stored
 * between calls.
 */
import type { Analise } from '#comum/lol/carreira.ts'
import type { Rota } from '#comum/lol/rotas.ts'
import { umaCasa } from '#comum/numeros.ts'
import { campeaoDe } from '../../fora/lol/campeoes.ts'
import type { Lance, Participante, PartidaJogada } from './riot.ts'

const REMAKE_ATE_S = 300
const MINUTOS_COMPARADOS = [10, 15, 20]
const CS_POR_MINUTO: Record<Rota, number> = { top: 7, jungle: 5.5, mid: 7.5, adc: 8, support: 1.2 }
/**
 * Highest first, because the first threshold the grade reaches gives the letter: 72 misses 85 and
 * gets A. Below 40 it is D.
 */
const LETRAS = [
  [85, 'S'],
  [70, 'A'],
  [55, 'B'],
  [40, 'C'],
] as const
/**
 * Also the filter for momentosDe: a kind of event without a text here isn't reported.
 */
const MOMENTOS: Partial<Record<Lance['tipo'], string>> = {
  arauto: 'o Arauto',
  barao: 'o Barão',
  inibidor: 'um inibidor',
}

/**
 * A total of zero is divided as 1, so 0 of 0 gives 0 and not NaN.
 */
export const porCento = (parte: number, todo: number): number => Math.round((100 * parte) / (todo || 1))
export const somar = <T>(lista: T[], valor: (de: T) => number): number =>
  lista.reduce((soma, de) => soma + valor(de), 0)

/** One person's match, in numbers. */
export function desempenhoDe(partida: PartidaJogada, eu: Participante) {
  // Includes the player, as the shares of damage and kills need. It is also returned as aliados,
  // so whoever wants only teammates must take the player out.
  const time = partida.jogadores.filter((jogador) => jogador.time === eu.time)
  const porMinuto = (total: number) => umaCasa(total / (partida.duracaoS / 60))
  const metricas = {
    kda: umaCasa((eu.abates + eu.assistencias) / (eu.mortes || 1)),
    csMin: porMinuto(eu.cs),
    visaoMin: porMinuto(eu.visao),
    parteDoDano: porCento(
      eu.dano,
      somar(time, ({ dano }) => dano),
    ),
    kp: porCento(
      eu.abates + eu.assistencias,
      somar(time, ({ abates }) => abates),
    ),
  }
  // Each is 1 at the lane's reference.
  const razoes = {
    kda: metricas.kda / 3,
    cs: metricas.csMin / CS_POR_MINUTO[eu.rota],
    visao: metricas.visaoMin,
    kp: metricas.kp / 55,
  }
  // Each ratio gives 18 points at its reference and at most 25, so a player exactly at all four
  // gets 72 and the ceiling is 100. A kda of 6 is a ratio of 2, worth 36, and is cut to 25: one
  // strong number can't make up for the others.
  const nota = Math.round(somar(Object.values(razoes), (razao) => Math.min(25, razao * 18)))
  return {
    ...eu,
    ...metricas,
    ...{ partida, eu, razoes, nota, metricas },
    aliados: time,
    campeao: campeaoDe(eu.campeaoId).nome,
    venceu: partida.vencedor === eu.time,
    remake: partida.duracaoS < REMAKE_ATE_S,
    letra: LETRAS.find(([menor]) => nota >= menor)?.[1] ?? 'D',
    danoMin: Math.round(porMinuto(eu.dano)),
    ouroMin: Math.round(porMinuto(eu.ouro)),
  }
}
export type Desempenho = ReturnType<typeof desempenhoDe>

/**
 * A match the person didn't play in adds nothing.
 */
export const desempenhosDe = (partidas: PartidaJogada[], riotId: string): Desempenho[] =>
  partidas.flatMap((partida) =>
    partida.jogadores.filter((j) => j.riotId === riotId).map((eu) => desempenhoDe(partida, eu)),
  )

const CONSELHOS: Record<keyof Desempenho['razoes'], string> = {
  kda: 'Você morreu mais do que devia: recue quando não souber onde está o caçador.',
  cs: 'O farm ficou abaixo da referência da rota: pegue a onda antes de sair para a luta.',
  visao: 'Pouca visão: leve uma sentinela de controle a cada volta à base.',
  kp: 'O time lutou sem você: chegue antes nos objetivos.',
}

function momentosDe({ partida, eu }: Desempenho) {
  return partida.lances.flatMap(({ em, tipo, quem }) => {
    // quem is an index into jogadores, so that list must keep its order.
    const nosso = partida.jogadores[quem]?.time === eu.time
    if (!MOMENTOS[tipo]) return []
    const texto = `${nosso ? 'Seu time' : 'O outro time'} levou ${MOMENTOS[tipo]}.`
    return { em, texto, minuto: `${Math.floor(em / 60)} min`, tipo: nosso ? 'bom' : 'ruim' }
  })
}

export function analiseDe(desempenho: Desempenho, tier: string | undefined): Analise {
  const { partida, eu, remake, nota, letra, metricas, razoes, venceu, campeao } = desempenho
  const { campeaoId, rota, abates, mortes, assistencias, cs, dano, visao, itens } = eu
  // May be missing when nobody on the other team has the same lane; then oponente is undefined and
  // tempo is empty.
  const ele = partida.jogadores.find((jogador) => jogador.rota === rota && jogador.time !== eu.time)
  return {
    ...{ remake, tier, nota, metricas },
    letra: remake ? undefined : letra,
    eu: { venceu, campeaoId, campeao, rota, abates, mortes, assistencias, cs, dano, visao, itens },
    partida: { nomeFila: partida.fila, duracaoS: partida.duracaoS, inicio: partida.inicio },
    destaque: razoes.kp >= 1 ? `Você participou de ${metricas.kp}% dos abates do time.` : undefined,
    dicas: (['kda', 'cs', 'visao', 'kp'] as const).filter((nome) => razoes[nome] < 1).map((nome) => CONSELHOS[nome]),
    oponente: ele && { campeao: campeaoDe(ele.campeaoId).nome },
    tempo: MINUTOS_COMPARADOS.flatMap((minuto) => {
      // A minute is skipped unless both players have figures for it. Positive differences mean the
      // player was ahead.
      const [meu, dele] = [eu.minutos[minuto], ele?.minutos[minuto]]
      return meu && dele
        ? { minuto, difOuro: meu.ouro - dele.ouro, difCs: meu.cs - dele.cs, difXp: meu.xp - dele.xp }
        : []
    }),
    momentos: momentosDe(desempenho),
  }
}
