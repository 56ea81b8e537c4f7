import type { HttpBindings } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { createMiddleware } from 'hono/factory'

/** Answers that are lost on their way back, after the service has done what was asked. */
export function criarPerdas() {
  const devidas = new Set<RegExp>()
  return {
    /** Loses the next answer to a request such as 'POST /servers/[^/]+/events'. */
    perder: (pedido: string): void => void devidas.add(new RegExp(`^${pedido}$`)),
    rota: createMiddleware<{ Bindings: HttpBindings }>(async (c, seguir) => {
      await seguir()
      const perdida = [...devidas].find((pedido) => pedido.test(`${c.req.method} ${c.req.path}`))
      if (!perdida) return
      devidas.delete(perdida)
      // Not merely cut: on a connection that served before, Chromium then sends the request again by itself.
      c.env.outgoing.socket?.end('perdida\r\n\r\n')
      c.res = RESPONSE_ALREADY_SENT
    }),
  }
}
