// `electron --require` this file: tests then drive the app on a real Electron as they do on the stand-in.
import * as electron from 'electron'
import { acharEm } from './achar.ts'
import { fingirWindows } from './comoWindows.ts'
import { atender } from './controle.ts'
import { enderecoDeFora, paginaLocalDe } from './fora.ts'

const { app, BrowserWindow, ipcMain, net, powerMonitor, protocol, safeStorage, shell, Tray } = electron

const abertosNoNavegador: string[] = []
shell.openExternal = async (url) => {
  abertosNoNavegador.push(url)
  const endereco = paginaLocalDe(url)
  if (endereco) await new BrowserWindow().loadURL(endereco)
}

// What tests read and turn on the stand-in.
Object.assign(ipcMain, { respostas: Reflect.get(ipcMain, '_invokeHandlers') })
const todas = new Set<object>()
Object.assign(Tray, { todas })
Object.assign(Tray.prototype, {
  setContextMenu(this: object, menu: object) {
    todas.add(Object.assign(this, { menu, baloes: [] }))
  },
  displayBalloon(this: { baloes: object[] }, balao: object) {
    this.baloes.push(balao)
  },
})

app.once('ready', () => {
  Object.assign(powerMonitor, { ocioso: 0, getSystemIdleTime: () => Reflect.get(powerMonitor, 'ocioso') })
  // A machine without a keyring keeps sessions all the same.
  if (!safeStorage.isEncryptionAvailable()) {
    Object.assign(safeStorage, {
      isEncryptionAvailable: () => true,
      getSelectedStorageBackend: () => 'gnome_libsecret',
      encryptString: (texto: string) => Buffer.from(texto),
      decryptString: (dados: Buffer) => dados.toString(),
    })
  }
  if (process.env['MUREL_FORA']) {
    protocol.handle('https', ({ url, method, headers, body }) =>
      net.fetch(enderecoDeFora(url), { method, headers, body, duplex: 'half' } as RequestInit),
    )
  }
})
fingirWindows(app)
app.setAppUserModelId ??= () => {} // only Windows has it

atender(async () => ({ ...electron, abertosNoNavegador, janelaCom: acharEm(BrowserWindow.getAllWindows) }))
