import { ConnectionState, RoomEvent } from 'livekit-client'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { MASCOTE_VOZ_TOPIC } from '#comum/mascote/vozes.ts'
import { clipeDeTeste, gravarFalas } from '../../teste/fala.ts'
import { salaDeTeste } from '../../teste/sala.ts'
import { escopoDeTeste } from '../../teste/tela.tsx'
import { useConfig } from '../preferencias/configuracao.ts'
import { useChamada } from '../sala/estado.ts'
import { useSoundboard } from '../soundboard/useSoundboard.ts'
import { createMascoteVozReceiver } from './receptor.ts'
import { rosnar } from './rosnado.ts'
import { calarMascote, falarBaixinho, tocarGravado, vozPtBr } from './voz.ts'

const GRAVADA = { audio: 'a'.repeat(32), servidor: 'murel' }

let motor: ReturnType<typeof gravarFalas>
beforeEach(() => {
  motor = gravarFalas()
})
afterEach(() => {
  calarMascote()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const bytesDe = (valor: unknown) => new TextEncoder().encode(JSON.stringify(valor))
const pacote = (campos: object = {}) =>
  bytesDe({ t: 'mascote:fala', room: 'geral', id: crypto.randomUUID(), texto: 'Oi', voz: 'gatinho', ...campos })
const deTamanho = (bytes: number) => pacote({ sobra: 'x'.repeat(bytes - pacote({ sobra: '' }).length) })

function receptor() {
  const falar = vi.fn()
  const receber = createMascoteVozReceiver({ room: { name: 'geral', state: ConnectionState.Connected }, falar })
  return { falar, receber, doServico: (bytes = pacote()) => receber(bytes, undefined, undefined, MASCOTE_VOZ_TOPIC) }
}

test.each([
  ['with a clip', pacote(GRAVADA), ['Oi', 'gatinho', GRAVADA]],
  ['whose clip has an upper-case name', pacote({ ...GRAVADA, audio: 'A'.repeat(32) }), ['Oi', 'gatinho', null]],
  ['whose clip has no server', pacote({ audio: GRAVADA.audio }), ['Oi', 'gatinho', null]],
  ['in the voice "constructor"', pacote({ voz: 'constructor' }), ['Oi', 'gotico', null]],
  ['of 4,096 bytes', deTamanho(4096), ['Oi', 'gatinho', null]],
  ['of 4,097 bytes', deTamanho(4097), undefined],
  ['for another room', pacote({ room: 'papo' }), undefined],
  ['without a text', pacote({ texto: '' }), undefined],
  ['of 1,001 characters', pacote({ texto: 'x'.repeat(1001) }), undefined],
  ['that is not UTF-8', pacote({ texto: '~' }).map((byte) => (byte === 0x7e ? 0xff : byte)), undefined],
  ['that is null', bytesDe(null), undefined],
])('a packet %s', (_, bytes, dito) => {
  const { falar, doServico } = receptor()
  doServico(bytes)
  expect(falar.mock.lastCall).toEqual(dito)
})

test('only the service is heard, on the pet’s topic, and an id again only after 64 others', () => {
  const { falar, receber, doServico } = receptor()
  const primeiro = pacote()
  receber(primeiro, salaDeTeste().chegar('bia').p, undefined, MASCOTE_VOZ_TOPIC)
  receber(primeiro, undefined, undefined, 'outro')
  expect(falar).not.toHaveBeenCalled()
  doServico(primeiro)
  for (let i = 0; i < 64; i++) {
    doServico(primeiro)
    doServico()
  }
  expect(falar).toHaveBeenCalledTimes(65)
  doServico(primeiro)
  expect(falar).toHaveBeenCalledTimes(66)
})

test('the growl swells, holds, dies away, and follows the volume', async () => {
  async function forcas(volume: number) {
    const context = new OfflineAudioContext(1, 48_000, 48_000)
    expect(rosnar({ context, volume })).toBe(630)
    const som = (await context.startRendering()).getChannelData(0)
    return (deS: number, ateS: number) => {
      const trecho = som.slice(deS * 48_000, ateS * 48_000)
      return Math.sqrt(trecho.reduce((soma, x) => soma + x * x, 0) / trecho.length)
    }
  }
  const [forca, metade] = [await forcas(1), await forcas(0.5)]
  const cheia = forca(0.15, 0.5)
  expect(cheia).toBeCloseTo(0.19, 1)
  expect(forca(0, 0.02) + forca(0.83, 1)).toBeCloseTo(0, 6)
  expect(forca(0.02, 0.06)).toBeLessThan(cheia / 3)
  expect(forca(0.65, 0.77)).toBeLessThan(cheia / 50)
  expect(metade(0.15, 0.5) / cheia).toBeCloseTo(0.5, 1)
})

test('the kitten meows once, and the gothic voice waits for its growl unless silenced', () => {
  vi.useFakeTimers()
  falarBaixinho('Oi, gente', 3, { voz: 'gatinho' })
  falarBaixinho('  miau, bom dia', 0.5, { voz: 'gatinho' })
  falarBaixinho('cortada', 0.5)
  vi.advanceTimersByTime(629)
  calarMascote()
  falarBaixinho('Boa noite', 0.5)
  vi.advanceTimersByTime(629)
  expect(motor.falas).toMatchObject([
    { text: 'Miau! Oi, gente', lang: 'pt-BR', volume: 1 },
    { text: '  miau, bom dia' },
  ])
  vi.advanceTimersByTime(1)
  expect(motor.falas.slice(2)).toMatchObject([
    { text: 'Boa noite', pitch: expect.closeTo(0.3), rate: expect.closeTo(0.82) },
  ])
})

test('of the system’s voices a fitting Brazilian one is taken, then any Brazilian, then any Portuguese', () => {
  const nomes = () => [true, false].map((homem) => vozPtBr(homem)?.name)
  motor.vozes.push({ name: 'Daniel UK', lang: 'en-GB' })
  expect(nomes()).toEqual([undefined, undefined])
  motor.vozes.push({ name: 'Helia', lang: 'pt-PT' })
  expect(nomes()).toEqual(['Helia', 'Helia'])
  motor.vozes.push({ name: 'Outra', lang: 'pt_br' }, { name: 'Microsoft Maria', lang: 'pt-BR' })
  expect(nomes()).toEqual(['Outra', 'Microsoft Maria'])
})

test('a clip that is silenced or overtaken while it is decoded never starts', async () => {
  const start = vi.spyOn(AudioBufferSourceNode.prototype, 'start')
  const calado = tocarGravado(clipeDeTeste(1), 0.1)
  calarMascote()
  await calado
  await Promise.all([tocarGravado(clipeDeTeste(2), 0.1), tocarGravado(clipeDeTeste(40), 0.1)])
  expect(start.mock.calls).toEqual([[0, 0, 30]])

  const stop = vi.spyOn(AudioBufferSourceNode.prototype, 'stop')
  await expect(tocarGravado(new ArrayBuffer(99), 0.1)).rejects.toThrow('Não consegui carregar a voz do mascote.')
  expect(stop).not.toHaveBeenCalled()
})

function naCall() {
  const pedidos: PromiseWithResolvers<ArrayBuffer>[] = []
  const escopo = escopoDeTeste({
    audioDoMascote() {
      const pedido = Promise.withResolvers<ArrayBuffer>()
      pedidos.push(pedido)
      return pedido.promise
    },
  })
  const { room } = salaDeTeste()
  Object.defineProperties(room, { name: { value: 'geral' }, state: { value: 'connected' } })
  const chamada = escopo.store(useChamada)
  escopo.ler(useSoundboard)
  chamada.setState({ room })
  const chegar = (campos?: object) =>
    room.emit(RoomEvent.DataReceived, pacote(campos), undefined, undefined, MASCOTE_VOZ_TOPIC)
  return { room, chamada, pedidos, chegar }
}

test('in a call it speaks at half the effects’ volume of that moment, also when its clip fails', async () => {
  const { chamada, pedidos, chegar } = naCall()
  chegar()
  chegar(GRAVADA)
  useConfig.setState({ soundboard: { volume: 100 } })
  pedidos[0]?.resolve(new ArrayBuffer(99))
  await expect.poll(() => motor.falas).toMatchObject([{ volume: expect.closeTo(0.2) }, { volume: 0.5 }])

  chamada.setState({ deafened: true })
  chegar()
  chegar(GRAVADA)
  expect([motor.falas.length, pedidos.length]).toEqual([2, 1])
})

type Call = ReturnType<typeof naCall>

test.each<[string, (call: Call) => unknown]>([
  ['deafening', ({ chamada }) => [true, false].map((deafened) => chamada.setState({ deafened }))],
  ['muting the effects', () => [true, false].map((muted) => useConfig.setState({ soundboard: { muted } }))],
  ['reconnecting', ({ room }) => room.emit(RoomEvent.Reconnecting)],
  ['leaving', ({ chamada }) => chamada.setState({ room: null })],
])('%s silences it, and drops the line that was on its way', async (_, interromper) => {
  const call = naCall()
  call.chegar(GRAVADA)
  motor.cancelamentos = 0
  interromper(call)
  expect(motor.cancelamentos).toBeGreaterThan(0)
  const [pedido] = call.pedidos
  pedido?.reject(new Error('sem rede'))
  await expect(pedido?.promise).rejects.toThrow()
  expect(motor.falas).toEqual([])
})
