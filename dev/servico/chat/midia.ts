/*
 * Hands out stored files and takes in profile covers. A single query both finds the file and
 * decides whether the account may have it, so an unknown id and a forbidden one end in the same
 * 404.
 */
import { Hono } from 'hono'
import type { Pecas } from '../pecas.ts'
import { Recusa } from '../recusa.ts'

/** Bytes for those who read a message that carries them, or who know somebody whose cover they are. */
export function rotasDeMidia({ banco, sessoes, arquivos }: Pecas) {
  return new Hono()
    .get('/media/:id', (c) => {
      const { conta } = sessoes.quem(c)
      // The owner always passes. Otherwise a message in a room with text access must still point
      // at the file, and deleting a message clears that pointer; or the file is the cover of
      // somebody the account knows.
      const arquivo = banco.um<{ tipo: string; bytes: Uint8Array<ArrayBuffer> }>(
        `SELECT tipo, bytes FROM arquivo WHERE id = ?1 AND (dono = ?2
           OR EXISTS (SELECT 1 FROM mensagem JOIN acesso ON acesso.sala = mensagem.sala AND acesso.tipo = 'text'
             WHERE mensagem.arquivo = ?1 AND acesso.conta = ?2)
           OR EXISTS (SELECT 1 FROM perfil JOIN conhece ON outra = perfil.conta
             WHERE dados ->> 'capa' = ?1 AND conhece.conta = ?2))`,
        c.req.param('id'),
        conta.id,
      )
      if (!arquivo) throw new Recusa(404, 'Este arquivo não existe mais.')
      return c.body(arquivo.bytes, 200, { 'content-type': arquivo.tipo, 'x-content-type-options': 'nosniff' })
    })
    .post('/perfil/capa', async (c) => {
      const { conta } = sessoes.quem(c)
      return c.json({ id: await arquivos.receberImagem(c, conta.id) })
    })
}
