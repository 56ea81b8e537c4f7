import type { EventEmitter } from 'node:events'
import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { type WebSocket, WebSocketServer } from 'ws'
import type { Ingressos } from './contas/ingressos.ts'

const MAIOR_QUADRO_BYTES = 256 * 1024
const QUADRO_INVALIDO = 1007

/** One open WebSocket, and whose ticket opened it. */
export interface Ligacao {
  conta: string
  room: string
  enviar: (quadro: object) => void
  fechar: () => void
}

/** A frame that `aoReceber` throws at closes the socket, so that the app's mistakes show. */
type Atender = (ligacao: Ligacao) => { aoReceber: (quadro: unknown) => void; aoFechar: () => void }
type Admite = (conta: string, room: string) => boolean

/** The service's WebSockets: JSON frames, on the path and room that a one-time ticket was made for. */
export function criarSockets(ingressos: Ingressos) {
  const caminhos = new Map<string, { atender: Atender; admite: Admite }>()
  const sockets = new WebSocketServer({ noServer: true, maxPayload: MAIOR_QUADRO_BYTES })

  function receber(socket: WebSocket, atender: Atender, { conta, room }: Pick<Ligacao, 'conta' | 'room'>) {
    const enviar = (quadro: object) => socket.send(JSON.stringify(quadro))
    const { aoReceber, aoFechar } = atender({ conta, room, enviar, fechar: () => socket.close() })
    socket.on('message', (dados) => {
      try {
        aoReceber(JSON.parse(String(dados)))
      } catch {
        socket.close(QUADRO_INVALIDO)
      }
    })
    socket.on('error', () => {}) // 'close' follows
    socket.on('close', aoFechar)
  }

  return {
    atender: (path: string, atender: Atender, admite: Admite = () => true): void =>
      void caminhos.set(path, { atender, admite }),
    ouvir(servidor: EventEmitter): void {
      servidor.on('upgrade', (pedido: IncomingMessage, canal: Duplex, inicio: Buffer) => {
        const { pathname, searchParams } = new URL(pedido.url ?? '', 'http://servico')
        const ingresso = ingressos.gastar(searchParams.get('t') ?? '')
        const caminho = caminhos.get(pathname)
        const vale = ingresso?.path === pathname && ingresso.room === (searchParams.get('room') ?? '')
        if (!vale || !caminho?.admite(ingresso.conta, ingresso.room))
          return void canal.end('HTTP/1.1 401 Unauthorized\r\n\r\n')
        sockets.handleUpgrade(pedido, canal, inicio, (socket) => receber(socket, caminho.atender, ingresso))
      })
    },
    /** Cuts every socket, as a lost network would; done once each one's `aoFechar` has run. */
    async derrubar(): Promise<void> {
      const cortar = (socket: WebSocket) => new Promise((pronto) => socket.once('close', pronto).terminate())
      await Promise.all([...sockets.clients].map(cortar))
    },
  }
}

export type Sockets = ReturnType<typeof criarSockets>
