// The pet's texts, filled in the same words by the editor's preview and by the service.

import { emFrase } from '../emFrase.ts'

// biome-ignore format: by tens
const UNIDADES = [
  'zero', 'um', 'dois', 'três', 'quatro', 'cinco', 'seis', 'sete', 'oito', 'nove',
  'dez', 'onze', 'doze', 'treze', 'quatorze', 'quinze', 'dezesseis', 'dezessete', 'dezoito', 'dezenove',
]
const DEZENAS = ['vinte', 'trinta', 'quarenta', 'cinquenta']
const FEMININO: Record<string, string> = { um: 'uma', dois: 'duas' }
const HORAS_COM_NOME: Record<number, string> = { 0: 'meia-noite', 12: 'meio-dia' }

/** The pet lives by the clock of Brasília, wherever its people are. */
export const FUSO = 'America/Sao_Paulo'

const NOMES_DE_EXEMPLO = ['Bruno', 'Ana']

/** A number from 0 to 59. */
export function porExtenso(n: number, feminino = false): string {
  const unidade = UNIDADES[n]
  if (unidade) return (feminino && FEMININO[unidade]) || unidade
  const dezena = DEZENAS[Math.floor(n / 10) - 2] ?? ''
  return n % 10 ? `${dezena} e ${porExtenso(n % 10, feminino)}` : dezena
}

export function horaFalada(hh: number, mm = 0): string {
  const hora = HORAS_COM_NOME[hh] ?? `${porExtenso(hh, true)} ${hh === 1 ? 'hora' : 'horas'}`
  return mm ? `${hora} e ${porExtenso(mm)} ${mm === 1 ? 'minuto' : 'minutos'}` : hora
}

export const diaFalado = (diaDaSemana: string, dia: number, mes: string): string =>
  `${diaDaSemana}, ${dia === 1 ? 'primeiro' : porExtenso(dia)} de ${mes}`

export const juntarNomes = emFrase

/** Puts values in place of their "{key}"s, in one pass: what a value holds is never taken for a key. */
export const preencher = (texto: string, valores: Readonly<Record<string, string | number>>): string =>
  texto.replace(/\{(\w+)\}/g, (escrito, chave) => (Object.hasOwn(valores, chave) ? String(valores[chave]) : escrito))

let calendario: Intl.DateTimeFormat | undefined

/** "terça-feira, primeiro de julho" */
export function hoje(agora = Date.now()): string {
  calendario ??= new Intl.DateTimeFormat('pt-BR', { timeZone: FUSO, weekday: 'long', day: 'numeric', month: 'long' })
  const partes = calendario.formatToParts(agora)
  const parte = (qual: string) => partes.find(({ type }) => type === qual)?.value ?? ''
  return diaFalado(parte('weekday'), Number(parte('day')), parte('month'))
}

/** What a notice for "HH:MM" is filled with. */
export function varsDoAviso(hora: string, nomes: readonly string[] = [], agora = Date.now()) {
  const [hh = 0, mm = 0] = (hora || '09:00').split(':').map(Number)
  return { nomes: juntarNomes(nomes.length ? nomes : NOMES_DE_EXEMPLO), dia: hoje(agora), hora: horaFalada(hh, mm) }
}
