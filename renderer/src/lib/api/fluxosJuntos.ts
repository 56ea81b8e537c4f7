import type { Authed } from './estrada.ts'
import { avisar, type EstadoDoFluxo, type EventoDoServico, subscribeEvents } from './fluxo.ts'
import { consulta } from './operacoes.ts'

type OnStatus = (estado: EstadoDoFluxo) => void
/** `soAbriu`: a stream for other rooms has just opened, and only what came within that moment may have been missed. */
type OnChange = (soAbriu: boolean) => void

/** The room on the screen is known before its server's other channels are. */
const JUNTAR_MS = 300

/** Servers refuse an address of more than 8 KB. Whoever listens to further rooms also reads them at a pace of their own. */
const MAIS_SALAS = 150

/** One chat stream for all rooms of the page: each listener hears of its own room. */
export function createChatSubscriptions(authed: Authed) {
  const salas = new Map<string, Set<{ onChange: OnChange; onStatus: OnStatus | undefined }>>()
  let abertas = ''
  let parar: (() => void) | undefined
  let marcado = false
  let estado: EstadoDoFluxo = 'connecting'
  let caiu = false

  function receber({ t, room }: EventoDoServico) {
    if (t !== 'ready' && t !== 'changed') return
    const soAbriu = t === 'ready' && !caiu
    if (t === 'ready') caiu = false
    const ouvintes = room ? (salas.get(String(room)) ?? []) : [...salas.values()].flatMap((sala) => [...sala])
    for (const { onChange } of [...ouvintes]) avisar(onChange, soAbriu)
  }

  function mudar(novo: EstadoDoFluxo) {
    estado = novo
    caiu ||= novo === 'reconnecting'
    for (const sala of salas.values()) for (const { onStatus } of sala) onStatus?.(novo)
  }

  function refazerFluxo() {
    marcado = false
    // Only the chat on the screen shows the state.
    const naTela = [...salas].flatMap(([room, sala]) => ([...sala].some(({ onStatus }) => onStatus) ? room : []))
    const pedidas = [...new Set([...naTela, ...salas.keys()])].slice(0, MAIS_SALAS).sort().join()
    if (pedidas === abertas) return
    parar?.()
    abertas = pedidas
    parar = pedidas
      ? subscribeEvents(authed, consulta('/message/events', { rooms: pedidas }), receber, mudar)
      : undefined
  }

  function agendar() {
    if (!marcado) setTimeout(refazerFluxo, JUNTAR_MS)
    marcado = true
  }

  return (room: string, onChange: OnChange, onStatus?: OnStatus): (() => void) => {
    const ouvinte = { onChange, onStatus }
    const sala = salas.get(room) ?? new Set()
    salas.set(room, sala.add(ouvinte))
    onStatus?.(estado)
    agendar()
    return () => {
      sala.delete(ouvinte)
      if (!sala.size && salas.get(room) === sala) salas.delete(room)
      // With the last listener the stream ends at once, unless another one comes in the same turn.
      setTimeout(() => (salas.size ? agendar() : refazerFluxo()))
    }
  }
}

/** One stream of conversation notices for everybody who listens. */
export function criarAvisosPrivados(authed: Authed) {
  const ouvintes = new Set<{ onEvent: (evento: EventoDoServico) => void; onStatus: OnStatus | undefined }>()
  let parar: (() => void) | undefined
  let estado: EstadoDoFluxo = 'connecting'

  return (onEvent: (evento: EventoDoServico) => void, onStatus?: OnStatus): (() => void) => {
    const ouvinte = { onEvent, onStatus }
    ouvintes.add(ouvinte)
    onStatus?.(estado)
    parar ??= subscribeEvents(
      authed,
      '/conversas/events',
      (evento) => {
        for (const { onEvent } of [...ouvintes]) avisar(onEvent, evento)
      },
      (novo) => {
        estado = novo
        for (const { onStatus } of ouvintes) onStatus?.(novo)
      },
    )
    return () => {
      ouvintes.delete(ouvinte)
      if (ouvintes.size) return
      parar?.()
      parar = undefined
      estado = 'connecting'
    }
  }
}
