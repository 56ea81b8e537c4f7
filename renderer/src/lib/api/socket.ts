import { ehRegistro, type Registro } from '#comum/json.ts'
import { LINHA_MUDA } from './fluxo.ts'
import { socketTicket } from './midia.ts'

const ESPERA_MS = 3000
/** When a stream's silence is noticed, a dead line has brought nothing for longer than this, and a new socket is younger. */
const VIVO_MS = 15_000
/** The close code of a connection that broke, or never opened. */
export const QUEDA = 1006

interface Opcoes {
  /** The service's address. */
  base: string
  path: string
  /** The room that the ticket is for; it stands in the address too. */
  room?: string
  /** Each frame that is a JSON record; others are dropped. */
  aoReceber: (quadro: Registro) => void
  aoAbrir?: () => void
  /** The socket closed, with this code; another try follows. A ticket that fails is only tried again. */
  aoCair?: (codigo: number) => void
  /** The wait before the next try, by how many came before it since the last open. */
  esperaMs?: (tentativa: number) => number
}

function lerQuadro(texto: string): unknown {
  try {
    return JSON.parse(texto)
  } catch {
    return undefined
  }
}

/** A WebSocket to the service that connects again, with a new ticket each time, until it is closed. */
export function abrirSocket({ base, path, room = '', aoReceber, aoAbrir, aoCair, esperaMs }: Opcoes) {
  let vivo = true
  let tentativa = 0
  let socket: WebSocket | undefined
  let ouvidoEm = 0
  let volta: ReturnType<typeof setTimeout> | undefined

  async function conectar() {
    const ticket = await socketTicket(base, path, room)
    if (!vivo) return
    const servico = base.replace(/^http/, 'ws').replace(/\/+$/, '')
    const sala = room && `room=${encodeURIComponent(room)}&`
    ouvidoEm = performance.now()
    socket = new WebSocket(`${servico}${path}?${sala}t=${encodeURIComponent(ticket)}`)
    socket.onopen = () => {
      tentativa = 0
      aoAbrir?.()
    }
    // An error is always followed by the close.
    socket.onclose = ({ code }) => cair(code)
    socket.onmessage = ({ data }) => {
      ouvidoEm = performance.now()
      const quadro = lerQuadro(data)
      if (vivo && ehRegistro(quadro)) aoReceber(quadro)
    }
  }

  function cair(codigo: number) {
    voltar()
    if (vivo) aoCair?.(codigo)
  }

  function voltar() {
    if (vivo) volta = setTimeout(() => conectar().catch(voltar), esperaMs?.(tentativa++) ?? ESPERA_MS)
  }

  /** A good socket may have nothing to say for hours, so its own silence tells nothing; that of the streams beside it does. */
  function emudeceu() {
    if (!socket || socket.readyState > WebSocket.OPEN || performance.now() - ouvidoEm < VIVO_MS) return
    // Nobody is there to answer the close, and the engine would wait a minute for that.
    socket.onclose = socket.onmessage = null
    socket.close()
    cair(QUEDA)
  }

  window.addEventListener(LINHA_MUDA, emudeceu)
  conectar().catch(voltar)
  return {
    /** Answers whether the frame went out: nothing is kept for a socket that is down. */
    enviar(quadro: object): boolean {
      if (socket?.readyState !== WebSocket.OPEN) return false
      socket.send(JSON.stringify(quadro))
      return true
    },
    fechar(): void {
      vivo = false
      clearTimeout(volta)
      window.removeEventListener(LINHA_MUDA, emudeceu)
      socket?.close()
    },
  }
}
