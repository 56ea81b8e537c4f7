/*
 * Tries out session renewal against an in-memory database: when a refresh token may be used again,
 * and when that ends the session. What decides is whether an access token from the latest renewal
 * has been through quem, so the calls to usar are steps of each case, not checks.
 */
import type { Context } from 'hono'
import { expect, test } from 'vitest'
import { abrirBanco } from '../banco.ts'
import { criarSessoes } from './sessoes.ts'

const ACABOU = 'Sua sessão acabou. Entre de novo.'

function entrar() {
  const banco = abrirBanco(':memory:')
  banco.fazer('INSERT INTO conta (id, nome, criada) VALUES (?, ?, ?)', 'ana', 'Ana', 0)
  const sessoes = criarSessoes(banco, 60_000)
  // quem reads nothing of the context but the authorization header, so this much of one will do.
  const usar = ({ accessToken }: { accessToken: string }) =>
    sessoes.quem({ req: { header: () => `Bearer ${accessToken}` } } as unknown as Context).sessao
  return { ...sessoes, usar, primeira: sessoes.abrir('ana') }
}

test('a renewal whose answer was lost may be asked for again, until somebody uses what it brought', () => {
  const { renovar, usar, primeira } = entrar()
  usar(primeira)
  for (let vez = 0; vez < 3; vez++) renovar(primeira.refreshToken)
  const chegou = renovar(primeira.refreshToken)
  // Requests that were under way say nothing of the new tokens.
  usar(primeira)
  const depois = renovar(primeira.refreshToken)
  // Refused as unknown, since the later renewal overwrote it; the session itself lives on.
  expect(() => renovar(chegou.refreshToken)).toThrow(ACABOU)
  usar(depois)
  expect(renovar(depois.refreshToken).account.id).toBe('ana')
})

test('a token that is used again after its successor was stolen: it ends the session', () => {
  const { renovar, usar, primeira } = entrar()
  const segunda = renovar(primeira.refreshToken)
  usar(segunda)
  // The order matters: the first token deletes the session, which is why the second then fails
  // too.
  for (const { refreshToken } of [primeira, segunda]) expect(() => renovar(refreshToken)).toThrow(ACABOU)
})

test('a session that took another’s place is had with that one’s token while its own never arrived', () => {
  const { abrir, encerrar, renovar, usar, primeira } = entrar()
  const antes = usar(primeira)
  encerrar(antes.id)
  abrir('ana', antes)
  const achada = renovar(primeira.refreshToken)
  usar(achada)
  expect(() => renovar(primeira.refreshToken)).toThrow(ACABOU)
})
