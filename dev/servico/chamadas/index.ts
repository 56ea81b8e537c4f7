/*
 * Gives out tokens for calls and lets moderators kick, mute and move people. Each handler here
 * finds the account, checks the body, then the rights, and only then turns to the media server, so
 * a refused request never reaches it. The routes for moves are mounted beside these.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import type { Conta } from '../contas/sessoes.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { rotasDeMudanca } from './mudancas.ts'

/** The way into calls, and what moderators do there. */
export function rotasDasChamadas(pecas: Pecas) {
  const { sessoes, salas, direitos, presenca, midia } = pecas

  /** In a conversation nobody moderates anybody. */
  function exigirModerador(conta: Conta, room: string): void {
    // Gives the server that the room belongs to; the right is then checked on that server, not in
    // general.
    const { servidor } = salas.falar(conta, room)
    if (!servidor) throw new Recusa(403, 'Numa conversa ninguém modera ninguém.')
    direitos.exigir(conta, servidor, 'voice.moderate')
  }

  return new Hono()
    .post('/token', async (c) => {
      const { conta } = sessoes.quem(c)
      const { room } = await corpo(c, v.strictObject({ room: v.string() }))
      const { trancado } = salas.falar(conta, room)
      // Whoever is inside a closed room may lose the connection and come back.
      if (trancado && !presenca.naSala(room).includes(conta.id)) throw new Recusa(403, 'Esta chamada está fechada.')
      // The session's own token goes back beside the media one. Without the header it is
      // undefined, and JSON leaves the field out.
      const murelToken = c.req.header('authorization')?.replace('Bearer ', '')
      return c.json({ ...(await midia.entrada(room, conta.id, conta.nome)), murelToken })
    })
    .post('/kick', async (c) => {
      const { conta } = sessoes.quem(c)
      const { target, room } = await corpo(c, v.strictObject({ target: v.string(), room: v.string() }))
      exigirModerador(conta, room)
      // Awaited, so that a 404 or 502 from midia reaches the moderator instead of an empty
      // success.
      await midia.desconectar(room, target)
      return c.json({})
    })
    .post('/moderate', async (c) => {
      const { conta } = sessoes.quem(c)
      const { target, kind, muted, room } = await corpo(
        c,
        v.strictObject({
          target: v.string(),
          kind: v.picklist(['voice', 'screen']),
          muted: v.boolean(),
          room: v.string(),
        }),
      )
      exigirModerador(conta, room)
      await midia.silenciar(room, target, kind, muted)
      return c.json({})
    })
    .route('/', rotasDeMudanca(pecas))
}
