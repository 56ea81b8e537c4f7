/*
 * Follows chat messages through a whole service with its database in memory: writing, paging,
 * editing, hiding, attaching, forwarding and refusing. Ana and Bia are plain accounts shared by
 * all tests, and so are the rooms. Messages left in 'papo' by the test on edits are expected again
 * by the one on hiding, so those two have to run in this order.
 */
import { randomUUID } from 'node:crypto'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { png } from '../../arte/png.ts'
import { abrirServico, type Servico } from '../index.ts'
import { criarPessoa, type Pessoa } from '../pessoa.ts'

let servico: Servico
let ana: Pessoa
let bia: Pessoa

beforeAll(async () => {
  servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  ana = criarPessoa(servico, 'Ana')
  bia = criarPessoa(servico, 'Bia')
})
afterAll(() => servico.fechar())

/**
 * A fresh clientId each time, so that equal texts still make separate messages.
 */
const mandar = (quem: Pick<Pessoa, 'pedir'>, room: string, text: string, replyTo?: string) =>
  quem.pedir('POST /message', { room, text, clientId: randomUUID(), replyTo })
const ler = (quem: Pick<Pessoa, 'pedir'>, room: string, resto = '') =>
  quem.pedir(`GET /history?room=${room}&limit=40${resto}`)
const textos = ({ messages }: { [campo: string]: { text: string }[] }) => messages?.map(({ text }) => text)

test('what one writes the other hears of and reads, with the people it names', async () => {
  const ouvir = await bia.ouvir('/message/events?rooms=geral,nenhuma')
  // Ana writes only once the stream is ready, or the event could be missed.
  await ouvir('ready')
  const clientId = randomUUID()
  const corpo = { room: 'geral', text: 'oi @Bia', clientId }
  // Sent one after the other with the same clientId: the second gets the first message back, and
  // the history below holds only one.
  const [primeira, repetida] = [await ana.pedir('POST /message', corpo), await ana.pedir('POST /message', corpo)]
  expect(repetida.message).toEqual(primeira.message)
  expect(await ouvir('changed')).toEqual({ t: 'changed', room: 'geral' })

  const { messages, canDeleteAll } = await ler(bia, 'geral')
  expect(messages).toHaveLength(1)
  expect(messages[0]).toMatchObject({ text: 'oi @Bia', mentions: [{ id: bia.id, start: 3, end: 7 }], isOwn: false })
  expect(messages[0]).not.toHaveProperty('clientId')
  expect(canDeleteAll).toBe(false)
  const { atividade } = await bia.pedir('GET /servers/atividade')
  // The only message is both the latest one and the latest that names Bia, so both times are the
  // same.
  expect(atividade.murel).toEqual({ ultima: messages[0].ts, mencao: messages[0].ts })
})

test('pages follow each other without a gap, also where times are equal', async () => {
  const { banco } = servico.pecas
  // Messages 0 to 59 get the time 1000 and 60 to 89 get 1001. The pages are 50 to 89, 10 to 49 and
  // 0 to 9, so both cuts fall between equal times. As text 'm9' sorts after 'm10', so ordering
  // ties by id would fail here.
  for (let i = 0; i < 90; i++) {
    banco.fazer(
      `INSERT INTO mensagem (id, sala, autor, tipo, texto, ts) VALUES (?, 'jogos', ?, 'text', ?, ?)`,
      `m${i}`,
      ana.id,
      `${i}`,
      1000 + Math.floor(i / 60),
    )
  }
  const lidas: string[] = []
  let antes = ''
  for (const quantas of [40, 40, 10]) {
    const { messages } = await ler(bia, 'jogos', antes)
    expect(messages).toHaveLength(quantas)
    // Pages come newest first but each is in reading order, so an older page goes in front.
    lidas.unshift(...messages.map(({ text }: { text: string }) => text))
    antes = `&before=${messages[0].ts}&beforeId=${messages[0].id}`
  }
  expect(lidas).toEqual(Array.from({ length: 90 }, (_, i) => `${i}`))
})

test('edits and deletions reach who still shows the old message', async () => {
  const { message: original } = await mandar(ana, 'papo', 'versão um')
  const { message: resposta } = await mandar(bia, 'papo', 'concordo', original.id)
  expect(resposta.replyTo).toMatchObject({ id: original.id, author: ana.id, text: 'versão um' })

  const caminho = `/message/${original.id}`
  expect(await bia.pedir(`PATCH ${caminho}`, { room: 'papo', text: 'x' })).toMatchObject({ status: 403 })
  await ana.pedir(`PATCH ${caminho}`, { room: 'papo', text: 'versão dois' })
  // The ids that a page already shows; the history answers which of them changed or went away.
  const known = `&known=${original.id},${resposta.id}`
  // The lists must have the same length, so the reply, which quotes the edited message, is not
  // told as edited.
  expect((await ler(bia, 'papo', known)).edited).toMatchObject([{ id: original.id, text: 'versão dois' }])

  expect(await bia.pedir(`DELETE ${caminho}`, { room: 'papo', scope: 'everyone' })).toMatchObject({ status: 403 })
  await ana.pedir(`DELETE ${caminho}`, { room: 'papo', scope: 'everyone' })
  const depois = await ler(bia, 'papo', known)
  expect(depois.removed).toEqual([original.id])
  // Losing its original does count as a change of the reply, whose quote is now marked as removed.
  expect(depois.edited).toMatchObject([{ id: resposta.id, replyTo: { removed: true } }])

  // 121 s back puts the reply just past the 2 minutes for editing, without waiting.
  servico.pecas.banco.fazer('UPDATE mensagem SET ts = ts - 121000 WHERE id = ?', resposta.id)
  expect(await bia.pedir(`PATCH /message/${resposta.id}`, { room: 'papo', text: 'x' })).toMatchObject({ status: 403 })
})

test('what somebody hides for themselves is hidden on that installation only', async () => {
  const sala = 'papo'
  await ana.pedir('POST /history/clear', { room: sala, scope: 'me' })
  const { message } = await mandar(bia, sala, 'depois da limpeza')
  expect(textos(await ler(ana, sala))).toEqual(['depois da limpeza'])
  await ana.pedir(`DELETE /message/${message.id}`, { room: sala, scope: 'me' })
  expect(textos(await ler(ana, sala))).toEqual([])
  // A new entry of the same account counts as another installation, so neither the clearing nor
  // the hiding holds there. 'concordo' comes from the test before; its original was deleted for
  // everyone.
  expect(textos(await ler(ana.entrar(), sala))).toEqual(['concordo', 'depois da limpeza'])
  expect(await ana.pedir('POST /history/clear', { room: sala, scope: 'everyone' })).toMatchObject({ status: 403 })
})

test('an attachment opens for those who may read it, and goes with its message', async () => {
  const dm = await abrirDm()
  const bytes = new Uint8Array([1, 2, 3])
  const enviar = (mime: string) =>
    ana.ir(`POST /upload?room=${dm}&name=a&mime=${mime}&text=olha`, { body: bytes }).then((r) => r.json())
  const { message } = (await enviar('image/png')) as { message: { id: string; media: { id: string } } }
  expect(message).toMatchObject({ kind: 'image', text: 'olha', media: { name: 'a', size: 3 } })

  const baixar = (quem: Pessoa) => quem.ir(`GET /media/${message.media.id}`)
  const baixado = await baixar(bia)
  expect([baixado.headers.get('content-type'), new Uint8Array(await baixado.arrayBuffer())]).toEqual([
    'image/png',
    bytes,
  ])
  // An outsider gets 404, the same as for a file that does not exist.
  expect((await baixar(criarPessoa(servico, 'Caio'))).status).toBe(404)

  // The copy is a message of its own, by Bia, but points to the same file.
  const { message: copia } = await bia.pedir(`POST /message/${message.id}/forward`, { from: dm, room: 'geral' })
  expect(copia).toMatchObject({ author: bia.id, forwarded: true, media: { id: message.media.id } })
  await ana.pedir(`DELETE /message/${message.id}`, { room: dm, scope: 'everyone' })
  // The copy in 'geral' still holds the file, and Ana may read that room.
  expect((await baixar(ana)).status).toBe(200)
  await bia.pedir(`DELETE /message/${copia.id}`, { room: 'geral', scope: 'everyone' })
  // With the last message that used it gone, the file is gone too, also for the one who sent it.
  expect((await baixar(ana)).status).toBe(404)

  // An HTML page is taken in but comes back as plain bytes, so a browser does not open it as a
  // page of this service.
  const pagina = (await enviar('text/html')) as typeof message & { message: { media: { id: string } } }
  const { headers } = await ana.ir(`GET /media/${pagina.message.media.id}`)
  expect(headers.get('content-type')).toBe('application/octet-stream')

  // A one-pixel PNG whose header is rewritten: width stands at byte 16 and height at byte 20. It
  // claims 20,000 by 20,000, or 400 megapixels, while its body stays tiny, so only the pixel limit
  // can refuse it.
  const umaCor = png(1, 1, () => [0, 0])
  umaCor.writeUInt32BE(20_000, 16)
  umaCor.writeUInt32BE(20_000, 20)
  const enorme = ana.ir(`POST /upload?room=${dm}&name=a&mime=image/png`, { body: umaCor })
  expect((await enorme).status).toBe(413)
})

/**
 * The friendship is asked for and accepted before the conversation is opened.
 */
async function abrirDm(): Promise<string> {
  await ana.pedir('POST /amigos/pedido', { conta: bia.id })
  await bia.pedir(`POST /amigos/pedido/${ana.id}/aceitar`, {})
  return (await ana.pedir('POST /conversas/dm', { com: bia.id })).conversa.id
}

// The text of one space is empty after trimming, the extra author fails because unknown fields are
// refused, and '../x' is no plain GIF id.
test.each([
  ['GET /history?room=geral&limit=9999', undefined, 400],
  ['GET /history?room=dm_x&limit=40', undefined, 403],
  ['POST /message', { room: 'geral', text: ' ', clientId: randomUUID() }, 400],
  ['POST /message', { room: 'geral', text: 'oi', clientId: randomUUID(), author: 'outra' }, 400],
  ['POST /message', { room: 'youtube', text: 'oi', clientId: randomUUID() }, 403],
  ['POST /message/gif', { room: 'geral', provider: 'giphy', id: '../x', name: '' }, 400],
])('%s %j is refused with words', async (pedido, corpo, status) => {
  expect(await ana.pedir(pedido, corpo)).toMatchObject({ status, error: expect.any(String) })
})

test('chat paths want the chat key, and a path that is not built says so', async () => {
  const semChave = await ana.ir('GET /history?room=geral&limit=40', { headers: { 'x-murel-chat-key': '' } })
  expect(semChave.status).toBe(400)
  // The answer names the path, so whoever calls it sees what is not built yet.
  expect(await ana.pedir('GET /nunca/feito')).toMatchObject({
    status: 501,
    error: expect.stringContaining('/nunca/feito'),
  })
})
