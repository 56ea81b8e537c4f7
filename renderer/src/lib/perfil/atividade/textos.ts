import { LOJA_DA_STEAM } from '#comum/enderecos.ts'
import type { Sugerido } from '#comum/tipos/atividade.ts'
import { horaDoServico } from '../../estado/horaDoServico.ts'
import { plural } from '../../pagina/plural.ts'

const UM_DIA = 86_400_000

/** "45 min", "1h30", "2h". */
export function duracao(minutos = 0): string {
  if (minutos < 1) return 'menos de 1 min'
  const inteiros = Math.round(minutos)
  if (inteiros < 60) return `${inteiros} min`
  const resto = inteiros % 60
  return `${Math.floor(inteiros / 60)}h${resto ? String(resto).padStart(2, '0') : ''}`
}

export function quando(ms: number): string {
  const dias = Math.floor((horaDoServico() - ms) / UM_DIA)
  if (dias <= 0) return 'hoje'
  if (dias === 1) return 'ontem'
  if (dias < 7) return `há ${dias} dias`
  if (dias < 30) return `há ${Math.floor(dias / 7)} sem.`
  return `há ${plural(Math.floor(dias / 30), 'mês', 'meses')}`
}

export const maiuscula = (texto: string): string => texto.charAt(0).toUpperCase() + texto.slice(1)

/** "Segunda-feira, 21 de dezembro", for today without a date. */
export function dataPorExtenso(dia?: string): string {
  // With a time and no zone, a date is a local one.
  const data = dia ? new Date(`${dia}T12:00`) : new Date(horaDoServico())
  return maiuscula(data.toLocaleDateString('pt-BR', { weekday: 'long', day: 'numeric', month: 'long' }))
}

/** "seg, 21 de dez". */
export const diaCurto = (ms: number): string =>
  new Date(ms).toLocaleDateString('pt-BR', { weekday: 'short', day: 'numeric', month: 'short' }).replaceAll('.', '')

export const lojaSteam = (appid: unknown): string | undefined =>
  Number.isInteger(appid) ? `${LOJA_DA_STEAM}/app/${appid}` : undefined

export const preco = (jogo: Sugerido): string => (jogo.gratis ? 'Grátis' : jogo.preco || 'preço não listado')

export const generosDe = (jogo: Sugerido): string => jogo.generos.slice(0, 2).join(' · ') || 'na sua biblioteca'
