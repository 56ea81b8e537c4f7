import { ClientConfigSetting, ConnectionQuality, DisconnectReason, Room } from '@livekit/protocol'
import type { WebSocket } from 'ws'
import { type Arredores, criarParticipante, novoSid, type Participante } from './participante.ts'
import type { Passe } from './passe.ts'

const FALANTES_A_CADA_MS = 300
/** Quality and who speaks are repeated, because a client ignores what comes before it is fully connected. */
const REPETIR_A_CADA_MS = 2000
/** About -50 dBov. */
const NIVEL_DE_FALA = 0.6

/** Who is in one room. It ends when its last participant leaves. */
export function criarSala(name: string, aoEsvaziar: () => void) {
  const room = new Room({ sid: novoSid('RM'), name })
  const participantes = new Map<string, Participante>()
  const falando = new WeakSet<Participante>()
  const todos = () => [...participantes.values()]

  const arredores: Arredores = {
    anunciar(sinal) {
      for (const participante of todos()) participante.enviar(sinal)
    },
    repassar(pacote) {
      const para = pacote.destinationIdentities
      for (const [identity, participante] of participantes) {
        if (identity !== pacote.participantIdentity && (!para.length || para.includes(identity)))
          participante.entregar(pacote)
      }
    },
    acharFaixa(sid) {
      for (const { info, faixas } of todos()) {
        const faixa = faixas.get(sid)
        if (faixa) return { dono: info.sid, faixa }
      }
      return undefined
    },
    faixaAcabou(sid) {
      for (const participante of todos()) participante.largar(sid)
    },
  }

  function contarQuemFala(): void {
    const speakers = todos().flatMap((participante) => {
      const level = participante.colherNivel()
      const active = level > NIVEL_DE_FALA
      if (active === falando.has(participante)) return []
      falando[active ? 'add' : 'delete'](participante)
      return { sid: participante.info.sid, level, active }
    })
    if (speakers.length) arredores.anunciar({ case: 'speakersChanged', value: { speakers } })
  }

  function repetirEstado(): void {
    const updates = todos().map(({ info }) => ({ participantSid: info.sid, quality: ConnectionQuality.EXCELLENT }))
    arredores.anunciar({ case: 'connectionQuality', value: { updates } })
    const speakers = todos()
      .filter((participante) => falando.has(participante))
      .map(({ info }) => ({ sid: info.sid, level: NIVEL_DE_FALA, active: true }))
    if (speakers.length) arredores.anunciar({ case: 'speakersChanged', value: { speakers } })
  }

  const relogios = [setInterval(contarQuemFala, FALANTES_A_CADA_MS), setInterval(repetirEstado, REPETIR_A_CADA_MS)]

  function tirar(participante: Participante, motivo: DisconnectReason): void {
    if (participantes.get(participante.info.identity) !== participante) return
    participantes.delete(participante.info.identity)
    participante.fechar(motivo)
    if (participantes.size) return
    relogios.forEach(clearInterval)
    aoEsvaziar()
  }

  return {
    participantes,
    tirar,
    repassar: arredores.repassar,
    entrar(socket: WebSocket, passe: Passe): Participante {
      const novo = criarParticipante(socket, passe, arredores)
      const anterior = participantes.get(novo.info.identity)
      participantes.delete(novo.info.identity)
      anterior?.fechar(DisconnectReason.DUPLICATE_IDENTITY)
      novo.enviar({
        case: 'join',
        value: {
          room,
          participant: novo.info,
          otherParticipants: todos().map(({ info }) => info),
          serverInfo: { version: '1.9.0', protocol: 16 },
          pingInterval: 10,
          pingTimeout: 20,
          // A client that loses its socket then joins afresh, and publishes again.
          clientConfiguration: { resumeConnection: ClientConfigSetting.DISABLED },
        },
      })
      arredores.anunciar({ case: 'update', value: { participants: [novo.info] } })
      participantes.set(novo.info.identity, novo)
      socket.on('close', () => tirar(novo, DisconnectReason.CLIENT_INITIATED))
      return novo
    },
  }
}

export type Sala = ReturnType<typeof criarSala>
