/*
 * Lists, creates, renames, deletes and locks the channels of a server. Each route finds the
 * account from the session and the server from the query, has direitos check the right, and only
 * then writes. After a write, membros.avisar is called for the server, and routes that return a
 * channel read it back from the table. Deleting a voice channel also announces a change of events
 * and ends its call.
 */
import { randomUUID } from 'node:crypto'
import { type Context, Hono } from 'hono'
import * as v from 'valibot'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import type { Permissao } from './direitos.ts'
import { nome } from './formas.ts'
import { OFICIAL } from './tabelas.ts'

interface Canal {
  id: string
  tipo: 'text' | 'voice'
  nome: string
  protegido: number
  trancado: number
  sala: string | null
}

/** Channel and role paths name their server in the query, unless it is the official one. */
export const servidorDe = (c: Context) => c.req.query('server') ?? OFICIAL

const criar = (tipo: Canal['tipo']): Permissao => `channels.create_${tipo}`

/**
 * Turns a row into its public form: the 0 and 1 of the table become booleans, trancado appears
 * only on voice channels, and sala is left out when it is null.
 */
const mostrar = ({ id, tipo, nome, protegido, trancado, sala }: Canal) => ({
  id,
  kind: tipo,
  name: nome,
  protected: Boolean(protegido),
  ...(tipo === 'voice' && { trancado: Boolean(trancado) }),
  ...(sala && { sala }),
})

export function rotasDeCanais({ banco, sessoes, direitos, membros, midia, fluxos }: Pecas) {
  // The server is part of the search, so the id of a channel in another server gives the same 404
  // as one that was deleted.
  function achar(servidor: string, tipo: string, id: string): Canal {
    const canal = banco.um<Canal>('SELECT * FROM canal WHERE servidor = ? AND tipo = ? AND id = ?', servidor, tipo, id)
    if (!canal) throw new Recusa(404, 'Este canal não existe mais.')
    return canal
  }

  return new Hono()
    .get('/channels', (c) => {
      const { conta } = sessoes.quem(c)
      const servidor = direitos.membro(conta, servidorDe(c))
      // By rowid, so channels come in the order in which they were added.
      const canais = banco.todos<Canal>('SELECT * FROM canal WHERE servidor = ? ORDER BY rowid', servidor.id)
      return c.json({ channels: canais.map(mostrar), permissions: direitos.permissoes(conta, servidor) })
    })
    .post('/channels', async (c) => {
      const { conta } = sessoes.quem(c)
      const { kind, name, server } = await corpo(
        c,
        v.strictObject({ kind: v.picklist(['text', 'voice']), name: nome, server: v.optional(v.string()) }),
      )
      // The right is checked on the server of the query, so a body naming another one is refused.
      // Leaving it out of both means the official server.
      if ((server ?? OFICIAL) !== servidorDe(c)) throw new Recusa(400, 'O endereço e o corpo falam de outro servidor.')
      const { id: servidor } = direitos.exigir(conta, servidorDe(c), criar(kind))
      const id = `${kind}_${randomUUID()}`
      banco.fazer('INSERT INTO canal (servidor, tipo, id, nome) VALUES (?, ?, ?, ?)', servidor, kind, id, name)
      membros.avisar(servidor)
      // Read back because the insert leaves protegido, trancado and sala to the table's defaults.
      return c.json({ channel: mostrar(achar(servidor, kind, id)) })
    })
    .patch('/channels/:tipo/:id', async (c) => {
      const { conta } = sessoes.quem(c)
      const { id: servidor } = direitos.exigir(conta, servidorDe(c), 'channels.manage')
      const { name } = await corpo(c, v.strictObject({ name: nome }))
      const { tipo, id } = achar(servidor, c.req.param('tipo'), c.req.param('id'))
      // The condition names no server: it relies on achar having found this channel in the checked
      // one.
      banco.fazer('UPDATE canal SET nome = ? WHERE tipo = ? AND id = ?', name, tipo, id)
      membros.avisar(servidor)
      return c.json({ channel: mostrar(achar(servidor, tipo, id)) })
    })
    .delete('/channels/:tipo/:id', async (c) => {
      const { conta } = sessoes.quem(c)
      // Membership comes first, because the right needed depends on the channel's type, known only
      // once it is found. After that, either channels.manage or the right to create that type is
      // enough.
      const { id: servidor } = direitos.membro(conta, servidorDe(c))
      const { tipo, id, protegido } = achar(servidor, c.req.param('tipo'), c.req.param('id'))
      direitos.exigir(conta, servidor, 'channels.manage', criar(tipo))
      // A separate call, since keys passed to one exigir are alternatives: a protected channel
      // needs roles.manage on top of the right above.
      if (protegido) direitos.exigir(conta, servidor, 'roles.manage')
      banco.fazer('DELETE FROM canal WHERE tipo = ? AND id = ?', tipo, id)
      membros.avisar(servidor)
      if (tipo === 'voice') {
        // Its events are left without a room.
        fluxos.avisar('canais', membros.de(servidor), { t: 'eventos:changed' })
        await midia.encerrar([id])
      }
      return c.json({})
    })
    .post('/channels/voice/:id/trancar', async (c) => {
      const { conta } = sessoes.quem(c)
      const { id: servidor } = direitos.exigir(conta, servidorDe(c), 'voice.lock')
      const { trancado } = await corpo(c, v.strictObject({ trancado: v.boolean() }))
      // The type is fixed, so the id of a text channel ends in a 404 and cannot be locked.
      const { id } = achar(servidor, 'voice', c.req.param('id'))
      banco.fazer(`UPDATE canal SET trancado = ? WHERE tipo = 'voice' AND id = ?`, Number(trancado), id)
      membros.avisar(servidor)
      return c.json({})
    })
}
