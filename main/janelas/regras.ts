import type { Session, WebContents } from 'electron'
import { imagens, sites } from '#comum/enderecos.ts'
import { fonteDoPedido } from '../captura/escolha.ts'
import { baseRenderer, mesmaOrigem, paginaDeDesenvolvimento } from '../ponte/endereco.ts'

const POLITICA = Object.entries({
  'default-src': ["'self'"],
  'connect-src': [
    "'self'",
    'https:',
    'wss:',
    'http://localhost:*',
    'ws://localhost:*',
    'http://127.0.0.1:*',
    'ws://127.0.0.1:*',
  ],
  'img-src': ["'self'", 'data:', 'blob:', ...imagens],
  'media-src': ["'self'", 'blob:', 'https:'],
  'font-src': ["'self'", 'data:'],
  'worker-src': ["'self'", 'blob:'],
  'style-src': ["'self'", "'unsafe-inline'"],
  'frame-src': [sites.youtube, sites.youtubePrivado, sites.allstar, sites.instagram, sites.tiktok],
  'script-src': ["'self'", "'wasm-unsafe-eval'", sites.youtube],
  // `default-src` doesn't speak for these.
  'frame-ancestors': ["'none'"],
  'base-uri': ["'none'"],
  'form-action': ["'none'"],
})
  .map(([diretiva, fontes]) => `${diretiva} ${fontes.join(' ')}`)
  .join('; ')

/** Granted to any page: the player of an embedded video may fill the screen. */
const PARA_TODOS = ['fullscreen']
const SO_PARA_O_MUREL = ['media', 'display-capture']

const permitido = (permissao: string, ...enderecos: (string | undefined)[]) =>
  PARA_TODOS.includes(permissao) || (SO_PARA_O_MUREL.includes(permissao) && mesmaOrigem(enderecos.find(Boolean)))

/** What every page of the program may do: content policy, permissions and screen capture. */
export function instalarRegras(sessao: Session): void {
  sessao.setPermissionRequestHandler((pagina: WebContents | null, permissao, responder, detalhes) =>
    // An empty frame of the app's own has no address, but the app's origin.
    responder(
      permitido(
        permissao,
        'securityOrigin' in detalhes ? detalhes.securityOrigin : undefined,
        detalhes.requestingUrl,
        pagina?.getURL(),
      ),
    ),
  )
  sessao.setPermissionCheckHandler((pagina, permissao, origem, detalhes) =>
    permitido(permissao, detalhes.securityOrigin, origem, pagina?.getURL()),
  )
  // The sound of a shared screen comes from the native capture, without the app's own.
  sessao.setDisplayMediaRequestHandler(async (_, responder) => {
    const video = await fonteDoPedido()
    responder(video ? { video } : null)
  })
  // The app's own downloads are bytes that it holds already. Any other is of a page inside a player.
  sessao.on('will-download', (evento, item) => {
    if (!mesmaOrigem(item.getURL())) evento.preventDefault()
  })
  if (paginaDeDesenvolvimento) return
  // The filter matters: without it every answer of the service waits for this process.
  sessao.webRequest.onHeadersReceived({ urls: [`${baseRenderer()}/*`] }, ({ responseHeaders }, responder) =>
    responder({ responseHeaders: { ...responseHeaders, 'Content-Security-Policy': [POLITICA] } }),
  )
}
