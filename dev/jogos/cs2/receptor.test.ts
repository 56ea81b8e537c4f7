import { once } from 'node:events'
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { request } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { cfgInstalado, instalarCfg, tokenDoCfg, versaoDoCfg } from '../../../main/jogos/cs2/cfg.ts'
import { createCs2Gsi } from '../../../main/jogos/cs2/gsi.ts'
import { pastaDeConfigDoCs2 } from '../../../main/jogos/cs2/steam.ts'
import { abrirCs2, instalarSteam } from './index.ts'
import { NO_MENU } from './posts.ts'

const token = 'a'.repeat(32)

async function abrir(porta = 0) {
  const [onEstado, agora] = [vi.fn(), vi.fn(() => 1)]
  const gsi = createCs2Gsi({ porta, token, onEstado, agora })
  onTestFinished(gsi.parar)
  const [status] = await Promise.all([gsi.iniciar(), gsi.iniciar()])
  const url = `http://127.0.0.1:${status.porta}`
  return { ...gsi, onEstado, agora, url, postar: (body: string) => fetch(url, { method: 'POST', body }) }
}

function pastaNova() {
  const pasta = mkdtempSync(join(tmpdir(), 'murel-cs2-'))
  onTestFinished(() => rmSync(pasta, { recursive: true }))
  return pasta
}

test('the game is heard with the key that its file had at its start, and until it falls silent', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  const { status, onEstado, agora } = await abrir()
  const [pasta, { porta }] = [pastaNova(), status()]
  await instalarCfg({ pasta, porta, token: 'antiga' })
  const antigo = abrirCs2(pasta)
  await instalarCfg({ pasta, porta, token })
  await antigo.postar(NO_MENU)
  expect(status()).toMatchObject({ recusados: 1, aoVivo: false, erro: expect.stringContaining('outra chave') })
  await abrirCs2(pasta).postar(NO_MENU)
  expect(status()).toMatchObject({ recusados: 0, aoVivo: true, erro: null })
  expect(JSON.stringify(onEstado.mock.calls)).not.toContain(token)

  agora.mockReturnValue(30_001)
  onEstado.mockClear()
  vi.advanceTimersByTime(10_000)
  expect(onEstado).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ aoVivo: false, estado: null }))
})

test.each([
  ['no JSON', '{', 200, 0],
  ['null', 'null', 200, 1],
  ['a list', '[]', 200, 1],
  ['a key of another type', '{"auth":{"token":true}}', 200, 1],
  ['600,000 characters', 'x'.repeat(600_000), 413, 0],
])('a body of %s is answered and makes nothing live', async (_, corpo, resposta, recusados) => {
  const { postar, status, url } = await abrir()
  expect((await postar(corpo)).status).toBe(resposta)
  expect((await fetch(url)).status).toBe(405)
  expect((await fetch(url, { method: 'POST', body: '{}', headers: { origin: 'https://site.com' } })).status).toBe(403)
  expect(status()).toMatchObject({ aoVivo: false, recusados })
})

test('a character split between chunks arrives whole', async () => {
  const { url, estado } = await abrir()
  const corpo = Buffer.from(JSON.stringify({ auth: { token }, player: { name: 'João' } }))
  const corte = corpo.indexOf('ã') + 1
  const pedido = request(url, { method: 'POST' })
  pedido.write(corpo.subarray(0, corte))
  await once(pedido.end(corpo.subarray(corte)), 'response')
  expect(estado()?.eu?.nome).toBe('João')
})

test('a taken port is told, and had once it is free', async () => {
  const primeiro = await abrir()
  const { porta } = primeiro.status()
  const segundo = await abrir(porta)
  expect(segundo.status()).toMatchObject({ ligado: false, erro: `A porta ${porta} já está ocupada.` })
  await primeiro.postar('{}')
  await primeiro.parar()
  expect(await segundo.iniciar()).toMatchObject({ ligado: true, erro: null })
})

test('the file is read back, an older one as version 1, and a failure to write it has its reason', async () => {
  const pasta = pastaNova()
  const arquivo = join(pasta, 'gamestate_integration_murel.cfg')
  const ler = () => Promise.all([cfgInstalado(pasta), versaoDoCfg(pasta), tokenDoCfg(pasta)])
  expect(await ler()).toEqual([false, null, null])
  writeFileSync(arquivo, '"Murel"\n{ "auth" { "token" "velha" } }')
  expect(await ler()).toEqual([true, 1, 'velha'])
  expect(await instalarCfg({ pasta, token })).toEqual({ ok: true, arquivo })
  expect(await ler()).toEqual([true, 2, token])

  rmSync(arquivo)
  mkdirSync(arquivo)
  expect(await instalarCfg({ pasta, token })).toMatchObject({ ok: false, motivo: 'sem-permissao' })
  expect(await instalarCfg({ pasta: null, token })).toEqual({ ok: false, motivo: 'cs2-nao-encontrado' })
})

test('the game is found in a library of a Steam whose path has an accent', async () => {
  const dados = pastaNova()
  const cfg = instalarSteam(dados)
  const { platform } = process
  Object.defineProperty(process, 'platform', { value: 'win32' })
  vi.stubEnv('SystemRoot', join(import.meta.dirname, '../../windows')).stubEnv('MUREL_DADOS', dados)
  onTestFinished(() => {
    Object.defineProperty(process, 'platform', { value: platform })
    vi.unstubAllEnvs()
  })
  expect(await pastaDeConfigDoCs2()).toBe(cfg)
})
