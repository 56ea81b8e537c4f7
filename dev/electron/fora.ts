import type { Cdp, Dados } from './cdp.ts'

/** With `MUREL_FORA`, outside sites are played by the server at that address (see `dev/fora`). */
export const enderecoDeFora = (url: string): string => url.replace(/^https:\//, process.env['MUREL_FORA'] ?? '$&')

/** What the pages' requests must be stopped for, so that they go there too. */
export const padroesDeFora = process.env['MUREL_FORA'] ? [{ urlPattern: 'https://*', requestStage: 'Request' }] : []

// The main process's own requests, which no session sees.
const direto = fetch
globalThis.fetch = (pedido, opcoes) =>
  direto(pedido instanceof Request ? pedido : enderecoDeFora(String(pedido)), opcoes)

const CORS = {
  'access-control-allow-origin': '*',
  'access-control-allow-headers': '*, authorization',
  'access-control-allow-methods': '*',
}

/**
 * Sends a page's request, or the document of one of its frames, to the stand-in of its site, unseen by the page; false
 * when it is none of those. What an outside frame asks for by itself never passes here.
 */
export async function levarParaFora(cdp: Cdp, pausado: Dados): Promise<boolean> {
  const { requestId, request, responseHeaders, resourceType } = pausado
  if (!process.env['MUREL_FORA'] || responseHeaders || !request.url.startsWith('https://')) return false
  if (request.method === 'OPTIONS') {
    const headers = Object.entries(CORS).map(([name, value]) => ({ name, value }))
    await cdp.send('Fetch.fulfillRequest', { requestId, responseCode: 204, responseHeaders: headers })
  } else if (resourceType === 'Document') {
    // Answered from here, so that the frame keeps the site's origin.
    const resposta = await fetch(request.url).catch(() => new Response(null, { status: 502 }))
    await cdp.send('Fetch.fulfillRequest', {
      requestId,
      responseCode: resposta.status,
      responseHeaders: [{ name: 'content-type', value: resposta.headers.get('content-type') ?? 'text/plain' }],
      body: Buffer.from(await resposta.arrayBuffer()).toString('base64'),
    })
  } else {
    await cdp.send('Fetch.continueRequest', { requestId, url: enderecoDeFora(request.url) })
  }
  return true
}
