/*
 * Serves a room's history page by page and lets a reader clear it. Both routes settle the account
 * first, then the room through `salas`, and only then touch messages. One visibility filter serves
 * both the page query and the check on the ids the page already holds, so a message that was
 * deleted, hidden or cleared drops out of the first and shows up as removed through the second.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import { CONHECIDAS, type HistoryPage, PAGINA } from '#comum/tipos/mensagens.ts'
import type { Pecas } from '../pecas.ts'
import { consulta, corpo, Recusa } from '../recusa.ts'
import { type Instalacao, quemLe } from './chave.ts'
import type { Mensagem } from './mensagens.ts'

/** What this reader still has of a room: `?1` is the room, `?2` the reader. */
const VISIVEL = `sala = ?1 AND NOT apagada
  AND seq > coalesce((SELECT ate FROM limpeza WHERE sala = ?1 AND quem = ?2), 0)
  AND NOT EXISTS (SELECT 1 FROM oculta WHERE mensagem = id AND quem = ?2)`

/**
 * Query values arrive as text, so `limit` has to be the page size written out, and an unexpected
 * key is refused.
 */
const pagina = v.strictObject({
  room: v.string(),
  limit: v.literal(`${PAGINA}`),
  before: v.optional(v.pipe(v.string(), v.digits())),
  beforeId: v.optional(v.string()),
  known: v.optional(v.string(), ''),
})

export function rotasDoHistorico({ banco, sessoes, salas, mensagens }: Pecas) {
  // Deleted messages keep their row and still count here; a room without messages gives 0.
  const ultima = (sala: string) =>
    banco.um<{ seq: number }>('SELECT coalesce(max(seq), 0) AS seq FROM mensagem WHERE sala = ?', sala)?.seq ?? 0

  return new Hono<Instalacao>()
    .get('/', (c) => {
      const { conta } = sessoes.quem(c)
      const { room, before = Number.MAX_SAFE_INTEGER, beforeId = '', known } = consulta(c, pagina)
      const sala = salas.ler(conta, room)
      const quem = quemLe(c, conta)
      const modera = salas.modera(conta, sala)
      const mostrar = (mensagem: Mensagem) => mensagens.mostrar(mensagem, conta, modera)

      // The cursor is a pair, because messages can share a `ts`. With `before` 500 and a
      // `beforeId` whose seq is 12, a message at (500, 11) is taken and (500, 12) is not. Without
      // a known `beforeId` the seq is 0, so only a smaller `ts` passes.
      const messages = banco.todos<Mensagem>(
        `SELECT * FROM mensagem WHERE ${VISIVEL} AND (ts, seq) < (?3, coalesce((SELECT seq FROM mensagem WHERE id = ?4), 0))
         ORDER BY ts DESC, seq DESC LIMIT ${PAGINA}`,
        room,
        quem,
        Number(before),
        beforeId,
      )
      // Splitting an empty text would give one empty id, which would then be reported as removed.
      const conhecidas = known ? known.split(',').slice(-CONHECIDAS) : []
      const vistas = banco.todos<Mensagem & { mudou: number }>(
        `SELECT *, editada OR EXISTS (SELECT 1 FROM mensagem citada WHERE citada.id = mensagem.resposta AND citada.apagada)
           AS mudou FROM mensagem WHERE ${VISIVEL} AND id IN (SELECT value FROM json_each(?3))`,
        room,
        quem,
        JSON.stringify(conhecidas),
      )
      const restam = new Set(vistas.map(({ id }) => id))
      return c.json({
        messages: messages.reverse().map(mostrar),
        removed: conhecidas.filter((id) => !restam.has(id)),
        edited: vistas.filter(({ mudou }) => mudou).map(mostrar),
        // Whoever reads this answer has read the room up to here.
        readCursor: ultima(room),
        canDeleteAll: modera,
      } satisfies HistoryPage)
    })
    .post('/clear', async (c) => {
      const { conta } = sessoes.quem(c)
      const { room, scope } = await corpo(
        c,
        v.strictObject({ room: v.string(), scope: v.picklist(['me', 'everyone']) }),
      )
      const sala = salas.ler(conta, room)
      if (scope === 'me') {
        // Replaces the reader's earlier mark for this room. New messages get a higher seq than the
        // mark, so they stay visible.
        banco.fazer('INSERT OR REPLACE INTO limpeza VALUES (?, ?, ?)', room, quemLe(c, conta), ultima(room))
        return c.json({})
      }
      if (!salas.modera(conta, sala)) throw new Recusa(403, 'Seu cargo não permite limpar este canal.')
      mensagens.apagarTodas(room)
      return c.json({})
    })
}
