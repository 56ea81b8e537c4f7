// The subset of the module `electron` that the privileged process uses, on the Chromium of this machine.
import { app } from './app.ts'
import { fingirWindows } from './comoWindows.ts'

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

fingirWindows(app)
