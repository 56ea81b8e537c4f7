import type { RemoteParticipant, Room } from 'livekit-client'
import type { PreferenciasDePessoa } from '#comum/tipos/configuracao.ts'
import type { ScreenSubscriptions } from '../../sala/estado.ts'

type Prefs = Readonly<Record<string, PreferenciasDePessoa | undefined>>

const FALHA = 'Não foi possível abrir a transmissão. Tente novamente.'

const EVENTOS = [
  'connected',
  'reconnected',
  'participantConnected',
  'participantDisconnected',
  'trackPublished',
  'trackUnpublished',
  'trackSubscribed',
  'trackUnsubscribed',
  'trackMuted',
  'trackUnmuted',
] as const

const telasDe = (pessoa: RemoteParticipant | undefined): string[] =>
  [...(pessoa?.trackPublications.values() ?? [])].filter((p) => p.source === 'screen_share').map((p) => p.trackSid)

export function createScreenSubscriptions(room: Room, initialPrefs: Prefs = {}): ScreenSubscriptions {
  const assistidas = new Set<string>()
  const erros = new Map<string, string>()
  const ouvintes = new Set<() => void>()
  let prefs = initialPrefs
  let descartado = false

  const assistidasDe = (pessoa?: RemoteParticipant) => telasDe(pessoa).filter((sid) => assistidas.has(sid))

  function avisar() {
    for (const ouvinte of [...ouvintes]) ouvinte()
  }

  /** Works everything out from the room as it is now, so the order of events never matters. */
  function reconciliar() {
    if (descartado) return
    const pessoas = [...room.remoteParticipants.values()]
    const permitidas = new Set(pessoas.filter(({ identity }) => prefs[identity]?.video !== false).flatMap(telasDe))
    for (const sid of [...assistidas, ...erros.keys()]) if (!permitidas.has(sid)) esquecer(sid)

    for (const pessoa of pessoas) {
      for (const publicacao of pessoa.trackPublications.values()) {
        let querida = true
        if (publicacao.source === 'screen_share') querida = assistidas.has(publicacao.trackSid)
        if (publicacao.source === 'screen_share_audio') querida = assistidasDe(pessoa).length > 0
        if (publicacao.isDesired !== querida) publicacao.setSubscribed(querida)
      }
    }
    avisar()
  }

  function esquecer(sid: string) {
    assistidas.delete(sid)
    erros.delete(sid)
  }

  function esquecerTodas() {
    assistidas.clear()
    erros.clear()
  }

  function falhou(sid: string, pessoa?: RemoteParticipant) {
    const doSom = pessoa?.trackPublications.get(sid)?.source === 'screen_share_audio'
    const alvos = doSom ? assistidasDe(pessoa) : [sid].filter((tela) => assistidas.has(tela))
    for (const alvo of alvos) {
      assistidas.delete(alvo)
      erros.set(alvo, FALHA)
    }
    if (alvos.length) reconciliar()
  }

  function caiu() {
    esquecerTodas()
    avisar()
  }

  function ouvir(como: 'on' | 'off') {
    for (const evento of EVENTOS) room[como](evento, reconciliar)
    room[como]('trackSubscriptionFailed', falhou)
    room[como]('disconnected', caiu)
  }

  ouvir('on')
  reconciliar()

  return {
    subscribe(fn) {
      ouvintes.add(fn)
      return () => void ouvintes.delete(fn)
    },
    isWatching: (sid) => assistidas.has(sid),
    isWatchingParticipant: (identity) => assistidasDe(room.remoteParticipants.get(identity)).length > 0,
    getError: (sid) => erros.get(sid),
    watch(sid) {
      if (descartado) return
      erros.delete(sid)
      assistidas.add(sid)
      reconciliar()
    },
    stop(sid) {
      esquecer(sid)
      reconciliar()
    },
    stopAll() {
      esquecerTodas()
      reconciliar()
    },
    setPrefs(value = {}) {
      prefs = value
      reconciliar()
    },
    dispose() {
      assistidas.clear()
      reconciliar()
      descartado = true
      ouvir('off')
      ouvintes.clear()
    },
  }
}
