import { RemoteAudioTrack, type RemoteParticipant, type RemoteTrackPublication, Room } from 'livekit-client'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { escopoDeTeste } from '../../../teste/tela.tsx'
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

  avisar('trackSubscribed')
  avisar('trackSubscribed')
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
