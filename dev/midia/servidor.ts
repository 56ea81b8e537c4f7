// The media server's own thread: signalling over WebSocket, and the commands of a service over HTTP.
import { createServer, type IncomingMessage } from 'node:http'
import { json } from 'node:stream/consumers'
import { parentPort, workerData } from 'node:worker_threads'
import { WebSocketServer } from 'ws'
import { COMANDOS, type Pedido } from './comandos.ts'
import { assinar, type Chaves, conferir, type Passe, VALIDADE_S } from './passe.ts'
import { criarSala, type Sala } from './sala.ts'

const { chaves, porta }: { chaves: Chaves; porta: number } = workerData
const salas = new Map<string, Sala>()

const BASE = 'http://127.0.0.1'
const enderecoDe = (pedido: IncomingMessage) => URL.parse(pedido.url ?? '/', BASE) ?? new URL(BASE)

/** Browsers put the token into the address, services into a header. */
const passeDe = (pedido: IncomingMessage) =>
  conferir(
    chaves,
    enderecoDe(pedido).searchParams.get('access_token') ?? pedido.headers.authorization?.replace('Bearer ', '') ?? '',
  )

/** Packets without an identity count as the service's own, so nobody joins without one. */
const deixaEntrar = (passe?: Passe): passe is Passe => Boolean(passe?.video.roomJoin && passe.sub)

async function atender(pedido: IncomingMessage): Promise<[status: number, corpo?: object]> {
  const { pathname } = enderecoDe(pedido)
  const passe = passeDe(pedido)
  if (pathname === '/rtc/validate') return [deixaEntrar(passe) ? 200 : 401]
  const nome = /^\/twirp\/livekit\.RoomService\/([A-Z]\w+)$/.exec(pathname)?.[1]
  const comando = nome && COMANDOS[nome]
  // Also the answer to `/rtc/v1`, after which a client falls back to `/rtc`.
  if (!comando) return [404]
  const corpo = (await json(pedido)) as Pedido
  const direito = nome === 'DeleteRoom' ? 'roomCreate' : 'roomAdmin'
  if (!passe?.video[direito] || passe.video.room !== corpo.room) return [401]
  const sala = salas.get(corpo.room)
  const resposta = sala && comando(sala, corpo)
  return resposta ? [200, resposta] : [404]
}

const http = createServer(async (pedido, resposta) => {
  const [status, corpo = {}] = await atender(pedido).catch((): [number] => [400])
  resposta.writeHead(status, { 'content-type': 'application/json', 'access-control-allow-origin': '*' })
  resposta.end(JSON.stringify(corpo))
})

const sockets = new WebSocketServer({ noServer: true })

http.on('upgrade', (pedido, conexao, cabeca) => {
  conexao.on('error', () => conexao.destroy())
  const passe = passeDe(pedido)
  if (enderecoDe(pedido).pathname !== '/rtc') return void conexao.end('HTTP/1.1 404 Not Found\r\n\r\n')
  if (!deixaEntrar(passe)) return void conexao.end('HTTP/1.1 401 Unauthorized\r\n\r\n')

  sockets.handleUpgrade(pedido, conexao, cabeca, (socket) => {
    const { room } = passe.video
    const sala = salas.get(room) ?? criarSala(room, () => salas.delete(room))
    salas.set(room, sala)
    const participante = sala.entrar(socket, passe)
    // A call outlasts its token, and the client needs a good one to come back.
    const renovar = () => participante.enviar({ case: 'refreshToken', value: assinar(chaves, passe) })
    const relogio = setInterval(renovar, (VALIDADE_S * 1000) / 2)
    socket.on('close', () => clearInterval(relogio)).on('error', () => socket.terminate())
  })
})

// werift lets a send fail unheard when its peer has just gone; that must not end everybody's call.
process.on('unhandledRejection', (erro) => console.error('[midia]', erro))

http.listen(porta, '127.0.0.1', () => parentPort?.postMessage(http.address()))
