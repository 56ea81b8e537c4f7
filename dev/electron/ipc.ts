import { EventEmitter } from 'node:events'
import type { Dados } from './cdp.ts'

type Resposta = (evento: Dados, ...args: Dados[]) => unknown

class IpcMain extends EventEmitter {
  readonly respostas = new Map<string, Resposta>()

  handle(canal: string, responder: Resposta) {
    if (this.respostas.has(canal)) throw new Error(`Attempted to register a second handler for '${canal}'`)
    this.respostas.set(canal, responder)
  }
  removeHandler(canal: string) {
    this.respostas.delete(canal)
  }
}

export const ipcMain = new IpcMain()
