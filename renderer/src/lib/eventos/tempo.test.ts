/// <reference types="@vitest/browser-playwright" />
import { expect, onTestFinished, test } from 'vitest'
import { cdp } from 'vitest/browser'
import { timeStr } from '../chat/mensagem.ts'
import { duracaoTexto, emCampos, falta, folhinha, proximaHoraCheia, proximaNoite, quando } from './tempo.ts'

/** A day of March 2027, whose 1st is a Monday. */
const em = (dia: number, hora: number, minuto = 0) => new Date(2027, 2, dia, hora, minuto).getTime()

test.each([
  [2, 'hoje às 00:05'],
  [3, 'amanhã às 00:05'],
  [4, 'quinta-feira às 00:05'],
  [8, 'segunda-feira às 00:05'],
  [9, 'ter, 09/03 às 00:05'],
  [1, 'seg, 01/03 às 00:05'],
])('late on the 2nd, day %i is "%s"', (dia, texto) => {
  expect(quando(em(dia, 0, 5), em(2, 23, 50))).toBe(texto)
})

test.each([
  [59, 'em 59 min'],
  [60, 'em 1 h'],
  [2879, 'em 48 h'],
  [2880, 'em 2 dias'],
  [0, 'começou há 0 min'],
  [-2.5, 'começou há 2 min'],
  [-90, 'começou há 2 h'],
])('%d minutes ahead is "%s"', (minutos, texto) => {
  expect(falta(minutos * 60_000, 0)).toBe(texto)
})

test('what is written after a journey is in the new time zone', async () => {
  const viverEm = async (timezoneId: string) => void (await cdp().send('Emulation.setTimezoneOverride', { timezoneId }))
  onTestFinished(() => viverEm(''))
  const momento = Date.UTC(2027, 2, 1, 20, 5)
  const escrito = () => `${timeStr(momento)} ${quando(momento, 0)} ${Object.values(folhinha(momento)).join(' ')}`
  await viverEm('America/Sao_Paulo')
  expect(escrito()).toBe('17:05 seg, 01/03 às 17:05 SEG 01 MAR')
  await viverEm('Asia/Tokyo')
  expect(escrito()).toBe('05:05 ter, 02/03 às 05:05 TER 02 MAR')
})

test('durations and the calendar leaf', () => {
  expect([45, 60, 65, 150].map(duracaoTexto)).toEqual(['45 min', '1h', '1h05', '2h30'])
  expect(folhinha(em(6, 12))).toEqual({ semana: 'SÁB', dia: '06', mes: 'MAR' })
})

test.each([
  [proximaHoraCheia, em(1, 14, 29), '2027-03-01', '15:00'],
  [proximaHoraCheia, em(1, 14, 30), '2027-03-01', '16:00'],
  [proximaNoite, em(1, 21), '2027-03-02', '20:00'],
  [proximaNoite, em(1, 22), '2027-03-03', '20:00'],
])('a form begins at its default start (%#)', (padrao, agora, dia, horaLocal) => {
  expect(emCampos(padrao(agora))).toEqual({ dia, horaLocal })
})
