/*
 * Answers the sign-up, login, password reset and token refresh requests. Apart from the refresh,
 * what one step has learnt waits for the next in a ticket of a given kind, and the answer names
 * that step or brings a session. A sign-up lives only in its ticket until the e-mailed code is
 * given; the conta row is written then. Routes check a code before they spend its ticket, and
 * spend it before they open a session.
 */
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import * as v from 'valibot'
import { conferir, corpo, Recusa } from '../recusa.ts'
import * as formas from './formas.ts'
import { ligarProvedor } from './ligarProvedor.ts'
import { criarPassos } from './passos.ts'
import type { Pecas } from './pecas.ts'
import { cifrarSenha, conferirSenha, marca } from './segredos.ts'
import type { Conta } from './sessoes.ts'

/**
 * Stored as JSON in a ticket. senha is already hashed, or null when the sign-up came through
 * Steam, which is also when provedor is set.
 */
interface Cadastro {
  nome: string
  email: string
  nascimento: string
  senha: string | null
  provedor?: { provedor: string; sujeito: string }
}

/** Signing in and up: a wizard whose next step each answer names. */
export function rotasDeEntrada(pecas: Pecas) {
  const { banco, caixa, sessoes, bilhetes, segundoFator } = pecas
  const { seguir, abrir } = criarPassos(pecas)

  const porEmail = (email: string) => banco.um<Conta>('SELECT * FROM conta WHERE email = ?', email.trim().toLowerCase())

  /** A sign-up whose e-mail still waits for its code, however long ago that was sent. */
  function semConfirmar(email: string): Cadastro | undefined {
    const bilhete = banco.um<{ dados: string }>(
      `SELECT dados FROM bilhete WHERE tipo = 'cadastro' AND dados ->> 'email' = ? ORDER BY expira DESC`,
      email.trim().toLowerCase(),
    )
    return bilhete && JSON.parse(bilhete.dados)
  }

  // The answer is the same whether or not the address has an account; only the mailbox learns
  // which. With an account there, the code is never sent. Login calls this too, to send a new
  // code.
  function confirmarEmail(cadastro: Cadastro) {
    const { ticket, codigo } = bilhetes.fazer('cadastro', null, cadastro, 8)
    if (porEmail(cadastro.email)) {
      caixa.enviar(
        cadastro.email,
        'Você já tem uma conta',
        'Alguém tentou criar uma conta com este e-mail. Entre com a sua.',
      )
    } else {
      caixa.enviar(cadastro.email, 'Confirme o seu e-mail', `Seu código do Murel: ${codigo}`)
    }
    return { step: 'verify-email', ticket, message: `Enviamos um código para ${cadastro.email}.` }
  }

  return new Hono()
    .get('/config', (c) => c.json({ google: true, steam: true }))
    .post('/register', async (c) => {
      const form = await corpo(c, formas.formulario)
      conferir(formas.declaracao, form.declaracao)
      return c.json(
        confirmarEmail({
          nome: conferir(formas.nome, form.displayName),
          nascimento: conferir(formas.nascimento, form.birthDate),
          email: conferir(formas.email, form.email),
          senha: await cifrarSenha(conferir(formas.senhaNova, form.password)),
        }),
      )
    })
    .post('/steam/email', async (c) => {
      const form = await corpo(c, formas.formulario)
      conferir(formas.declaracao, form.declaracao)
      // The Steam id comes from the ticket, not from the form, and the ticket is only read, so a
      // form refused for its birth date can be sent again.
      const { dados } = bilhetes.ver<{ provedor: string; sujeito: string }>(form.ticket, 'sem-email')
      return c.json(
        confirmarEmail({
          nome: conferir(formas.nome, form.displayName),
          nascimento: conferir(formas.nascimento, form.birthDate),
          email: conferir(formas.email, form.email),
          senha: null,
          provedor: dados,
        }),
      )
    })
    .post('/verify-email', async (c) => {
      const { ticket, code } = await corpo(c, formas.formulario)
      bilhetes.conferir(ticket, 'cadastro', (codigo) => codigo === marca(code))
      const { nome, email, nascimento, senha, provedor } = bilhetes.ver<Cadastro>(ticket, 'cadastro').dados
      bilhetes.gastar(ticket)
      // Asked again, as the address may have gained an account while the code was on its way.
      if (porEmail(email)) throw new Recusa(409, 'Este e-mail já tem uma conta. Entre com ela.')
      const id = randomUUID()
      // Written together, because a later Steam sign-in finds the account through its provider
      // link alone.
      banco.juntos(() => {
        banco.fazer(
          'INSERT INTO conta (id, nome, email, nascimento, senha, criada) VALUES (?, ?, ?, ?, ?, ?)',
          id,
          nome,
          email,
          nascimento,
          senha,
          Date.now(),
        )
        if (provedor) ligarProvedor(banco, id, provedor)
      })
      return c.json(sessoes.abrir(id))
    })
    .post('/login', async (c) => {
      const { email, password } = await corpo(c, formas.formulario)
      const conta = porEmail(email)
      const cadastro = conta ? undefined : semConfirmar(email)
      // One password check runs whichever case holds: account, waiting sign-up or neither. A
      // waiting sign-up with the right password gets a new code rather than a session.
      const certa = await conferirSenha(password, (conta ?? cadastro)?.senha)
      if (certa && conta) return c.json(seguir(conta))
      if (certa && cadastro) return c.json(confirmarEmail(cadastro))
      throw new Recusa(400, 'E-mail ou senha errados.')
    })
    .post('/mfa/verify', async (c) => {
      const { ticket, code } = await corpo(c, formas.formulario)
      const { conta } = bilhetes.ver(ticket, 'mfa')
      const dona = sessoes.contaDe(conta ?? '')
      // No code was mailed for this ticket, so the callback asks the second factor instead. It
      // changes data: the step is recorded or the recovery code deleted.
      bilhetes.conferir(ticket, 'mfa', () => segundoFator.gastar(dona, code))
      bilhetes.gastar(ticket)
      // Not seguir, which would see totp and ask for the second factor again; abrir still stops at
      // a scheduled deletion.
      return c.json(abrir(dona))
    })
    .post('/mfa/finish', async (c) => {
      const { ticket, code } = await corpo(c, formas.formulario)
      const { conta, dados } = bilhetes.ver<{ segredo: string; sessao?: string }>(ticket, 'mfa-setup')
      // The secret waits in the ticket and reaches conta only once a code shows that the
      // authenticator has it.
      bilhetes.conferir(ticket, 'mfa-setup', () => segundoFator.certo(dados.segredo, code))
      bilhetes.gastar(ticket)
      const recoveryCodes = segundoFator.ativar(conta ?? '', dados.segredo)
      // Someone who was signed in already keeps that session; who was on the way in gets one now.
      return c.json(dados.sessao ? { recoveryCodes } : { ...sessoes.abrir(conta ?? ''), recoveryCodes })
    })
    .post('/forgot-password', async (c) => {
      const email = conferir(formas.email, (await corpo(c, formas.formulario)).email)
      const conta = porEmail(email)
      // An unknown address gets a ticket too, with a null account; reset-password refuses that one
      // whatever the code.
      const { ticket, codigo } = bilhetes.fazer('senha', conta?.id ?? null, {}, 8)
      if (conta) caixa.enviar(email, 'Troque a sua senha', `Seu código do Murel: ${codigo}`)
      const message = `Se ${email} tem uma conta, o código está a caminho.`
      return c.json({ step: 'reset-password', ticket, message })
    })
    .post('/reset-password', async (c) => {
      const { ticket, code, password, mfaCode } = await corpo(c, formas.formulario)
      const senha = await cifrarSenha(conferir(formas.senhaNova, password))
      const { conta } = bilhetes.ver(ticket, 'senha')
      bilhetes.conferir(ticket, 'senha', (codigo) => Boolean(conta) && codigo === marca(code))
      const dona = sessoes.contaDe(conta ?? '')
      segundoFator.exigir(dona, mfaCode)
      bilhetes.gastar(ticket)
      banco.fazer('UPDATE conta SET senha = ? WHERE id = ?', senha, dona.id)
      // Sessions opened before the change end here, and the answer brings no new one: it sends the
      // person to login.
      sessoes.encerrarTodas(dona.id)
      return c.json({ step: 'login', message: 'Senha trocada. Entre com a nova.' })
    })
    .post('/account/delete/cancel', async (c) => {
      const { ticket } = await corpo(c, formas.formulario)
      const { conta } = bilhetes.ver(ticket, 'exclusao')
      bilhetes.gastar(ticket)
      banco.fazer('UPDATE conta SET apagaEm = NULL WHERE id = ?', conta)
      return c.json(sessoes.abrir(conta ?? ''))
    })
    .post('/refresh', async (c) => {
      const { refreshToken } = await corpo(c, v.strictObject({ refreshToken: v.string() }))
      return c.json(sessoes.renovar(refreshToken))
    })
}
