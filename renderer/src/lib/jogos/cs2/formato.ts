// Leetify's numbers in words. What is absent stays absent, or becomes a dash where the result is text.

import { horaDoServico } from '../../estado/horaDoServico.ts'

type Talvez = number | null | undefined

export const TRACO = '—'
export const SITE_DA_LEETIFY = 'leetify.com'

const MINUTO_MS = 60_000
const DIA_MS = 86_400_000
const DIAS_DE_ATRASO = 3

const comCasa = (vezes: number) => (valor: Talvez) =>
  typeof valor === 'number' ? Math.round(valor * vezes * 10) / 10 : undefined
const escrito = (escrever: (valor: number) => string) => (valor: Talvez) =>
  typeof valor === 'number' ? escrever(valor) : TRACO

export const umaCasa = comCasa(1)
/** A fraction as a percentage. */
export const pct1 = comCasa(100)
export const pct100 = umaCasa
/** A rating on the scale that Leetify shows. */
export const nota = comCasa(100)

export const comSinal = escrito((n) => `${n > 0 ? '+' : ''}${n.toFixed(1)}`)
export const porcento = escrito((n) => `${n.toFixed(n >= 10 ? 0 : 1)}%`)
export const ms = escrito((n) => `${Math.round(n)} ms`)
export const graus = escrito((n) => `${n.toFixed(1)}°`)
export const decimal = escrito((n) => String(umaCasa(n)))

export function data(texto: string): string {
  const dia = new Date(texto)
  return Number.isNaN(dia.getTime()) ? TRACO : dia.toLocaleDateString('pt-BR')
}

export function quando(texto = ''): string {
  const minutos = Math.round((horaDoServico() - Date.parse(texto)) / MINUTO_MS)
  if (Number.isNaN(minutos)) return ''
  if (minutos < 60) return `há ${Math.max(1, minutos)} min`
  const horas = Math.round(minutos / 60)
  if (horas < 24) return `há ${horas}h`
  const dias = Math.round(horas / 24)
  if (dias >= 30) return data(texto)
  return dias === 1 ? 'há 1 dia' : `há ${dias} dias`
}

/** How old a match is, when that is old enough to mean that Leetify has stopped importing. */
export function atraso(fim = ''): string | null {
  const dias = Math.floor((horaDoServico() - Date.parse(fim)) / DIA_MS)
  if (!(dias >= DIAS_DE_ATRASO)) return null
  if (dias < 60) return `${dias} dias`
  return dias < 730 ? `${Math.round(dias / 30)} meses` : `${Math.round(dias / 365)} anos`
}

export const RESULTADO = new Map([
  ['vitoria', { texto: 'Vitória', tom: 'bom' }],
  ['derrota', { texto: 'Derrota', tom: 'ruim' }],
])
/** Also what any result that isn't known looks like. */
export const EMPATE = { texto: 'Empate', tom: 'igual' }

export const FONTE = new Map([
  ['matchmaking', 'Competitivo'],
  ['premier', 'Premier'],
  ['faceit', 'FACEIT'],
  ['renown', 'Renown'],
  ['wingman', 'Wingman'],
  ['esportal', 'Esportal'],
])

// biome-ignore format: a row for each family
const PATENTE = [
  'Prata I', 'Prata II', 'Prata III', 'Prata IV', 'Prata Elite', 'Prata Elite Mestre',
  'Ouro I', 'Ouro II', 'Ouro III', 'Ouro Mestre',
  'AK I', 'AK II', 'AK Cruzada', 'Xerife',
  'Falcão I', 'Falcão II', 'Falcão Supremo', 'Global',
]

/** Skill groups count from 1. */
export const patente = (indice: number): string => PATENTE[indice - 1] ?? String(indice)
