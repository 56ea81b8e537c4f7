/*
 * Serves the built pages over HTTP on 127.0.0.1. A request passes the host and method check, then
 * the path check, and only then is a file read. Starting tries the fixed port, falls back to a
 * free one, and records the resulting address for `baseRenderer` before returning it.
 */
import { readFile } from 'node:fs/promises'
import { createServer, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { extname, join, sep } from 'node:path'
import { definirEnderecoLocal } from '../ponte/endereco.ts'

export const PORTA_FIXA = 47615

const TIPOS: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.webp': 'image/webp',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.svg': 'image/svg+xml',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
  '.mp3': 'audio/mpeg',
}

/** Serves the files of one folder to the program's own windows, and nothing else to anybody. */
export function criarServidorDePaginas(pasta: string): Server {
  const servidor = createServer(async (pedido, resposta) => {
    const { port } = servidor.address() as AddressInfo
    // The host must match to the letter: `localhost` with the right port gets 403 too.
    const permitido = pedido.headers.host === `127.0.0.1:${port}` && /^(GET|HEAD)$/.test(pedido.method ?? '')
    if (!permitido) return terminar(resposta, 403)

    let caminho: string
    try {
      // The query goes before decoding, so an escaped `%3F` stays part of the file's name.
      caminho = decodeURIComponent((pedido.url ?? '/').replace(/[?#].*$/s, ''))
    } catch {
      return terminar(resposta, 400)
    }
    const arquivo = join(pasta, caminho === '/' ? '/index.html' : caminho)
    // `join` has resolved every `..` by now. The separator matters: `/t/paginas-vizinha` begins
    // with `/t/paginas`, but not with `/t/paginas/`. `pasta` itself must come without a trailing
    // separator, or its own files would fail here.
    if (arquivo !== pasta && !arquivo.startsWith(pasta + sep)) return terminar(resposta, 403)

    try {
      // The whole file is read before the head is written, so a failure can still become a 404.
      const corpo = await readFile(arquivo)
      const tipo = TIPOS[extname(arquivo).toLowerCase()] ?? 'application/octet-stream'
      resposta.writeHead(200, { 'content-type': tipo, 'cache-control': 'no-cache', 'content-length': corpo.length })
      resposta.end(pedido.method === 'HEAD' ? undefined : corpo)
    } catch {
      terminar(resposta, 404)
    }
  })
  return servidor
}

const terminar = (resposta: ServerResponse, status: number) => resposta.writeHead(status).end()

const escutar = (servidor: Server, porta: number) =>
  new Promise<void>((resolver, recusar) => {
    // Once listening, this handler comes off; left on, it would swallow the first later error in a
    // promise already settled.
    servidor.once('error', recusar)
    servidor.listen(porta, '127.0.0.1', () => {
      servidor.off('error', recusar)
      resolver()
    })
  })

/** Starts the page server on its usual port, so that browser storage keeps its origin, or on a free one. */
export async function servirRendererLocal(pasta = join(import.meta.dirname, '../renderer')): Promise<string> {
  const servidor = criarServidorDePaginas(pasta)
  try {
    await escutar(servidor, PORTA_FIXA)
  } catch {
    // Another program has it, or Windows keeps it for one.
    console.warn('[murel] porta', PORTA_FIXA, 'ocupada; sorteando outra')
    // The same server can listen again after a failure. If this fails too, the caller gets the
    // error.
    await escutar(servidor, 0)
  }
  const endereco = `http://127.0.0.1:${(servidor.address() as AddressInfo).port}`
  definirEnderecoLocal(endereco)
  console.log('[murel] renderer servido em', endereco)
  return endereco
}
