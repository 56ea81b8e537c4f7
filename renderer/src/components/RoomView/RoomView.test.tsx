import { expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import '../../estilos/index.css'
import type { Canal } from '#comum/tipos/servidores.ts'
import type { Api } from '../../lib/api/index.ts'
import { createScreenSubscriptions } from '../../lib/chamada/assinaturas/screenSubscriptions.ts'
import { useRascunhos } from '../../lib/chat/useRascunhos.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { barrarCliqueDuplo } from '../../lib/pagina/cliqueDuplo.ts'
import { deixarEscrever } from '../../lib/pagina/escrever.ts'
import { useMembros } from '../../lib/presenca/useMembros.ts'
import { useOuvirJunto } from '../../lib/presenca/useOuvirJunto.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { acompanharServidores } from '../../lib/servidores/acompanhar.ts'
import { comChat } from '../../teste/chat.ts'
import { mostrarColunas } from '../../teste/colunas.tsx'
import { salaDeTeste } from '../../teste/sala.ts'
import { noServidor } from '../../teste/servidor.ts'
import { mostrar, redimensionar } from '../../teste/tela.tsx'
import { CamadasFlutuantes } from './CamadasFlutuantes.tsx'
import { OuvindoJunto } from './OuvindoJunto.tsx'

barrarCliqueDuplo()
deixarEscrever()

const larguras = () =>
  ['.trilho', '.canais', '.room-membros'].map((coluna) => document.querySelector<HTMLElement>(coluna)?.offsetWidth ?? 0)

async function abrir(largura: number, altura = 600, api: Partial<Api> = {}) {
  await redimensionar(largura, altura)
  const { escopo } = await noServidor({}, api)
  await mostrarColunas(escopo)
  return escopo.ler(useNavegacao)
}

test.each([
  [1401, [92, 300, 248]],
  [1400, [84, 268, 232]],
  [1200, [68, 226, 216]],
  [980, [62, 208, 0]],
  [760, [58, 0, 0]],
])('the columns of a window %i px wide', async (largura, colunas) => {
  await abrir(largura)
  expect(larguras()).toEqual(colunas)
})

test('in the narrowest window the members and the conversation list are drawers, which their backdrops close', async () => {
  const { mudar, abrirPrivado } = await abrir(720)
  mudar({ showMembers: true })
  await expect.poll(larguras).toEqual([58, 0, 262])
  await page.getByRole('button', { name: 'Fechar lista de membros' }).click({ position: { x: 5, y: 5 } })
  abrirPrivado()
  await expect.poll(larguras).toEqual([58, 300, 0])
  await page.getByRole('button', { name: 'Fechar lista de conversas' }).click({ position: { x: 500, y: 5 } })
  await expect.poll(larguras).toEqual([58, 0, 0])
})

test('without the channel column a call keeps its panel below the centre, where no stage is in view', async () => {
  await redimensionar(720, 488)
  const { escopo } = await noServidor({ channels: [{ id: 'voz', kind: 'voice', name: 'Resenha' }] })
  const { room } = salaDeTeste()
  const chamada = { room, channel: 'voz', servidorDaChamada: 'clube' }
  escopo.store(useChamada).setState({ ...chamada, screenSubscriptions: createScreenSubscriptions(room) })
  await mostrarColunas(escopo)
  const sair = page.getByRole('button', { name: 'Sair do canal' })
  const microfone = page.getByRole('button', { name: /^(Mutar|Desmutar)( \(|$)/ })
  await expect.element(page.getByRole('toolbar', { name: 'Controles da chamada' })).toBeVisible()
  await expect.element(sair).not.toBeInTheDocument()

  const { abrirAmigos, abrirPrivado } = escopo.ler(useNavegacao)
  abrirAmigos()
  await expect.element(sair).toBeVisible()
  const { bottom = 0 } = document.querySelector('.room-centro')?.getBoundingClientRect() ?? {}
  expect(sair.element().getBoundingClientRect().top).toBeGreaterThan(bottom)
  const antes = escopo.ler(useChamada).micOn
  await microfone.click()
  expect(escopo.ler(useChamada).micOn).toBe(!antes)
  // However quickly, what is pressed last holds.
  await microfone.dblClick()
  expect(escopo.ler(useChamada).micOn).toBe(!antes)
  // The drawer brings the whole column back, with a microphone of its own.
  abrirPrivado()
  await expect.element(page.getByRole('button', { name: 'Configurações' }).last()).toBeVisible()
  expect(microfone.elements()).toHaveLength(1)
})

test('whoever picks a room from the list writes there at once', async () => {
  await redimensionar(1200, 780)
  const { escopo, api } = await comChat()
  escopo.ler(useRascunhos).mudar('jogos', { texto: 'rascunho' })
  await mostrarColunas(escopo)
  const linha = (name: string) =>
    page.getByRole('navigation', { name: 'Canais do servidor' }).getByRole('button', { name, exact: true })
  const caixa = (nome: string) => expect.element(page.getByRole('textbox', { name: `Mensagem em ${nome}` }))
  await linha('jogos').click()
  await caixa('jogos').toHaveFocus()
  // Also when it is open already, and after a double click.
  await linha('jogos').dblClick()
  await caixa('jogos').toHaveFocus()
  await linha('geral').click()
  await userEvent.keyboard('oi')
  await caixa('geral').toHaveValue('oi')

  linha('geral').element().focus()
  await userEvent.keyboard('{ArrowDown}')
  await expect.element(linha('jogos')).toHaveFocus()
  // Held down, the key that opened the room sends nothing that was written there.
  await userEvent.keyboard('{Enter>2/}')
  await caixa('jogos').toHaveFocus()
  await caixa('jogos').toHaveValue('rascunho')
  expect(api.sendMessage).not.toHaveBeenCalled()

  escopo.ler(useNavegacao).abrirTexto('geral')
  await caixa('geral').toBeVisible()
  await caixa('geral').not.toHaveFocus()
})

test('whoever presses the microphone while they write goes on writing; from a button it takes the keyboard', async () => {
  await redimensionar(1200, 780)
  const { escopo } = await comChat()
  await mostrarColunas(escopo)
  const { micOn } = escopo.ler(useChamada)
  escopo.ler(useNavegacao).abrirTexto('geral')
  const caixa = page.getByRole('textbox', { name: 'Mensagem em geral' })
  await caixa.fill('já')
  const microfone = page.getByRole('button', { name: /^(Mutar|Desmutar)( \(|$)/ })
  await microfone.click()
  await userEvent.keyboard(' volto')
  await expect.element(caixa).toHaveValue('já volto')
  expect(escopo.ler(useChamada).micOn).toBe(!micOn)
  page.getByRole('button', { name: 'Loja' }).element().focus()
  await microfone.click()
  await expect.element(microfone).toHaveFocus()
})

test('whoever writes goes on writing after a look at somebody', async () => {
  await redimensionar(1200, 780)
  const { escopo } = await comChat()
  await mostrarColunas(escopo, <CamadasFlutuantes />)
  escopo.ler(useNavegacao).abrirTexto('geral')
  const caixa = page.getByRole('textbox', { name: 'Mensagem em geral' })
  await caixa.fill('a Bia')
  await page.getByRole('complementary', { name: 'Membros' }).getByTitle('Bia').click()
  await expect.element(page.getByRole('dialog')).toBeVisible()
  await userEvent.keyboard('{Escape} já vem')
  await expect.element(caixa).toHaveValue('a Bia já vem')
})

test.each(['Sair da chamada', 'Sair do canal'])('whoever presses "%s" says goodbye in the chat', async (sair) => {
  await redimensionar(1200, 780)
  const channels: Canal[] = [
    { id: 'geral', kind: 'text', name: 'geral' },
    { id: 'voz', kind: 'voice', name: 'Resenha' },
  ]
  const { escopo } = await comChat({ channelCatalog: async () => ({ channels, permissions: [] }) })
  const { room } = salaDeTeste()
  const chamada = { room, channel: 'voz', servidorDaChamada: 'clube' }
  escopo.store(useChamada).setState({ ...chamada, screenSubscriptions: createScreenSubscriptions(room) })
  await mostrarColunas(escopo)
  escopo.ler(useNavegacao).abrirTexto('geral')
  await page.getByRole('button', { name: sair }).click()
  await userEvent.keyboard('valeu, gente')
  await expect.element(page.getByRole('textbox', { name: 'Mensagem em geral' })).toHaveValue('valeu, gente')
})

test.each([
  ['takes the keyboard when it comes', undefined],
  ['leaves it to whoever has gone on', 'Clube'],
])('the message box of a server that was picked for the first time %s', async (_, depois) => {
  await redimensionar(1200, 780)
  const canais = Promise.withResolvers<void>()
  const servidores = ['Clube', 'Novo'].map((nome) => ({ id: nome.toLowerCase(), nome, oficial: false, souDono: false }))
  const { escopo } = await comChat({
    servidores: async () => ({ servidores, equipe: false }),
    async channelCatalog(servidor) {
      if (servidor === 'novo') await canais.promise
      return { channels: [{ id: `${servidor}-papo`, name: 'papo', kind: 'text', protected: false }], permissions: [] }
    },
  })
  await mostrarColunas(escopo)
  acompanharServidores(escopo)
  escopo.ler(useNavegacao).abrirServidor('clube')
  await page.getByRole('button', { name: 'Servidor Novo' }).click()
  const membros = page.getByRole('button', { name: /Mensagens diretas/ })
  if (depois) membros.element().focus()
  canais.resolve()
  const caixa = expect.element(page.getByRole('textbox', { name: 'Mensagem em papo' }))
  await caixa.toBeVisible()
  await (depois ? caixa.not : caixa).toHaveFocus()
})

test.each([
  ['takes the keyboard', ''],
  ['leaves the rest of a new search alone', 'jogos'],
])('the message box of a server that was joined from the public list %s', async (_, procura) => {
  await redimensionar(1200, 780)
  const entrou = Promise.withResolvers<void>()
  const novo = { id: 'novo', nome: 'Novo', oficial: false, souDono: false }
  const meus = [{ ...novo, id: 'clube', nome: 'Clube' }]
  const { escopo } = await comChat({
    servidores: async () => ({ servidores: [...meus], equipe: false }),
    descobrir: async () => ({ servidores: [novo], cursor: '' }),
    async entrarDescobrir() {
      await entrou.promise
      meus.push(novo)
      return {}
    },
  })
  await mostrarColunas(escopo)
  acompanharServidores(escopo)
  escopo.ler(useNavegacao).abrirTela('descobrir')
  await page.getByRole('button', { name: 'Entrar' }).click()
  if (procura) await page.getByRole('searchbox').fill(procura)
  entrou.resolve()
  const caixa = expect.element(page.getByRole('textbox', { name: 'Mensagem em geral' }))
  await caixa.toBeVisible()
  await (procura ? caixa.not : caixa).toHaveFocus()
})

test.each([
  ['joins a server', 'Adicionar um servidor', 'Convite', 'Entrar no servidor'],
  ['makes a channel', 'Criar canal de texto', 'Nome do canal', 'Criar canal'],
])('whoever %s writes there at once', async (_, abrir, campo, confirmar) => {
  await redimensionar(1200, 780)
  const novo = { id: 'novo', nome: 'Novo', oficial: false, souDono: false }
  const meus = [{ ...novo, id: 'clube', nome: 'Clube' }]
  const channels: Canal[] = [{ id: 'geral', name: 'geral', kind: 'text', protected: false }]
  const { escopo } = await comChat({
    servidores: async () => ({ servidores: [...meus], equipe: false }),
    previaConvite: async () => ({ servidor: novo, jaMembro: false }),
    async entrarConvite() {
      meus.push(novo)
      return { servidor: novo }
    },
    channelCatalog: async () => ({ channels: [...channels], permissions: ['channels.create_text'] }),
    async createChannel({ name }) {
      const channel: Canal = { id: name, name, kind: 'text', protected: false }
      channels.push(channel)
      return { channel }
    },
  })
  await mostrarColunas(escopo, <CamadasFlutuantes />)
  acompanharServidores(escopo)
  await page.getByRole('button', { name: abrir }).click()
  await page.getByRole('textbox', { name: campo }).fill('meu-cla')
  if (campo === 'Convite') await userEvent.keyboard('{Enter}')
  await page.getByRole('button', { name: confirmar, exact: true }).click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await expect.element(page.getByRole('textbox', { name: /^Mensagem em/ })).toHaveFocus()
})

test('in the smallest window the rail shows several of many servers, the rest by scrolling, and covers none of its buttons', async () => {
  const servidores = Array.from({ length: 12 }, (_, i) => ({
    id: i ? `s${i}` : 'clube',
    nome: `Clube ${i}`,
    oficial: false,
    souDono: false,
  }))
  // 520 px less the window's own title strip.
  await abrir(720, 488, { servidores: async () => ({ servidores, equipe: false }) })
  await expect.element(page.getByRole('button', { name: 'Servidor Clube 11' })).toBeInTheDocument()

  /** Whole, in the window, with nothing over it. */
  const livre = (botao: Element) => {
    const { left, top, right, bottom } = botao.getBoundingClientRect()
    const pontos = [top + 3, bottom - 3].map((y) => document.elementFromPoint((left + right) / 2, y))
    return pontos.every((visto) => botao.contains(visto))
  }
  const botoes = [...document.querySelectorAll('.trilho button')]
  const daLista = botoes.filter((botao) => botao.closest('ul'))
  const fixos = botoes.filter((botao) => !daLista.includes(botao))
  expect(fixos.filter((botao) => !livre(botao)).map((botao) => botao.ariaLabel)).toEqual([])
  expect(daLista.filter(livre).length).toBeGreaterThanOrEqual(3)
  for (const botao of daLista) {
    botao.scrollIntoView({ block: 'nearest' })
    expect(livre(botao), botao.ariaLabel ?? '').toBe(true)
  }
})

test('a dialog that fails to draw leaves the screen under it alone, and can be closed', async () => {
  const registro = vi.spyOn(console, 'error').mockImplementation(() => {})
  onTestFinished(() => registro.mockRestore())
  const { escopo } = await noServidor({}, { bansDoServidor: async () => ({}) as never })
  await mostrarColunas(escopo, <CamadasFlutuantes />)
  escopo.ler(useNavegacao).mudar({ servidorDialog: 'banidos' })
  await expect.element(page.getByText('A janela do servidor teve um problema')).toBeVisible()
  await expect.element(page.getByRole('navigation', { name: 'Servidores' })).toBeVisible()
  await expect.element(page.getByRole('alert').getByRole('button', { name: 'Fechar' })).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
  expect(escopo.ler(useNavegacao).servidorDialog).toBeNull()
})

test('the bar says whose music is followed until that is stopped; somebody offline is not followed', async () => {
  const spotify = {
    name: 'Faixa',
    artist: 'Banda',
    cover: null,
    trackId: 'f1',
    progressMs: 0,
    durationMs: 60_000,
    isPlaying: true,
  }
  const { escopo } = await noServidor(
    { users: [{ name: 'bia', nome: 'Bia', online: true, spotify }] },
    { spotifyToken: () => new Promise(() => {}) },
  )
  await mostrar(escopo, <OuvindoJunto />)
  await expect.poll(() => escopo.ler(useMembros).porConta.has('bia')).toBe(true)
  escopo.ler(useOuvirJunto).iniciar('caio')
  await expect.poll(() => escopo.ler(useOuvirJunto).alvo).toBeNull()
  escopo.ler(useOuvirJunto).iniciar('bia')
  await expect.element(page.getByText('Ouvindo junto com Bia')).toBeVisible()
  await page.getByRole('button', { name: 'Parar' }).click()
  await expect.element(page.getByRole('status')).not.toBeInTheDocument()
})
