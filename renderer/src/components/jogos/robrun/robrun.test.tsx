import { expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Api } from '../../../lib/api/index.ts'
import { FalhaDaApi, SemResposta } from '../../../lib/api/operacoes.ts'
import { repassarRobrun } from '../../../lib/jogos/robrun/repasse.ts'
import { empurrar, murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import PartidaRobrun from './PartidaRobrun.tsx'

const botao = (name: string) => page.getByRole('button', { name, exact: true })
const ver = (texto: string | RegExp) => expect.element(page.getByText(texto, { exact: false }).first()).toBeVisible()

test('an action is merged over the record; one that fails says so and changes nothing', async () => {
  const robrunContador = vi.fn<Api['robrunContador']>().mockRejectedValueOnce(new Error('Fora do ar.'))
  const robrunPainel = async () => ({ dinheiro: 1500, kills: 0, onlineNaSteam: 0, steam: { horasSteam: 0 } })
  await mostrar(escopoDeTeste({ robrunPainel, robrunContador }), <PartidaRobrun />)
  await ver('0 jogando na Steam agora')
  await ver('0 h registradas na Steam')
  await expect.element(botao('−1')).toBeDisabled()
  await botao('+5 Kills').click()
  await ver('Fora do ar.')

  robrunContador.mockResolvedValue({ kills: 5 })
  await botao('+5 Kills').click()
  await expect.element(botao('−1')).toBeEnabled()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
  expect(murelApp.painelRobrun.dados).toHaveBeenLastCalledWith(expect.objectContaining({ dinheiro: 1500, kills: 5 }))

  await page.getByText('Corrigir os totais').click()
  await page.getByLabelText('Dinheiro total já feito ($)').fill('')
  await botao('Salvar totais').click()
  expect(robrunContador).toHaveBeenLastCalledWith({
    tipo: 'definir',
    dinheiro: 0,
    kills: 5,
    mortes: 0,
    saques: 0,
    partidas: 0,
  })
})

test('a press during a save is dropped, and the button still has the keyboard afterwards', async () => {
  const resposta = Promise.withResolvers<{ kills: number }>()
  const robrunContador = vi.fn<Api['robrunContador']>(() => resposta.promise)
  await mostrar(escopoDeTeste({ robrunPainel: async () => ({ kills: 0 }), robrunContador }), <PartidaRobrun />)
  await botao('+1 Kill').click()
  await expect.element(botao('+1 Kill')).toBeDisabled()
  await userEvent.keyboard('{Enter}')
  expect(robrunContador).toHaveBeenCalledOnce()

  resposta.resolve({ kills: 1 })
  await expect.element(botao('+1 Kill')).toBeEnabled()
  await userEvent.keyboard('{Enter}')
  expect(robrunContador).toHaveBeenCalledTimes(2)
})

const corrida = (dinheiro: number) =>
  ({
    tipo: 'partida',
    dinheiro,
    kills: 0,
    mortes: 0,
    extraiu: true,
    papel: 'criminoso',
    nota: '',
    automatico: true,
  }) as const

/** A service that counts runs; each answer of `quedas` tells what happens to the next post. */
function contar(quedas: ('perdido' | 'sem resposta' | 'recusado')[]) {
  const totais = { dinheiro: 0, partidas: 0 }
  const robrunContador = vi.fn<Api['robrunContador']>(async (acao) => {
    const queda = quedas.shift()
    if (queda === 'recusado') throw new FalhaDaApi('Use números inteiros.', 400)
    if (queda !== 'perdido' && acao?.tipo === 'partida') {
      totais.dinheiro += acao.dinheiro
      totais.partidas++
    }
    if (queda) throw new SemResposta('Não consegui chegar ao servidor.')
    return { ...totais }
  })
  const robrunPainel = async () => ({ ...totais })
  return { totais, api: { robrunContador, robrunPainel, jogosMinhas: async () => ({}) } }
}

test('a finished run waits for the service, counts once, and holds up the next only until it is taken or refused', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { totais, api } = contar(['perdido', 'sem resposta', 'recusado'])
  repassarRobrun(escopoDeTeste(api))
  for (const dinheiro of [1000, 17_000, 500]) empurrar(murelApp.painelRobrun.onAcao, corrida(dinheiro))
  await vi.advanceTimersByTimeAsync(60_000)
  expect(totais).toEqual({ dinheiro: 1500, partidas: 2 })
  expect(murelApp.painelRobrun.dados).toHaveBeenLastCalledWith({ dinheiro: 1500, partidas: 2 })
})

test('a run that the service did not take before the app was closed is sent at the next start, by its own account', async () => {
  const fora = { robrunPainel: () => Promise.reject(new Error('Fora do ar.')), jogosMinhas: async () => ({}) }
  const antes = escopoDeTeste(fora)
  repassarRobrun(antes)
  empurrar(murelApp.painelRobrun.onAcao, corrida(12_500))
  antes.encerrar()

  const { totais, api } = contar([])
  const deOutra = escopoDeTeste({ ...api, name: 'bia' })
  repassarRobrun(deOutra)
  empurrar(murelApp.painelRobrun.onAcao, { tipo: 'somar', kills: 1 })
  await expect.poll(() => api.robrunContador).toHaveBeenCalledOnce()
  expect(totais.partidas).toBe(0)
  deOutra.encerrar()

  const depois = escopoDeTeste(api)
  repassarRobrun(depois)
  await expect.poll(() => totais).toEqual({ dinheiro: 12_500, partidas: 1 })
  depois.encerrar()

  repassarRobrun(escopoDeTeste(api))
  empurrar(murelApp.painelRobrun.onAcao, corrida(1))
  await expect.poll(() => totais.partidas).toBe(2)
  expect(totais.dinheiro).toBe(12_501)
})

test('relayed runs reach, in their order, the panel and a screen that failed to load; signing out empties the panel', async () => {
  const lenta = Promise.withResolvers<{ saques: number }>()
  const robrunContador = vi.fn<Api['robrunContador']>(async () => ({ saques: 5 })).mockReturnValueOnce(lenta.promise)
  const escopo = escopoDeTeste({
    jogosMinhas: async () => ({ robrun: { saques: 3 } }),
    robrunPainel: () => Promise.reject(new Error('Sem dados.')),
    robrunContador,
  })
  repassarRobrun(escopo)
  await mostrar(escopo, <PartidaRobrun />)
  await ver('Sem dados.')
  for (const saques of [1, 1]) empurrar(murelApp.painelRobrun.onAcao, { tipo: 'somar', saques })
  // The second waits for the first one's answer.
  await expect.poll(() => robrunContador).toHaveBeenCalledOnce()
  lenta.resolve({ saques: 4 })
  await ver('5 saques')
  escopo.encerrar()
  expect(murelApp.painelRobrun.dados.mock.calls.flat()).toEqual([{ saques: 3 }, { saques: 4 }, { saques: 5 }, {}])
})
