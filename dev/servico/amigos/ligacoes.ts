import { Hono } from 'hono'
import * as v from 'valibot'
import type { Conta } from '../contas/sessoes.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'

const TOQUE_MS = 30_000

/** Ringing: the call itself is a room like any other. */
export function rotasDeLigacao({ banco, sessoes, fluxos, salas, pessoas }: Pecas) {
  /** Who is calling in which conversation, for as long as it rings. */
  const tocando = new Map<string, { de: string; ate: number }>()
  const vazio = v.strictObject({})

  /** A channel is no conversation: nobody rings a whole server. */
  function achar(conta: Conta, id: string) {
    const conversa = banco.um<{ id: string; tipo: string; nome: string | null }>(
      'SELECT conversa.* FROM conversa JOIN participante ON conversa = id WHERE id = ? AND conta = ?',
      id,
      conta.id,
    )
    if (!conversa) throw new Recusa(404, 'Esta conversa não existe mais ou não é sua.')
    return conversa
  }

  return new Hono()
    .post('/conversas/:id/ligar', async (c) => {
      const { conta } = sessoes.quem(c)
      await corpo(c, vazio)
      const { id, tipo, nome } = achar(conta, c.req.param('id'))
      salas.escrever(conta, id)
      const outros = salas.leitores(id).filter((pessoa) => pessoa !== conta.id)
      const tocou = fluxos.de('conversas', outros).length > 0
      if (tocou) tocando.set(id, { de: conta.id, ate: relogio.agora() + TOQUE_MS })
      fluxos.avisar('conversas', outros, {
        t: 'ligando',
        conversa: id,
        de: conta.id,
        nome: pessoas.nome(conta.id),
        ...(tipo === 'grupo' && { grupo: nome ?? 'um grupo' }),
      })
      return c.json({ tocou })
    })
    .post('/conversas/:id/recusar', async (c) => {
      const { conta } = sessoes.quem(c)
      await corpo(c, vazio)
      const { id, tipo } = achar(conta, c.req.param('id'))
      const toque = tocando.get(id)
      if (!toque || toque.ate < relogio.agora()) return c.json({})
      // A caller who gives up tells everybody whom it rang; one who refuses tells the caller, and their own other apps.
      const desligou = toque.de === conta.id
      if (desligou || tipo === 'dm') tocando.delete(id)
      const ouvem = desligou ? salas.leitores(id).filter((pessoa) => pessoa !== conta.id) : [toque.de, conta.id]
      fluxos.avisar('conversas', ouvem, { t: 'recusou', conversa: id, por: conta.id, nome: pessoas.nome(conta.id) })
      return c.json({})
    })
}
