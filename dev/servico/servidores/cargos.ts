/*
 * Manages the roles of a server and who holds them. Every route asks for roles.manage first, and
 * every route that writes then passes the roles it touches through alcancar, which compares their
 * permissions with the caller's own. Permissions are kept as JSON text in the table and parsed on
 * the way out. After each write the server's id goes to membros.avisar.
 */
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import * as v from 'valibot'
import type { CargoCompleto } from '#comum/tipos/gestao.ts'
import type { Conta } from '../contas/sessoes.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { servidorDe } from './canais.ts'
import { PERMISSOES, type Permissao, type Servidor } from './direitos.ts'
import { nome } from './formas.ts'

type Cargo = Omit<CargoCompleto, 'permissions'> & { permissions: Permissao[] }

/**
 * A hex colour may also be short or carry transparency; the length of 7 leaves only the form with
 * six digits, so #fff is refused and #ffffff passes. Permissions must be keys of PERMISSOES.
 */
const forma = v.strictObject({
  name: nome,
  color: v.pipe(v.string(), v.hexColor('Escolha uma cor.'), v.length(7, 'Escolha uma cor.')),
  permissions: v.array(v.picklist(Object.keys(PERMISSOES) as Permissao[], 'Permissão desconhecida.')),
})

export function rotasDeCargos({ banco, sessoes, direitos, membros }: Pecas) {
  // The query already gives the columns their public names; only permissoes needs work, from JSON
  // text to an array. Roles come in the order in which they were added.
  const todos = (servidor: string): Cargo[] =>
    banco
      .todos<Omit<Cargo, 'permissions'> & { permissoes: string }>(
        'SELECT id, nome AS name, cor AS color, permissoes FROM cargo WHERE servidor = ? ORDER BY rowid',
        servidor,
      )
      .map(({ permissoes, ...cargo }) => ({ ...cargo, permissions: JSON.parse(permissoes) }))

  function achar(servidor: string, id: string): Cargo {
    // Searching among the roles of this server makes an id from another server a 404, which the
    // updates and deletions by id alone depend on.
    const cargo = todos(servidor).find((cargo) => cargo.id === id)
    if (!cargo) throw new Recusa(404, 'Este cargo não existe mais.')
    return cargo
  }

  /** Nobody hands out, changes or takes away more than they hold: or a role would be a way to every right. */
  function alcancar(conta: Conta, servidor: Servidor, cargos: Pick<Cargo, 'permissions'>[]): void {
    // One permission that the caller lacks, in any of the roles, is enough to refuse.
    // Administrators hold the full list, so they pass with every known permission.
    const minhas = direitos.permissoes(conta, servidor)
    if (cargos.some(({ permissions }) => permissions.some((chave) => !minhas.includes(chave)))) {
      throw new Recusa(403, 'Este cargo pode mais do que você.')
    }
  }

  return new Hono()
    .get('/roles', (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = direitos.exigir(conta, servidorDe(c), 'roles.manage')
      // The inner query packs each member's role ids into one JSON array, which is [] for somebody
      // without roles, so they are still listed.
      const pessoas = banco.todos<{ id: string; name: string; papel: string; roles: string }>(
        `SELECT pessoa.id, exibicao AS name, papel, (SELECT json_group_array(cargo) FROM cargoDe
           WHERE cargoDe.servidor = membro.servidor AND cargoDe.conta = membro.conta) AS roles
         FROM membro JOIN pessoa ON pessoa.id = membro.conta JOIN conta ON conta.id = membro.conta
         WHERE membro.servidor = ? ORDER BY exibicao COLLATE NOCASE`,
        servidor.id,
      )
      // papel is fetched only to work out admin, and is not sent.
      const members = pessoas.map(({ papel, roles, ...pessoa }) => ({
        ...pessoa,
        admin: direitos.administra({ id: pessoa.id, papel }, servidor),
        roles: JSON.parse(roles),
      }))
      return c.json({ roles: todos(servidor.id), members, permissions: PERMISSOES })
    })
    .post('/roles', async (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = direitos.exigir(conta, servidorDe(c), 'roles.manage')
      const { name, color, permissions } = await corpo(c, forma)
      // Runs before the insert, so a role that reaches too far is never stored.
      alcancar(conta, servidor, [{ permissions }])
      const id = randomUUID()
      // No column names are given, so the values must stay in the order of the table's columns.
      banco.fazer('INSERT INTO cargo VALUES (?, ?, ?, ?, ?)', id, servidor.id, name, color, JSON.stringify(permissions))
      membros.avisar(servidor.id)
      return c.json({ role: achar(servidor.id, id) })
    })
    .patch('/roles/:id', async (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = direitos.exigir(conta, servidorDe(c), 'roles.manage')
      const { name, color, permissions } = await corpo(c, forma)
      const cargo = achar(servidor.id, c.req.param('id'))
      // Both the role as it is and as it would become are checked. Looking only at the new
      // permissions would let somebody without voice.move strip it from a role that has it.
      alcancar(conta, servidor, [cargo, { permissions }])
      banco.fazer(
        'UPDATE cargo SET nome = ?, cor = ?, permissoes = ? WHERE id = ?',
        name,
        color,
        JSON.stringify(permissions),
        cargo.id,
      )
      membros.avisar(servidor.id)
      return c.json({ role: achar(servidor.id, cargo.id) })
    })
    .delete('/roles/:id', (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = direitos.exigir(conta, servidorDe(c), 'roles.manage')
      const cargo = achar(servidor.id, c.req.param('id'))
      // Deleting a role takes its permissions from whoever holds it, so the same limit applies.
      alcancar(conta, servidor, [cargo])
      banco.fazer('DELETE FROM cargo WHERE id = ?', cargo.id)
      membros.avisar(servidor.id)
      return c.json({})
    })
    .put('/roles/members/:conta', async (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = direitos.exigir(conta, servidorDe(c), 'roles.manage')
      const { roles } = await corpo(c, v.strictObject({ roles: v.array(v.string()) }))
      const alvo = c.req.param('conta')
      if (!membros.eh(servidor.id, alvo)) throw new Recusa(404, 'Essa pessoa não está no servidor.')
      const antes = banco
        .todos<{ cargo: string }>('SELECT cargo FROM cargoDe WHERE servidor = ? AND conta = ?', servidor.id, alvo)
        .map(({ cargo }) => cargo)
      // The dialog sends back ids that it could not name: roles deleted meanwhile are simply gone.
      const depois = todos(servidor.id).filter(({ id }) => roles.includes(id))
      // Only roles that are added or removed count: going from A and B to B and C checks A and C.
      // B may therefore exceed the caller's own rights and still stay where it is.
      const mudados = todos(servidor.id).filter(({ id }) => roles.includes(id) !== antes.includes(id))
      alcancar(conta, servidor, mudados)
      // The whole set is replaced, so depois has to include the unchanged roles too. Deletion and
      // inserts belong together: stopping between them would leave the person without roles.
      banco.juntos(() => {
        banco.fazer('DELETE FROM cargoDe WHERE servidor = ? AND conta = ?', servidor.id, alvo)
        for (const { id } of depois) banco.fazer('INSERT INTO cargoDe VALUES (?, ?, ?)', servidor.id, alvo, id)
      })
      membros.avisar(servidor.id)
      return c.json({})
    })
}
