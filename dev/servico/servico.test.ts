/*
 * Runs the whole service against real database files and checks what outlives a single request: a
 * restart, an old database, a half-finished sign-up, a lost answer and the passing of time. Each
 * test opens its own service on a file in a temporary folder, talks to it over HTTP and closes it
 * at the end.
 */
import { randomUUID } from 'node:crypto'
import { mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { DatabaseSync } from 'node:sqlite'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { abrirServico } from './index.ts'
import { codigoPara, criarPessoa, type Resposta, SENHA } from './pessoa.ts'

let pasta = ''
// A fresh folder for each test keeps their files apart, and lets the test of the old database list
// exactly what was left there.
beforeEach(() => {
  pasta = mkdtempSync(join(tmpdir(), 'murel-'))
})
afterEach(() => rmSync(pasta, { recursive: true }))

test('a restart keeps sessions, messages and what administrators made of the channels', async () => {
  const arquivo = join(pasta, 'servico.db')
  const antes = await abrirServico({ arquivo, porta: 0 })
  const ana = criarPessoa(antes, 'Ana')
  antes.pecas.banco.fazer(`UPDATE conta SET papel = 'admin' WHERE id = ?`, ana.id)
  await ana.pedir('POST /message', { room: 'geral', text: 'fica', clientId: randomUUID() })
  await ana.pedir('DELETE /channels/text/papo')
  // An open stream doesn't hold the service back.
  await ana.ouvir('/channels/events')
  await antes.fechar()

  // The second run takes the port that the first one was given, because ana goes on sending
  // requests to the same address.
  const depois = await abrirServico({ arquivo, porta: Number(new URL(antes.endereco).port) })
  // The first request may still go out on a connection to the old service.
  await vi.waitFor(() => ana.pedir('GET /servers'), 60_000)
  expect((await ana.pedir('GET /history?room=geral&limit=40')).messages).toMatchObject([{ text: 'fica' }])
  expect((await ana.pedir('GET /channels')).channels).toHaveLength(8)
  await depois.fechar()
})

test('people of an example world stay signed in for longer than an access token lasts', async () => {
  const servico = await abrirServico({ arquivo: join(pasta, 'servico.db'), porta: 0 })
  const ana = criarPessoa(servico, 'Ana')
  // Without fake timers this moves only the dates, here by 20 minutes; real timers and network
  // calls go on as usual.
  vi.setSystemTime(Date.now() + 20 * 60_000)
  // Registered as a hook so that the clock is put back even when the expectation below fails.
  onTestFinished(() => void vi.useRealTimers())
  expect(await ana.pedir('GET /servers')).toMatchObject({ status: 200 })
  await servico.fechar()
})

test('a database of another version is set aside, not lost', async () => {
  const arquivo = join(pasta, 'servico.db')
  const velho = new DatabaseSync(arquivo)
  // A table from some other schema, in a file that was never given a version; hence the v0 in the
  // name expected below.
  velho.exec('CREATE TABLE servidor (id TEXT)')
  velho.close()
  await (await abrirServico({ arquivo, porta: 0 })).fechar()
  expect(readdirSync(pasta).sort()).toEqual(['servico.db', 'servico.db.v0'])
})

test('who never typed the code of a sign-up signs in to a new one', async () => {
  const servico = await abrirServico({ arquivo: join(pasta, 'servico.db'), porta: 0 })
  // Plain fetch, since nobody is signed in yet. The status is spread last, so it wins over a field
  // of that name in the body.
  async function pedir(caminho: string, corpo: object): Promise<Resposta> {
    const body = JSON.stringify(corpo)
    const headers = { 'content-type': 'application/json' }
    const resposta = await fetch(`${servico.endereco}/auth/${caminho}`, { method: 'POST', headers, body })
    return { ...((await resposta.json()) as object), status: resposta.status }
  }
  const email = 'ana@exemplo.com'
  await pedir('register', { email, password: SENHA, displayName: 'Ana', birthDate: '2000-01-01', declaracao: true })
  // A wrong password must be refused outright, without giving away that the address still waits
  // for its code.
  expect(await pedir('login', { email, password: 'errada' })).toMatchObject({ status: 400 })
  // The right password leads to the missing step instead of a session; its ticket, together with
  // the code, then finishes the sign-up.
  const { step, ticket } = await pedir('login', { email, password: SENHA })
  expect(step).toBe('verify-email')
  const entrada = await pedir('verify-email', { ticket, code: await codigoPara(servico, email) })
  expect(entrada['account']).toMatchObject({ displayName: 'Ana' })
  await servico.fechar()
})

test('an answer that is to be lost is lost once, after the service has acted', async () => {
  const servico = await abrirServico({ arquivo: join(pasta, 'servico.db'), porta: 0 })
  const ana = criarPessoa(servico, 'Ana')
  const dizer = (text: string) => ana.pedir('POST /message', { room: 'geral', text, clientId: randomUUID() })
  // Takes a pattern for method and path, and applies to the next matching request only: the second
  // message gets its answer.
  servico.perder('POST /mess[a-z]+')
  await expect(dizer('perdida')).rejects.toThrow('fetch failed')
  expect(await dizer('chegou')).toMatchObject({ status: 200 })
  expect((await ana.pedir('GET /history?room=geral&limit=40')).messages).toMatchObject([
    { text: 'perdida' },
    { text: 'chegou' },
  ])
  await servico.fechar()
})
