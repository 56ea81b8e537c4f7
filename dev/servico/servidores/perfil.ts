/*
 * Changes a server's description, listing and two images, and hands those images out. Each write
 * runs the same way: `sessoes.quem` finds the account, `editavel` loads the server and checks the
 * right, the row is changed, and `responder` notifies the members and answers with the fresh view.
 * Reading an image follows a wider rule, held in its query.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import type { Conta } from '../contas/sessoes.ts'
import type { Pecas } from '../pecas.ts'
import { conferir, corpo, Recusa } from '../recusa.ts'
import type { Servidor } from './direitos.ts'

/**
 * These are also column names of `servidor`, spliced into the SQL below because a column can't be
 * a bound parameter, so raw input has to pass here first.
 */
const imagem = v.picklist(['icone', 'capa'], 'Um servidor tem foto e capa.')

/** How a server shows itself. */
export function rotasDePerfil({ banco, sessoes, direitos, membros, arquivos }: Pecas) {
  function editavel(conta: Conta, id: string): Servidor {
    const servidor = direitos.membro(conta, id)
    if (!direitos.administra(conta, servidor)) throw new Recusa(403, 'Só o dono muda o perfil do servidor.')
    return servidor
  }

  /** After a change: its members' lists show the server too. */
  function responder(conta: Conta, id: string) {
    membros.avisar(id)
    // Loaded again, since the row that the handler holds predates the change.
    return { servidor: membros.mostrar(direitos.membro(conta, id), conta) }
  }

  // Points the server at the new file before deleting the old one, whose id is still in `antes`;
  // when that is null, the DELETE matches no row.
  function trocarImagem({ id, ...antes }: Servidor, tipo: 'icone' | 'capa', arquivo: string | null): void {
    banco.fazer(`UPDATE servidor SET ${tipo} = ? WHERE id = ?`, arquivo, id)
    banco.fazer('DELETE FROM arquivo WHERE id = ?', antes[tipo])
  }

  return new Hono()
    .patch('/servers/:id/perfil', async (c) => {
      const { conta } = sessoes.quem(c)
      const { id, selo, ...antes } = editavel(conta, c.req.param('id'))
      // A field left out keeps its stored value: `{ listado: true }` leaves the description as it
      // was.
      const { descricao = antes.descricao, listado = Boolean(antes.listado) } = await corpo(
        c,
        v.strictObject({
          descricao: v.optional(v.pipe(v.string(), v.maxLength(300, 'A apresentação tem até 300 caracteres.'))),
          listado: v.optional(v.boolean()),
        }),
      )
      if (listado && !selo) throw new Recusa(403, 'Só servidores verificados aparecem no Descobrir.')
      banco.fazer('UPDATE servidor SET descricao = ?, listado = ? WHERE id = ?', descricao, Number(listado), id)
      return c.json(responder(conta, id))
    })
    .get('/servers/:id/imagem/:tipo', (c) => {
      const { conta } = sessoes.quem(c)
      const tipo = conferir(imagem, c.req.param('tipo'))
      // AND binds tighter than OR: a listed server's image is open to any account, an unlisted
      // one's to members, and to an admin while a request is pending.
      const achada = banco.um<{ tipo: string; bytes: Uint8Array<ArrayBuffer> }>(
        `SELECT arquivo.tipo, bytes FROM servidor JOIN arquivo ON arquivo.id = servidor.${tipo}
         WHERE servidor.id = ?1 AND (listado OR EXISTS (SELECT 1 FROM membro WHERE servidor = ?1 AND conta = ?2)
           OR ?3 = 'admin' AND EXISTS (SELECT 1 FROM verificacao WHERE servidor = ?1 AND estado = 'pendente'))`,
        c.req.param('id'),
        conta.id,
        conta.papel,
      )
      if (!achada) throw new Recusa(404, 'Este servidor não tem essa imagem.')
      return c.body(achada.bytes, 200, { 'content-type': achada.tipo, 'x-content-type-options': 'nosniff' })
    })
    .post('/servers/:id/imagem/:tipo', async (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = editavel(conta, c.req.param('id'))
      const tipo = conferir(imagem, c.req.param('tipo'))
      // A refused upload throws here, before the old image is touched.
      trocarImagem(servidor, tipo, await arquivos.receberImagem(c, conta.id))
      return c.json(responder(conta, servidor.id))
    })
    .delete('/servers/:id/imagem/:tipo', (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = editavel(conta, c.req.param('id'))
      trocarImagem(servidor, conferir(imagem, c.req.param('tipo')), null)
      return c.json(responder(conta, servidor.id))
    })
}
