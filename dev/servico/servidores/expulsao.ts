/*
 * Removes people from a server, and lists, adds and lifts its bans. Kicking and banning share the
 * check of the target, then end the membership and put the person out of the server's voice rooms.
 * A ban also leaves a row with the account and its phone, while a kick leaves none. Each route
 * first asks for the matching permission.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import type { Conta } from '../contas/sessoes.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import type { Servidor } from './direitos.ts'
import { OFICIAL } from './tabelas.ts'

/**
 * Guards kicks and bans alike, before anything is written: the official server allows neither, and
 * elsewhere the owner and the caller themselves cannot be the target.
 */
function conferirAlvo(conta: Conta, { id, dono }: Servidor, alvo: string): void {
  if (id === OFICIAL) throw new Recusa(403, 'Do servidor oficial ninguém é expulso.')
  if (alvo === conta.id || alvo === dono) throw new Recusa(403, 'Essa pessoa não pode ser tirada do servidor.')
}

/** Putting people out of a server, and keeping them out: also with another account on the same phone. */
export function rotasDeExpulsao({ banco, sessoes, direitos, membros, salas, midia }: Pecas) {
  return new Hono()
    .post('/servers/:id/membros/:conta/expulsar', async (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = direitos.exigir(conta, c.req.param('id'), 'members.kick')
      await corpo(c, v.strictObject({ motivo: v.optional(v.string()) }))
      conferirAlvo(conta, servidor, c.req.param('conta'))
      // sair also tells whether there was a membership to end; if not, the voice rooms are left
      // alone.
      if (!membros.sair(c.req.param('conta'), servidor.id)) throw new Recusa(404, 'Essa pessoa não está no servidor.')
      await midia.expulsar(salas.deVoz(servidor.id), c.req.param('conta'))
      return c.json({})
    })
    .get('/servers/:id/bans', (c) => {
      const { conta } = sessoes.quem(c)
      const { id } = direitos.exigir(conta, c.req.param('id'), 'members.ban')
      // pessoa is joined twice, once for the name of the banned person and once for whoever banned
      // them. The latest bans come first.
      const bans = banco.todos(
        `SELECT ban.conta, quem.exibicao AS quem, por.exibicao AS por, em, motivo FROM ban
         JOIN pessoa quem ON quem.id = ban.conta JOIN pessoa por ON por.id = ban.por
         WHERE servidor = ? ORDER BY em DESC`,
        id,
      )
      return c.json({ bans })
    })
    .post('/servers/:id/bans', async (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = direitos.exigir(conta, c.req.param('id'), 'members.ban')
      const alvo = await corpo(
        c,
        v.strictObject({ conta: v.string(), motivo: v.optional(v.pipe(v.string(), v.maxLength(500))) }),
      )
      conferirAlvo(conta, servidor, alvo.conta)
      // The account's row is needed for its phone, which the ban stores beside the id; membership
      // is not asked for.
      const pessoa = banco.um<Conta>('SELECT * FROM conta WHERE id = ?', alvo.conta)
      if (!pessoa) throw new Recusa(404, 'Essa pessoa não existe.')
      // Banning the same person again replaces the earlier row, with its reason, author and time.
      // The values follow the order of the table's columns.
      banco.fazer(
        'INSERT OR REPLACE INTO ban VALUES (?, ?, ?, ?, ?, ?)',
        servidor.id,
        pessoa.id,
        pessoa.fone,
        conta.id,
        alvo.motivo ?? null,
        relogio.agora(),
      )
      // Unlike in a kick, the result is ignored: somebody who already left, or never joined, can
      // be banned too.
      membros.sair(pessoa.id, servidor.id)
      await midia.expulsar(salas.deVoz(servidor.id), pessoa.id)
      return c.json({})
    })
    .delete('/servers/:id/bans/:conta', (c) => {
      const { conta } = sessoes.quem(c)
      const { id } = direitos.exigir(conta, c.req.param('id'), 'members.ban')
      // Lifting a ban only deletes its row; the person does not become a member again by it.
      banco.fazer('DELETE FROM ban WHERE servidor = ? AND conta = ?', id, c.req.param('conta'))
      return c.json({})
    })
}
