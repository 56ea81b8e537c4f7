/*
 * Follows a server's seal through refusal, approval and revocation in the example world; the owner
 * asks by request, while the staff's decisions are direct calls of `decidirVerificacao`. The first
 * test is one sequence in which later steps rely on the state left by earlier ones. The world is
 * opened once and shared by all the tests here.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { abrirExemplo } from '../exemplo/index.ts'
import type { Mundo } from '../exemplo/mundo.ts'
import { decidirVerificacao } from './verificacao.ts'

let mundo: Mundo
beforeAll(async () => {
  mundo = await abrirExemplo()
})
afterAll(() => mundo.servico.fechar())

test('a server is verified at its owner’s request, and leaves Descobrir when that is revoked', async () => {
  const { ana, bia } = mundo.pessoas
  const { id } = mundo.servidores.clube
  const ver = () => ana.pedir(`GET /servers/${id}/verificacao`)
  const pedir = () => ana.pedir(`POST /servers/${id}/verificacao`, {})
  const achados = async () => (await bia.pedir('GET /discover?q=CL%C3%9ABE%20do%20CS'))['servidores']
  const decidir = decidirVerificacao.bind(null, mundo.servico.pecas, id)

  // The first mandatory gap is the one named, so the owner's second step and the picture are
  // already in place here.
  expect(await pedir()).toMatchObject({ status: 409, error: expect.stringContaining('Apresentação') })
  await ana.fazer(`PATCH /servers/${id}/perfil`, { descricao: 'Competitivo toda noite, sem estresse.' })
  expect((await pedir()).status).toBe(200)
  expect((await pedir()).status).toBe(409)
  expect(await ver()).toMatchObject({ estado: 'nao_verificado', pedido: true })

  decidir('negado', 'Faltam regras.')
  expect((await ver())['ultimaDecisao']).toEqual({ estado: 'negado', motivo: 'Faltam regras.' })
  // The latest request is already decided, so nothing is pending to approve.
  expect(() => decidir('aprovado')).toThrow()

  await pedir()
  decidir('aprovado')
  // Approval alone lists nothing: each decision resets `listado`, and the owner turns it on
  // afterwards.
  expect(await achados()).toEqual([])
  await ana.fazer(`PATCH /servers/${id}/perfil`, { listado: true })
  expect(await achados()).toMatchObject([{ id, selo: 'verificado' }])

  decidir('revogado', 'Denúncias procedentes.')
  expect(await achados()).toEqual([])
  // A revoked server may ask again, and reads as revoked until the next decision.
  expect((await pedir()).status).toBe(200)
  expect(await ver()).toMatchObject({ estado: 'revogado', pedido: true })
})

test.each(['caio', 'lia', 'helo'] as const)('the verification is the owner’s alone: not %s’s', async (quem) => {
  const caminho = `/servers/${mundo.servidores.clube.id}/verificacao`
  expect((await mundo.pessoas[quem].pedir(`GET ${caminho}`)).status).toBe(403)
  expect((await mundo.pessoas[quem].pedir(`POST ${caminho}`, {})).status).toBe(403)
})

test('a file that only calls itself a picture doesn’t count as one', async () => {
  // The header claims PNG while the body is plain text, so the content decides.
  const envio = { body: 'só texto', headers: { 'content-type': 'image/png' } }
  const resposta = await mundo.pessoas.helo.ir(`POST /servers/${mundo.servidores.madrugada.id}/imagem/icone`, envio)
  expect(resposta.status).toBe(415)
})
