import { autorizacoes, sites } from '#comum/enderecos.ts'
import type { Cdp, Dados } from './cdp.ts'

/** With `MUREL_FORA`, outside sites are played by the server at that address (see `dev/fora`). */
export const enderecoDeFora = (url: string): string => url.replace(/^https:\//, process.env['MUREL_FORA'] ?? '$&')

/** What the pages' requests must be stopped for, so that they go there too. */
export const padroesDeFora = process.env['MUREL_FORA'] ? [{ urlPattern: 'https://*', requestStage: 'Request' }] : []

// The main process's own requests, which no session sees.
const direto = fetch
globalThis.fetch = (pedido, opcoes) =>
  direto(pedido instanceof Request ? pedido : enderecoDeFora(String(pedido)), opcoes)

/** The pages that the local service plays for outside sign-ins and links. */
const PROVEDORES = [...Object.values(autorizacoes).map(({ origem }) => `${origem}/`), `${sites.steam}/`]
const LOCAL = /^http:\/\/127\.0\.0\.1[:/]/

/** Where this machine plays a page that the app hands to the system's browser, if it does. */
export function paginaLocalDe(url: string): string | undefined {
  const servico = process.env['MUREL_SERVICO'] ?? 'http://127.0.0.1:47700'
  if (PROVEDORES.some((provedor) => url.startsWith(provedor))) return `${servico}/provedor${new URL(url).search}`
  return LOCAL.test(url) ? url : undefined
}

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
