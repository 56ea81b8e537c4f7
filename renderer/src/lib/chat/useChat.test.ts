import { expect, test, vi } from 'vitest'
import { type HistoryPage, MAIOR_ANEXO, type Msg } from '#comum/tipos/mensagens.ts'
import { comChat } from '../../teste/chat.ts'
import type { Gif } from '../api/giphy.ts'
import type { Api } from '../api/index.ts'
import { SemResposta } from '../api/operacoes.ts'
import { toggleChannelMute } from '../preferencias/pessoas.ts'
import { MurelSound } from '../som/MurelSound.ts'
import { useChat } from './useChat.ts'
import { useChatNotifications } from './useChatNotifications.ts'
import { useRascunhos } from './useRascunhos.ts'

const arquivos = (...nomes: string[]) => nomes.map((nome) => new File(['x'], nome))

async function aberto(quantas: number, outras: Partial<Api> = {}) {
  const cena = await comChat(outras)
  const chat = () => cena.escopo.ler(useChat)
  cena.encher(quantas)
  chat().abrir('geral')
  await expect.poll(() => chat().loading).toBe(false)
  return { ...cena, chat }
}

test.each([
  [0, 'fim'],
  [39, 'fim'],
  [40, 'idle'],
])(
  'a room of %i messages opens with older pages %s, and a sync without news draws nothing',
  async (quantas, antigas) => {
    const { chat, avisar } = await aberto(quantas)
    const { lista } = chat()
    await avisar()
    expect(chat().lista).toBe(lista)
    expect(chat().antigas).toBe(antigas)
  },
)

test('a room read ahead is not read again by its screen, and closes only if that never came', async () => {
  const { escopo, api } = await comChat()
  const chat = () => escopo.ler(useChat)
  chat().adiantar('jogos')()
  expect(chat().room).not.toBe('jogos')

  api.history.mockClear()
  const desistir = chat().adiantar('geral')
  chat().abrir('geral')
  desistir()
  expect(chat().room).toBe('geral')
  expect(api.history).toHaveBeenCalledOnce()
})

test.each([0, 5, 45])('60 messages missed after %i leave no hole, although the user wrote since', async (quantas) => {
  const { chat, avisar, encher, guardadas } = await aberto(quantas)
  encher(60)
  chat().send('geral', 'voltei', [])
  await expect.poll(() => chat().lista.at(-1)?.pending).toBeFalsy()
  await avisar()
  while (chat().antigas === 'idle') await chat().carregarAntigas()
  expect(chat().lista).toEqual(guardadas)
})

test('an older page that was on its way when a gap cut the list is dropped', async () => {
  const { chat, api, avisar, encher, guardadas } = await aberto(50)
  const lenta = Promise.withResolvers<HistoryPage>()
  const pagina = await api.history('geral', guardadas[10]?.ts)
  api.history.mockReturnValueOnce(lenta.promise)
  const pedido = chat().carregarAntigas()
  encher(60)
  await avisar()
  lenta.resolve(pagina)
  await pedido
  expect(chat().lista).toEqual(guardadas.slice(-40))
})

test.each(['after', 'before'])(
  'a send whose answer is lost becomes one message, read %s the loss is noticed',
  async (quando) => {
    const { chat, api, avisar, guardar, guardadas } = await aberto(0)
    const perda = Promise.withResolvers<never>()
    api.sendMessage.mockImplementationOnce((_, text, clientId) => {
      guardar({ text, clientId })
      return perda.promise
    })
    chat().send('geral', 'oi', [])
    if (quando === 'before') await avisar()
    perda.reject(new TypeError('Failed to fetch'))
    await expect.poll(() => api.sendMessage.mock.settledResults[0]?.type).toBe('rejected')
    if (quando === 'after') {
      await expect.poll(() => chat().lista).toMatchObject([{ failed: true }])
      await avisar()
    }
    expect(chat().lista).toEqual(guardadas)
  },
)

test('a failed message waits in its own room, and goes again under the same client id', async () => {
  const { chat, api } = await aberto(0)
  api.sendMessage.mockRejectedValueOnce(new Error('Calma.'))
  chat().send('geral', 'oi', [])
  chat().abrir('jogos')()
  await expect.poll(() => api.sendMessage.mock.settledResults[0]?.type).toBe('rejected')
  chat().abrir('geral')
  await expect.poll(() => chat().lista).toMatchObject([{ failed: true, error: 'Calma.' }])
  for (const msg of chat().lista) chat().retry(msg)
  await expect.poll(() => chat().lista).toMatchObject([{ id: expect.stringMatching(/^m/) }])
  expect(api.sendMessage.mock.calls[1]).toEqual(api.sendMessage.mock.calls[0])
})

test('a deleted message takes the reply to it along, and no late page brings it back', async () => {
  const { chat, avisar, guardadas } = await aberto(1)
  const apagadas = guardadas.splice(0)
  chat().mudar({ respondendo: apagadas[0] ?? null })
  await avisar()
  guardadas.push(...apagadas)
  await avisar()
  expect(chat()).toMatchObject({ lista: [], respondendo: null })
})

test('of three files the first fails: caption and reply go with the second, and it waits in its room’s tray', async () => {
  const { chat, api, guardar, escopo } = await aberto(0)
  const respondendo = guardar()
  api.upload.mockRejectedValueOnce(new Error('Sem espaço.'))
  chat().mudar({ respondendo })
  const files = arquivos('a', 'b', 'c')
  const envio = chat().enviarAnexos('geral', files, 'olha', [])
  chat().abrir('jogos')
  await envio
  const legenda = { texto: 'olha', replyTo: respondendo.id }
  expect(api.upload.mock.calls.map((pedido) => pedido[4])).toEqual([legenda, legenda, {}])
  expect(escopo.ler(useRascunhos).porSala).toMatchObject({
    geral: { texto: '', anexos: [{ file: files[0] }], nota: 'Sem espaço.' },
  })
})

/** The service stores it, and nobody hears of that. */
const perder = (guardar: (msg: Partial<Msg>) => Msg, msg: Partial<Msg>) => async (): Promise<never> => {
  guardar({ author: 'ana', ts: Date.now(), ...msg })
  throw new SemResposta('Caiu.')
}

test('a picture, a GIF and a forwarded message whose answers are lost are there once', async () => {
  const sendGif = vi.fn<Api['sendGif']>()
  const forwardMessage = vi.fn<Api['forwardMessage']>()
  const { chat, api, escopo, guardar, guardadas, avisar } = await aberto(1, { sendGif, forwardMessage })
  const antes = guardar({ author: 'ana', media: { id: 'a1', name: 'a' } })
  api.upload.mockImplementationOnce(perder(guardar, { media: { id: 'a2', name: 'a' } }))
  await chat().enviarAnexos('geral', arquivos('a'), '', [])
  expect(escopo.ler(useRascunhos).porSala['geral']?.anexos ?? []).toEqual([])

  const gif = { id: 'g1', name: 'Gato' } as Gif
  sendGif.mockImplementationOnce(perder(guardar, { gif }))
  await chat().enviarGif('geral', gif)
  forwardMessage.mockImplementationOnce(
    perder(guardar, { room: 'jogos', text: antes.text, media: antes.media, forwarded: true }),
  )
  await chat().confirmarEncaminhar(antes, { room: 'jogos', nome: '', tipo: 'canal', grupo: '' })
  await avisar()
  expect(guardadas).toHaveLength(5)
  expect(chat().lista).toEqual(guardadas.slice(0, 4))

  api.upload.mockRejectedValueOnce(new SemResposta('Caiu.'))
  await chat().enviarAnexos('geral', arquivos('novo'), '', [])
  expect(escopo.ler(useRascunhos).porSala['geral']?.anexos).toHaveLength(1)
})

test('a file that was sent after all leaves the tray with its caption, once the room can be read again', async () => {
  const { chat, api, escopo, guardar, avisar } = await aberto(0)
  const files = arquivos('a', 'b')
  api.upload.mockImplementationOnce(perder(guardar, { text: 'olha', media: { id: 'a1', name: 'a' } }))
  api.upload.mockRejectedValueOnce(new SemResposta('Caiu.'))
  api.history.mockRejectedValueOnce(new Error('Caiu.')).mockRejectedValueOnce(new Error('Caiu.'))
  await chat().enviarAnexos('geral', files, 'olha', [])
  const rascunho = () => escopo.ler(useRascunhos).porSala['geral']
  expect(rascunho()).toMatchObject({ texto: 'olha', anexos: [{ file: files[0] }, { file: files[1] }] })
  await avisar()
  expect(rascunho()).toMatchObject({ texto: '', anexos: [{ file: files[1] }] })
})

test('files on their way hold up those of their own room alone, which says so until they are there', async () => {
  const { chat, api, guardar, guardadas, escopo } = await aberto(0)
  const subida = Promise.withResolvers<Msg>()
  api.upload.mockReturnValueOnce(subida.promise)
  const envio = chat().enviarAnexos('geral', arquivos('a'), '', [])
  await chat().enviarAnexos('geral', arquivos('b'), '', [])
  await chat().enviarAnexos('jogos', arquivos('c'), '', [])
  expect(guardadas).toMatchObject([{ room: 'jogos', media: { name: 'c' } }])
  const bandeja = { anexos: [{ file: { name: 'b' } }], nota: 'Espere os anexos atuais terminarem de enviar.' }
  expect(escopo.ler(useRascunhos).porSala['geral']).toMatchObject(bandeja)
  subida.resolve(guardar())
  await envio
  expect(escopo.ler(useRascunhos).porSala['geral']).toMatchObject({ ...bandeja, nota: '' })
})

test('a file on its way is something to lose by signing out, and once it is there nothing is', async () => {
  const { chat, api, guardar } = await aberto(0)
  const subida = Promise.withResolvers<Msg>()
  api.upload.mockReturnValueOnce(subida.promise)
  const envio = chat().enviarAnexos('geral', arquivos('a'), '', [])
  expect(chat().temPendente()).toBe(true)
  subida.resolve(guardar())
  await envio
  expect(chat().temPendente()).toBe(false)
})

test.each(['after', 'before'])(
  'on a clock that runs behind, a message that fails stays last, written %s the room’s first page came',
  async (quando) => {
    const { escopo, api, guardar, avisar } = await comChat()
    const chat = () => escopo.ler(useChat)
    const [pagina, falha] = [Promise.withResolvers<void>(), Promise.withResolvers<never>()]
    const { history } = escopo.api
    api.history.mockImplementationOnce((room) => pagina.promise.then(() => history(room)))
    api.sendMessage.mockReturnValueOnce(falha.promise)
    guardar({ ts: Date.now() + 180_000, text: 'do futuro' })
    chat().abrir('geral')
    const escrever = () => chat().send('geral', 'oi', [])
    if (quando === 'before') escrever()
    pagina.resolve()
    await expect.poll(() => chat().loading).toBe(false)
    if (quando === 'after') escrever()
    falha.reject(new Error('Calma.'))
    await expect.poll(() => chat().lista.at(-1)).toMatchObject({ text: 'oi', failed: true })
    await avisar()
    expect(chat().lista.map(({ text }) => text)).toEqual(['do futuro', 'oi'])
  },
)

test('a text too long for a caption follows its files into their room, wherever the user went', async () => {
  const { chat, guardadas } = await aberto(0)
  const envio = chat().enviarAnexos('geral', arquivos('a'), 'x'.repeat(1001), [])
  chat().abrir('jogos')
  await envio
  await expect
    .poll(() => guardadas.map(({ room, text }) => `${room} ${text?.length}`))
    .toEqual(['geral 0', 'geral 1001'])
  expect(chat().lista).toEqual([])
})

test('a text too long for a caption is not sent once its author has signed out', async () => {
  const { chat, escopo, api, guardadas } = await aberto(0)
  const envio = chat().enviarAnexos('geral', arquivos('a', 'b'), 'x'.repeat(1001), [])
  escopo.encerrar()
  await envio
  expect(guardadas).toHaveLength(1)
  expect(api.sendMessage).not.toHaveBeenCalled()
})

test('when no file gets through, files and text return to the composer, ahead of what was typed since', async () => {
  const { chat, escopo } = await aberto(0)
  const grande = new File([new Uint8Array(MAIOR_ANEXO + 1)], 'filme.mkv')
  const envio = chat().enviarAnexos('geral', [grande], 'olha', [])
  escopo.ler(useRascunhos).mudar('geral', { texto: 'e mais isto' })
  await envio
  expect(escopo.ler(useRascunhos).porSala['geral']).toMatchObject({
    texto: 'olha\ne mais isto',
    anexos: [{ file: grande }],
    nota: 'filme.mkv: o limite é 50 MB.',
  })
})

test('new messages mark the channels that are not being read, and sound once unless muted', async () => {
  const { escopo, chat, guardar, avisar } = await aberto(0)
  const play = vi.spyOn(MurelSound, 'play').mockReturnValue(true)
  const marcas = () => escopo.ler(useChatNotifications)
  const chamando = (id: string) => ({ room: 'jogos', mentions: [{ id, start: 0, end: 1 }] })
  guardar(chamando('ana'))
  marcas().onReading('geral', true)
  await avisar()
  guardar({ room: 'jogos', author: 'ana' })
  await avisar()
  expect([marcas().unread, play.mock.calls]).toEqual([{}, []])

  for (const id of ['ana', 'everyone', 'bia']) guardar(chamando(id))
  guardar()
  await avisar()
  toggleChannelMute('jogos')
  guardar(chamando('ana'))
  await avisar()
  expect(play.mock.calls.flat()).toEqual(['message', 'mention'])
  expect([marcas().unread, marcas().mentions]).toEqual([{ jogos: true }, { jogos: 3 }])

  await expect.poll(() => chat().lista.length).toBe(1)
  marcas().onReading('geral', true)
  marcas().onReading('jogos', true)
  expect([marcas().unread, marcas().mentions]).toEqual([{ jogos: false }, { jogos: 0 }])
})

test.each([
  ['the chat showed a message before', 'the watch', false],
  ['the watch heard of a message before', 'the chat', true],
])('a channel is left after %s %s did: marked %s', async (_, atrasada, marcado) => {
  const { escopo, chat, api, guardar, avisar } = await aberto(1)
  const marcas = () => escopo.ler(useChatNotifications)
  marcas().onReading('geral', true)
  await avisar()
  const lenta = Promise.withResolvers<void>()
  const ler = api.history.getMockImplementation() ?? api.history
  // Only the chat says which messages it knows.
  api.history.mockImplementation(async (...pedido) => {
    if (Boolean(pedido[2]) === (atrasada === 'the chat')) await lenta.promise
    return ler(...pedido)
  })
  guardar()
  await avisar()
  if (!marcado) await expect.poll(() => chat().lista.length).toBe(2)
  marcas().onReading('geral', true)
  marcas().onReading('geral', false)
  lenta.resolve()
  await avisar()
  expect(Boolean(marcas().unread['geral'])).toBe(marcado)
  guardar()
  await avisar()
  expect(marcas().unread['geral']).toBe(true)
})
