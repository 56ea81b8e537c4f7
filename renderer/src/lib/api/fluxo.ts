import { ocuparConexao } from './conexoesDoNavegador.ts'
import type { Authed } from './estrada.ts'

/** A notice of the service; `t` names its type, the rest depends on it. */
export interface EventoDoServico {
  t: string
  [campo: string]: unknown
}

export type EstadoDoFluxo = 'connecting' | 'reconnecting' | 'live'

/** A stream never rests for as long as this: the service keeps it alive. */
const SILENCIO_MS = 35_000
const PRIMEIRA_ESPERA_MS = 1000
const MAIOR_ESPERA_MS = 15_000
const MAIOR_LINHA = 65_536

/** Told on the window when a living stream fell silent: the line to the service is dead, under whatever else it holds. */
export const LINHA_MUDA = 'murel:linha-muda'

/** One that throws is a fault of this page: another connection would only meet it again, and others may listen too. */
export function avisar<T>(ouvinte: (aviso: T) => void, aviso: T): void {
  try {
    ouvinte(aviso)
  } catch (erro) {
    console.error('[fluxo] aviso falhou:', aviso, erro)
  }
}

/** 1, 2, 4, 8, then 15 s for ever: quick after a blip, gentle on a service that is down. */
export const esperaAntesDe = (tentativa: number): number =>
  Math.min(PRIMEIRA_ESPERA_MS * 2 ** tentativa, MAIOR_ESPERA_MS)

/**
 * Hears one event stream of the service until it is stopped. Whatever goes wrong shows as a state, never as an error: the
 * stream comes back by itself, and says "ready" when it does.
 */
export function subscribeEvents(
  authed: Authed,
  path: string,
  onEvent: (evento: EventoDoServico) => void,
  onStatus: (estado: EstadoDoFluxo) => void = () => {},
): () => void {
  let parado = false
  let tentativa: AbortController | undefined
  let relogio: ReturnType<typeof setTimeout> | undefined
  let falhas = 0
  let ligado = false

  async function tentar() {
    relogio = undefined
    const atual = new AbortController()
    tentativa = atual
    const devolver = ocuparConexao()
    onStatus(falhas === 0 ? 'connecting' : 'reconnecting')
    function calou() {
      atual.abort()
      if (ligado) window.dispatchEvent(new Event(LINHA_MUDA))
    }
    let vigia = setTimeout(calou, SILENCIO_MS)
    try {
      const resposta = await authed(path, {
        headers: { accept: 'text/event-stream' },
        cache: 'no-store',
        signal: atual.signal,
      })
      const eventos = resposta.headers.get('content-type')?.includes('text/event-stream')
      if (!resposta.ok || !eventos || !resposta.body) throw new Error('Conexão indisponível')
      await lerLinhas(resposta.body, atual.signal, receber, () => {
        clearTimeout(vigia)
        vigia = setTimeout(calou, SILENCIO_MS)
      })
    } catch {
      // The state tells it.
    }
    clearTimeout(vigia)
    atual.abort()
    devolver()
    tentativa = undefined
    ligado = false
    if (parado) return
    onStatus('reconnecting')
    relogio = setTimeout(tentar, esperaAntesDe(falhas))
    falhas++
  }

  function receber(linha: string) {
    if (parado || !linha.startsWith('data:')) return
    const evento: EventoDoServico = JSON.parse(linha.slice(5))
    ligado = true
    falhas = 0
    onStatus('live')
    avisar(onEvent, evento)
  }

  /** The network is back: a wait is over, and an attempt that began without it is given up. */
  function voltou() {
    if (ligado) return
    if (tentativa) return tentativa.abort()
    clearTimeout(relogio)
    tentar()
  }

  window.addEventListener('online', voltou)
  tentar()
  return () => {
    parado = true
    clearTimeout(relogio)
    tentativa?.abort()
    window.removeEventListener('online', voltou)
  }
}

/** Hands over each complete line of a body as it arrives. */
async function lerLinhas(
  corpo: ReadableStream<Uint8Array>,
  sinal: AbortSignal,
  receber: (linha: string) => void,
  chegou: () => void,
) {
  const leitor = corpo.getReader()
  const utf8 = new TextDecoder()
  let resto = ''
  try {
    for (;;) {
      const { done, value } = await leitor.read()
      if (done || sinal.aborted) return
      chegou()
      const linhas = (resto + utf8.decode(value, { stream: true })).split('\n')
      resto = linhas.pop() ?? ''
      for (const linha of linhas) receber(linha.trim())
      if (resto.length > MAIOR_LINHA) throw new Error('Evento inválido')
    }
  } finally {
    leitor.cancel().catch(() => {})
  }
}
