import { RemoteAudioTrack, type RemoteParticipant, type RemoteTrackPublication, Room } from 'livekit-client'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { escopoDeTeste } from '../../../teste/tela.tsx'
import { retirarAvisoVencido, useFaixas } from '../../navegacao/useFaixas.ts'
import { useConfig } from '../../preferencias/configuracao.ts'
import { setVolume } from '../../preferencias/pessoas.ts'
import { useChamada } from '../../sala/estado.ts'
import { AudioBridge } from './audioBridge.ts'

const NIVEL = 0.2

afterEach(() => vi.restoreAllMocks())

/** A room being played, into which Bia sends a steady level: as a mono voice, or on the left of two channels. */
function comBia(stereo: boolean) {
  const escopo = escopoDeTeste()
  const room = new Room()
  const parar = AudioBridge(escopo, room)
  const dela = new AudioContext()
  onTestFinished(() => dela.close())
  onTestFinished(parar)

  const saida = dela.createMediaStreamDestination()
  const nivel = new ConstantSourceNode(dela, { offset: NIVEL })
  if (stereo) nivel.connect(dela.createChannelMerger(2)).connect(saida)
  else nivel.connect(saida)
  nivel.start()
  const track = new RemoteAudioTrack(saida.stream.getTracks()[0] as MediaStreamTrack, 'voz', undefined as never)
  const publicacao = { track, source: 'microphone', trackInfo: { stereo } } as unknown as RemoteTrackPublication
  const avisar = (evento: 'trackSubscribed' | 'trackUnsubscribed') =>
    room.emit(evento, track, publicacao, { identity: 'bia' } as RemoteParticipant)
  return { escopo, avisar }
}

test.each([false, true])('a voice (stereo: %s) is mixed once, at its own level times its volume', async (stereo) => {
  const { escopo, avisar } = comBia(stereo)
  const { mixer } = escopo.ler(useChamada)
  const ouvido = mixer?.context.createAnalyser()
  const amostra = new Float32Array(1)
  if (ouvido) mixer?.destination.connect(ouvido)
  const nivel = () => {
    ouvido?.getFloatTimeDomainData(amostra)
    return amostra[0]
  }

  setVolume('bia', 50)
  avisar('trackSubscribed')
  avisar('trackSubscribed')
  await expect.poll(nivel).toBeCloseTo(NIVEL / 2)
  for (const volume of [100, 150, 0]) {
    setVolume('bia', volume)
    await expect.poll(nivel).toBeCloseTo((NIVEL * volume) / 100)
  }
  avisar('trackUnsubscribed')
  expect(document.querySelector('audio')).toBeNull()
})

test('a voice that no graph takes plays through its element, and is silent for the deafened', () => {
  vi.spyOn(AudioContext.prototype, 'createMediaStreamSource').mockImplementation(() => {
    throw new Error('sem grafo')
  })
  const { escopo, avisar } = comBia(false)
  const chamada = escopo.store(useChamada)
  setVolume('bia', 150)
  chamada.setState({ deafened: true })
  avisar('trackSubscribed')
  expect(document.querySelector('audio')).toMatchObject({ muted: true, volume: 1 })
  chamada.setState({ deafened: false })
  expect(document.querySelector('audio')?.muted).toBe(false)
})

/** Chromium's way with outputs, which this machine may have none of. */
class ComSaidas extends AudioContext {
  static presentes = new Set(['', 'fone', 'caixas'])
  sinkId: unknown = ''
  #viva = true

  async setSinkId(id: unknown) {
    if (typeof id === 'string' && !ComSaidas.presentes.has(id)) throw new DOMException('', 'NotFoundError')
    this.#viva ||= id !== this.sinkId
    this.sinkId = id
  }
  override resume(): Promise<void> {
    return this.#viva ? super.resume() : new Promise(() => {})
  }
  async falhar() {
    this.#viva = false
    await this.suspend()
    // When the audio process crashes, it is told twice.
    for (const erro of [new Event('error'), new Event('error')]) this.dispatchEvent(erro)
  }
}

test('while the chosen output is away the call goes on through the system’s, and says so', async () => {
  vi.stubGlobal('AudioContext', ComSaidas)
  onTestFinished(() => void vi.unstubAllGlobals())
  const escolher = (outputId: string) => useConfig.setState({ audio: { outputId } })
  const { escopo } = comBia(false)
  retirarAvisoVencido(escopo)
  escolher('fone')
  const context = escopo.ler(useChamada).mixer?.context as ComSaidas
  const agora = () => [context.state, context.sinkId, escopo.ler(useFaixas).voiceNotice.slice(0, 34)]
  const mudaram = (...ids: string[]) => {
    ComSaidas.presentes = new Set(['', ...ids])
    navigator.mediaDevices.dispatchEvent(new Event('devicechange'))
  }
  await expect.poll(agora).toEqual(['running', 'fone', ''])

  // It was only set up anew.
  await context.falhar()
  await expect.poll(agora).toEqual(['running', 'fone', ''])

  ComSaidas.presentes.delete('fone')
  await context.falhar()
  await expect.poll(agora).toEqual(['running', '', 'O fone ou alto-falante escolhido n'])
  mudaram('caixas', 'fone')
  await expect.poll(agora).toEqual(['running', 'fone', ''])

  mudaram('caixas')
  await context.falhar()
  await expect.poll(agora).toEqual(['running', '', 'O fone ou alto-falante escolhido n'])
  escolher('caixas')
  await expect.poll(agora).toEqual(['running', 'caixas', ''])
})

test.each(['its element', 'the mix alone'])(
  'a voice is played on when %s says that the output failed',
  async (quem) => {
    const { escopo, avisar } = comBia(false)
    avisar('trackSubscribed')
    const elemento = document.querySelector('audio') as HTMLAudioElement
    await expect.poll(() => elemento.paused).toBe(false)
    const recomecar = vi.spyOn(elemento, 'load')
    if (quem === 'its element') elemento.pause()
    const diz = quem === 'its element' ? elemento : escopo.ler(useChamada).mixer?.context
    diz?.dispatchEvent(new Event('error'))
    await expect.poll(() => [recomecar.mock.calls.length > 0, elemento.paused]).toEqual([true, false])
  },
)
