/*
 * Tests the tournament screens in a browser: what a match's footer offers to whom, how the bracket
 * lines up, when the check-in opens and what the form sends. For the detail, `abrir` lays a test's
 * own fields over a few defaults, parses the result with the schema `umTorneio` and mounts the
 * screen on a scope whose `torneio` call answers with it. The tests thus go through the loading
 * and the rights as well as the drawing.
 */
import * as v from 'valibot'
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { CHECKIN_MS, umTorneio } from '#comum/tipos/torneios.ts'
import { useCargaDoTorneio } from '../../../lib/eventos/useTorneio.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import { Detalhe } from './Detalhe.tsx'
import { FormTorneio } from './FormTorneio.tsx'
import '../../../estilos/index.css'

/**
 * A team of one, whose id doubles as its name and its captain, so expected texts can be written
 * straight from the ids.
 */
const time = (id: string) => ({ id, nome: id, capitao: { id }, jogadores: [{ id, nome: id }] })

/**
 * The load is a hook and needs a component to run in. The fake `torneio` ignores its arguments, so
 * the two ids can be anything.
 */
const Aberto = () => <Detalhe carga={useCargaDoTorneio('s', 't')} onVoltar={() => {}} />

function abrir(mais: object) {
  const base = { id: 't', nome: 'Copa', jogo: 'cs2', inicio: 0, estado: 'andamento', tamanhoTime: 1, melhorDe: 3 }
  // `mais` is spread last and can replace any default, even `times`. `v.parse` throws on data that
  // does not fit the schema.
  const resposta = v.parse(umTorneio, { torneio: { ...base, times: [time('ana'), time('bia')], ...mais } })
  return mostrar(escopoDeTeste({ torneio: async () => resposta }), <Aberto />)
}

const CAPITA = { meuTime: 'ana', souCapitao: true }
/**
 * A score that `id` has reported. Whether that is the reader, the rival or neither of them decides
 * the buttons.
 */
const de = (id: string) => ({ estado: 'reportada', reportadoPor: { id, nome: id } })

// Each row gives the match, the reader and the footer's texts in order. Ana gets no "Confirmar"
// for her own score, and helo, who is in neither team, counts as the organisers.
test.each<[object, object, string[]]>([
  [{ estado: 'pronta' }, CAPITA, ['pode jogar', 'Reportar placar']],
  [{ estado: 'pronta' }, { meuTime: 'ana' }, ['pode jogar']],
  [de('bia'), CAPITA, ['placar de bia, falta confirmar', 'Confirmar', 'Contestar', 'Corrigir']],
  [de('ana'), CAPITA, ['placar de ana, falta confirmar', 'Corrigir']],
  [de('helo'), CAPITA, ['placar de helo (organização), falta confirmar', 'Corrigir']],
  [{ estado: 'contestada' }, { organizo: true }, ['contestado', 'Manter placar', 'Corrigir']],
  [{ estado: 'confirmada', conferida: 'faceit' }, { organizo: true }, ['conferido na FACEIT']],
  [{ estado: 'adiada', b: 'ninguem' }, { organizo: true }, ['aguardando']],
])('the match %j, for %j', async (partida, eu, rodape) => {
  await abrir({ ...eu, partidas: [{ id: 'p', rodada: 1, a: 'ana', b: 'bia', ...partida }] })
  // Polled, because the match appears only after the load resolves. The whole list is compared, so
  // one button too many fails as well.
  await expect
    .poll(() => [...document.querySelectorAll('.partida footer > *')].map((e) => e.textContent))
    .toEqual(rodape)
})

test('every match sits level between its two feeders, with byes, a long footer and an open form', async () => {
  const estados = [{ estado: 'folga' }, de('bia'), { estado: 'pronta' }, { estado: 'folga' }, {}, {}, {}]
  const partidas = estados.map((p, i) => ({ id: `p${i}`, rodada: [1, 1, 1, 1, 2, 2, 3][i], a: 'ana', b: 'bia', ...p }))
  await abrir({ ...CAPITA, rodadas: 3, partidas })
  await page.getByRole('button', { name: 'Reportar placar' }).click()
  await expect.element(page.getByText('Série melhor de 3: quem vence fica com 2.')).toBeVisible()
  const meios = [...document.querySelectorAll('.partida')]
    .map((e) => e.getBoundingClientRect())
    .map((r) => r.y + r.height / 2)
  // Matches 0 to 3 are the first round, so `i` counts from match 4. It is fed by 2i and 2i + 1:
  // match 4 by 0 and 1, and the final (i = 2) by 4 and 5. A precision of 0 allows less than half a
  // pixel of difference.
  for (const [i, meio] of meios.slice(4).entries()) {
    expect(meio).toBeCloseTo((Number(meios[2 * i]) + Number(meios[2 * i + 1])) / 2, 0)
  }
})

test('the check-in button wakes by itself', async () => {
  // Only the clock and the intervals are faked; `setTimeout` and promises go on for real.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  await abrir({ ...CAPITA, estado: 'inscricoes', inicio: Date.now() + CHECKIN_MS + 600_000 })
  const botao = page.getByRole('button', { name: 'Fazer check-in' })
  await expect.element(botao).toBeDisabled()
  // The check-in is 600 seconds away; 630 passes that point and leaves room for an interval to
  // tick after it.
  vi.advanceTimersByTime(630_000)
  await expect.element(botao).toBeEnabled()
})

test('the form sends the count that it shows, and remembers the one that was chosen', async () => {
  const onSalvar = vi.fn(async () => {})
  await mostrar(escopoDeTeste(), <FormTorneio ocupado={false} erro="" onSalvar={onSalvar} onVoltar={() => {}} />)
  await page.getByLabelText('Nome do campeonato').fill(' Copa ')
  await page.getByLabelText('Máximo de times').selectOptions('32')
  await page.getByLabelText('Pontos corridos').click()
  await page.getByRole('button', { name: 'Criar campeonato' }).click()
  // With 'pontos' the form sends 4 in place of the 32 picked before, and the name with its spaces.
  // The 32 has to come back with the elimination format.
  expect(onSalvar).toHaveBeenCalledWith(expect.objectContaining({ nome: ' Copa ', formato: 'pontos', maxTimes: 4 }))
  await page.getByLabelText('Eliminatória').click()
  await expect.element(page.getByLabelText('Máximo de times')).toHaveValue('32')
})
