import { textoDaFalha } from '#comum/ponte/falha.ts'
import { CONHECIDAS, type HistoryPage, type Msg, PAGINA } from '#comum/tipos/mensagens.ts'
import { noCompasso } from '../estado/compasso.ts'
import type { Dono } from '../estado/escopo.ts'
import { juntos, naJanela } from '../estado/gatilhos.ts'
import { comFolego } from './comFolego.ts'
import type { EstadoDoChat } from './estado.ts'
import { mesclar } from './lista.ts'
import { confirmada } from './mensagem.ts'

const RELEITURA_MS = 4000

/** Keeps the list in step with one room, until `parar`. `onLidas` hears of every message that a page brings. */
export function seguirHistorico(
  { set, get, escopo }: Dono<EstadoDoChat>,
  room: string,
  onLidas: (msgs: Msg[]) => void,
) {
  const { api } = escopo
  const removed = new Set<string>()
  let vivo = true
  /**
   * The time up to which the list is known to have no hole; undefined before the first page. The list's own end won't
   * do: it may be the user's message of a moment ago, with an hour missing before it.
   */
  let inteiraAte: number | undefined
  /** Grows when the list loses its older part: a page that was asked for before no longer joins it. */
  let cortes = 0
  /** The last page and what it led to: in a quiet room the same one comes for hours. */
  let ultima: { pagina: HistoryPage; estado: EstadoDoChat } | undefined

  function aplicar(novidades: Parameters<typeof mesclar>[1], lista = get().lista) {
    const { respondendo } = get()
    set({
      lista: mesclar(lista, novidades, removed),
      respondendo: respondendo && removed.has(respondendo.id) ? null : respondendo,
    })
  }

  function receber(pagina: HistoryPage) {
    if (pagina === ultima?.pagina && get() === ultima.estado) return
    const { messages, readCursor, canDeleteAll } = pagina
    const cheia = messages.length >= PAGINA
    const comeco = messages[0]?.ts ?? 0
    const buraco = cheia && comeco > (inteiraAte ?? -1)
    if (!cheia && inteiraAte === undefined) set({ antigas: 'fim' })
    inteiraAte = messages.at(-1)?.ts ?? -1
    for (const id of pagina.removed) removed.add(id)
    onLidas(messages)
    if (buraco) {
      cortes++
      set({ antigas: 'idle' })
    }
    const { lista } = get()
    aplicar(pagina, buraco ? lista.filter((msg) => !confirmada(msg) || msg.ts >= comeco) : lista)
    set({ historyError: '', loading: false, readCursor, podeApagarTudo: canDeleteAll })
    ultima = { pagina, estado: get() }
  }

  const sync = comFolego(async () => {
    if (!vivo) return
    const known = get()
      .lista.filter(confirmada)
      .slice(-CONHECIDAS)
      .map(({ id }) => id)
    try {
      const pagina = await api.history(room, undefined, known)
      if (vivo) receber(pagina)
    } catch (falha) {
      if (vivo) set({ historyError: textoDaFalha(falha), loading: false })
    }
  })

  async function carregarAntigas() {
    const primeira = get().lista.find(confirmada)
    if (get().antigas !== 'idle' || !primeira) return
    const noCorte = cortes
    const vale = () => vivo && cortes === noCorte
    set({ antigas: 'loading' })
    try {
      const { messages } = await api.history(room, primeira.ts, undefined, primeira.id)
      if (!vale()) return
      onLidas(messages)
      aplicar({ anteriores: messages })
      set({ antigas: messages.length < PAGINA ? 'fim' : 'idle' })
    } catch (falha) {
      if (vale()) set({ antigas: 'idle', historyError: textoDaFalha(falha) })
    }
  }

  function remover(ids: readonly string[]) {
    for (const id of ids) removed.add(id)
    aplicar({})
  }

  sync()
  return {
    room,
    sync,
    carregarAntigas,
    remover,
    /** Takes in a message that the service answered with. */
    add: (msg: Msg) => aplicar({ messages: [msg] }),
    trocar: (msg: Msg) => aplicar({ edited: [msg] }),
    esvaziar() {
      cortes++
      remover(get().lista.flatMap((msg) => (confirmada(msg) ? msg.id : [])))
      set({ antigas: 'fim' })
    },
    parar: juntos(
      api.subscribeChat(room, sync, (connection) => set({ connection })),
      noCompasso(sync, RELEITURA_MS),
      naJanela(['online', 'focus', 'visibilitychange'], () => document.hidden || sync()),
      () => {
        vivo = false
      },
    ),
  }
}

export type Historico = ReturnType<typeof seguirHistorico>

/** The room whose chat a packet of the call says has changed, if it says so. */
export function salaDoPacote(bytes: Uint8Array): unknown {
  try {
    const { t, msg, room } = JSON.parse(new TextDecoder().decode(bytes))
    return t === 'msg' ? msg.room : t === 'chat:changed' && room
  } catch {
    return undefined
  }
}
