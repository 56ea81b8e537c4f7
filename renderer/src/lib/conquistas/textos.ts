/*
 * Puts achievements into Portuguese: names, dates, shares, requirements and numerals. A
 * requirement has two readings, `rotuloDaParte` for what it is and `quantoFalta` for what is left
 * of it, and both choose the sentence by `chave`. A new `chave` without a case of its own falls to
 * the counted wording in each.
 */
import type { Conquista, Parte } from '#comum/tipos/conquistas.ts'
import { num as n } from '../jogos/formato.ts'

const RARIDADE = new Map([
  ['comum', 'Comum'],
  ['raro', 'Raro'],
  ['epico', 'Épico'],
  ['lendario', 'Lendário'],
  ['mitico', 'Mítico'],
  ['beyond', 'BEYOND'],
  ['unbound', 'BEYOND+'],
])

const JOGO = new Map([
  ['cs2', 'CS2'],
  ['lol', 'League of Legends'],
  ['gc', 'Gamers Club'],
  ['faceit', 'FACEIT'],
  ['valorant', 'Valorant'],
  ['murel', 'Murel'],
])

/**
 * An id that the map lacks is shown as it is.
 */
export const nomeDaRaridade = (raridade: string): string => RARIDADE.get(raridade) ?? raridade
export const nomeDoJogo = (jogo: string): string => JOGO.get(jogo) ?? jogo
export const eTopo = (raridade: string): boolean => raridade === 'beyond' || raridade === 'unbound'

export const data = (ms: number | undefined): string => (ms ? new Date(ms).toLocaleDateString('pt-BR') : '')

/** A share of the players, no more exact than it is worth. */
export function quantosTem(porcento: Conquista['porcento']): string {
  // Only a missing share is blank; 0 is a number and reads 'menos de 0,1%'.
  if (typeof porcento !== 'number') return ''
  if (porcento >= 10) return `${Math.round(porcento)}%`
  return porcento >= 0.1 ? `${porcento.toFixed(1).replace('.', ',')}%` : 'menos de 0,1%'
}

/**
 * The space belongs to the unit: '12h', but '12 dias'.
 */
const UNIDADES = { h: 'h', dias: ' dias' }

/** One requirement in words; while it is unmet, with how far the person is. */
export function rotuloDaParte(p: Parte, mostrarProgresso = true): string {
  const { atual = 0, alvo = 0, alvoNome = '', rotulo = '' } = p
  // Met, or with progress turned off, a requirement is worded by its target alone.
  const andando = mostrarProgresso && !p.ok
  switch (p.chave) {
    case 'rank':
      return `${alvoNome}+ na SoloQ`
    case 'equipe':
      return 'ser da equipe do Murel'
    case 'gc_nivel':
      // A target of level 1 is worded as having the account linked, with no progress to show.
      if (alvo === 1) return 'conta da GC vinculada'
      return andando ? `Level ${atual} / ${alvo} na GC` : `GC Level ${alvo}+`
    case 'gc_top':
      if (!andando) return `Top ${n(alvo)} da GC`
      // A place of 0, or none, means outside the ranking.
      return atual ? `${n(atual)}º · Top ${n(alvo)} da GC` : `fora do ranking · Top ${n(alvo)} da GC`
    case 'faceit_nivel':
      return andando ? `Level ${atual} / ${alvo} na FACEIT` : `FACEIT Level ${alvo}+`
    case 'faceit_elo':
      return andando ? `${n(atual)} / ${n(alvo)} Elo FACEIT` : `${n(alvo)}+ Elo FACEIT`
    case 'faceit_challenger':
      return andando && atual ? `FACEIT Challenger · hoje ${n(atual)}º da região` : 'FACEIT Challenger'
    case 'val_rank':
      return `${alvoNome}+ no Valorant${andando && p.semFonte ? ' · ranque ainda não chega ao Murel' : ''}`
    case 'val_top':
      return `Top ${n(alvo)} da região no Valorant`
    case 'beyond':
      return `${andando ? `${atual} / ` : ''}${alvo} conquistas BEYOND`
    default:
      // With 12 of 1050 hours: '12 / 1.050h de CS2', and once met '1.050h de CS2'.
      return `${andando ? `${n(atual)} / ` : ''}${n(alvo)}${p.unidade ? UNIDADES[p.unidade] : ''} ${rotulo}`
  }
}

/** What an unmet requirement still asks for, to follow "Você ainda precisa". */
export function quantoFalta(p: Parte): string | null {
  // Doesn't look at `p.ok`: the cases below answer with words even for a met requirement, and only
  // the counted ones can give null.
  const { alvo = 0, alvoNome = '' } = p
  switch (p.chave) {
    case 'rank':
      return `subir para ${alvoNome}`
    case 'equipe':
      return 'ser da equipe do Murel'
    case 'gc_nivel':
      return alvo === 1 ? 'vincular a sua conta da GC em Conexões' : `chegar ao Level ${alvo} na GC`
    case 'gc_top':
      return `entrar no Top ${n(alvo)} da GC`
    case 'faceit_nivel':
      return `chegar ao Level ${alvo} na FACEIT`
    case 'faceit_elo':
      return `atingir ${n(alvo)} Elo FACEIT`
    case 'faceit_challenger':
      return 'ser FACEIT Challenger (top 1.000 da região)'
    case 'val_rank':
      return `chegar a ${alvoNome} no Valorant${p.semFonte ? ' (o ranque do Valorant ainda não chega ao Murel)' : ''}`
    case 'val_top':
      return `entrar no Top ${n(alvo)} da região no Valorant`
    default:
      return quantoFaltaContar(p)
  }
}

/**
 * Words the difference between target and progress, and gives null once nothing is left, whatever
 * the `chave`.
 */
function quantoFaltaContar({ chave, atual = 0, alvo = 0, rotulo = '' }: Parte): string | null {
  const resto = alvo - atual
  if (resto <= 0) return null
  switch (chave) {
    case 'murel':
      return `ficar mais ${n(resto)}h no Murel`
    case 'jogo':
      return `jogar mais ${n(resto)}h ${rotulo}`
    case 'rating':
      return `ganhar mais ${n(resto)} de Rating`
    case 'manter':
      return `manter o elo por mais ${n(resto)} dias`
    case 'beyond':
      return `conquistar mais ${resto} BEYOND`
    default:
      return `${n(resto)} ${rotulo}`
  }
}

/**
 * Rounds down, so 1.9 hours count as 1.
 */
export const horas = (h = 0): string => n(Math.floor(h))
/**
 * Takes a fraction, where `quantosTem` takes a percentage: 0.256 gives '26%'.
 */
export const pct = (fracao = 0): string => `${Math.round(fracao * 100)}%`

/**
 * Must stay in descending order, since `romano` takes the first value that fits.
 */
const ROMANOS = [
  [10, 'X'],
  [9, 'IX'],
  [5, 'V'],
  [4, 'IV'],
  [1, 'I'],
] as const

/**
 * Takes off the largest value that fits and goes on with the rest: 14 is X, then 4 is IV. At 0 or
 * below nothing fits, which ends the recursion with an empty string.
 */
export function romano(numero = 0): string {
  const [valor, letras] = ROMANOS.find(([valor]) => numero >= valor) ?? []
  return valor ? letras + romano(numero - valor) : ''
}
