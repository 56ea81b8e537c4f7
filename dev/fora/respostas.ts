import type { ServerResponse } from 'node:http'

/** A record as JSON; without one, a 404. */
export function responderJson(resposta: ServerResponse, corpo: unknown): void {
  resposta.writeHead(corpo ? 200 : 404, { 'content-type': 'application/json' }).end(JSON.stringify(corpo || {}))
}

/** A drawing in a box of this size, whatever kind of picture the address promises; without one, a 404. */
export function responderDesenho(resposta: ServerResponse, caixa: string, desenho: string | undefined): void {
  if (!desenho) resposta.writeHead(404).end()
  else {
    resposta
      .writeHead(200, { 'content-type': 'image/svg+xml' })
      .end(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${caixa}">${desenho}</svg>`)
  }
}
