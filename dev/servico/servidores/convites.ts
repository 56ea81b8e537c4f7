/*
 * Creates, lists, withdraws and redeems the invites of a server. An invite carries a code, a limit
 * of uses and an expiry, and the condition in ATIVO decides everywhere whether it still counts.
 * Whoever holds a code can look at the server first and then join, both through the same lookup.
 * The page for browsers only shows the link to paste, without checking the code.
 */
import { randomInt, randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import { html } from 'hono/html'
import * as v from 'valibot'
import type { Conta } from '../contas/sessoes.ts'
import { pagina } from '../pagina.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import type { Servidor } from './direitos.ts'
import { OFICIAL } from './tabelas.ts'

const DIA_MS = 24 * 3_600_000
/** Without 0 and 1, which look like letters. */
const LETRAS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz23456789'
/**
 * randomInt draws evenly from the cryptographic generator. Ten places with 60 signs each give
 * 60^10, about 6 × 10^17, codes.
 */
const novoCodigo = () => Array.from({ length: 10 }, () => LETRAS[randomInt(LETRAS.length)]).join('')

/**
 * A custom code is trimmed before it is measured. One sign at each end and 1 to 22 between them
 * make 3 to 24, with hyphens only on the inside.
 */
const opcoes = v.strictObject({
  dias: v.picklist([1 / 24, 1, 7], 'Escolha até quando o convite vale.'),
  usos: v.picklist([1, 5, 10, 25, 50], 'Escolha para quantas pessoas é o convite.'),
  codigoPersonalizado: v.optional(
    v.pipe(
      v.string(),
      v.trim(),
      v.regex(/^[a-z\d][a-z\d-]{1,22}[a-z\d]$/i, 'O código tem de 3 a 24 letras, números ou hífens.'),
    ),
  ),
})

/**
 * Each query that includes this must bind the current time at its place. Both comparisons are
 * strict: an invite for 5 is spent at the fifth use, and one that expires exactly now is over.
 */
const ATIVO = 'usos < maximo AND expira > ?'

/** What a browser shows for an invite's link. */
const comoEntrar = (link: string) =>
  html`<p>No Murel, clique em <b>Adicionar um servidor</b> e cole este link:</p>
    <p role="status">${link}</p>`

/** The ways into a server: an invite, or the list of verified ones. */
export function rotasDeConvites({ banco, sessoes, direitos, membros }: Pecas) {
  // The invite's id travels beside the server's columns as convite, so that joining can count the
  // use on the right row.
  function achar(codigo: string): Servidor & { convite: string } {
    const servidor = banco.um<Servidor & { convite: string }>(
      `SELECT servidor.*, convite.id AS convite FROM convite JOIN servidor ON servidor.id = convite.servidor
       WHERE codigo = ? AND ${ATIVO}`,
      codigo,
      relogio.agora(),
    )
    if (!servidor) throw new Recusa(404, 'Convite inválido ou expirado.')
    return servidor
  }

  /** Only the owner sees who was invited, and takes invites back. */
  function doDono(conta: Conta, id: string): Servidor {
    // Stricter than invites.create: a member whose role lets them create invites is still refused
    // here.
    const servidor = direitos.membro(conta, id)
    if (servidor.dono !== conta.id) throw new Recusa(403, 'Só o dono vê os convites do servidor.')
    return servidor
  }

  return new Hono()
    .post('/servers/:id/convites', async (c) => {
      const { conta } = sessoes.quem(c)
      const { id } = direitos.exigir(conta, c.req.param('id'), 'invites.create')
      if (id === OFICIAL) throw new Recusa(403, 'No servidor oficial se entra pelo Descobrir.')
      // The random code is drawn only when no custom one was sent.
      const { dias, usos, codigoPersonalizado: codigo = novoCodigo() } = await corpo(c, opcoes)
      const agora = relogio.agora()
      // 1 / 24 has no exact binary form, so the result is rounded to whole milliseconds; it adds
      // 3,600,000 for an hour.
      const expira = Math.round(agora + dias * DIA_MS)
      // An invite that nobody can use any more gives its code back.
      banco.fazer(`DELETE FROM convite WHERE codigo = ? AND NOT (${ATIVO})`, codigo, agora)
      // A code that is still taken makes the insert do nothing instead of failing, and the empty
      // result becomes the 409 below.
      const feito = banco.fazer(
        'INSERT OR IGNORE INTO convite (id, servidor, codigo, por, maximo, expira) VALUES (?, ?, ?, ?, ?, ?)',
        randomUUID(),
        id,
        codigo,
        conta.id,
        usos,
        expira,
      )
      if (!feito) throw new Recusa(409, 'Este código já está em uso. Escolha outro.')
      return c.json({ codigo, expira, usos })
    })
    .get('/servers/:id/convites', (c) => {
      const { id } = doDono(sessoes.quem(c).conta, c.req.param('id'))
      // At most the first four signs of a code are listed; the answer to its creation is where the
      // creator gets it in full.
      const convites = banco.todos(
        `SELECT convite.id, substr(codigo, 1, 4) AS inicio, exibicao AS criadoPor, usos AS uses, maximo AS max_uses,
           expira AS expires_at
         FROM convite JOIN pessoa ON pessoa.id = por WHERE servidor = ? AND ${ATIVO} ORDER BY expira`,
        id,
        relogio.agora(),
      )
      return c.json({ convites })
    })
    .delete('/servers/:id/convites/:convite', (c) => {
      const { id } = doDono(sessoes.quem(c).conta, c.req.param('id'))
      banco.fazer('DELETE FROM convite WHERE servidor = ? AND id = ?', id, c.req.param('convite'))
      return c.json({})
    })
    .get('/convite/:codigo', (c) => c.html(pagina('Um convite para o Murel', comoEntrar(c.req.url))))
    .get('/convites/:codigo', (c) => {
      const { conta } = sessoes.quem(c)
      const { selo, dono, ...resto } = membros.mostrar(achar(c.req.param('codigo')), conta)
      const { id, nome, membros: quantos, jaMembro } = resto
      // For a verified server this is false, and spreading false below adds no field.
      const aviso = selo !== 'verificado' && `O Murel não verificou este servidor. Quem cuida dele é ${dono}.`
      return c.json({ servidor: { id, nome, membros: quantos }, selo, jaMembro, ...(aviso && { aviso }) })
    })
    .post('/convites/:codigo/entrar', async (c) => {
      const { conta } = sessoes.quem(c)
      await corpo(c, v.strictObject({}))
      const servidor = achar(c.req.param('codigo'))
      // Somebody who is already a member gets the same answer without spending a use.
      if (!membros.eh(servidor.id, conta.id)) {
        membros.entrar(conta, servidor)
        // Counted after entrar, so that a refusal thrown there costs the invite nothing.
        banco.fazer('UPDATE convite SET usos = usos + 1 WHERE id = ?', servidor.convite)
      }
      return c.json({ servidor: membros.mostrar(servidor, conta) })
    })
}
