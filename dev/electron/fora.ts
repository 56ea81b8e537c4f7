import type { Cdp, Dados } from './cdp.ts'

/** With `MUREL_FORA`, outside sites are played by the server at that address (see `dev/fora`). */
export const enderecoDeFora = (url: string): string => url.replace(/^https:\//, process.env['MUREL_FORA'] ?? '$&')

/** What the pages' requests must be stopped for, so that they go there too. */
export const padroesDeFora = process.env['MUREL_FORA'] ? [{ urlPattern: 'https://*', requestStage: 'Request' }] : []

const CORS = {
  'access-control-allow-origin': '*',
  'access-control-allow-headers': '*, authorization',
  'access-control-allow-methods': '*',
}

/** Sends a page's request to the stand-in of its site, unseen by the page; false when it is none of those. */
export async function levarParaFora(cdp: Cdp, { requestId, request, responseHeaders }: Dados): Promise<boolean> {
  if (!process.env['MUREL_FORA'] || responseHeaders || !request.url.startsWith('https://')) return false
  if (request.method === 'OPTIONS') {
    const headers = Object.entries(CORS).map(([name, value]) => ({ name, value }))
    await cdp.send('Fetch.fulfillRequest', { requestId, responseCode: 204, responseHeaders: headers })
  } else {
    await cdp.send('Fetch.continueRequest', { requestId, url: enderecoDeFora(request.url) })
  }
  return true
}
