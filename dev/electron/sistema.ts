import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto'
import { EventEmitter } from 'node:events'
import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type * as Electron from 'electron'
import { app } from './app.ts'
import { NativeImage, nativeImage } from './imagem.ts'
import { ipcMain } from './ipc.ts'
import { BrowserWindow } from './janela.ts'
import type { Menu } from './menu.ts'
import { abrirNoNavegador } from './navegador.ts'
import { telaComJogo } from './quadro.ts'
import { screen } from './telas.ts'

export const shell = {
  openExternal: abrirNoNavegador,
  /** Shortcuts are JSON files here. */
  readShortcutLink: (arquivo: string): Electron.ShortcutDetails => JSON.parse(readFileSync(arquivo, 'utf8')),
  writeShortcutLink(arquivo: string, operacao: 'create' | 'update' | 'replace', dados: Electron.ShortcutDetails) {
    const antes = operacao === 'update' ? shell.readShortcutLink(arquivo) : {}
    writeFileSync(arquivo, JSON.stringify({ ...antes, ...dados }))
    return true
  },
}

export class ClipboardItem {
  readonly #dados: Record<string, string | Blob>
  readonly types: string[]
  constructor(dados: Record<string, string | Blob>) {
    this.#dados = dados
    this.types = Object.keys(dados)
  }
  async getType(tipo: string): Promise<Blob> {
    const valor = this.#dados[tipo]
    if (valor === undefined) throw new Error(`No payload of type '${tipo}'`)
    return typeof valor === 'string' ? new Blob([valor], { type: tipo }) : valor
  }
}

let area: ClipboardItem[] = []
const TEXTO = 'text/plain'

export const clipboard = {
  clear() {
    area = []
  },
  read: async () => area,
  async write(itens: ClipboardItem[]) {
    area = itens
  },
  async readText() {
    const item = area.find(({ types }) => types.includes(TEXTO))
    return item ? (await item.getType(TEXTO)).text() : ''
  },
  async writeText(texto: string) {
    // No other program can paste it, so that whoever wants to takes it from here.
    console.log(`[casca] copiado: ${texto}`)
    await clipboard.write([new ClipboardItem({ [TEXTO]: texto })])
  },
}

/** Really encrypted, with a key that stays on this machine. */
function chave(): Buffer {
  const arquivo = join(app.getPath('userData'), 'chave-da-casca')
  try {
    return readFileSync(arquivo)
  } catch {
    const nova = randomBytes(32)
    writeFileSync(arquivo, nova, { mode: 0o600 })
    return nova
  }
}

export const safeStorage = {
  isEncryptionAvailable: () => app.isReady(),
  getSelectedStorageBackend: () => 'gnome_libsecret' as const,
  encryptString(texto: string): Buffer {
    const iv = randomBytes(12)
    const cifra = createCipheriv('aes-256-gcm', chave(), iv)
    const corpo = Buffer.concat([cifra.update(texto, 'utf8'), cifra.final()])
    return Buffer.concat([iv, cifra.getAuthTag(), corpo])
  },
  decryptString(dados: Buffer): string {
    const cifra = createDecipheriv('aes-256-gcm', chave(), dados.subarray(0, 12))
    cifra.setAuthTag(dados.subarray(12, 28))
    return Buffer.concat([cifra.update(dados.subarray(28)), cifra.final()]).toString('utf8')
  },
}

/** Told by the update client that the program quits for an installer. */
export const autoUpdater = new EventEmitter()

class PowerMonitor extends EventEmitter {
  onBatteryPower = false
  /** Seconds since the last input; tests set it. */
  ocioso = 0
  getSystemIdleTime() {
    return this.ocioso
  }
  isOnBatteryPower() {
    return this.onBatteryPower
  }
}
export const powerMonitor = new PowerMonitor()

export const dialog = {
  showErrorBox: (titulo: string, texto: string) => console.error(`[casca] ${titulo}: ${texto}`),
}

/** A window that is still opening, or closes meanwhile, has no picture. */
const miniatura = async (janela: BrowserWindow | undefined, tamanho: Electron.Size) =>
  (await janela?.webContents.miniatura(tamanho).catch(() => undefined)) ?? nativeImage.createEmpty()

/** The displays, which show the game that is drawing or else no more than the app's first window, and the app's windows. */
export const desktopCapturer = {
  async getSources({ types, thumbnailSize = { width: 150, height: 150 } }: Electron.SourcesOptions) {
    const janelas = BrowserWindow.getAllWindows().reverse()
    // A page is photographed once at a time, so the displays and the first window share one picture.
    let primeira: Promise<NativeImage> | undefined
    const daPrimeira = () => {
      primeira ??= miniatura(janelas[0], thumbnailSize)
      return primeira
    }
    const telas = (types.includes('screen') ? screen.getAllDisplays() : []).map(async (tela, i, todas) => {
      const comJogo = telaComJogo(tela, thumbnailSize)
      return {
        id: `screen:${i}:0`,
        name: todas.length > 1 ? `Screen ${i + 1}` : 'Entire screen',
        display_id: String(tela.id),
        thumbnail: comJogo ? new NativeImage(comJogo) : await daPrimeira(),
      }
    })
    const proprias = (types.includes('window') ? janelas : []).map(async (janela, i) => ({
      id: janela.getMediaSourceId(),
      name: janela.getTitle(),
      display_id: '',
      thumbnail: await (i ? miniatura(janela, thumbnailSize) : daPrimeira()),
    }))
    return Promise.all([...telas, ...proprias])
  },
}

// A page that captures a source asks how large it is, and learns from no answer that it has gone.
ipcMain.handle('casca:fonte', (_, { id }) => {
  if (id.startsWith('screen:')) return screen.getPrimaryDisplay().size
  const janela = BrowserWindow.getAllWindows().find((aberta) => aberta.getMediaSourceId() === id)
  return janela?.getBounds() ?? null
})

/** No tray is drawn; what was asked for is kept for tests to read. */
export class Tray extends EventEmitter {
  static readonly todas = new Set<Tray>()
  imagem: NativeImage
  dica = ''
  menu: Menu | null = null
  readonly baloes: Electron.DisplayBalloonOptions[] = []

  constructor(imagem: NativeImage) {
    super()
    this.imagem = imagem
    Tray.todas.add(this)
  }
  setImage(imagem: NativeImage) {
    this.imagem = imagem
  }
  setToolTip(dica: string) {
    this.dica = dica
  }
  setContextMenu(menu: Menu | null) {
    this.menu = menu
  }
  displayBalloon(balao: Electron.DisplayBalloonOptions) {
    this.baloes.push(balao)
  }
  destroy() {
    Tray.todas.delete(this)
  }
  isDestroyed() {
    return !Tray.todas.has(this)
  }
}
