// The subset of the module `electron` that the privileged process uses, on the Chromium of this machine.
import { join } from 'node:path'
import { casaDe, localAppDataDe } from '../windows/maquina.mjs'
import { app } from './app.ts'

export { app } from './app.ts'
export { nativeImage } from './imagem.ts'
export { ipcMain } from './ipc.ts'
export { BrowserWindow } from './janela.ts'
export { maquina } from './maquina.ts'
export { capturandoSom } from './murel-audio.ts'
export { abertosNoNavegador } from './navegador.ts'
export { net } from './rede.ts'
export { session } from './sessao.ts'
export * from './sistema.ts'
export { screen } from './telas.ts'

// Shows here what the app does on Windows: its own title strip, for one. Set once the stand-in itself has started.
if (process.env['MUREL_COMO_WINDOWS']) {
  Object.defineProperty(process, 'platform', { value: 'win32' })
  process.env['SystemRoot'] ??= join(import.meta.dirname, '../windows')
  // Where the programs in `dev/windows` find the machine that they play.
  process.env['MUREL_DADOS'] ??= app.getPath('userData')
  // Where the games in `dev/jogos` write.
  app.setPath('home', casaDe(process.env['MUREL_DADOS']))
  process.env['LOCALAPPDATA'] ??= localAppDataDe(process.env['MUREL_DADOS'])
}
