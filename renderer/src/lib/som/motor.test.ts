import { expect, test, vi } from 'vitest'
import { ganhoDoVolume, type OpcoesDeSom } from './ajustes.ts'
import { createMurelSound } from './motor.ts'
import { SOUND_REGISTRY } from './registro.ts'

const carregar = async (url: string) => (await fetch(url)).arrayBuffer()

/** The real sounds on a real context, with the clock and the timers in the test's hands. */
async function montar(opcoes: Partial<OpcoesDeSom> = {}) {
  const contexto = Object.assign(new AudioContext(), { setSinkId: vi.fn(async (_: string) => {}) })
  await contexto.resume()
  const fontes = vi.spyOn(contexto, 'createBufferSource')
  const esperas = new Map<number, { em: number; fazer: () => void }>()
  let agora = 0
  let ultima = 0
  const som = createMurelSound({
    registro: SOUND_REGISTRY,
    criarContexto: () => contexto,
    carregar,
    agora: () => agora,
    timers: {
      setTimeout: (fazer, ms) => esperas.set(++ultima, { em: agora + ms, fazer }) && ultima,
      clearTimeout: (relogio) => esperas.delete(relogio ?? 0),
    },
  })
  som.configure(opcoes)
  await som.preload()

  /** Lets what was asked for begin, and then the time pass. */
  async function passar(ms: number) {
    await new Promise((pronto) => setTimeout(pronto))
    agora += ms
    for (const [id, { em, fazer }] of esperas) if (em <= agora && esperas.delete(id)) fazer()
  }
  return { som, contexto, fontes, passar }
}

test.each([
  [{}, 'call-incoming', 'desconhecido'],
  [{}, 'constructor', 'desconhecido'],
  [{ efeitos: false }, 'mention', 'desligado'],
  [{ mensagens: false }, 'dm', 'desligado'],
  [{ mensagens: false }, 'notification-important', true],
  [{ ensurdecido: true }, 'message', 'desligado'],
  [{ silencioso: true }, 'message', 'desligado'],
])('with %j, %s answers %s', async (opcoes, id, resposta) => {
  expect((await montar(opcoes)).som.play(id)).toBe(resposta)
})

test.each([
  ['message', 300, 'message', 'agrupado'],
  ['message', 450, 'message', true],
  ['mention', 300, 'message', 'prioridade'],
  ['mention', 700, 'message', true],
  ['message', 10, 'mention', true],
])('%s and, %i ms later, %s: %s', async (primeiro, ms, segundo, resposta) => {
  const { som, passar } = await montar()
  som.play(primeiro)
  await passar(ms)
  expect(som.play(segundo)).toBe(resposta)
})

test('an unanswered call rings twelve times, says so once, and lets only the plain message wait', async () => {
  const { som, fontes, passar } = await montar()
  const assinante = vi.fn()
  som.callRoom('dm_1')
  som.assinar(assinante)
  som.startOutgoingCall('dm_1')
  som.callRoom('dm_1')
  await passar(29_999)
  expect(fontes).toHaveBeenCalledTimes(12)
  expect([som.play('message'), som.play('dm')]).toEqual(['ligacao', true])
  await passar(1)
  som.callRoom(null)
  expect(assinante.mock.calls.flat()).toEqual([
    { estado: 'outgoing', alvo: 'dm_1', motivo: null },
    { estado: 'idle', alvo: null, motivo: 'tempo' },
    { estado: 'idle', alvo: null, motivo: null },
  ])
})

test('an incoming ring outlasts what happens in other rooms, and then gives way to the call under it', async () => {
  const { som, fontes, passar } = await montar()
  som.startIncomingCall('dm_1')
  await passar(20_000)
  som.startIncomingCall('dm_1')
  som.startOutgoingCall('dm_2')
  som.stopIncomingCall('dm_2')
  som.callConnected('geral')
  expect([som.callState, som.play('mention')]).toEqual(['incoming', 'ligacao'])
  await passar(10_000)
  expect(fontes).toHaveBeenCalledTimes(10)
  expect(som.estadoLigacao()).toEqual({ estado: 'connected', alvo: null, motivo: null })
})

test('a ring that is stopped before it begins never sounds, a preview always does, and silence frees the device', async () => {
  const { som, contexto, fontes, passar } = await montar({ ensurdecido: true })
  som.startIncomingCall('dm_1')
  som.stopIncomingCall('dm_1')
  await passar(20_000)
  expect(fontes).not.toHaveBeenCalled()
  await expect.poll(() => contexto.state).toBe('suspended')
  som.preview('call-incoming')
  await expect.poll(() => fontes.mock.calls.length).toBe(1)
})

test('the chosen output is left while it is unplugged', async () => {
  const { som, contexto } = await montar({ dispositivo: 'fone' })
  som.dispositivosMudaram(['caixas'])
  som.dispositivosMudaram(['caixas', 'fone'])
  expect(contexto.setSinkId.mock.calls.flat()).toEqual(['fone', '', 'fone'])
})

test('a ring goes on when its output went away', async () => {
  const { som, contexto, fontes, passar } = await montar({ dispositivo: 'fone' })
  som.startIncomingCall('dm_1')
  await expect.poll(() => passar(0).then(() => fontes.mock.calls.length)).toBeGreaterThan(0)
  await contexto.suspend()
  som.dispositivosMudaram(['caixas'])
  await expect.poll(() => contexto.state).toBe('running')
})

test('volumes follow a square, within bounds', () => {
  expect([0, 50, 100, 150, Number.NaN].map(ganhoDoVolume)).toEqual([0, 0.25, 1, 1, 0])
})

test.each(Object.entries(SOUND_REGISTRY))(
  '%s begins and ends in silence, and fits its time',
  async (_, { url, loop }) => {
    const buffer = await new OfflineAudioContext(1, 1, 48_000).decodeAudioData(await carregar(url))
    const amostras = buffer.getChannelData(0)
    expect([amostras[0], amostras.at(-1)]).toEqual([0, 0])
    expect(buffer.duration * 1000).toBeLessThanOrEqual(loop ? loop.cadaMs - 1400 : 700)
  },
)
