import { type Mencionavel, resolveMentions } from '#comum/mencoes.ts'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { MAIOR_CITACAO, type Msg, type MsgCitada } from '#comum/tipos/mensagens.ts'
import type { Dono } from '../estado/escopo.ts'
import { horaDoServico } from '../estado/horaDoServico.ts'
import type { EstadoDoChat } from './estado.ts'
import { idProvisorio } from './lista.ts'
import { confirmada } from './mensagem.ts'

interface OutboxEntry extends Msg {
  clientId: string
  text: string
  /** Written before the room's messages were there, after which it belongs. */
  semLugar?: boolean
}

/** What happens to anything that the user sent, once the service has it. */
export interface Chegada {
  /** Into the list, if its room is the open one. */
  add(msg: Msg): void
  tocar(room: string): void
}

const citar = ({ id, author, kind, text, media }: Msg): MsgCitada => ({
  id,
  author,
  kind,
  text: text?.slice(0, MAIOR_CITACAO),
  media: media && { name: media.name },
  gif: kind === 'gif',
})

/** Texts that the service hasn't confirmed, of every room. Each keeps its client id, so a second try can't double it. */
export function criarCaixaDeSaida({ set, get, escopo: { api } }: Dono<EstadoDoChat>, { add, tocar }: Chegada) {
  const outbox = new Map<string, OutboxEntry>()

  function guardar(entrada: OutboxEntry) {
    const nova = !outbox.has(entrada.id)
    outbox.set(entrada.id, entrada)
    const { room, lista } = get()
    if (room !== entrada.room) return
    set({ lista: nova ? [...lista, entrada] : lista.map((msg) => (msg.id === entrada.id ? entrada : msg)) })
  }

  /** The answer to the send and a page of the history race for this; only the first finds the entry. */
  function confirmar(clientId: string) {
    const entrada = outbox.get(idProvisorio(clientId))
    if (entrada && outbox.delete(entrada.id)) tocar(entrada.room)
  }

  async function entregar(entrada: OutboxEntry) {
    const { id, room, text, clientId, replyTo } = entrada
    guardar({ ...entrada, pending: true, failed: false })
    try {
      const guardada = await api.sendMessage(room, text, clientId, replyTo?.id)
      confirmar(clientId)
      add({ ...guardada, clientId })
    } catch (falha) {
      const naCaixa = outbox.get(id)
      if (naCaixa) guardar({ ...naCaixa, pending: false, failed: true, error: textoDaFalha(falha) })
    }
  }

  return {
    vazia: () => outbox.size === 0,
    daSala: (room: string): Msg[] => [...outbox.values()].filter((entrada) => entrada.room === room),
    /** Hears of every page that is read in a room. */
    conferir(room: string, lidas: readonly Msg[]): void {
      for (const { clientId } of lidas) if (clientId) confirmar(clientId)
      const ultima = lidas.at(-1)?.ts ?? 0
      for (const entrada of outbox.values()) {
        // At equal times it would stay ahead of them.
        if (entrada.semLugar && entrada.room === room)
          guardar({ ...entrada, semLugar: false, ts: Math.max(entrada.ts, ultima + 1) })
      }
    },
    enviar(room: string, text: string, membros: readonly Mencionavel[], respondendo: Msg | null = null): void {
      const clientId = crypto.randomUUID()
      const { room: aberta, lista } = get()
      entregar({
        id: idProvisorio(clientId),
        clientId,
        room,
        author: api.name,
        kind: 'text',
        text,
        mentions: resolveMentions(text, membros),
        // Until the service's time is known, this machine's may run behind it.
        ts: Math.max(horaDoServico(), aberta === room ? (lista.at(-1)?.ts ?? 0) : 0),
        semLugar: aberta === room && !lista.some(confirmada),
        replyTo: respondendo ? citar(respondendo) : undefined,
      })
    },
    retry({ id }: Msg): void {
      const entrada = outbox.get(id)
      if (entrada?.failed) entregar(entrada)
    },
  }
}
