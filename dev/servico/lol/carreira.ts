// Sums and means over somebody's matches, which come newest first.

import type { Historico, MetaPessoal, Metas, PerfilLol } from '#comum/lol/carreira.ts'
import type { Forma } from '#comum/lol/jogadores.ts'
import { NOME_DA_ROTA } from '#comum/lol/rotas.ts'
import { umaCasa } from '#comum/numeros.ts'
import { type Desempenho, porCento, somar } from './analise.ts'
import { puuidDe } from './riot.ts'

/**
 * Sets both the recent side of the trend and how many matches each goal is checked against.
 */
const RECENTES = 5
const LISTADAS = 12
const MINIMO_PARA_METAS = 5
const BASE_DE_CAMPEAO = 3

/**
 * The names of the fields that hold numbers, so that asking media for a text field such as letra
 * fails to compile.
 */
type Numero = { [C in keyof Desempenho]: Desempenho[C] extends number ? C : never }[keyof Desempenho]
/**
 * Never empty, since groupBy makes a group only when something falls into it. That is why grupo[0]
 * is read without a check.
 */
type Grupo = [Desempenho, ...Desempenho[]]

/**
 * An empty list is divided by 1 and gives 0.
 */
const media = (lista: Desempenho[], campo: Numero) => umaCasa(somar(lista, (de) => de[campo]) / (lista.length || 1))
const medias = (lista: Desempenho[]) => ({
  nota: media(lista, 'nota'),
  csMin: media(lista, 'csMin'),
  kda: media(lista, 'kda'),
})

export function placarDe(lista: Desempenho[]) {
  const vitorias = lista.filter(({ venceu }) => venceu).length
  return { partidas: lista.length, vitorias, derrotas: lista.length - vitorias, taxa: porCento(vitorias, lista.length) }
}

/** The largest group first. */
const agrupar = (lista: Desempenho[], chave: (de: Desempenho) => unknown) =>
  [...Map.groupBy(lista, chave).values()].sort((a, b) => b.length - a.length) as Grupo[]

/** Those who were on the same team more than once, with the matches played together. */
export function colegasDe(lista: Desempenho[]): [riotId: string, juntas: Desempenho[]][] {
  // Compares the objects themselves, which works because eu and aliados come from the same
  // jogadores array. Copying the players along the way would make everyone their own teammate.
  const outros = new Set(lista.flatMap(({ aliados, eu }) => aliados.filter((j) => j !== eu).map((j) => j.riotId)))
  return [...outros]
    .map((riotId): [string, Desempenho[]] => [
      riotId,
      lista.filter(({ aliados }) => aliados.some((j) => j.riotId === riotId)),
    ])
    .filter(([, juntas]) => juntas.length > 1)
    .sort(([, a], [, b]) => b.length - a.length)
}

export function formaDe(lista: Desempenho[], campeaoId: number | null): Forma {
  const ultimas = lista.slice(0, 10)
  const { taxa, ...placar } = placarDe(ultimas)
  // With no champion chosen, null matches no match and these counts are zero; the null check below
  // then keeps the "novato" label away.
  const com = placarDe(ultimas.filter((de) => de.campeaoId === campeaoId))
  // The conditions are independent, so several labels can come together. Seven wins in ten give 70
  // and "Boa fase"; three give 30 and "Má fase"; five give neither.
  const etiquetas = [
    com.partidas >= BASE_DE_CAMPEAO && { tipo: 'main', texto: 'Main' },
    campeaoId !== null && !com.partidas && { tipo: 'novato', texto: 'Primeira vez' },
    taxa >= 70 && { tipo: 'bom', texto: 'Boa fase' },
    taxa <= 35 && { tipo: 'ruim', texto: 'Má fase' },
  ].filter((etiqueta) => etiqueta !== false)
  return { ...placar, noCampeao: { partidas: com.partidas, taxa: com.taxa }, etiquetas }
}

const resultadoDe = ({ partida, venceu, campeao, abates, mortes, assistencias }: Desempenho) => ({
  ...{ venceu, campeao, abates, mortes, assistencias },
  id: `BR1_${partida.id}`,
})

export function historicoDe(lista: Desempenho[]): Historico {
  // The newest five against everything older, which relies on the list's order. A mean grade of 70
  // now and 62.5 before is a change of 7.5. With five matches or fewer the older side would be all
  // zeros and the whole mean would look like progress, so tendencia stays empty.
  const [agora, antes] = [medias(lista.slice(0, RECENTES)), medias(lista.slice(RECENTES))]
  const mudanca = (campo: keyof typeof agora) => umaCasa(agora[campo] - antes[campo])
  return {
    ...placarDe(lista),
    media: medias(lista),
    tendencia: lista.length > RECENTES ? { nota: mudanca('nota'), csMin: mudanca('csMin'), kda: mudanca('kda') } : {},
    ultimas: lista.slice(0, LISTADAS).map((de) => ({
      ...resultadoDe(de),
      campeaoId: de.campeaoId,
      nomeFila: de.partida.fila,
      inicio: de.partida.inicio,
      letra: de.letra,
    })),
  }
}

export function perfilDe(todas: Desempenho[], nomeNoMurel: (riotId: string) => string | undefined): PerfilLol {
  // Remakes count in no total, mean or streak. They appear only in recentes, which reads from
  // todas and marks them.
  const lista = todas.filter(({ remake }) => !remake)
  const venceu = Boolean(lista[0]?.venceu)
  // The position of the first match with the other result is also the length of the streak: win,
  // win, loss gives 2. When there is none, findIndex answers -1 and the streak is the whole list,
  // or 0 if that is empty.
  const virada = lista.findIndex((de) => de.venceu !== venceu)
  const inteira = (campo: Numero) => Math.round(media(lista, campo))
  return {
    partidas: lista.length,
    carreira: {
      ...placarDe(lista),
      ...medias(lista),
      sequencia: { venceu, quantas: virada < 0 ? lista.length : virada },
      abates: media(lista, 'abates'),
      mortes: media(lista, 'mortes'),
      assistencias: media(lista, 'assistencias'),
      visaoMin: media(lista, 'visaoMin'),
      kp: inteira('kp'),
      danoMin: inteira('danoMin'),
      ouroMin: inteira('ouroMin'),
      duracaoMin: Math.round(somar(lista, ({ partida }) => partida.duracaoS) / 60 / (lista.length || 1)),
    },
    rotas: agrupar(lista, ({ rota }) => rota).map((grupo) => ({
      rota: NOME_DA_ROTA[grupo[0].rota].toUpperCase(),
      ...placarDe(grupo),
    })),
    campeoes: agrupar(lista, ({ campeaoId }) => campeaoId).map((grupo) => ({
      campeaoId: grupo[0].campeaoId,
      campeao: grupo[0].campeao,
      ...placarDe(grupo),
      ...medias(grupo),
    })),
    colegas: colegasDe(lista).map(([riotId, juntas]) => {
      // Teammates unknown to nomeNoMurel stay in the list, just without the murel field filled.
      const nome = nomeNoMurel(riotId)
      return { puuid: puuidDe(riotId), riotId, ...placarDe(juntas), murel: nome ? { nome } : undefined }
    }),
    recentes: todas.slice(0, LISTADAS).map((de) => ({
      ...resultadoDe(de),
      remake: de.remake,
      fila: de.partida.fila,
      csMin: de.csMin,
      danoMin: de.danoMin,
      duracaoS: de.partida.duracaoS,
      quando: de.partida.inicio,
    })),
  }
}

/**
 * sentido is -1 where less is better. Multiplying both sides of a comparison by it lets one >=
 * serve every goal. Each id must name a numeric field of Desempenho, because metaDe reads the
 * matches by it.
 */
const METAS = [
  { id: 'csMin', nome: 'CS por minuto', unidade: '', sentido: 1, referencia: 8.4, principal: true },
  { id: 'mortes', nome: 'Mortes por partida', unidade: '', sentido: -1, referencia: 4, principal: true },
  { id: 'kp', nome: 'Participação em abates', unidade: '%', sentido: 1, referencia: 62, principal: true },
  { id: 'visaoMin', nome: 'Visão por minuto', unidade: '', sentido: 1, referencia: 1.2, principal: false },
  { id: 'danoMin', nome: 'Dano por minuto', unidade: '', sentido: 1, referencia: 880, principal: false },
] as const

/** Half the way from the person's mean to high elo's. */
function metaDe(regra: (typeof METAS)[number], base: Desempenho[]): MetaPessoal {
  const { id, sentido, referencia } = regra
  const atual = media(base, id)
  // For deaths with a mean of 6 and a reference of 4, -6 >= -4 is false, so the goal becomes (6 +
  // 4) / 2 = 5, and a match with exactly 5 deaths meets it. Somebody already at the reference gets
  // the reference itself as the goal.
  const noNivel = sentido * atual >= sentido * referencia
  const meta = noNivel ? referencia : umaCasa((atual + referencia) / 2)
  // base keeps the newest-first order, so these are the latest matches of the base, which may be
  // fewer than five.
  const ultimas = base.slice(0, RECENTES).map((de) => ({ valor: de[id], bateu: sentido * de[id] >= sentido * meta }))
  const batidas = ultimas.filter(({ bateu }) => bateu).length
  return { ...regra, atual, meta, ultimas, batidas, situacao: noNivel ? 'no-nivel' : undefined }
}

export function metasDe(
  lista: Desempenho[],
  escolha: { campeao?: number | undefined; rota?: string | undefined },
): Metas {
  const contagem = { minimo: MINIMO_PARA_METAS, partidas: lista.length }
  // Champion and lane together make the key, so one champion played in two lanes gives two groups
  // and two options.
  const grupos = agrupar(lista, ({ campeaoId, rota }) => `${campeaoId}|${rota}`)
  // A choice that matches no group, or none at all, falls back to the most played one. Only an
  // empty list leaves this undefined.
  const escolhido =
    grupos.find(([{ campeaoId, rota }]) => campeaoId === escolha.campeao && rota === escolha.rota) ?? grupos[0]
  // The minimum is for the whole list, not for the chosen group, which may be smaller.
  if (!escolhido || lista.length < MINIMO_PARA_METAS) return { ...contagem, status: 'poucas', opcoes: [], metas: [] }
  const focoDe = ([{ campeaoId, campeao, rota }]: Grupo) => ({ campeaoId, campeao, rota, nomeRota: NOME_DA_ROTA[rota] })
  // Fewer than three matches say little about a champion, so the base widens to every match in
  // that lane. With two on the champion and six in the lane, the means come from six; foco still
  // names the champion, and baseRota tells that the base was widened.
  const baseRota = escolhido.length < BASE_DE_CAMPEAO
  const base = baseRota ? lista.filter(({ rota }) => rota === escolhido[0].rota) : escolhido
  return {
    ...contagem,
    foco: { ...focoDe(escolhido), baseRota, partidasBase: base.length },
    opcoes: grupos.map((grupo) => ({ ...focoDe(grupo), partidas: grupo.length })),
    metas: METAS.map((regra) => metaDe(regra, base)),
    referencia: { de: baseRota ? 'rota' : 'campeao', partidas: 240 },
    altoElo: { partidas: 4800 },
  }
}
