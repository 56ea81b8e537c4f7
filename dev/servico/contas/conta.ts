/*
 * Answers a signed-in account's requests about itself: its data, sessions, authenticator, socket
 * tickets and deletion. Each route starts with sessoes.quem, which gives the account and session
 * behind the request, and writes only after its checks. Turning the authenticator off and asking
 * for deletion both finish with encerrarTodas for the account. Starting the authenticator's set-up
 * leaves the new secret in a ticket and does not write it to the account.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import { corpo, Recusa } from '../recusa.ts'
import * as formas from './formas.ts'
import type { Pecas } from './pecas.ts'
import { contaPublica } from './sessoes.ts'

const DIAS_PARA_DESISTIR = 14
const codigo = v.strictObject({ code: v.pipe(v.string(), v.maxLength(64)) })
/**
 * For routes that take no input: the body must still be an object, and any key in it is refused.
 */
const nada = v.strictObject({})

/** What a signed-in account does with itself. */
export function rotasDaConta({ banco, sessoes, bilhetes, segundoFator, ingressos }: Pecas) {
  return new Hono()
    .get('/me', (c) => {
      const { conta } = sessoes.quem(c)
      const providers = banco.todos<{ provedor: string }>('SELECT provedor FROM provedor WHERE conta = ?', conta.id)
      return c.json({ account: contaPublica(conta), providers: providers.map(({ provedor }) => provedor) })
    })
    .get('/sessions', (c) => {
      const { sessao, conta } = sessoes.quem(c)
      const todas = banco.todos<{ id: string; criada: number; vista: number }>(
        'SELECT id, criada, vista FROM sessao WHERE conta = ? ORDER BY vista DESC',
        conta.id,
      )
      const sessions = todas.map(({ id, criada, vista }) => ({
        id,
        current: id === sessao.id,
        createdAt: criada,
        seenAt: vista,
      }))
      return c.json({ sessions })
    })
    .post('/birth-date', async (c) => {
      const { conta } = sessoes.quem(c)
      const forma = v.strictObject({ birthDate: formas.nascimento, declaracao: formas.declaracao })
      const { birthDate } = await corpo(c, forma)
      // Set once: a second date is refused with 409, even if it is the same one.
      if (conta.nascimento) throw new Recusa(409, 'A data de nascimento não pode ser trocada.')
      banco.fazer('UPDATE conta SET nascimento = ? WHERE id = ?', birthDate, conta.id)
      // Read again, because conta was fetched before the update and would still lack the date.
      return c.json({ account: contaPublica(sessoes.contaDe(conta.id)) })
    })
    .post('/mfa/step-up', async (c) => {
      const { sessao, conta } = sessoes.quem(c)
      segundoFator.exigir(conta, (await corpo(c, codigo)).code)
      // Reached only if exigir did not throw. The time is noted on this session alone, so the
      // account's other sessions remain unconfirmed.
      banco.fazer('UPDATE sessao SET confirmou = ? WHERE id = ?', Date.now(), sessao.id)
      return c.json({})
    })
    .post('/mfa/start', async (c) => {
      const { sessao, conta } = sessoes.quem(c)
      await corpo(c, nada)
      if (conta.totp) throw new Recusa(409, 'O autenticador já está ativado.')
      const { segredo, uri } = segundoFator.preparar(conta)
      // The ticket carries the session's id beside the secret, tying the set-up to where it began.
      // The local mailbox reads the secret from here to show a code.
      const { ticket } = bilhetes.fazer('mfa-setup', conta.id, { segredo, sessao: sessao.id })
      return c.json({ step: 'mfa-setup', uri, ticket })
    })
    .post('/mfa/disable', async (c) => {
      const { conta } = sessoes.quem(c)
      const { code } = await corpo(c, codigo)
      // Administrators are turned away before the code is looked at, so a right code makes no
      // difference.
      if (conta.papel === 'admin') throw new Recusa(403, 'Obrigatório para administradores.')
      segundoFator.exigir(conta, code)
      segundoFator.desativar(conta.id)
      sessoes.encerrarTodas(conta.id)
      return c.json({})
    })
    .post('/logout', async (c) => {
      const { sessao, conta } = sessoes.quem(c)
      const forma = v.strictObject({ id: v.optional(v.string()), all: v.optional(v.boolean()) })
      const { id, all } = await corpo(c, forma)
      // all wins over id, and an empty body ends the current session.
      if (all) sessoes.encerrarTodas(conta.id)
      else if (!id) sessoes.encerrar(sessao.id)
      else if (!banco.fazer('DELETE FROM sessao WHERE id = ? AND conta = ?', id, conta.id)) {
        // The delete also matches on the account, so the id of somebody else's session removes no
        // row and gets the same 404 as one that is gone.
        throw new Recusa(404, 'Esta sessão já acabou.')
      }
      return c.json({})
    })
    .post('/socket-ticket', async (c) => {
      const { conta } = sessoes.quem(c)
      const { path, room } = await corpo(
        c,
        v.strictObject({ path: v.picklist(['/watch', '/partidas']), room: v.string() }),
      )
      // The ticket is made for one account, path and room together; path must be one of the two
      // listed, while room may be any string.
      return c.json({ ticket: ingressos.fazer({ conta: conta.id, path, room }) })
    })
    .post('/account/delete', async (c) => {
      const { conta } = sessoes.quem(c)
      await corpo(c, v.strictObject({ confirmar: v.literal('CONFIRMAR') }))
      if (conta.papel === 'admin') throw new Recusa(403, 'Administradores não excluem a conta por aqui.')
      // 14 days are 1,209,600,000 ms. Only the date is written here; the account's row stays in
      // place.
      const apagaEm = Date.now() + DIAS_PARA_DESISTIR * 24 * 3_600_000
      banco.fazer('UPDATE conta SET apagaEm = ? WHERE id = ?', apagaEm, conta.id)
      sessoes.encerrarTodas(conta.id)
      return c.json({ apagaEm })
    })
}
