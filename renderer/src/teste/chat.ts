import { expect, vi } from 'vitest'
import { type HistoryPage, type Msg, PAGINA } from '#comum/tipos/mensagens.ts'
import type { Api } from '../lib/api/index.ts'
import { noServidor } from './servidor.ts'

/** Ana's main screen in a server with #geral and #jogos, whose messages the test holds in `guardadas`. */
export async function comChat(outras: Partial<Api> = {}) {
  const guardadas: Msg[] = []
  const ouvintes = new Set<() => void>()
  let relogio = Date.now() - 60_000
  let atrasoMs = 0

  /** Stores a message without telling anybody. */
  function guardar(msg: Partial<Msg> = {}): Msg {
    const ts = ++relogio
    const nova = {
      id: `m${ts}`,
      room: 'geral',
      author: 'bia',
      kind: 'text',
      text: `fala ${guardadas.length}`,
      ts,
      ...msg,
    }
    guardadas.push(nova)
    return nova
  }

  const api = {
    history: vi.fn<Api['history']>(async (room, before = Infinity, known = []): Promise<HistoryPage> => {
      if (atrasoMs) await new Promise((pronto) => setTimeout(pronto, atrasoMs))
      return {
        messages: structuredClone(guardadas.filter((msg) => msg.room === room && msg.ts < before).slice(-PAGINA)),
        removed: known.filter((id) => !guardadas.some((msg) => msg.id === id)),
        edited: [],
        readCursor: guardadas.length,
        canDeleteAll: false,
      }
    }),
    sendMessage: vi.fn<Api['sendMessage']>(async (room, text, clientId) =>
      guardar({ room, text, clientId, author: 'ana' }),
    ),
    upload: vi.fn<Api['upload']>(async (room, { name }, _w, _h, { texto } = {}) =>
      guardar({ room, author: 'ana', kind: 'file', text: texto, media: { id: name, name } }),
    ),
    subscribeChat(_: string, onChange: (soAbriu: boolean) => void) {
      const ouvinte = () => onChange(false)
      ouvintes.add(ouvinte)
      return () => ouvintes.delete(ouvinte)
    },
  }
  const { escopo } = await noServidor(
    {
      channels: ['geral', 'jogos'].map((id) => ({ id, name: id, kind: 'text', protected: false })),
      users: ['Ana', 'Bia'].map((nome) => ({ name: nome.toLowerCase(), nome, online: true })),
    },
    { ...api, ...outras },
  )

  return {
    escopo,
    api,
    guardadas,
    guardar,
    /** From now on the history takes this long to come, as it does over the internet. */
    atrasar(ms: number) {
      atrasoMs = ms
    },
    encher: (quantas: number) => Array.from({ length: quantas }, () => guardar()),
    /** Tells of a change, and waits until everybody who heard of it has read the history again. */
    async avisar() {
      const lidas = api.history.mock.calls.length + ouvintes.size
      for (const ouvir of ouvintes) ouvir()
      await expect.poll(() => api.history.mock.calls.length).toBeGreaterThanOrEqual(lidas)
      await new Promise((pronto) => setTimeout(pronto))
    },
  }
}
