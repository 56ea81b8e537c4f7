// Times as people say them, in the machine's time zone.
import { horaDoServico } from '../estado/horaDoServico.ts'
import { formatoLocal } from '../pagina/formatoLocal.ts'

const MINUTO_MS = 60_000
const DIA_MS = 86_400_000

const semana = formatoLocal({ weekday: 'long' })
const semanaCurta = formatoLocal({ weekday: 'short' })
const mesCurto = formatoLocal({ month: 'short' })
const data = formatoLocal({ weekday: 'short', day: '2-digit', month: '2-digit' })

const semPonto = (texto: string) => texto.replace('.', '')
const meiaNoite = (ms: number) => new Date(ms).setHours(0, 0, 0, 0)
const doisDigitos = (n: number) => String(n).padStart(2, '0')

/** HH:MM, as texts and time fields both have it. */
export function hora(ms: number): string {
  const data = new Date(ms)
  return `${doisDigitos(data.getHours())}:${doisDigitos(data.getMinutes())}`
}

function dia(ms: number, noMomento: number): string {
  // Rounded: a day with a clock change is one day too.
  const dias = Math.round((meiaNoite(ms) - meiaNoite(noMomento)) / DIA_MS)
  if (dias === 0) return 'hoje'
  if (dias === 1) return 'amanhã'
  return dias > 1 && dias < 7 ? semana(ms) : semPonto(data(ms))
}

export const quando = (ms: number, noMomento = horaDoServico()): string => `${dia(ms, noMomento)} às ${hora(ms)}`

export function falta(ms: number, noMomento = horaDoServico()): string {
  const saldo = Math.round((ms - noMomento) / MINUTO_MS)
  const min = Math.abs(saldo)
  const tempo = min < 60 ? `${min} min` : `${Math.round(min / 60)} h`
  if (saldo <= 0) return `começou há ${tempo}`
  return min < 48 * 60 ? `em ${tempo}` : `em ${Math.round(min / (24 * 60))} dias`
}

export function duracaoTexto(min: number): string {
  if (min < 60) return `${min} min`
  return `${Math.floor(min / 60)}h${min % 60 ? doisDigitos(min % 60) : ''}`
}

/** What a calendar's leaf says of a day. */
export const folhinha = (ms: number) => ({
  semana: semPonto(semanaCurta(ms)).toUpperCase(),
  dia: doisDigitos(new Date(ms).getDate()),
  mes: semPonto(mesCurto(ms)).toUpperCase(),
})

/** YYYY-MM-DD, as a date field has it. */
export function dataLocal(ms: number): string {
  const data = new Date(ms)
  return `${data.getFullYear()}-${doisDigitos(data.getMonth() + 1)}-${doisDigitos(data.getDate())}`
}

/** A moment as a form holds it. */
export interface DiaEHora {
  dia: string
  horaLocal: string
}

export const emCampos = (ms: number): DiaEHora => ({ dia: dataLocal(ms), horaLocal: hora(ms) })

/** With a time and no zone the text is read as local; a date alone would be read as UTC. */
export const dosCampos = ({ dia, horaLocal }: DiaEHora): number => new Date(`${dia}T${horaLocal}`).getTime()

/** The full hour that lies more than 30 and at most 90 minutes ahead. */
export const proximaHoraCheia = (noMomento = horaDoServico()): number =>
  new Date(noMomento + 90 * MINUTO_MS).setMinutes(0, 0, 0)

/** 20:00 of the day that lies 26 hours ahead: time for teams to form. */
export const proximaNoite = (noMomento = horaDoServico()): number =>
  new Date(noMomento + 26 * 60 * MINUTO_MS).setHours(20, 0, 0, 0)
