import { naVez } from './conexoesDoNavegador.ts'

/** A file may take an hour, but when no byte moves for this long nothing more will come. */
const PACIENCIA_MS = 60_000

type Pedido = Pick<RequestInit, 'method' | 'signal'> & { headers: Headers; body?: Blob | undefined }

/** `fetch` for a file that goes up or comes down: `fetch` itself can't tell a slow line from a dead one. */
export const moverArquivo = (url: string, pedido: Pedido): Promise<Response> =>
  naVez(url, pedido.body ? 'sobe' : 'desce', () => mover(url, pedido))

const mover = (url: string, { method = 'GET', headers, body, signal }: Pedido) =>
  new Promise<Response>((pronto, falhou) => {
    signal?.throwIfAborted()
    const pedido = new XMLHttpRequest()
    let relogio: ReturnType<typeof setTimeout>

    function desistir(motivo: unknown) {
      falhou(motivo)
      pedido.abort()
    }
    function esperar() {
      clearTimeout(relogio)
      relogio = setTimeout(desistir, PACIENCIA_MS, new DOMException('No byte moves any more.', 'TimeoutError'))
    }

    signal?.addEventListener('abort', () => desistir(signal.reason))
    pedido.upload.onprogress = esperar
    pedido.onprogress = esperar
    pedido.onerror = () => falhou(new TypeError('Failed to fetch'))
    pedido.onload = () => {
      const tipo = pedido.getResponseHeader('content-type') ?? ''
      const corpo: Blob = pedido.response
      pronto(new Response(corpo.size ? corpo : null, { status: pedido.status, headers: { 'content-type': tipo } }))
    }
    pedido.onloadend = () => clearTimeout(relogio)

    pedido.open(method, url)
    pedido.responseType = 'blob'
    for (const [nome, valor] of headers) pedido.setRequestHeader(nome, valor)
    pedido.send(body ?? null)
    esperar()
  })
