import { request } from 'node:http'
import { expect, onTestFinished, test, vi } from 'vitest'
import type { Sessao } from '#comum/tipos/sessao.ts'
import { criarLoginDeProvedor } from './provedor.ts'

const GOOGLE = 'https://accounts.google.com/o/oauth2/v2/auth?x=1'
const CODIGO = 'c'.repeat(43)

interface Inicio {
  redirectUri: string
  state: string
}

/** The provider sign-in against a service that answers as the test says. */
function preparar(url: string | Promise<string> = GOOGLE) {
  const inicio = Promise.withResolvers<Inicio>()
  const trocas: unknown[] = []
  const servico = vi.spyOn(globalThis, 'fetch').mockImplementation(async (endereco, opcoes) => {
    const corpo = JSON.parse(String(opcoes?.body))
    if (String(endereco).endsWith('/auth/oauth/start')) {
      inicio.resolve(corpo)
      return Response.json({ url: await url })
    }
    trocas.push(corpo)
    return Response.json({ account: { id: 'ana' } })
  })
  onTestFinished(() => servico.mockRestore())
  const abrirNavegador = vi.fn(async () => {})
  const login = criarLoginDeProvedor({
    normalizar: (base) => base,
    access: async () => ({ accessToken: 'a' }) as Sessao,
    accept: (_, resposta) => resposta,
    abrirNavegador,
  })
  return { ...login, inicio: inicio.promise, trocas, abrirNavegador }
}

const voltar = (endereco: string, { method = 'GET', host = new URL(endereco).host } = {}) =>
  new Promise<number>((pronto, falhou) =>
    request(endereco, { method, headers: { host } }, (r) => pronto(r.resume().statusCode ?? 0))
      .on('error', falhou)
      .end(),
  )

test('only the browser’s own way back is taken, and the first code counts', async () => {
  const { provider, inicio, trocas, abrirNavegador } = preparar()
  const fim = provider('https://servico', 'google')
  const { redirectUri, state } = await inicio
  await vi.waitFor(() => expect(abrirNavegador).toHaveBeenCalledWith(GOOGLE), 60_000)
  const certo = `${redirectUri}?state=${state}&code=${CODIGO}`

  const errados: [string, Parameters<typeof voltar>[1]?][] = [
    [certo, { method: 'POST' }],
    [certo, { host: `localhost:${new URL(redirectUri).port}` }],
    [certo.replace('/murel-auth/', '/outro/')],
    [certo.replace(state, 'x'.repeat(43))],
    [`${certo}&state=${state}`],
    [certo.slice(0, -1)],
    [`${certo}c`],
    [certo.replace(CODIGO, `${'c'.repeat(42)}.`)],
  ]
  for (const [endereco, opcoes] of errados) expect(await voltar(endereco, opcoes)).toBe(400)

  expect(await voltar(certo)).toBe(200)
  expect(await fim).toEqual({ account: { id: 'ana' } })
  expect(trocas).toEqual([{ code: CODIGO, verifier: expect.stringMatching(/^[\w-]{43}$/) }])
  await expect(voltar(certo)).rejects.toThrow()
})

test.each([
  'https://accounts.google.com:444/o/oauth2/v2/auth',
  'https://eu@accounts.google.com/o/oauth2/v2/auth',
  'https://accounts.google.com/outra',
  'https://steamcommunity.com/openid/login',
  'http://accounts.google.com/o/oauth2/v2/auth',
])('the browser is not sent to %s', async (url) => {
  const { provider, abrirNavegador } = preparar(url)
  await expect(provider('https://servico', 'google')).rejects.toThrow('Endereço de login inválido.')
  expect(abrirNavegador).not.toHaveBeenCalled()
})

test('one sign-in at a time; a cancelled one opens no browser and frees the next', async () => {
  const lenta = Promise.withResolvers<string>()
  const { provider, cancelProvider, inicio, abrirNavegador } = preparar(lenta.promise)
  const fim = provider('https://servico', 'google')
  await inicio
  await expect(provider('https://servico', 'steam')).rejects.toThrow('Já existe um login aberto no navegador.')
  cancelProvider()
  await expect(fim).rejects.toThrow('Login cancelado.')
  lenta.resolve(GOOGLE)
  await new Promise((r) => setTimeout(r, 20))
  expect(abrirNavegador).not.toHaveBeenCalled()

  const segundo = provider('https://servico', 'google')
  await vi.waitFor(() => expect(abrirNavegador).toHaveBeenCalledTimes(1), 60_000)
  cancelProvider()
  await expect(segundo).rejects.toThrow('Login cancelado.')
})
