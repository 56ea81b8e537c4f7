import type * as Electron from 'electron'
import { app } from './app.ts'

type Janela = Pick<Electron.BrowserWindow, 'close' | 'minimize' | 'isFullScreen' | 'setFullScreen'> & {
  webContents: Pick<Electron.WebContents, 'reload' | 'openDevTools' | 'getZoomFactor' | 'setZoomFactor'>
}

interface ItemDeMenu {
  label?: string
  type?: string
  role?: string
  click?: () => void
  submenu?: ItemDeMenu[]
}

const PASSO_DO_ZOOM = 1.2 ** 0.5
const ampliar = ({ webContents }: Janela, vezes: number) =>
  webContents.setZoomFactor(webContents.getZoomFactor() * vezes)

/** The keys that come with a role, and what they do. Those of editing are the engine's own. */
const PAPEIS: Record<string, [tecla: string, fazer: (janela: Janela) => void]> = {
  quit: ['Ctrl+Q', () => app.quit()],
  close: ['Ctrl+W', (janela) => janela.close()],
  minimize: ['Ctrl+M', (janela) => janela.minimize()],
  reload: ['Ctrl+R', ({ webContents }) => webContents.reload()],
  forceReload: ['Ctrl+Shift+R', ({ webContents }) => webContents.reload()],
  toggleDevTools: ['Ctrl+Shift+I', ({ webContents }) => webContents.openDevTools()],
  resetZoom: ['Ctrl+0', ({ webContents }) => webContents.setZoomFactor(1)],
  zoomIn: ['Ctrl++', (janela) => ampliar(janela, PASSO_DO_ZOOM)],
  zoomOut: ['Ctrl+-', (janela) => ampliar(janela, 1 / PASSO_DO_ZOOM)],
  togglefullscreen: ['F11', (janela) => janela.setFullScreen(!janela.isFullScreen())],
}

export class Menu {
  /** Until the app sets its own, all of these keys work, as in the real shell. */
  static #doApp: Menu | null = new Menu(Object.keys(PAPEIS).map((role) => ({ role })))
  readonly items: ItemDeMenu[]
  constructor(items: ItemDeMenu[] = []) {
    this.items = items
  }
  static buildFromTemplate(modelo: ItemDeMenu[]) {
    return new Menu(modelo)
  }
  static setApplicationMenu(menu: Menu | null) {
    Menu.#doApp = menu
  }
  static apertar(tecla: string, janela: Janela) {
    const itens = Menu.#doApp?.items.flatMap((item) => item.submenu ?? item) ?? []
    for (const { role } of itens) {
      const [daqui, fazer] = PAPEIS[role ?? ''] ?? []
      if (daqui === tecla) fazer?.(janela)
    }
  }
}
