import { expect, test, vi } from 'vitest'
import { CANCELADA } from '../sessao/sessao.ts'
import { createVoiceMoveReceiver } from './receptor.ts'

const PEDIDO = { t: 'voice:move', id: 'm1', room: 'geral', destination: 'jogos', sourceSid: 'PA_1', by: 'helo' }

/** `tentativa` is how joining the destination ends, when not well. */
function receptor(tentativa?: null | typeof CANCELADA) {
  const salaDe = (name: string) => ({ name, localParticipant: { sid: 'PA_1' } })
  let sala: ReturnType<typeof salaDe> | null = salaDe('geral')
  const saidas = { confirm: vi.fn(async () => {}), onMoved: vi.fn(), onError: vi.fn() }
  const receber = createVoiceMoveReceiver({
    ...saidas,
    getRoom: () => sala,
    allowedRooms: async () => ['geral', 'jogos'],
    async switchRoom(id) {
      const falha = id === 'jogos' && tentativa !== undefined
      sala = falha ? null : salaDe(id)
      return falha ? tentativa : sala
    },
  })
  return { ...saidas, receber, onde: () => sala?.name }
}

test('a move told twice is followed once', async () => {
  const { receber, confirm, onMoved, onde } = receptor()
  await Promise.all([receber(PEDIDO), receber(PEDIDO)])
  expect([onde(), confirm.mock.calls, onMoved.mock.calls.length]).toEqual(['jogos', [['m1', true]], 1])
})

test.each([{ sourceSid: 'PA_0' }, { room: 'papo' }, { destination: 'de-outro' }])('%j is refused', async (erro) => {
  const { receber, confirm, onError, onde } = receptor()
  await receber({ ...PEDIDO, ...erro })
  expect([onde(), confirm.mock.calls, onError.mock.calls]).toEqual(['geral', [['m1', false]], []])
})

test.each([
  ['fails goes back', null, 'geral', [['Não consegui entrar na chamada de destino.']]],
  ['the user hangs up on ends there', CANCELADA, undefined, []],
] as const)('a move that %s', async (_, tentativa, sala, erros) => {
  const { receber, confirm, onError, onde } = receptor(tentativa)
  await receber(PEDIDO)
  expect([onde(), confirm.mock.calls, onError.mock.calls]).toEqual([sala, [['m1', false]], erros])
})
