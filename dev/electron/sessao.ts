import type * as Electron from 'electron'
import type { Dados } from './cdp.ts'
import { enderecoDeFora } from './fora.ts'
import { ipcMain } from './ipc.ts'

type PorCabecalhos = (
  detalhes: Electron.OnHeadersReceivedListenerDetails,
  responder: (resposta: Electron.HeadersReceivedResponse) => void,
) => void

/** The session that all pages share, with the handlers that decide what they may do. */
class Sessao {
  porCabecalhos: PorCabecalhos | undefined
  pedirPermissao: Dados = (_: unknown, __: string, responder: (sim: boolean) => void) => responder(true)
  conferirPermissao: Dados = () => true
  pedirTela: Dados = (_: unknown, responder: (fontes: Electron.Streams | null) => void) => responder(null)

  readonly webRequest = {
    onHeadersReceived: (ouvir: PorCabecalhos | null) => {
      this.porCabecalhos = ouvir ?? undefined
    },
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
    return fetch(typeof pedido === 'string' ? enderecoDeFora(pedido) : pedido, opcoes)
  }
}

export const session = {
  defaultSession: new Sessao(),
  /** Nothing here keeps cookies or a cache apart: a named session is only another one. */
  fromPartition: (_nome: string, _opcoes?: Electron.FromPartitionOptions) => new Sessao(),
}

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
    pedirTela({ frame: senderFrame, ...pedido }, (fontes: Dados) =>
      pronto({ video: fontes?.video?.id, audio: Boolean(fontes?.audio) }),
    ),
  )
})
