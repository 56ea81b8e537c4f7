import { EventEmitter } from 'node:events'
import { type ClientRequest, request as porHttp } from 'node:http'
import { request as porHttps } from 'node:https'
import type * as Electron from 'electron'

/** A request of the main process. It tells of no sockets and never times out by itself, as in the real shell. */
class Pedido extends EventEmitter {
  readonly #pedido: ClientRequest

  constructor({ protocol, hostname, port, path, method, headers }: Electron.ClientRequestConstructorOptions) {
    super()
    const pedir = protocol === 'https:' ? porHttps : porHttp
    this.#pedido = pedir({ hostname, port, path, method, headers: headers as Record<string, string> })
    this.#pedido.on('response', (resposta) => this.emit('response', resposta))
    this.#pedido.on('error', (erro) => this.emit('error', erro))
  }
  end() {
    this.#pedido.end()
  }
  abort() {
    this.#pedido.destroy()
  }
}

export const net = {
  request: (opcoes: Electron.ClientRequestConstructorOptions) => new Pedido(opcoes),
  fetch: (url: string, opcoes?: RequestInit) => fetch(url, opcoes),
}
