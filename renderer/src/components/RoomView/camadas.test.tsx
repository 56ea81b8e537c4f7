import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { CINEMA } from '#comum/tipos/tv.ts'
import '../../estilos/index.css'
import { createScreenSubscriptions } from '../../lib/chamada/assinaturas/screenSubscriptions.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { focaveis } from '../../lib/pagina/foco.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { salaDeTeste } from '../../teste/sala.ts'
import { noServidor } from '../../teste/servidor.ts'
import { mostrar, redimensionar } from '../../teste/tela.tsx'
import { CamadasFlutuantes } from './CamadasFlutuantes.tsx'
import { Colunas } from './Colunas.tsx'

const users = ['ana', 'bia'].map((name) => ({ name, nome: name, online: true }))
const channels = (['text', 'voice'] as const).map((kind, position) => ({ id: kind, kind, name: kind, position }))
const botao = (name: string | RegExp) => page.getByRole('button', { name }).first()

/** What shows that each is open. */
const SINAIS = {
  ladrilho: '.ladrilho:is([data-lugar="foco"], [data-lugar="cinema"])',
  cinema: '.chamada-quadro[role="dialog"]',
  emojis: '.composer-emojis',
  gaveta: '.room-veu',
  ajustes: '.cfg',
  tv: '.tv[data-forma="cheia"]',
  menu: '.ucm',
  cartao: '.uc-popup',
  dialogo: '.modal',
  presenca: '.presenca-menu',
}
type Nome = keyof typeof SINAIS

const abertas = () => Object.keys(SINAIS).filter((nome) => document.querySelector(SINAIS[nome as Nome]))

/** Ana in a call of the server, where Bia has her camera on. */
async function naChamada() {
  await redimensionar(1200, 780)
  const { escopo } = await noServidor({ users, channels })
  const { room, chegar } = salaDeTeste()
  chegar('bia').publicar('camera')
  const chamada = { room, channel: 'voice', servidorDaChamada: 'clube' }
  escopo.store(useChamada).setState({ ...chamada, screenSubscriptions: createScreenSubscriptions(room) })
  await mostrar(
    escopo,
    <>
      <Colunas />
      <CamadasFlutuantes />
    </>,
  )
  const { abrirTexto, abrirUsuario, abrirAjustes, mudar } = escopo.ler(useNavegacao)
  abrirTexto('text')
  await expect.element(botao('Destacar: bia')).toBeVisible()

  const abrir: Record<Nome, () => unknown> = {
    ladrilho: () => botao('Destacar: bia').click(),
    cinema: () => userEvent.keyboard('f'),
    emojis: () => botao('Emojis').click(),
    gaveta: async () => {
      await page.viewport(900, 780)
      // The members go away with the window's width, a moment after it.
      await expect.poll(() => escopo.ler(useNavegacao).showMembers).toBe(false)
      mudar({ showMembers: true })
    },
    ajustes: () => abrirAjustes('about'),
    async tv() {
      escopo.store(useChamada).setState({ tvRoom: CINEMA, murelToken: 'senha' })
      await expect.element(page.getByRole('region', { name: 'Sala de Cinema' })).toBeInTheDocument()
      await userEvent.keyboard('f')
    },
    menu: () => abrirUsuario('menu', 'bia', 300, 300),
    cartao: () => abrirUsuario('card', 'bia', 300, 300),
    dialogo: () => mudar({ rolesOpen: true }),
    presenca: () => botao(/Ana/).click(),
  }
  return abrir
}

test.each<[Nome[], Nome]>([
  [['ladrilho'], 'ladrilho'],
  [['ladrilho', 'cinema'], 'cinema'],
  [['ladrilho', 'cinema', 'menu'], 'menu'],
  [['ladrilho', 'cinema', 'cartao'], 'cartao'],
  [['ladrilho', 'emojis'], 'emojis'],
  [['ladrilho', 'presenca'], 'presenca'],
  [['ladrilho', 'gaveta'], 'gaveta'],
  [['gaveta', 'cartao'], 'cartao'],
  [['ladrilho', 'ajustes'], 'ajustes'],
  // The settings hide the whole main screen, whatever its height.
  [['ladrilho', 'cinema', 'ajustes'], 'ajustes'],
  [['ajustes', 'dialogo'], 'dialogo'],
  [['ajustes', 'tv'], 'tv'],
  // What opens last may lie below.
  [['tv', 'ajustes'], 'tv'],
  [['dialogo', 'gaveta'], 'dialogo'],
])('with %j opened in this order, one Escape closes %s alone', async (emOrdem, deCima) => {
  const abrir = await naChamada()
  for (const nome of emOrdem) {
    await abrir[nome]()
    await expect.poll(abertas).toContain(nome)
  }
  await userEvent.keyboard('{Escape}')
  await expect.poll(abertas).not.toContain(deCima)
  expect(abertas().toSorted()).toEqual(emOrdem.filter((nome) => nome !== deCima).toSorted())
})

test.each<Nome>(['menu', 'cartao', 'dialogo', 'presenca', 'gaveta', 'ajustes'])(
  'under %s the key F enlarges nothing',
  async (nome) => {
    const abrir = await naChamada()
    await abrir[nome]()
    await expect.poll(abertas).toEqual([nome])
    await userEvent.keyboard('f')
    await userEvent.keyboard('{Escape}')
    await expect.poll(abertas).toEqual([])
    await abrir.cinema()
    await expect.poll(abertas).toContain('cinema')
  },
)

test("settings that a film covers are out of the Tab key's reach", async () => {
  const abrir = await naChamada()
  const alcance = () => [...document.querySelectorAll<HTMLElement>('.cfg')].map((ela) => focaveis(ela).length > 0)
  await abrir.ajustes()
  await expect.poll(alcance).toEqual([true])
  await abrir.tv()
  await expect.poll(alcance).toEqual([false])
})
