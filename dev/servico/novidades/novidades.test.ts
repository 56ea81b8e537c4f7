/*
 * Starts the service in memory on a port that the system picks, and asks its news paths as a
 * signed-in resident. One test follows a tag through changes, the other follows the current
 * version from draft to published note. They share one database, so each makes its own account and
 * raises it to administrator by SQL.
 */
import { afterAll, expect, test } from 'vitest'
import pacote from '../../../package.json' with { type: 'json' }
import { criarMorador } from '../exemplo/morador.ts'
import { abrirServico } from '../index.ts'

const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
afterAll(servico.fechar)

const promover = (id: string) => servico.pecas.banco.fazer(`UPDATE conta SET papel = 'admin' WHERE id = ?`, id)

test('the tag holds until the notes, the last seen version or the right to publish change', async () => {
  const ana = criarMorador(servico, 'Ana')
  let etag = ''
  // Sends the tag of the last answer and keeps the new one, so of two calls in a row the second
  // shows whether that tag still holds.
  async function perguntar() {
    const { status, headers } = await ana.ir('GET /novidades', { headers: { 'if-none-match': etag } })
    etag = headers.get('etag') ?? ''
    return status
  }
  expect([await perguntar(), await perguntar()]).toEqual([200, 304])
  await ana.fazer('PUT /novidades/vista', { versao: '0.0.2' })
  expect([await perguntar(), await perguntar()]).toEqual([200, 304])
  // Neither the notes nor the seen version moves here, so only the new role can turn the next
  // answer into a 200.
  promover(ana.id)
  expect(await perguntar()).toBe(200)
})

test('a draft is hidden until staff publishes it with a fresh code', async () => {
  const helo = criarMorador(servico, 'Helô')
  const publicar = () => helo.pedir(`POST /platform/novidades/${pacote.version}/publicar`, {})
  const atual = async () => (await helo.fazer('GET /novidades'))['notas'][0].version
  expect((await publicar()).status).toBe(403)
  // Still a draft at this point, so it can't be marked as seen either.
  expect((await helo.pedir('PUT /novidades/vista', { versao: pacote.version })).status).toBe(404)

  helo.habilitarDono()
  promover(helo.id)
  expect((await publicar())['motivo']).toBe('exige_2fa')
  expect((await helo.pedir('GET /platform/novidades'))['motivo']).toBe('exige_2fa')
  expect(await atual()).not.toBe(pacote.version)

  // The role alone wasn't enough above: this same session must first confirm a code before
  // `publicar` gets through.
  await helo.fazer('POST /auth/mfa/step-up', { code: helo.codigo() })
  expect((await publicar()).status).toBe(200)
  expect(await atual()).toBe(pacote.version)
})
