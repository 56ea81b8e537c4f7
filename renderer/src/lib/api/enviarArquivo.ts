/** A file may take an hour to go up, but when no byte moves for this long nothing more will come. */
const PACIENCIA_MS = 60_000

type Pedido = Pick<RequestInit, 'method' | 'signal'> & { headers: Headers; body: Blob }

/** `fetch` for a file that goes up: `fetch` itself can't tell a slow line from a dead one. */
export const enviarArquivo = (url: string, { method = 'POST', headers, body, signal }: Pedido): Promise<Response> =>
  new Promise((pronto, falhou) => {
    signal?.throwIfAborted()
    const pedido = new XMLHttpRequest()
    let relogio: ReturnType<typeof setTimeout>

    function desistir(motivo: unknown) {
      falhou(motivo)
      pedido.abort()
    }
    function andou() {
      clearTimeout(relogio)
      relogio = setTimeout(desistir, PACIENCIA_MS, new DOMException('No byte moves any more.', 'TimeoutError'))
    }

    signal?.addEventListener('abort', () => desistir(signal.reason))
    pedido.upload.onprogress = andou
    pedido.onprogress = andou
    pedido.onerror = () => falhou(new TypeError('Failed to fetch'))
    pedido.onload = () => {
      const tipo = pedido.getResponseHeader('content-type') ?? ''
      pronto(new Response(pedido.responseText || null, { status: pedido.status, headers: { 'content-type': tipo } }))
    }
    pedido.onloadend = () => clearTimeout(relogio)

    pedido.open(method, url)
    for (const [nome, valor] of headers) pedido.setRequestHeader(nome, valor)
    pedido.send(body)
    andou()
  })
