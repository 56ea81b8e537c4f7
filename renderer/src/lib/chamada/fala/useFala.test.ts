import { LocalAudioTrack, LocalTrackPublication, type Participant, Room, Track } from 'livekit-client'
import { expect, onTestFinished, test } from 'vitest'
import { escopoDeTeste } from '../../../teste/tela.tsx'
import { useChamada } from '../../sala/estado.ts'
import { useFala } from './useFala.ts'

test('the server tells who else speaks, and only the own microphone whether the user does', async () => {
  const context = new AudioContext()
  onTestFinished(() => context.close())
  const tom = new OscillatorNode(context)
  const volume = new GainNode(context, { gain: 0 })
  const saida = context.createMediaStreamDestination()
  tom.connect(volume).connect(saida)
  tom.start()

  const room = new Room()
  const eu = room.localParticipant
  const track = new LocalAudioTrack(saida.stream.getAudioTracks()[0] as MediaStreamTrack)
  const microfone = new LocalTrackPublication(Track.Kind.Audio, { sid: 'mic' } as never, track)
  microfone.source = Track.Source.Microphone
  eu.identity = 'ana'
  eu.trackPublications.set('mic', microfone)

  const escopo = escopoDeTeste()
  escopo.store(useChamada).setState({ room })
  const falando = () => escopo.ler(useFala).falando
  const doServidor = () => room.emit('activeSpeakersChanged', [eu, { identity: 'bia' } as Participant])
  expect(falando().size).toBe(0)

  doServidor()
  const soBia = falando()
  doServidor()
  expect([...soBia]).toEqual(['bia'])
  expect(falando()).toBe(soBia)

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
