import {
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs'
import { createServer, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { safeStorage } from 'electron'
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { createAuthClient } from './sessoes.ts'

type Responder = (corpo: Record<string, unknown>, token: string | undefined, resposta: ServerResponse) => unknown

const protecao = {
  ...safeStorage,
  isEncryptionAvailable: () => true,
  getSelectedStorageBackend: () => 'gnome_libsecret' as 'gnome_libsecret' | 'basic_text',
}

let servidor: Server
let base = ''
let pasta = ''
let rotas: Record<string, Responder>
let pedidos: string[]
const expirou = vi.fn()

/** Fails with a status, as the service does. */
const recusar = (status: number, error?: string) => Object.assign(new Error(), { status, corpo: { error } })

const sessao = (n: number | string, duracao = 60_000) => ({
  account: { id: 'ana', displayName: 'Ana' },
  accessToken: `acesso-${n}`,
  refreshToken: `renovacao-${n}`,
  expiresAt: Date.now() + duracao,
})

beforeEach(async () => {
  pasta = mkdtempSync(join(tmpdir(), 'murel-'))
  pedidos = []
  rotas = {}
  expirou.mockReset()
  protecao.getSelectedStorageBackend = () => 'gnome_libsecret'
  servidor = createServer(async (pedido, resposta) => {
    const caminho = pedido.url?.replace('/auth/', '') ?? ''
    let texto = ''
    for await (const pedaco of pedido) texto += pedaco
    pedidos.push(`${pedido.method} ${caminho}`)
    try {
      const token = pedido.headers.authorization?.replace('Bearer ', '')
      const corpo = await rotas[caminho]?.(texto ? JSON.parse(texto) : undefined, token, resposta)
      resposta.end(JSON.stringify(corpo ?? {}))
    } catch (erro) {
      const { status = 500, corpo = {} } = erro as { status?: number; corpo?: object }
      resposta.writeHead(status).end(JSON.stringify(corpo))
    }
  })
  await new Promise<void>((r) => servidor.listen(0, '127.0.0.1', r))
  base = `http://127.0.0.1:${(servidor.address() as AddressInfo).port}`
})
afterEach(() => {
  servidor.closeAllConnections()
  servidor.close()
})

const cliente = (abrirNavegador = async () => {}) =>
  createAuthClient({ pasta, protecao, abrirNavegador, desenvolvimento: true, onExpired: expirou })

const arquivos = () => readdirSync(pasta).filter((nome) => nome.startsWith('auth-'))

/** A client that is signed in, its access token about to end. */
async function entrado(duracao = 0) {
  rotas['login'] = () => sessao(1, duracao)
  const contas = cliente()
  await contas.action(base, 'login', { email: 'ana@exemplo.com' })
  pedidos.length = 0
  return contas
}

/** An answer that waits until the test lets it go. */
function segurar<T>(valor: () => T) {
  const { promise: chegou, resolve: chegar } = Promise.withResolvers<void>()
  const { promise: solta, resolve: soltar } = Promise.withResolvers<void>()
  const responder = () => {
    chegar()
    return solta.then(valor)
  }
  return { responder, chegou, soltar }
}

test('the refresh token stays encrypted on disk and out of every answer', async () => {
  rotas['login'] = () => sessao(1)
  const resposta = await cliente().action(base, 'login', {})
  expect(resposta).not.toHaveProperty('refreshToken')
  const [arquivo = ''] = arquivos()
  expect(arquivo).toMatch(/^auth-[0-9a-f]{64}\.bin$/)
  expect(readFileSync(join(pasta, arquivo), 'latin1')).not.toContain('renovacao')
})

test('a restart brings the session back with one refresh, and keeps the new token', async () => {
  await entrado()
  const usados: unknown[] = []
  rotas['refresh'] = ({ refreshToken }) => {
    usados.push(refreshToken)
    return sessao(usados.length + 1, 0)
  }
  expect((await cliente().restore(base))?.accessToken).toBe('acesso-2')
  expect((await cliente().restore(base))?.accessToken).toBe('acesso-3')
  expect(usados).toEqual(['renovacao-1', 'renovacao-2'])
})

test('what a network answers with its own page has not happened', async () => {
  const contas = await entrado(60_000)
  rotas['account/delete'] = (_, __, resposta) => {
    resposta.setHeader('content-type', 'text/html').write('<!doctype html>')
  }
  await expect(contas.action(base, 'account/delete', {})).rejects.toThrow(SyntaxError)
  expect(arquivos()).toHaveLength(1)
  expect(expirou).not.toHaveBeenCalled()
})

test('ten calls with an ending token share one refresh; one with half a minute and more to live needs none', async () => {
  const contas = await entrado()
  rotas['refresh'] = () => sessao(2, 31_000)
  const todas = [...Array.from({ length: 9 }, () => contas.access(base)), contas.access(base, true)]
  expect(new Set((await Promise.all(todas)).map((s) => s.accessToken))).toEqual(new Set(['acesso-2']))
  await contas.access(base)
  expect(pedidos).toEqual(['POST refresh'])
})

test.each([-3, 3])(
  'a service whose clock is %i h away is asked for a new token as rarely as any other',
  async (horas) => {
    const la = () => Date.now() + horas * 3_600_000
    const contas = await entrado()
    rotas['refresh'] = (_, __, resposta) => {
      resposta.setHeader('date', new Date(la()).toUTCString())
      return { ...sessao(2), expiresAt: la() + (pedidos.length > 1 ? 60_000 : 20_000) }
    }
    for (let vez = 0; vez < 4; vez++) await contas.access(base)
    expect(pedidos).toEqual(['POST refresh', 'POST refresh'])
  },
)

test.each([
  ['refused', 401, 0, [[true]]],
  ['answered with a failure', 503, 1, []],
])('a refresh that is %s ends the session only when it was refused', async (_, status, ficam, avisos) => {
  const contas = await entrado()
  rotas['refresh'] = () => {
    throw recusar(status, 'Não.')
  }
  await expect(contas.access(base)).rejects.toThrow('Não.')
  expect(arquivos()).toHaveLength(ficam)
  expect(expirou.mock.calls).toEqual(avisos.map((aviso) => [base, ...aviso]))
})

test('a stored session that can not be read is none, and its file goes', async () => {
  await entrado()
  for (const nome of arquivos()) writeFileSync(join(pasta, nome), 'estragado de todo, sem cura nenhuma')
  await expect(cliente().access(base)).rejects.toThrow('Entre na sua conta.')
  expect(arquivos()).toEqual([])
  expect(expirou).not.toHaveBeenCalled()
})

test.each<[string, (resposta: ServerResponse) => unknown]>([
  ['is cut', (r) => r.write('{"account":', () => r.destroy())],
  ['is a page', (r) => r.end('<p>')],
  ['leads elsewhere', (r) => r.writeHead(307, { location: '/auth/login' }).end()],
])('a refresh whose answer %s is no session, and ends none', async (_, responder) => {
  const contas = await entrado()
  rotas['refresh'] = (_, __, resposta) => new Promise(() => responder(resposta))
  expect(await contas.restore(base)).toBeNull()
  expect(arquivos()).toHaveLength(1)
})

test('an answer that is cut is no success', async () => {
  rotas['config'] = (_, __, resposta) => new Promise(() => resposta.write('{', () => resposta.destroy()))
  await expect(cliente().action(base, 'config', {})).rejects.toThrow('Não consegui chegar ao servidor.')
})

test('a session file that can’t be opened now is kept', async () => {
  await entrado()
  const arquivo = join(pasta, arquivos()[0] ?? '')
  rmSync(arquivo)
  symlinkSync(arquivo, arquivo)
  expect(await cliente().restore(base)).toBeNull()
  expect(arquivos()).toHaveLength(1)
})

test('a new token that the disk refuses serves from memory, and is written once the disk takes it', async () => {
  const aviso = vi.spyOn(console, 'warn').mockImplementation(() => {})
  onTestFinished(() => aviso.mockRestore())
  const contas = await entrado()
  const noCaminho = join(pasta, `${arquivos()[0]}.tmp`)
  mkdirSync(noCaminho)
  rotas['refresh'] = ({ refreshToken }) => sessao(`${refreshToken}+`)
  expect((await contas.access(base)).accessToken).toBe('acesso-renovacao-1+')
  rmSync(noCaminho, { recursive: true })
  contas.regravar()
  expect((await cliente().restore(base))?.accessToken).toBe('acesso-renovacao-renovacao-1++')
})

test('whoever signs out stays so, though another program holds the session’s file', async () => {
  const aviso = vi.spyOn(console, 'warn').mockImplementation(() => {})
  onTestFinished(() => aviso.mockRestore())
  const contas = await entrado(60_000)
  rotas['refresh'] = () => sessao(2)
  const arquivo = join(pasta, arquivos()[0] ?? '')
  renameSync(arquivo, join(pasta, 'preso'))
  mkdirSync(arquivo)
  await contas.logout(base)
  rmSync(arquivo, { recursive: true })
  renameSync(join(pasta, 'preso'), arquivo)
  expect(await contas.restore(base)).toBeNull()
})

test('without protected storage nobody signs in', async () => {
  rotas['login'] = () => sessao(1)
  protecao.getSelectedStorageBackend = () => 'basic_text'
  const contas = cliente()
  await expect(contas.action(base, 'login', {})).rejects.toThrow(
    'O armazenamento protegido do sistema não está disponível.',
  )
  expect(arquivos()).toEqual([])
  expect(await contas.restore(base)).toBeNull()
})

describe('late answers touch only the session that they began with', () => {
  test('a slow sign-out leaves a sign-in made meanwhile alone', async () => {
    const contas = await entrado(60_000)
    const saida = segurar(() => ({}))
    rotas['logout'] = saida.responder
    const fim = contas.logout(base)
    await saida.chegou
    expect(expirou).toHaveBeenCalledExactlyOnceWith(base)

    rotas['login'] = () => sessao('nova')
    await contas.action(base, 'login', {})
    saida.soltar()
    await fim
    expect((await contas.access(base)).accessToken).toBe('acesso-nova')
    expect(arquivos()).toHaveLength(1)
  })

  test('a late refresh does not bring an ended session back, and the sign-out uses its token', async () => {
    const contas = await entrado()
    const renovacao = segurar(() => sessao(2))
    rotas['refresh'] = renovacao.responder
    const tokens: unknown[] = []
    rotas['logout'] = (_, token) => {
      tokens.push(token)
    }
    const acesso = contas.access(base)
    await renovacao.chegou
    const saida = contas.logout(base)
    renovacao.soltar()
    await expect(acesso).rejects.toThrow('Entre na sua conta.')
    await saida
    expect(tokens).toEqual(['acesso-2'])
    expect(arquivos()).toEqual([])
  })

  test('a provider’s link that returns after a sign-out stores nothing', async () => {
    await entrado()
    let volta = ''
    const contas = cliente(async () => void fetch(volta))
    const troca = segurar(() => sessao('vinculada'))
    rotas['refresh'] = () => sessao(2)
    rotas['oauth/exchange'] = troca.responder
    rotas['oauth/start'] = ({ redirectUri, state }) => {
      volta = `${redirectUri}?state=${state}&code=${'c'.repeat(43)}`
      return { url: 'https://steamcommunity.com/openid/login' }
    }
    const vinculo = contas.provider(base, 'steam', true)
    await troca.chegou
    await contas.logout(base)
    troca.soltar()
    await expect(vinculo).rejects.toThrow('Login cancelado.')
    expect(arquivos()).toEqual([])
  })

  test('a late refusal does not end the session that took its place', async () => {
    const contas = await entrado()
    const renovacao = segurar(() => {
      throw recusar(401, 'Acabou.')
    })
    rotas['refresh'] = renovacao.responder
    const acesso = contas.access(base)
    await renovacao.chegou
    rotas['login'] = () => sessao('nova')
    await contas.action(base, 'login', {})
    renovacao.soltar()
    expect((await acesso).accessToken).toBe('acesso-nova')
    expect(expirou).not.toHaveBeenCalled()
  })
})

describe('finishing a contact change', () => {
  test('holds other calls, which get the session that it brings', async () => {
    const contas = await entrado(60_000)
    const conclusao = segurar(() => ({ ...sessao('nova'), message: 'Pronto.' }))
    rotas['contacts/finish'] = conclusao.responder
    const fim = contas.action(base, 'contacts/finish', {})
    await conclusao.chegou
    const acesso = contas.access(base)
    await expect(contas.action(base, 'contacts/finish', {})).rejects.toThrow('Aguarde a confirmação do contato.')
    conclusao.soltar()
    expect(await fim).toMatchObject({ message: 'Pronto.' })
    expect((await acesso).accessToken).toBe('acesso-nova')
  })

  test('brings no session back that ended meanwhile', async () => {
    const contas = await entrado(60_000)
    const conclusao = segurar(() => sessao('nova'))
    rotas['contacts/finish'] = conclusao.responder
    const fim = contas.action(base, 'contacts/finish', {})
    await conclusao.chegou
    await contas.logout(base)
    const volta = contas.restore(base)
    conclusao.soltar()
    expect(await volta).toBeNull()
    await fim
  })

  test('ends with the session that it waits to renew, and holds up no later one', async () => {
    const contas = await entrado()
    const renovacao = segurar(() => sessao(2))
    rotas['refresh'] = renovacao.responder
    const fim = contas.action(base, 'contacts/finish', {})
    await renovacao.chegou
    const saida = contas.logout(base)
    renovacao.soltar()
    await expect(fim).rejects.toThrow('Entre na sua conta.')
    await saida
    await contas.action(base, 'login', {})
    expect(await contas.restore(base)).not.toBeNull()
  })

  test('that is never answered holds up nobody who signs out and in again', async () => {
    const contas = await entrado(60_000)
    const conclusao = segurar(() => sessao('nova'))
    rotas['contacts/finish'] = conclusao.responder
    const fim = vi.fn()
    const mudanca = contas.action(base, 'contacts/finish', {}).finally(fim)
    await conclusao.chegou
    await contas.logout(base)
    await contas.action(base, 'login', {})
    expect(await contas.restore(base)).not.toBeNull()
    expect(fim).not.toHaveBeenCalled()
    conclusao.soltar()
    await mudanca
  })

  test('with a wrong code fails alone: the others go on with the session as it is', async () => {
    const contas = await entrado(60_000)
    const conclusao = segurar(() => {
      throw recusar(400, 'Código errado.')
    })
    rotas['contacts/finish'] = conclusao.responder
    const fim = contas.action(base, 'contacts/finish', {})
    await conclusao.chegou
    const acesso = contas.access(base)
    conclusao.soltar()
    await expect(fim).rejects.toThrow('Código errado.')
    expect((await acesso).accessToken).toBe('acesso-1')
  })
})

test('a question renews the session that a lost answer has replaced', async () => {
  const contas = await entrado(60_000)
  rotas['refresh'] = () => sessao(2)
  rotas['me'] = (_, token) => {
    if (token !== 'acesso-2') throw recusar(401, 'Sessão inválida.')
    return { account: { id: 'ana' } }
  }
  rotas['contacts/finish'] = (_, __, resposta) => new Promise(() => resposta.destroy())
  await expect(contas.action(base, 'contacts/finish', {})).rejects.toThrow('Não consegui chegar ao servidor.')
  expect(await contas.action(base, 'me', undefined)).toEqual({ account: { id: 'ana' } })
})

test.each([
  ['verify-email', ' Pode ter dado certo: confira antes de repetir.'],
  ['login', ''],
])('a lost answer to %s is told with “%s”', async (caminho, duvida) => {
  rotas[caminho] = (_, __, resposta) => new Promise(() => resposta.destroy())
  const falha = () => cliente().action(base, caminho, {}).catch(String)
  expect(await falha()).toBe(`Error: Não consegui chegar ao servidor.${duvida}`)
  rotas[caminho] = () => {
    throw recusar(502)
  }
  expect(await falha()).toBe(`Error: Não foi possível falar com o servidor.${duvida}`)
})

test.each([
  ['logout', {}, true],
  ['logout', { id: 'outra' }, false],
  ['logout', { id: 'outra', all: true }, true],
  ['mfa/disable', { code: '1' }, true],
  ['account/delete', { confirmar: 'CONFIRMAR' }, true],
  ['birth-date', {}, false],
])('%s with %j ends this device’s session: %s', async (caminho, corpo, acaba) => {
  const contas = await entrado(60_000)
  await contas.action(base, caminho, corpo)
  expect(arquivos()).toHaveLength(acaba ? 0 : 1)
  expect(expirou).toHaveBeenCalledTimes(acaba ? 1 : 0)
})

test('reads go as GET, and what no page may ask or send never leaves', async () => {
  const contas = await entrado(60_000)
  await contas.action(base, 'me', { ignorado: true })
  await contas.action(base, 'login', { a: 'x'.repeat(14_000 - 8) })
  expect(pedidos).toEqual(['GET me', 'POST login'])
  await expect(contas.action(base, 'login', { a: 'x'.repeat(14_001 - 8) })).rejects.toThrow('Solicitação muito grande.')
  for (const caminho of ['refresh', 'oauth/exchange', '../servers', 'me/']) {
    await expect(contas.action(base, caminho, {})).rejects.toThrow('Operação inválida.')
  }
  expect(pedidos).toHaveLength(2)
})

test.each(['http://exemplo.com', 'http://localhost:1', 'https://exemplo.com/api', 'https://eu@exemplo.com', 'ftp://x'])(
  '%s is no service',
  async (endereco) => {
    await expect(cliente().action(endereco, 'config', {})).rejects.toThrow('Use o endereço HTTPS do servidor.')
  },
)
