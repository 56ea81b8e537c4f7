import type { Authed } from './estrada.ts'
import { type EstadoDoFluxo, type EventoDoServico, subscribeEvents } from './fluxo.ts'
import { consulta } from './operacoes.ts'

type OnStatus = (estado: EstadoDoFluxo) => void

/** One chat stream for all rooms of the page: each listener hears of its own room. */
export function createChatSubscriptions(authed: Authed) {
  const salas = new Map<string, Set<{ onChange: () => void; onStatus: OnStatus | undefined }>>()
  let abertas = ''
  let parar: (() => void) | undefined
  let refazer: ReturnType<typeof setTimeout> | undefined
  let estado: EstadoDoFluxo = 'connecting'

  function receber({ t, room }: EventoDoServico) {
    if (t !== 'ready' && t !== 'changed') return
    const ouvintes = room ? (salas.get(String(room)) ?? []) : [...salas.values()].flatMap((sala) => [...sala])
    for (const { onChange } of [...ouvintes]) onChange()
  }

  function mudar(novo: EstadoDoFluxo) {
    estado = novo
    for (const sala of salas.values()) for (const { onStatus } of sala) onStatus?.(novo)
  }

  function refazerFluxo() {
    const pedidas = [...salas.keys()].sort().join()
    if (pedidas === abertas) return
    parar?.()
    abertas = pedidas
    parar = pedidas
      ? subscribeEvents(authed, consulta('/message/events', { rooms: pedidas }), receber, mudar)
      : undefined
  }

  /** All the changes of one turn cause one new stream at most. */
  function agendar() {
    clearTimeout(refazer)
    refazer = setTimeout(refazerFluxo)
  }

  return (room: string, onChange: () => void, onStatus?: OnStatus): (() => void) => {
    const ouvinte = { onChange, onStatus }
    const sala = salas.get(room) ?? new Set()
    salas.set(room, sala.add(ouvinte))
    onStatus?.(estado)
    agendar()
    return () => {
      sala.delete(ouvinte)
      if (!sala.size && salas.get(room) === sala) salas.delete(room)
      agendar()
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
        for (const { onEvent } of [...ouvintes]) onEvent(evento)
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
