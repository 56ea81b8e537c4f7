import { LocalAudioTrack, LocalTrackPublication, Track } from 'livekit-client'
import { expect, onTestFinished, test } from 'vitest'
import { salaDeTeste } from '../../../teste/sala.ts'
import { escopoDeTeste } from '../../../teste/tela.tsx'
import { useChamada } from '../../sala/estado.ts'
import { escutarVoz } from '../microfone/escuta.ts'
import { useFala } from './useFala.ts'

function naSala() {
  const sala = salaDeTeste()
  const escopo = escopoDeTeste()
  escopo.store(useChamada).setState({ room: sala.room })
  return { ...sala, escopo, falando: () => escopo.ler(useFala).falando }
}

test('whoever leaves while speaking speaks no more, whatever the others say afterwards', () => {
  const { chegar, falando } = naSala()
  const [bia, caio] = [chegar('bia'), chegar('caio')]
  bia.falar()
  const soBia = falando()
  bia.falar()
  expect([...soBia]).toEqual(['bia'])
  expect(falando()).toBe(soBia)
  bia.sair()
  expect([...falando()]).toEqual([])
  caio.falar()
  chegar('bia')
  caio.falar()
  expect([...falando()]).toEqual(['caio'])
})

test('only the own microphone tells whether the user speaks', async () => {
  const context = new AudioContext()
  onTestFinished(() => context.close())
  const tom = new OscillatorNode(context)
  const volume = new GainNode(context, { gain: 0 })
  const saida = context.createMediaStreamDestination()
  const voz = saida.stream.getAudioTracks()[0] as MediaStreamTrack
  tom.connect(volume).connect(escutarVoz(voz, context)).connect(saida)
  tom.start()

  const { room, falar, falando, escopo } = naSala()
  const eu = room.localParticipant
  const track = new LocalAudioTrack(voz)
  const microfone = new LocalTrackPublication(Track.Kind.Audio, { sid: 'mic' } as never, track)
  microfone.source = Track.Source.Microphone
  eu.trackPublications.set('mic', microfone)
  expect(falando().size).toBe(0)
  falar(eu)
  expect(falando().size).toBe(0)
  room.emit('localTrackPublished', microfone, eu)

  for (const [ganho, fala] of [
    [0.1, true],
    [0.005, false],
    [0.1, true],
  ] as const) {
    volume.gain.value = ganho
    await expect.poll(() => falando().has('ana')).toBe(fala)
  }
  await track.mute()
  room.emit('trackMuted', microfone, eu)
  expect(falando().has('ana')).toBe(false)

  escopo.store(useChamada).setState({ room: null })
  expect([falando().size, room.listenerCount('trackMuted')]).toEqual([0, 0])
})
