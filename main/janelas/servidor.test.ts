/*
 * Checks the page server with real HTTP requests on the loopback address. One server, on a port
 * that the system picks, answers the tests of paths, methods and hosts from a temporary folder
 * that is filled before it starts to listen. The last test starts servers through
 * `servirRendererLocal` instead, to see what happens when the usual port can't be had.
 */
import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs'
import { createServer, type IncomingMessage, request, Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { baseRenderer } from '../ponte/endereco.ts'
import { criarServidorDePaginas, PORTA_FIXA, servirRendererLocal } from './servidor.ts'

const pasta = join(mkdtempSync(join(tmpdir(), 'murel-')), 'paginas')
const servidor = criarServidorDePaginas(pasta)
let porta = 0

beforeAll(async () => {
  mkdirSync(join(pasta, 'assets'), { recursive: true })
  writeFileSync(join(pasta, 'index.html'), 'oi')
  writeFileSync(join(pasta, 'assets', 'a b.MP3'), 'som')
  writeFileSync(join(pasta, 'assets', 'v.webm'), 'video')
  // Its path is the folder's own with more letters behind, so a check by bare prefix would let it
  // through.
  writeFileSync(`${pasta}-vizinha`, 'segredo')
  await new Promise<void>((r) => servidor.listen(0, '127.0.0.1', r))
  porta = (servidor.address() as AddressInfo).port
})
afterAll(() => servidor.close())

const pedir = (path: string, method = 'GET', host = `127.0.0.1:${porta}`) =>
  new Promise<{ status: number; corpo: string; tipo: string; resposta: IncomingMessage }>((pronto, falhou) =>
    request({ port: porta, host: '127.0.0.1', path, method, headers: { host } }, async (resposta) => {
      let corpo = ''
      for await (const pedaco of resposta) corpo += pedaco
      pronto({ status: resposta.statusCode ?? 0, corpo, tipo: resposta.headers['content-type'] ?? '', resposta })
    })
      .on('error', falhou)
      .end(),
  )

// An escaped slash hides the climb until the server decodes the path. `/..%2fpaginas-vizinha` then
// joins to a file that exists, so its 403 can't come from a failed read. The zero byte and the
// folder pass the path check and fail in the read, hence 404.
test.each([
  ['the root with the main page', '/', 200, 'text/html; charset=utf-8'],
  ['a page with a query', '/index.html?x=1', 200, 'text/html; charset=utf-8'],
  ['an escaped name in upper case', '/assets/a%20b.MP3', 200, 'audio/mpeg'],
  ['a type outside the list as plain bytes', '/assets/v.webm', 200, 'application/octet-stream'],
  ['a climb out of the folder', '/..%2f..%2fetc%2fpasswd', 403, ''],
  ['a neighbour whose name begins like the folder', '/..%2fpaginas-vizinha', 403, ''],
  ['a broken escape', '/%zz', 400, ''],
  ['a zero byte', '/index.html%00', 404, ''],
  ['a file that is not there', '/nada.js', 404, ''],
  ['a folder', '/assets', 404, ''],
])('answers %s', async (_, path, status, tipo) => {
  const resposta = await pedir(path)
  expect([resposta.status, resposta.tipo]).toEqual([status, tipo])
})

test.each([
  ['another name for this machine', 'GET', 'localhost'],
  ['a method that writes', 'POST', '127.0.0.1'],
])('refuses %s', async (_, method, host) => {
  expect((await pedir('/', method, `${host}:${porta}`)).status).toBe(403)
})

test('answers HEAD like GET, without the body', async () => {
  const { status, corpo, resposta } = await pedir('/', 'HEAD')
  expect([status, corpo, resposta.headers['cache-control']]).toEqual([200, '', 'no-cache'])
})

// The first row really occupies the port. The second makes just the next `listen` fail, after it
// has returned; the retry on port 0 reaches the true method again.
test.each<[string, (outro: Server) => unknown]>([
  ['another program has', (outro) => new Promise<void>((r) => outro.listen(PORTA_FIXA, '127.0.0.1', r))],
  [
    'Windows reserves',
    () =>
      vi.spyOn(Server.prototype, 'listen').mockImplementationOnce(function (this: Server) {
        queueMicrotask(() => this.emit('error', Object.assign(new Error(), { code: 'EACCES' })))
        return this
      }),
  ],
])('moves to a free port when %s the usual one', async (_, tomar) => {
  const outro = createServer()
  await tomar(outro)
  const aviso = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const endereco = await servirRendererLocal(pasta)
  expect(aviso).toHaveBeenCalledWith('[murel] porta', PORTA_FIXA, 'ocupada; sorteando outra')
  expect(endereco).not.toContain(String(PORTA_FIXA))
  expect(baseRenderer()).toBe(endereco)
  expect(await (await fetch(endereco)).text()).toBe('oi')
  outro.close()
})
