/*
 * Joins the chat's routes into one app: history, sending, media, the event stream and the GIF key.
 * The `use` lines stand first because Hono runs handlers in the order they are registered; a route
 * placed above them would answer without passing through `exigirChave`.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import type { Pecas } from '../pecas.ts'
import { consulta } from '../recusa.ts'
import { exigirChave } from './chave.ts'
import { rotasDeEnvio } from './envio.ts'
import { rotasDoHistorico } from './historico.ts'
import { rotasDeMidia } from './midia.ts'

/** Messages of channels and conversations alike, and the bytes that they carry. */
export const rotasDoChat = (pecas: Pecas) =>
  new Hono()
    .use('/history/*', exigirChave)
    .use('/message/*', exigirChave)
    .use('/upload', exigirChave)
    .get('/message/events', (c) => {
      const { rooms } = consulta(c, v.strictObject({ rooms: v.string() }))
      // `mudou` in mensagens.ts compares a changed room with this list before it sends to the
      // stream.
      return pecas.fluxos.abrir(c, 'chat', { salas: rooms.split(',') })
    })
    .get('/message/gifs/config', (c) => {
      pecas.sessoes.quem(c)
      // If the variable is unset, JSON drops the undefined key and the answer is an empty object.
      return c.json({ apiKey: process.env['MUREL_GIPHY'] })
    })
    .route('/history', rotasDoHistorico(pecas))
    .route('/', rotasDeEnvio(pecas))
    .route('/', rotasDeMidia(pecas))
