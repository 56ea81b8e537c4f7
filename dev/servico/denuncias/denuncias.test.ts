/*
 * Checks reports and seal decisions end to end, through requests to a service filled with example
 * people and servers. Each test gets a fresh world and closes its service afterwards, so reports
 * and suspensions do not leak from one to the next. equipe confirms the staff member's code and
 * hands back a reader of the queue, while denunciar sends a report about a message. In these tests
 * pedir returns the refusals that are compared, and fazer is used for steps that should succeed.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Denuncia } from '#comum/tipos/denuncias.ts'
import { anexar, escrever } from '../exemplo/conversa.ts'
import { abrirExemplo } from '../exemplo/index.ts'
import type { Morador } from '../exemplo/morador.ts'
import type { Mundo } from '../exemplo/mundo.ts'

/**
 * Long enough to pass the minimum length of a reason, unlike the 'curto' in the last test.
 */
const motivo = 'Visto e conferido.'

let mundo: Mundo
beforeEach(async () => {
  mundo = await abrirExemplo()
})
afterEach(() => mundo.servico.fechar())

/**
 * The step-up comes first because the staff's routes refuse a session without a fresh code. fila
 * asks again on each call, so a test can compare the queue before and after a decision.
 */
async function equipe() {
  const { helo } = mundo.pessoas
  await helo.fazer('POST /auth/mfa/step-up', { code: helo.codigo() })
  return { helo, fila: async (): Promise<Denuncia[]> => (await helo.fazer('GET /platform/denuncias'))['denuncias'] }
}

const denunciar = (quem: Morador, { id, room }: { id: string; room: string }, motivo: string) =>
  quem.pedir('POST /reports', { alvo: 'message', id, sala: room, motivo, detalhes: '' })

test('every route of the staff wants staff with a fresh code', async () => {
  const { ana, helo } = mundo.pessoas
  // Ana confirms a code too, which shows that her refusal comes from her role alone. Helo has the
  // role but has confirmed nothing yet.
  await ana.fazer('POST /auth/mfa/step-up', { code: ana.codigo() })
  const rotas = [
    'GET /platform/denuncias',
    'GET /platform/denuncias/x/anexo',
    'POST /platform/denuncias/x/decisao',
    'GET /platform/verificacao',
    'POST /platform/verificacao/x',
    'POST /platform/servers/x/revogar',
  ]
  // The id x exists nowhere and no body is sent, so a 403 also shows that the staff check runs
  // before the lookup and the parsing.
  for (const rota of rotas) {
    expect(await ana.pedir(rota), rota).toEqual({ status: 403, error: 'Isto é só para a equipe do Murel.' })
    expect(await helo.pedir(rota), rota).toMatchObject({ status: 403, motivo: 'exige_2fa' })
  }
})

test('only a message that one can read is reported, and the queue goes by priority', async () => {
  const { bia, gui, lia } = mundo.pessoas
  const msg = await escrever(gui, mundo.servidores.clube.texto('táticas'), 'compre skins')
  // Lia cannot read the room of the message, so she gets 403. Naming another room gets her 404,
  // because the message is not in it.
  expect((await denunciar(lia, msg, 'spam')).status).toBe(403)
  expect((await denunciar(lia, { ...msg, room: 'geral' }, 'spam')).status).toBe(404)
  // Sent from the least to the most urgent, so the order of the queue can only come from the
  // priority. All four come from one person, which is why outras stays 0.
  for (const motivo of ['spam', 'odio', 'conteudo_ilegal', 'autolesao']) await denunciar(bia, msg, motivo)
  const fila = await (await equipe()).fila()
  expect(fila.map(({ prioridade, categoria, outras }) => [prioridade, categoria, outras])).toEqual([
    [0, 'autolesao', 0],
    [1, 'conteudo_ilegal', 0],
    [2, 'odio', 0],
    [3, 'spam', 0],
  ])
})

test('the evidence outlives the message, and one decision closes all reports on it', async () => {
  const { ana, bia, gui } = mundo.pessoas
  const { helo, fila } = await equipe()
  const msg = await anexar(gui, 'geral', new File(['<script>1</script>'], 'a.html', { type: 'text/html' }), 'abre aí')
  for (const quem of [ana, bia]) await denunciar(quem, msg, 'golpe')
  // Deleted for everyone before the queue is read, so what follows can only come from the report's
  // own copy.
  await gui.fazer(`DELETE /message/${msg.id}`, { room: 'geral', scope: 'everyone' })

  const [primeira, segunda] = await fila()
  // Two people reported the message, so each report counts one other.
  expect(primeira).toMatchObject({ outras: 1, mensagem: { texto: 'abre aí', anexo: { exibir: true } } })
  const anexo = await helo.ir(`GET /platform/denuncias/${primeira?.id}/anexo`)
  // The uploaded page comes back with its bytes intact but under a generic type, not as text/html.
  expect([anexo.headers.get('content-type'), await anexo.text()]).toEqual([
    'application/octet-stream',
    '<script>1</script>',
  ])

  const decidir = (id = '') =>
    helo.pedir(`POST /platform/denuncias/${id}/decisao`, {
      decisao: 'procedente',
      motivo,
      apagar: true,
      suspender: true,
    })
  // The calls run in order: the first decision closes both reports, so the second one finds its
  // report decided and gets 409.
  expect([(await decidir(primeira?.id)).status, (await decidir(segunda?.id)).status]).toEqual([200, 409])
  expect(await fila()).toEqual([])
  // The suspension ends the open session and also bars a new one.
  expect((await gui.pedir('GET /servers')).status).toBe(401)
  expect(gui.entrar).toThrow('suspensa')
})

test('an attachment for the authorities is served under no report', async () => {
  const { ana, bia, gui } = mundo.pessoas
  const { helo, fila } = await equipe()
  const msg = await anexar(gui, 'geral', new File(['x'], 'a.png', { type: 'image/png' }))
  await denunciar(ana, msg, 'spam')
  await denunciar(bia, msg, 'conteudo_sexual_menor')
  const denuncias = await fila()
  // Only the second report has the sealed category, yet the attachment is hidden under the spam
  // report as well.
  expect(denuncias.map(({ mensagem }) => mensagem?.anexo?.exibir)).toEqual([false, false])
  for (const { id } of denuncias) expect((await helo.ir(`GET /platform/denuncias/${id}/anexo`)).status).toBe(403)
})

test('a request after a revocation is an appeal, and is decided once', async () => {
  const { helo } = await equipe()
  const { id, dono } = mundo.servidores.taverna
  // The revocation has to come before the owner's request, since an earlier revoked entry is what
  // turns a request into an appeal.
  await helo.fazer(`POST /platform/servers/${id}/revogar`, { motivo })
  await dono.fazer(`POST /servers/${id}/verificacao`, {})
  const { pedidos } = await helo.fazer('GET /platform/verificacao')
  expect(pedidos).toMatchObject([{ tipo: 'apelacao', servidor: { id, dono: dono.nome } }])
  const aprovar = async (motivo: string) =>
    (await helo.pedir(`POST /platform/verificacao/${pedidos[0].id}`, { decisao: 'aprovar', motivo })).status
  // A reason that is too short is refused and leaves the request pending, so the next call can
  // still approve it. The third finds nothing pending.
  expect([await aprovar('curto'), await aprovar(motivo), await aprovar(motivo)]).toEqual([400, 200, 409])
})
