/*
 * Lets a signed-in account replace its e-mail or phone in three requests. The start asks for the
 * password, or a recent sign-in where there is none, and sends a code to the current e-mail;
 * approving that code, with the second factor, sends another to the new contact; finishing writes
 * it to conta and swaps the session. The change itself travels inside the tickets, so conta stays
 * untouched until the last step.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import { conferir, corpo, Recusa } from '../recusa.ts'
import * as formas from './formas.ts'
import type { Pecas } from './pecas.ts'
import { conferirSenha, marca } from './segredos.ts'

interface Mudanca {
  kind: 'email' | 'phone'
  target: string
}

const inicio = v.strictObject({
  kind: v.picklist(['email', 'phone']),
  channel: v.optional(v.nullable(v.picklist(['sms', 'whatsapp']))),
  target: v.string(),
  password: v.optional(v.string(), ''),
})
/**
 * Separators go before the digits are counted: +1 (555) 010-9999 becomes +15550109999, whose 11
 * digits fit the 10 to 15 allowed.
 */
const fone = v.pipe(
  v.string(),
  v.transform((texto) => texto.replace(/[\s().-]/g, '')),
  v.regex(/^\+\d{10,15}$/, 'Informe o celular com o código do país.'),
)

/** Changing an e-mail or phone: first the current contact is proven, then the new one. */
export function rotasDeContatos({ banco, caixa, sessoes, bilhetes, segundoFator }: Pecas) {
  return new Hono()
    .get('/config', (c) => {
      sessoes.quem(c)
      return c.json({ email: true, phone: true, phoneChannels: { sms: true, whatsapp: true } })
    })
    .post('/start', async (c) => {
      const { sessao, conta } = sessoes.quem(c)
      const { kind, target, password } = await corpo(c, inicio)
      const novo = conferir(kind === 'email' ? formas.email : fone, target)
      if (conta.senha && !(await conferirSenha(password, conta.senha))) throw new Recusa(400, 'Senha errada.')
      if (!conta.senha && !sessoes.entrouAgora(sessao))
        throw new Recusa(403, 'Entre novamente para trocar seus contatos.')
      bilhetes.gastarDe(conta.id, 'contato-%')
      const { ticket, codigo } = bilhetes.fazer<Mudanca>('contato-atual', conta.id, { kind, target: novo }, 8)
      caixa.enviar(conta.email ?? '', 'Confirme que é você', `Seu código do Murel: ${codigo}`)
      return c.json({ step: 'contact-authorize', ticket })
    })
    .post('/approve', async (c) => {
      const { conta } = sessoes.quem(c)
      const { ticket, code, mfaCode } = await corpo(
        c,
        v.strictObject({ ticket: v.string(), code: v.string(), mfaCode: v.string() }),
      )
      bilhetes.conferir(ticket, 'contato-atual', (codigo) => codigo === marca(code))
      // Without totp any mfaCode passes. A wrong one throws before the ticket is spent and before
      // anything goes to the new contact.
      segundoFator.exigir(conta, mfaCode)
      const { dados } = bilhetes.ver<Mudanca>(ticket, 'contato-atual')
      bilhetes.gastar(ticket)
      const novo = bilhetes.fazer<Mudanca>('contato-novo', conta.id, dados, 8)
      caixa.enviar(dados.target, 'Confirme o novo contato', `Seu código do Murel: ${novo.codigo}`)
      return c.json({ step: 'contact-confirm', ticket: novo.ticket })
    })
    .post('/finish', async (c) => {
      const { sessao, conta } = sessoes.quem(c)
      const { ticket, code } = await corpo(c, v.strictObject({ ticket: v.string(), code: v.string() }))
      bilhetes.conferir(ticket, 'contato-novo', (codigo) => codigo === marca(code))
      const { kind, target } = bilhetes.ver<Mudanca>(ticket, 'contato-novo').dados
      bilhetes.gastar(ticket)
      // A column name cannot be a bound parameter; only these two literals reach the SQL.
      const coluna = kind === 'email' ? 'email' : 'fone'
      // Asked this late because another account may have taken the contact since the start;
      // leaving out the own id lets an account confirm what it already has.
      if (banco.um(`SELECT 1 FROM conta WHERE ${coluna} = ? AND id <> ?`, target, conta.id)) {
        throw new Recusa(409, 'Este contato já é de outra conta.')
      }
      banco.fazer(`UPDATE conta SET ${coluna} = ? WHERE id = ?`, target, conta.id)
      // The old row goes first, since its renewal mark is handed on to the new one as usada: with
      // both rows there, one refresh token would match two sessions.
      sessoes.encerrar(sessao.id)
      const message = kind === 'email' ? 'E-mail confirmado.' : 'Celular confirmado.'
      return c.json({ ...sessoes.abrir(conta.id, sessao), message })
    })
    .post('/cancel', async (c) => {
      const { conta } = sessoes.quem(c)
      await corpo(c, v.strictObject({}))
      bilhetes.gastarDe(conta.id, 'contato-%')
      return c.json({})
    })
}
