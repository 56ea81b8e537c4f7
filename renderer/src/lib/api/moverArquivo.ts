/** A file may take an hour, but when no byte moves for this long nothing more will come. */
const PACIENCIA_MS = 60_000

/** The clocks of those that may still wait for a connection: it is free once the files before them have moved. */
const naFila = new Set<() => void>()

type Pedido = Pick<RequestInit, 'method' | 'signal'> & { headers: Headers; body?: Blob | undefined }

/** `fetch` for a file that goes up or comes down: `fetch` itself can't tell a slow line from a dead one. */
export const moverArquivo = (url: string, { method = 'GET', headers, body, signal }: Pedido): Promise<Response> =>
  new Promise((pronto, falhou) => {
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
    function andou() {
      naFila.delete(esperar)
      for (const dar of [esperar, ...naFila]) dar()
    }

    signal?.addEventListener('abort', () => desistir(signal.reason))
    pedido.upload.onprogress = andou
    pedido.onprogress = andou
    pedido.onerror = () => falhou(new TypeError('Failed to fetch'))
    pedido.onload = () => {
      const tipo = pedido.getResponseHeader('content-type') ?? ''
      const corpo: Blob = pedido.response
      pronto(new Response(corpo.size ? corpo : null, { status: pedido.status, headers: { 'content-type': tipo } }))
    }
    pedido.onloadend = () => {
      clearTimeout(relogio)
      naFila.delete(esperar)
    }

    pedido.open(method, url)
    pedido.responseType = 'blob'
    for (const [nome, valor] of headers) pedido.setRequestHeader(nome, valor)
    pedido.send(body ?? null)
    naFila.add(esperar)
    esperar()
  })
