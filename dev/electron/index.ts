// The subset of the module `electron` that the privileged process uses, on the Chromium of this machine.
import { acharEm } from './achar.ts'
import { app } from './app.ts'
import { fingirWindows } from './comoWindows.ts'
import { BrowserWindow } from './janela.ts'

export { app } from './app.ts'
export { nativeImage } from './imagem.ts'
export { ipcMain } from './ipc.ts'
export { BrowserWindow } from './janela.ts'
export { maquina } from './maquina.ts'
export { Menu } from './menu.ts'
export { capturandoSom } from './murel-audio.ts'
export { abertosNoNavegador } from './navegador.ts'
export { net } from './rede.ts'
export { session } from './sessao.ts'
export * from './sistema.ts'
export { screen } from './telas.ts'

/** For tests: the window that shows a page. */
export const janelaCom = acharEm(BrowserWindow.getAllWindows)

fingirWindows(app)
