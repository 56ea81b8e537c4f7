import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Msg } from '#comum/tipos/mensagens.ts'
import type { Gif } from '../../lib/api/giphy.ts'
import type { Api } from '../../lib/api/index.ts'
import { useRascunhos } from '../../lib/chat/useRascunhos.ts'
import { deixarEscrever } from '../../lib/pagina/escrever.ts'
import { comChat } from '../../teste/chat.ts'
import { mostrar } from '../../teste/tela.tsx'
import { Chat } from './Chat.tsx'
import type { Sala } from './sala.ts'

deixarEscrever()

const caixa = page.getByRole('textbox', { name: 'Mensagem em geral' })
const botao = (name: string) => page.getByRole('button', { name, exact: true })
const log = () => page.getByRole('log').element()
const linhas = () => document.querySelectorAll('[data-msg-id]').length
const aoFim = () => log().scrollHeight - log().scrollTop - log().clientHeight < 1

async function abrir(msgs: Partial<Msg>[], api: Partial<Api> = {}, sala: Partial<Sala> = {}) {
  await page.viewport(900, 700)
  const cena = await comChat(api)
  for (const msg of msgs) cena.guardar(msg)
  const onReading = vi.fn()
  const desenhar = () =>
    mostrar(
      cena.escopo,
      <div style={{ display: 'flex', flexDirection: 'column', height: 700 }}>
        <Chat
          channel="geral"
          channelLabel="geral"
          mentionMembers={[{ name: 'bia', exibicao: 'Bia' }]}
          onReading={onReading}
          {...sala}
        />
      </div>,
    )
  const tela = await desenhar()
  await expect.element(page.getByText('carregando histórico…')).not.toBeInTheDocument()
  return { ...cena, tela, desenhar, onReading }
}

const varias = (quantas: number): Partial<Msg>[] => Array.from({ length: quantas }, () => ({}))

async function escolher(texto: string, acao: string) {
  const item = page.getByRole('menuitem', { name: acao })
  // A list that still scrolls to its end closes the menu.
  await expect
    .poll(async () => {
      await page.getByText(texto, { exact: true }).click({ button: 'right' })
      return item.query()
    })
    .not.toBeNull()
  await item.click()
}

test.each([
  ['an older page', 'at the very top', 0, 100],
  ['an older page', 'near the top', 120, 100],
  ['the room’s first page', 'at the very top', 0, 60],
  ['the room’s first page', 'near the top', 120, 60],
])('%s asked for %s leaves the reading place where it was', async (_, __, topo, quantas) => {
  const { api } = await abrir(varias(quantas))
  await expect.poll(aoFim).toBe(true)
  const lenta = Promise.withResolvers<void>()
  const ler = api.history.getMockImplementation()
  api.history.mockImplementation(async (...pedido) => {
    if (pedido[1]) await lenta.promise
    return (ler ?? api.history)(...pedido)
  })
  log().scrollTop = topo
  await expect.element(page.getByText('carregando mensagens antigas…')).toBeInTheDocument()
  const onde = () =>
    Math.round(
      page
        .getByText(`fala ${quantas - 30}`)
        .element()
        .getBoundingClientRect().top,
    )
  const antes = onde()
  lenta.resolve()
  await expect.poll(linhas).toBe(Math.min(quantas, 80))
  for (let quadro = 0; quadro < 4; quadro++) await new Promise(requestAnimationFrame)
  expect(onde()).toBe(antes)
})

test('reading back moves by what the wheel turned, however late the pages come', async () => {
  const longas = Array.from({ length: 200 }, (_, i) => ({ text: `${i} ${'conversa '.repeat(1 + ((i * 7) % 50))}` }))
  const { atrasar } = await abrir(longas)
  await expect.poll(aoFim).toBe(true)
  atrasar(150)

  let percurso = 0
  let vista: Element | undefined
  let topo = 0
  let quadro = 0
  function olhar() {
    if (vista) percurso += vista.getBoundingClientRect().top - topo
    vista = document.elementsFromPoint(300, 350).find((coisa) => coisa.matches('[data-msg-id]')) ?? vista
    topo = vista?.getBoundingClientRect().top ?? 0
    quadro = requestAnimationFrame(olhar)
  }
  olhar()
  let girado = 0
  for (; linhas() < 160; girado += 120) await userEvent.wheel(log(), { delta: { y: -120 } })
  cancelAnimationFrame(quadro)
  expect(percurso).toBeGreaterThan(0)
  expect(percurso).toBeLessThanOrEqual(girado)
})

test('whoever scrolls on right after a jump to a quoted message stays there', async () => {
  const { guardar, avisar } = await abrir(varias(39))
  const { id, author } = guardar({ text: 'original' })
  for (let i = 0; i < 20; i++) guardar()
  guardar({ replyTo: { id, author, text: 'original' } })
  await avisar()
  await page.getByTitle('Ir para a mensagem original').click()
  const original = page.getByText('original', { exact: true }).first().element()
  const meio = () => Math.abs(original.getBoundingClientRect().top - 350) < 100
  await expect.poll(meio).toBe(true)
  await userEvent.wheel(log(), { delta: { y: -400 } })
  await expect.poll(meio).toBe(false)
  await new Promise((pronto) => setTimeout(pronto, 300))
  expect(meio()).toBe(false)
})

test('a quote leads to its original also while an older page is on its way', async () => {
  const { api, guardar, avisar } = await abrir(varias(90))
  const { id, author } = guardar({ text: 'original' })
  for (let i = 0; i < 20; i++) guardar()
  guardar({ replyTo: { id, author, text: 'original' } })
  for (let i = 0; i < 10; i++) guardar()
  await avisar()
  await expect.poll(aoFim).toBe(true)
  const lenta = Promise.withResolvers<void>()
  const ler = api.history.getMockImplementation()
  api.history.mockImplementation(async (...pedido) => {
    if (pedido[1]) await lenta.promise
    return (ler ?? api.history)(...pedido)
  })
  log().scrollTop = 0
  await expect.element(page.getByText('carregando mensagens antigas…')).toBeInTheDocument()
  const citacao = page.getByTitle('Ir para a mensagem original')
  citacao.element().scrollIntoView({ block: 'end' })
  const antes = linhas()
  await citacao.click()
  lenta.resolve()
  await expect.poll(linhas).toBeGreaterThan(antes)
  const original = page.getByText('original', { exact: true }).first().element()
  await expect.poll(() => Math.abs(original.getBoundingClientRect().top - 350)).toBeLessThan(100)
})

test('who has scrolled up is told of new messages, is not moved, and has not read them', async () => {
  const { guardar, avisar, onReading, tela } = await abrir(varias(39))
  await expect.poll(aoFim).toBe(true)
  log().scrollTop = 100
  await expect.poll(() => onReading.mock.lastCall).toEqual(['geral', false, 39])
  await new Promise(requestAnimationFrame)
  guardar()
  await avisar()
  await expect.element(botao('Novas mensagens ↓')).toBeVisible()
  expect(log().scrollTop).toBe(100)
  await userEvent.type(caixa, 'oi{Enter}')
  await expect.element(botao('Novas mensagens ↓')).not.toBeInTheDocument()
  await expect.poll(aoFim).toBe(true)
  await expect.poll(() => onReading.mock.lastCall?.[1]).toBe(true)
  await tela.unmount()
  expect(onReading.mock.lastCall?.slice(0, 2)).toEqual(['geral', false])
})

test('Enter takes a suggested name before it sends, and the draft outlives the chat', async () => {
  const { api, tela, desenhar } = await abrir([])
  await userEvent.type(caixa, 'oi @{ArrowDown}{Enter}vem')
  expect(api.sendMessage).not.toHaveBeenCalled()
  await tela.unmount()
  await desenhar()
  await expect.element(caixa).toHaveValue('oi @Bia vem')
  await botao('Enviar').click()
  expect(api.sendMessage.mock.lastCall?.[1]).toBe('oi @Bia vem')
  await expect.element(caixa).toHaveValue('')
})

test.each([
  ['@helo', '@Helô '],
  ['@jose', '@Jose '],
  ['@josé', '@José '],
  ['@joao p', '@João Pedro '],
])('Enter after %s names %s', async (escrito, nome) => {
  const mentionMembers = ['José', 'Jose', 'Helô', 'João Pedro'].map((exibicao) => ({ name: exibicao, exibicao }))
  await abrir([], {}, { mentionMembers })
  await userEvent.type(caixa, `${escrito}{Enter}`)
  await expect.element(caixa).toHaveValue(nome)
})

test.each([
  ['8df58044-1bdf-4c08-9a3e-0c5d6a7b8e9f', 'Alguém'],
  ['u_0123456789abcdef0123456789abcdef', 'Alguém'],
  ['u_91ac4a000000000000000000000000', 'Placar do Murel'],
  ['Mascote', 'Mascote'],
])('an author %s who isn’t known is called %s', async (author, nome) => {
  await abrir([{ author, replyTo: { id: 'm0', author, text: 'antes' } }])
  await expect.element(page.getByTitle('Ir para a mensagem original')).toHaveTextContent(`${nome}antes`)
  await expect.poll(() => document.querySelector('.message-autor')?.lastChild?.textContent).toBe(nome)
})

test('nobody is called anything before the people are there, and their names move no message', async () => {
  const pessoas = Promise.withResolvers<Awaited<ReturnType<Api['presence']>>>()
  await abrir([{ replyTo: { id: 'm0', author: 'bia', text: 'antes' } }], { presence: () => pessoas.promise })
  const linha = page.getByRole('article')
  await expect.element(linha).toBeVisible()
  expect(linha.element().textContent).not.toMatch(/bia|Alguém/)
  const altura = linha.element().clientHeight
  pessoas.resolve({ users: [{ name: 'bia', nome: 'Bia', online: true }] })
  await expect.poll(() => linha.element().textContent).toMatch(/Bia.*Bia/)
  expect(linha.element().clientHeight).toBe(altura)
})

test('the message box grows with its lines, and is one line high again after sending', async () => {
  await abrir([])
  const altura = () => document.querySelector('.composer')?.clientHeight ?? 0
  const deUmaLinha = altura()
  await userEvent.type(caixa, 'um{Shift>}{Enter}{/Shift}dois')
  expect(altura()).toBeGreaterThan(deUmaLinha)
  await userEvent.keyboard('{Enter}')
  expect(altura()).toBe(deUmaLinha)
})

test.each([
  [3998, 4000],
  [3999, 3999],
])('an emoji after %i characters leaves %i', async (antes, depois) => {
  await abrir([])
  await caixa.fill('a'.repeat(antes))
  await botao('Emojis').click()
  await botao('💀').click()
  await expect.element(caixa).toHaveValue(`${'a'.repeat(antes)}💀`.slice(0, depois))
})

test('dropped files wait in the tray, ten at most', async () => {
  const { escopo } = await abrir([])
  const dataTransfer = new DataTransfer()
  for (let i = 0; i < 11; i++) dataTransfer.items.add(new File(['x'], `${i}.txt`))
  log().dispatchEvent(new DragEvent('drop', { dataTransfer, bubbles: true }))
  await expect.element(page.getByText('Até 10 anexos por vez.')).toBeVisible()
  await botao('Tirar 0.txt').click()
  expect(escopo.ler(useRascunhos).porSala['geral']).toMatchObject({ nota: '', anexos: { length: 9 } })
})

test('a refused deletion keeps its dialog, whose Escape leaves the reply alone', async () => {
  await abrir(varias(1), { deleteMessage: () => Promise.reject(new Error('Agora não.')) })
  await escolher('fala 0', 'Responder')
  await escolher('fala 0', 'Excluir para mim')
  await botao('Excluir para mim').click()
  await expect.element(page.getByText('Agora não.')).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await expect.element(botao('Cancelar resposta')).toBeVisible()
})

/** Corrects Ana's only message, with a draft in the message box, while the service takes its time. */
async function corrigir() {
  const resposta = Promise.withResolvers<Msg>()
  const cena = await abrir([{ author: 'ana', canEdit: true, editavelAte: Date.now() + 1e6 }], {
    editMessage: () => resposta.promise,
    deleteMessage: async () => ({}),
  })
  await caixa.fill('agora')
  await escolher('fala 0', 'Editar')
  await userEvent.keyboard('!{Enter}')
  await expect.element(page.getByText('salvando…')).toBeVisible()
  // Stored as well: the chat reads the history again every few seconds.
  const salvar = () => resposta.resolve(Object.assign(cena.guardadas[0] as Msg, { text: 'fala 0!' }))
  return { ...cena, salvar, ...resposta }
}

const editor = page.getByRole('textbox', { name: 'Editar mensagem' })

test('whoever corrects or deletes a message, or gives up a reply, writes on at once, and a second Enter sends no draft', async () => {
  const { api, salvar } = await corrigir()
  await userEvent.keyboard('{Enter} vamos')
  await expect.element(caixa).toHaveValue('agora vamos')
  expect(api.sendMessage).not.toHaveBeenCalled()
  salvar()
  await escolher('fala 0!', 'Responder')
  await botao('Cancelar resposta').click()
  await userEvent.keyboard(' já')
  await escolher('fala 0!', 'Excluir para mim')
  await botao('Excluir para mim').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await userEvent.keyboard(' jogar{Enter}')
  expect(api.sendMessage.mock.lastCall?.[1]).toBe('agora vamos já jogar')
})

test.each([
  ['takes the keyboard back from whoever waits for it', '', 'fala 0!?', 'agora'],
  ['leaves it to whoever writes the next message', ' vamos', 'fala 0!', 'agora vamos?'],
  ['leaves it to whoever has just sent the next message', ' vamos{Enter}', 'fala 0!', '?'],
])('a correction that fails %s', async (_, teclas, corrigida, proxima) => {
  const { reject } = await corrigir()
  if (teclas) await userEvent.keyboard(teclas)
  reject(new Error('Agora não.'))
  await expect.element(page.getByText('Agora não.')).toBeVisible()
  await expect.element(editor).toBeEnabled()
  await userEvent.keyboard('?')
  await expect.element(editor).toHaveValue(corrigida)
  await expect.element(caixa).toHaveValue(proxima)
})

test('a correction that is answered at once leaves the keyboard in the message box', async () => {
  await abrir([{ author: 'ana', canEdit: true, editavelAte: Date.now() + 1e6 }], {
    editMessage: async (room, id, text) => ({ room, id, text, author: 'ana', kind: 'text', ts: Date.now() }),
  })
  await escolher('fala 0', 'Editar')
  await userEvent.keyboard('!{Enter}')
  await expect.element(page.getByText('fala 0!')).toBeVisible()
  await expect.element(editor).not.toBeInTheDocument()
  await expect.element(caixa).toHaveFocus()
})

test('a message is forwarded only to a choice that is in sight', async () => {
  await abrir([{ text: 'só para a Bia' }])
  await escolher('só para a Bia', 'Encaminhar')
  await page.getByRole('option', { name: /geral/ }).click()
  await expect.element(botao('Encaminhar')).toBeEnabled()
  const busca = page.getByLabelText('Buscar destino')
  await busca.fill('jogos')
  await expect.element(botao('Encaminhar')).toBeDisabled()
  await busca.fill('')
  await expect.element(botao('Encaminhar')).toBeEnabled()
})

test('the editor refuses an empty text, and saves nothing past the deadline', async () => {
  const editMessage = vi.fn()
  const { guardadas, avisar } = await abrir([{ author: 'ana', canEdit: true, editavelAte: Date.now() + 1e6 }], {
    editMessage,
  })
  await escolher('fala 0', 'Editar')
  await editor.clear()
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByText(/não pode ficar vazia/)).toBeVisible()
  for (const msg of guardadas) msg.editavelAte = Date.now() + 200
  await avisar()
  await expect.element(page.getByText(/Passou o tempo de editar/)).toBeVisible()
  await userEvent.type(editor, 'tarde{Enter}')
  expect(editMessage).not.toHaveBeenCalled()
})

function pintar(_?: string, altura = 9): Promise<Blob> {
  const tela = new OffscreenCanvas(9, altura)
  tela.getContext('2d')
  return tela.convertToBlob()
}

test('a picture is fetched once, and only when it comes near the view', async () => {
  const mediaBlob = vi.fn(pintar)
  await abrir([{ kind: 'image', media: { id: 'foto' } }, ...varias(38)], { mediaBlob })
  await expect.poll(aoFim).toBe(true)
  await botao('Emojis').click()
  expect(mediaBlob).not.toHaveBeenCalled()
  log().scrollTop = 0
  await expect.element(page.getByAltText('Imagem enviada')).toBeInTheDocument()
  expect(mediaBlob.mock.calls).toEqual([['foto']])
})

test.each([
  ['above', 17],
  ['below', 22],
])('a picture %s the line that is being read does not move it', async (_, onde) => {
  const foto = Promise.withResolvers<Blob>()
  const msgs = varias(39)
  msgs[onde] = { kind: 'image', media: { id: 'foto' } }
  await abrir(msgs, { mediaBlob: () => foto.promise })
  await expect.poll(aoFim).toBe(true)
  const lida = page.getByText('fala 20', { exact: true }).element()
  lida.scrollIntoView({ block: 'center' })
  await expect.element(page.getByText('Carregando imagem…')).toBeInTheDocument()
  const topo = lida.getBoundingClientRect().top
  foto.resolve(await pintar('foto', 460))
  await expect.element(page.getByAltText('Imagem enviada')).toBeInTheDocument()
  for (let quadro = 0; quadro < 4; quadro++) {
    expect(lida.getBoundingClientRect().top).toBeCloseTo(topo, 0)
    await new Promise(requestAnimationFrame)
  }
})

test('an enlarged picture covers the chat until its button, or a click anywhere, closes it, and whoever wrote writes on', async () => {
  await abrir([{ kind: 'image', media: { id: 'foto' } }], { mediaBlob: pintar })
  await caixa.fill('que')
  await expect.element(page.getByAltText('Imagem enviada')).toBeInTheDocument()
  const ampliada = page.getByRole('dialog', { name: 'Imagem ampliada' })
  for (const saida of [ampliada.getByRole('button', { name: 'Fechar' }), ampliada.getByRole('img')]) {
    // Its second half doesn't close what the first has opened.
    await botao('Ampliar imagem').dblClick()
    await saida.click()
    await expect.element(ampliada).not.toBeInTheDocument()
    await userEvent.keyboard(' foto')
  }
  await expect.element(caixa).toHaveValue('que foto foto')
})

test('a small file that would fill the memory as a picture can only be downloaded', async () => {
  const umaCor = new Uint8Array(await (await pintar()).arrayBuffer())
  // 20,000 × 20,000, where a PNG tells its size.
  new DataView(umaCor.buffer).setBigUint64(16, 0x4e2000004e20n)
  await abrir([{ kind: 'image', media: { id: 'foto', name: 'cor.png' } }], {
    mediaBlob: async () => new Blob([umaCor]),
  })
  await expect.element(page.getByTitle('Baixar anexo')).toBeVisible()
  expect(page.getByRole('img', { name: 'cor.png' }).query()).toBeNull()
})

test('a pasted text that is too long is kept whole, and not sent until it fits', async () => {
  const { api } = await abrir([])
  await caixa.fill('a'.repeat(4001))
  await expect.element(page.getByText(/^A mensagem tem até 4000 caracteres/)).toBeVisible()
  await userEvent.keyboard('{Enter}')
  await expect.element(caixa).toHaveValue('a'.repeat(4001))
  await userEvent.keyboard('{Backspace}{Enter}')
  expect(api.sendMessage.mock.lastCall?.[1]).toHaveLength(4000)
})

test('a message of an unknown kind is a row like any other, and the search finds it', async () => {
  await abrir([{ kind: 'constructor', text: '<img src=x> Enquete' }, { kind: 'entrada' }, {}])
  await expect.poll(linhas).toBe(3)
  await page.getByRole('searchbox').fill(' enq ')
  await expect.poll(linhas).toBe(1)
  await expect.element(page.getByText('<img src=x> Enquete')).toBeVisible()
})

test('a locked conversation shows why, and offers no way to write', async () => {
  const travado = { texto: 'Vocês não são amigos.', acao: 'Pedido enviado' }
  await abrir(varias(1), {}, { privateChat: true, travado })
  await expect.element(botao('Pedido enviado')).toBeDisabled()
  await page.getByText('fala 0').hover()
  await expect.element(botao('Opções da mensagem')).toBeInTheDocument()
  expect([caixa.query(), botao('Responder').query()]).toEqual([null, null])
})

test('a press on the message box closes the open popover', async () => {
  await abrir([])
  await botao('Emojis').click()
  await expect.element(botao('Emojis')).toHaveAttribute('aria-expanded', 'true')
  await caixa.click()
  await expect.element(botao('Emojis')).toHaveAttribute('aria-expanded', 'false')
})

test('more GIFs never repeat one, and a failed send keeps the choice', async () => {
  const gif = (id: string): Gif => ({
    provider: 'giphy',
    id,
    name: id,
    url: 'data:,',
    previewUrl: '',
    sourceUrl: '',
    credit: '',
    w: 1,
    h: 1,
  })
  await abrir([], {
    searchGifs: async (_, { offset } = {}) => ({
      results: [...(offset ? 'bc' : 'ab')].map(gif),
      source: 'GIPHY',
      next: offset ? null : 2,
    }),
    sendGif: () => Promise.reject(new Error('Não consegui enviar esse GIF.')),
  })
  await botao('Buscar GIFs').click()
  await botao('Carregar mais').click()
  await expect.poll(() => page.getByRole('button', { name: /^Prévia/ }).elements().length).toBe(3)
  await botao('Prévia: c').click()
  await botao('Enviar GIF').click()
  await expect.element(page.getByText('Não consegui enviar esse GIF.')).toBeVisible()
  await expect.element(botao('Enviar GIF')).toBeEnabled()
})
