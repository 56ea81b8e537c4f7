/*
 * Combines the notes written in the code with two things kept in the database: which drafts were
 * published, and the last version each account has seen. Everything goes through `todas`, which
 * the staff gets whole and the readers get through `publicadas`. Publishing therefore shows in the
 * next answer without a restart.
 */
import { createHash } from 'node:crypto'
import { Hono } from 'hono'
import * as v from 'valibot'
import { hospedeiros } from '#comum/enderecos.ts'
import type { Novidades } from '#comum/tipos/novidades.ts'
import { exigirEquipe } from '../denuncias/equipe.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { NOTAS } from './notas.ts'

/** Release notes: everybody reads the published ones, and the staff publishes the drafts. */
export function rotasDasNovidades({ banco, sessoes }: Pecas) {
  // A row can lift a draft to published but can't do the reverse; notes marked `publicada` in the
  // code need no row.
  const todas = () =>
    NOTAS.map((nota) =>
      banco.um('SELECT 1 FROM notaPublicada WHERE versao = ?', nota.version) ? { ...nota, status: 'publicada' } : nota,
    )
  // Drops the drafts and also the `status` field, which readers don't get.
  const publicadas = () => todas().flatMap(({ status, ...nota }) => (status === 'publicada' ? [nota] : []))

  return new Hono()
    .get('/novidades', (c) => {
      const { conta } = sessoes.quem(c)
      const vista = banco.um<{ versao: string }>('SELECT versao FROM notaVista WHERE conta = ?', conta.id)
      const resposta: Omit<Novidades, 'etag'> = {
        notas: publicadas(),
        ultimaVista: vista?.versao ?? null,
        hosts: [hospedeiros.github],
        equipe: conta.papel === 'admin',
      }
      // Of the whole answer, so that it also changes with what is the account's own.
      const etag = `"${createHash('sha256').update(JSON.stringify(resposta)).digest('base64url')}"`
      // Set before the branch, so that the 304 carries the tag too.
      c.header('etag', etag)
      return c.req.header('if-none-match') === etag ? c.body(null, 304) : c.json(resposta)
    })
    .put('/novidades/vista', async (c) => {
      const { conta } = sessoes.quem(c)
      const { versao } = await corpo(c, v.strictObject({ versao: v.string() }))
      // A draft gets the same 404 as an unknown version, so readers can't learn that it exists.
      if (!publicadas().some(({ version }) => version === versao)) throw new Recusa(404, 'Essa versão não tem notas.')
      banco.fazer('INSERT OR REPLACE INTO notaVista VALUES (?, ?)', conta.id, versao)
      return c.json({})
    })
    .get('/platform/novidades', (c) => {
      exigirEquipe(sessoes, c)
      return c.json({ notas: todas() })
    })
    .post('/platform/novidades/:versao/publicar', (c) => {
      exigirEquipe(sessoes, c)
      const versao = c.req.param('versao')
      // Checked against `NOTAS` and not `publicadas`, which would refuse the very drafts that this
      // route is for.
      if (!NOTAS.some(({ version }) => version === versao)) throw new Recusa(404, 'Essa versão não tem notas.')
      banco.fazer('INSERT OR IGNORE INTO notaPublicada VALUES (?)', versao)
      return c.json({})
    })
}
