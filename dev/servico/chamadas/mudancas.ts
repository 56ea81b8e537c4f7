/*
 * Moves a person between voice rooms by asking their own app over an event stream. The moderator's
 * request stays open while a second request, from the person who is moved, brings the answer. The
 * two meet in a map in memory under a random id, so both must reach the same process.
 */
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import * as v from 'valibot'
import type { Pecas } from '../pecas.ts'
import { consulta, corpo, Recusa } from '../recusa.ts'

/** The app that asks for a move waits 50 s. */
const PRAZO_MS = 45_000

/** Moving somebody to another voice room: their own app does it, and says whether it did. */
export function rotasDeMudanca({ sessoes, fluxos, salas, direitos }: Pecas) {
  const pendentes = new Map<string, { alvo: string; responder: (foi: boolean) => void }>()

  return new Hono()
    .get('/presence/voice-events', (c) => {
      const { room, sid } = consulta(c, v.strictObject({ room: v.string(), sid: v.string() }))
      return fluxos.abrir(c, 'voz', { salas: [room], sid })
    })
    .post('/moderate/move', async (c) => {
      const { conta } = sessoes.quem(c)
      const { target, room, destination } = await corpo(
        c,
        v.strictObject({ target: v.string(), room: v.string(), destination: v.string() }),
      )
      const { servidor } = salas.falar(conta, room)
      const destino = salas.falar(conta, destination)
      // A conversation has no servidor, so it is refused here even when both rooms are the same.
      if (!servidor || servidor !== destino.servidor) throw new Recusa(400, 'As duas salas são do mesmo servidor.')
      direitos.exigir(conta, servidor, 'voice.move')
      if (destino.trancado) throw new Recusa(409, 'A sala de destino está fechada.')
      const app = fluxos.de('voz', [target]).find((ouvinte) => ouvinte.salas.includes(room))
      if (!app) throw new Recusa(409, 'Essa pessoa não está mais nessa sala.')

      const id = randomUUID()
      const foi = await new Promise<boolean>((responder) => {
        // Silence resolves to false, so it ends in the same 409 as an app that says no.
        const prazo = setTimeout(responder, PRAZO_MS, false)
        pendentes.set(id, {
          alvo: target,
          responder(foi) {
            clearTimeout(prazo)
            responder(foi)
          },
        })
        // Sent only after the entry is in the map, so that even a quick answer finds it.
        app.enviar({ t: 'voice:move', id, room, destination, sourceSid: app.sid, by: conta.id })
      })
      // From here on a late answer gets the 404 below.
      pendentes.delete(id)
      if (!foi) throw new Recusa(409, 'Essa pessoa não conseguiu trocar de sala.')
      return c.json({})
    })
    .post('/moderate/move/:id', async (c) => {
      const { conta } = sessoes.quem(c)
      const { ok } = await corpo(c, v.strictObject({ ok: v.boolean() }))
      const pendente = pendentes.get(c.req.param('id'))
      // An unknown id gives undefined, which equals no account id, so it looks the same as
      // somebody else's move.
      if (pendente?.alvo !== conta.id) throw new Recusa(404, 'Esta mudança não espera mais resposta.')
      pendente.responder(ok)
      return c.json({})
    })
}
