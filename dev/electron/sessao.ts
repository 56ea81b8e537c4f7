import { EventEmitter } from 'node:events'
import type * as Electron from 'electron'
import { app, evitavel, motor } from './app.ts'
import type { Cdp, Dados } from './cdp.ts'
import { ipcMain } from './ipc.ts'

type PorCabecalhos = (
  detalhes: Electron.OnHeadersReceivedListenerDetails,
  responder: (resposta: Electron.HeadersReceivedResponse) => void,
) => void

type AntesDoPedido = (
  detalhes: Electron.OnBeforeRequestListenerDetails,
  responder: (resposta: Electron.CallbackResponse) => void,
) => void

export interface Filtro<Ouvir> {
  /** Patterns are an address that ends in `*`. */
  urls: string[]
  ouvir: Ouvir
}

const vale = ({ urls }: Filtro<unknown>, url: string) => urls.some((padrao) => url.startsWith(padrao.slice(0, -1)))

/** The session that all pages share, with the handlers that decide what they may do. */
class Sessao extends EventEmitter {
  cabecalhos: Filtro<PorCabecalhos> | undefined
  pedirPermissao: Dados = (_: unknown, __: string, responder: (sim: boolean) => void) => responder(true)
  conferirPermissao: Dados = () => true
  pedirTela: Dados = (_: unknown, responder: (fontes: Electron.Streams | null) => void) => responder(null)

  filtro: Filtro<AntesDoPedido> | undefined

  readonly webRequest = {
    /** Holds for windows that open afterwards. */
    onBeforeRequest: ({ urls }: Electron.WebRequestFilter, ouvir: AntesDoPedido) => {
      this.filtro = { urls, ouvir }
    },
    onHeadersReceived: ({ urls }: Electron.WebRequestFilter, ouvir: PorCabecalhos) => {
      this.cabecalhos = { urls, ouvir }
    },
  }
  /** What the pages' requests must be stopped for, so that the app's filter sees them. */
  get padroes() {
    return this.filtro?.urls.map((urlPattern) => ({ urlPattern, requestStage: 'Request' })) ?? []
  }
  /** What the app wants to hear of this address's answer. */
  ouvinteDosCabecalhos(url: string): PorCabecalhos | undefined {
    return this.cabecalhos && vale(this.cabecalhos, url) ? this.cabecalhos.ouvir : undefined
  }
  /** Shows a page's request to the app's filter; true when that sent it elsewhere. */
  async desviar(cdp: Cdp, { requestId, request: { url }, resourceType, responseHeaders }: Dados): Promise<boolean> {
    const filtro = this.filtro
    if (responseHeaders || !filtro || !vale(filtro, url)) return false
    const detalhes = { url, resourceType: resourceType.toLowerCase() } as Electron.OnBeforeRequestListenerDetails
    const { redirectURL } = await new Promise<Electron.CallbackResponse>((pronto) => filtro.ouvir(detalhes, pronto))
    if (!redirectURL) return false
    const paraLa = [{ name: 'location', value: redirectURL }]
    await cdp.send('Fetch.fulfillRequest', { requestId, responseCode: 307, responseHeaders: paraLa })
    return true
  }
  setPermissionRequestHandler(f: Dados) {
    this.pedirPermissao = f
  }
  setPermissionCheckHandler(f: Dados) {
    this.conferirPermissao = f
  }
  setDisplayMediaRequestHandler(f: Dados) {
    this.pedirTela = f
  }
  fetch(pedido: string | Request, opcoes?: RequestInit) {
    return fetch(pedido, opcoes)
  }
}

export const session = {
  defaultSession: new Sessao(),
  /** Nothing here keeps cookies or a cache apart: a named session is only another one. */
  fromPartition: (_nome: string, _opcoes?: Electron.FromPartitionOptions) => new Sessao(),
}

app.once('ready', () => {
  const { navegador } = motor.chromium
  navegador.on('Browser.downloadWillBegin', ({ guid, url }) => {
    const evento = evitavel()
    session.defaultSession.emit('will-download', evento, { getURL: () => url })
    if (evento.defaultPrevented) navegador.send('Browser.cancelDownload', { guid }).catch(() => {})
  })
  navegador.send('Browser.setDownloadBehavior', { behavior: 'default', eventsEnabled: true }).catch(() => {})
})

// Asked by the pages in place of Chromium's own prompts.
ipcMain.handle('casca:midia', ({ sender, senderFrame }, { mediaTypes }) => {
  const { conferirPermissao, pedirPermissao } = session.defaultSession
  const { url } = senderFrame
  const { origin } = new URL(url)
  if (!conferirPermissao(sender, 'media', origin, { securityOrigin: `${origin}/`, isMainFrame: true })) return false
  const detalhes = { requestingUrl: url, securityOrigin: `${origin}/`, isMainFrame: true, mediaTypes }
  return new Promise((pronto) => pedirPermissao(sender, 'media', pronto, detalhes))
})
ipcMain.handle('casca:tela', ({ senderFrame }, pedido) => {
  const { pedirTela } = session.defaultSession
  return new Promise((pronto) =>
    pedirTela({ frame: senderFrame, ...pedido }, (fontes: Dados) => pronto({ video: fontes?.video?.id })),
  )
})
