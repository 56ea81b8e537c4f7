import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { EventoDoServico } from '../../api/fluxo.ts'
import { CANCELADA } from '../sessao/sessao.ts'

const LEMBRADAS = 100

/** The service asks this app to change rooms: it can't move a participant by itself. */
export interface VoiceMove {
  id: string
  room: string
  destination: string
  /** The participant to move; an earlier join of the same user has another. */
  sourceSid: string
  /** The moderator's account. */
  by: string
}

interface Receptor {
  getRoom(): { name: string; localParticipant: { sid: string } } | null
  allowedRooms(): Promise<readonly string[]>
  switchRoom(id: string): Promise<{ name: string } | null | typeof CANCELADA>
  confirm(id: string, ok: boolean): Promise<unknown>
  onMoved(move: VoiceMove): void
  onError(texto: string): void
}

function lerMudanca({ t, id, room, destination, sourceSid, by }: EventoDoServico): VoiceMove | null {
  if (t !== 'voice:move' || typeof id !== 'string') return null
  return { id, room: String(room), destination: String(destination), sourceSid: String(sourceSid), by: String(by) }
}

/** Answers the handler of the voice-events stream. */
export function createVoiceMoveReceiver(receptor: Receptor): (evento: EventoDoServico) => Promise<void> {
  const { getRoom, switchRoom, confirm } = receptor
  /** A stream that reconnects may tell a move again. */
  const vistas: string[] = []
  let mudando = false

  const recusar = ({ id }: VoiceMove) => confirm(id, false).catch(() => {})

  async function mudar(move: VoiceMove) {
    let chegou = false
    try {
      const sala = await switchRoom(move.destination)
      // The user hung up on the way: they want no room at all.
      if (sala === CANCELADA) return void (await recusar(move))
      if (sala?.name !== move.destination) throw new Error('Não consegui entrar na chamada de destino.')
      chegou = true
      await confirm(move.id, true)
      receptor.onMoved(move)
    } catch (falha) {
      if (!chegou && !getRoom()) await switchRoom(move.room).catch(() => {})
      await recusar(move)
      receptor.onError(textoDaFalha(falha) || 'Não consegui trocar de chamada.')
    }
  }

  return async (evento) => {
    const move = lerMudanca(evento)
    if (!move || vistas.includes(move.id)) return
    if (vistas.push(move.id) > LEMBRADAS) vistas.shift()

    const permitidas = await receptor.allowedRooms().catch((): string[] => [])
    const sala = getRoom()
    const ehComigo = sala?.name === move.room && sala.localParticipant.sid === move.sourceSid
    if (mudando || !ehComigo || !permitidas.includes(move.destination)) return void (await recusar(move))

    mudando = true
    await mudar(move)
    mudando = false
  }
}
