import { type RemoteParticipant, Room } from 'livekit-client'
import { expect, test } from 'vitest'
import { ganhoDaTela } from '../mistura/ganhos.ts'
import { createScreenSubscriptions } from './screenSubscriptions.ts'

const FONTES = { mic: 'microphone', cam: 'camera', a: 'screen_share', b: 'screen_share', som: 'screen_share_audio' }

/** A room where Bia has a microphone, a camera, two screens and their sound. */
function comBia() {
  const room = new Room()
  const pedidas = new Set<string>()
  const publicacoes = Object.entries(FONTES).map(([trackSid, source]) => ({
    trackSid,
    source,
    get isDesired() {
      return pedidas.has(trackSid)
    },
    setSubscribed: (sim: boolean) => pedidas[sim ? 'add' : 'delete'](trackSid),
  }))
  const trackPublications = new Map(publicacoes.map((p) => [p.trackSid, p]))
  const bia = { identity: 'bia', trackPublications } as unknown as RemoteParticipant
  const telas = createScreenSubscriptions(room)
  room.remoteParticipants.set('bia', bia)
  room.emit('participantConnected', bia)
  return { room, bia, telas, recebidas: () => [...pedidas].sort().join(' ') }
}

test('screens and their sound come only while watched', () => {
  const { telas, recebidas } = comBia()
  expect(recebidas()).toBe('cam mic')
  telas.watch('a')
  telas.watch('b')
  telas.stop('a')
  expect(recebidas()).toBe('b cam mic som')
  telas.setPrefs({ bia: { video: false } })
  telas.watch('a')
  expect([recebidas(), telas.isWatching('a')]).toEqual(['cam mic', false])
})

test('a sound that fails takes its screens down, until they are tried again', () => {
  const { room, bia, telas, recebidas } = comBia()
  telas.watch('a')
  room.emit('trackSubscriptionFailed', 'som', bia)
  expect(recebidas()).toBe('cam mic')
  expect(telas.getError('a')).toBe('Não foi possível abrir a transmissão. Tente novamente.')
  telas.watch('a')
  expect([recebidas(), telas.getError('a')]).toEqual(['a cam mic som', undefined])
})

test('once disposed it watches nothing and hears nothing', () => {
  const { room, telas, recebidas } = comBia()
  telas.watch('a')
  telas.dispose()
  telas.watch('b')
  expect([recebidas(), room.listenerCount('trackPublished')]).toEqual(['cam mic', 0])
})

test.each([
  [{}, false, 0],
  [{ sfx: false }, true, 0],
  [undefined, true, 1],
  [{ telaVol: 50 }, true, 0.5],
  [{ telaVol: 250 }, true, 2],
  [{ telaVol: Number.NaN }, true, 1],
])('the sound of a screen with %j, watched %s, plays at %d', (record, watching, ganho) => {
  expect(ganhoDaTela(record, watching)).toBe(ganho)
})
