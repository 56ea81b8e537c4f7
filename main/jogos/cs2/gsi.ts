import { once } from 'node:events'
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { EstadoCs2, StatusCs2AoVivo } from '#comum/cs2/aoVivo.ts'
import { ehRegistro } from '#comum/json.ts'
import { PORTA_PADRAO } from './cfg.ts'
import { lerEstado } from './estado.ts'

/** Three of the game's heartbeats. */
const SEM_SINAL_MS = 30_000
const VIGIA_MS = 5000
/** In characters. */
const CORPO_MAX = 512 * 1024
const OUTRA_CHAVE = 'O CS2 está mandando dados, mas com outra chave. Ative o tempo real de novo e reinicie o jogo.'

interface Opcoes {
  porta?: number
  token: string
  onEstado: (status: StatusCs2AoVivo) => void
  agora?: () => number
}

/** Answers the game before its post is looked at: the next one comes only then. */
function atender(pedido: IncomingMessage, resposta: ServerResponse, receber: (pacote: unknown) => void) {
  if (pedido.method !== 'POST') return void resposta.writeHead(405).end()
  // Only a web page names its origin: it could keep the screen asking for a new key.
  if (pedido.headers.origin !== undefined) return void resposta.writeHead(403).end()
  let corpo = ''
  pedido.setEncoding('utf8').on('data', (parte: string) => {
    if (resposta.headersSent) return
    corpo += parte
    if (corpo.length > CORPO_MAX) resposta.writeHead(413, { connection: 'close' }).end()
  })
  pedido.on('end', () => {
    if (resposta.headersSent) return
    resposta.writeHead(200, { 'content-type': 'text/plain' }).end('ok')
    let pacote: unknown
    try {
      pacote = JSON.parse(corpo)
    } catch {
      return
    }
    receber(pacote)
  })
}

const chaveDe = (pacote: unknown) => ehRegistro(pacote) && ehRegistro(pacote['auth']) && pacote['auth']['token']

/** The receiver of the game's posts, for one key. */
export function createCs2Gsi({ porta = PORTA_PADRAO, token, onEstado, agora = Date.now }: Opcoes) {
  /** One start at a time: this is the one under way, or the one that listens. */
  let partida: { servidor: Server; pronta: Promise<void> } | undefined
  let vigia: NodeJS.Timeout | undefined
  let atual: EstadoCs2 | null = null
  let ultimoPacote = 0
  let erro: string | null = null
  let recusados = 0

  const estado = () => (agora() - ultimoPacote < SEM_SINAL_MS ? atual : null)

  function status(): StatusCs2AoVivo {
    const vivo = estado()
    return { ligado: Boolean(partida?.servidor.listening), porta, aoVivo: Boolean(vivo), erro, recusados, estado: vivo }
  }

  function receber(pacote: unknown) {
    if (token && chaveDe(pacote) === token) {
      recusados = 0
      erro = null
      atual = lerEstado(pacote, atual)
      ultimoPacote = agora()
    } else {
      recusados++
      erro = OUTRA_CHAVE
    }
    onEstado(status())
  }

  function vigiar() {
    if (!atual || estado()) return
    atual = null
    onEstado(status())
  }

  async function escutar(servidor: Server) {
    const falha = await once(servidor.listen(porta, '127.0.0.1'), 'listening').then(
      () => null,
      (motivo: NodeJS.ErrnoException) => motivo,
    )
    if (partida?.servidor !== servidor) return
    if (falha) {
      partida = undefined
      erro = falha.code === 'EADDRINUSE' ? `A porta ${porta} já está ocupada.` : falha.message
    } else {
      erro = null
      porta = (servidor.address() as AddressInfo).port
      vigia = setInterval(vigiar, VIGIA_MS).unref()
    }
    onEstado(status())
  }

  return {
    status,
    estado,
    /** Never fails: the status tells. */
    async iniciar(): Promise<StatusCs2AoVivo> {
      if (!partida) {
        const servidor = createServer((pedido, resposta) => atender(pedido, resposta, receber))
        partida = { servidor, pronta: escutar(servidor) }
      }
      await partida.pronta
      return status()
    },
    /** Resolves when the port is free. */
    async parar(): Promise<void> {
      const antiga = partida
      partida = undefined
      atual = null
      clearInterval(vigia)
      if (!antiga) return
      await antiga.pronta
      // The game keeps its connection open, which would keep the server.
      await new Promise((fechou) => antiga.servidor.close(fechou).closeAllConnections())
    },
  }
}

export type Cs2Gsi = ReturnType<typeof createCs2Gsi>
