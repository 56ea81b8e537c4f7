import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { useRascunhos } from '../../../lib/chat/useRascunhos.ts'
import { informarOrcamento } from '../../../lib/fx/orcamento.ts'
import { EFEITOS } from '../../../lib/fx/presets/index.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useEdicao } from '../../../lib/perfil/useEdicao.ts'
import type { ConfiguracaoDaPagina } from '../../../lib/preferencias/carga.ts'
import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { useMembros } from '../../../lib/presenca/useMembros.ts'
import { servicoDeSelos } from '../../../teste/selos.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import '../../../estilos/index.css'
import Settings from '../Settings.tsx'

const botao = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const radio = (name: string | RegExp) => page.getByRole('radio', { name, exact: true })
const config = useConfig.getState

async function abrir(inicial: ConfiguracaoDaPagina = {}, opcoes?: object) {
  const escopo = escopoDeTeste(servicoDeSelos(opcoes).api, inicial)
  escopo.ler(useNavegacao).abrirAjustes()
  await mostrar(escopo, <Settings />)
  await expect.element(botao('Ranks em destaque')).toBeInTheDocument()
  return escopo
}

beforeEach(async () => {
  // As while somebody types: only the tiles in view are drawn.
  document.documentElement.toggleAttribute('data-quieto', true)
  // As during a share: without a graphics card, the preview's shaders would take up most of a test's time.
  informarOrcamento({ transmitindo: true })
  await page.viewport(1200, 780)
})

test('texts are kept as typed, reach the card, and no paste or emoji is cut in the middle of one', async () => {
  const { ler } = await abrir()
  await userEvent.type(page.getByLabelText('Sobre você'), ' oi ')
  expect(config().bio).toBe(' oi ')
  await expect.poll(() => document.querySelector('.cartao-perfil .uc-bio')?.textContent).toBe(' oi ')
  expect(ler(useEdicao).chaveEfeito).toBe(0)

  await page.getByLabelText('Sobre você').fill(`${'a'.repeat(26)}👨‍👩‍👧`)
  await userEvent.keyboard('{Control>}a{/Control}')
  await userEvent.copy()
  await page.getByLabelText('Apelido').click()
  await userEvent.paste()
  await expect.element(page.getByText('26/32')).toBeVisible()
  expect(config().apelido).toBe('a'.repeat(26))

  // In one piece, as the system's emoji panel writes it.
  await page.getByLabelText('Apelido').fill(`${'b'.repeat(26)}👨‍👩‍👧`)
  expect(config().apelido).toBe('b'.repeat(26))
})

test('until the badges are there, the card shows those that others see', async () => {
  const escopo = escopoDeTeste({ selos: () => new Promise(() => {}) })
  const eu: Membro = { name: escopo.api.name, me: true, online: true, voice: null, sharing: false, exibicao: 'Ana' }
  escopo.store(useMembros).setState({
    porConta: new Map([[eu.name, { ...eu, selos: [{ tipo: 'rating', valor: 14_320 }] }]]),
  })
  escopo.ler(useNavegacao).abrirAjustes()
  await mostrar(escopo, <Settings />)
  await expect.element(page.getByText('CS Rating')).toBeInTheDocument()
})

test('a name style is built field by field, by mouse or arrows, and remembers the own colours', async () => {
  await abrir({ nomeEstilo: { fonte: 'nenhuma', paleta: 'personalizada', cores: ['#ffffff'] } })
  await expect.element(radio('Cor padrão')).toBeChecked()
  await expect.element(botao('Voltar ao nome comum')).not.toBeInTheDocument()

  await radio('Padrão').click()
  await userEvent.keyboard('{ArrowRight}')
  await radio(/^Sangrando/).click()
  await radio('Suas cores').click()
  await page.getByLabelText('Cor do fim').fill('#00ff00')
  await radio('Sangue').click()
  expect(config().nomeEstilo).toEqual({ fonte: 'catedral', paleta: 'sangue', efeito: 'sangrando' })
  await expect.element(botao('Vampiro')).toHaveAttribute('aria-pressed', 'true')

  await botao('Voltar ao nome comum').click()
  expect(config().nomeEstilo).toEqual({})
  await radio('Suas cores').click()
  expect(config().nomeEstilo).toEqual({ paleta: 'personalizada', cores: ['#ffd36b', '#00ff00'] })
})

test('an unknown effect marks no tile, and the staff’s effect is not offered to others', async () => {
  await abrir({ efeito: 'sumiu' })
  const grade = page.getByRole('group', { name: 'Efeito do perfil' })
  await expect
    .poll(() => grade.getByRole('button').elements())
    .toHaveLength(1 + EFEITOS.filter(({ soAdmin }) => !soAdmin).length)
  expect(grade.getByRole('button', { pressed: true }).elements()).toEqual([])
})

test('the effects are a shelf that opens at the chosen one, and the highlights come right below', async () => {
  await abrir({ efeito: 'purple-hellfire' })
  const escolhido = page.getByRole('group', { name: 'Efeito do perfil' }).getByRole('button', { pressed: true })
  await expect.element(escolhido).toBeInTheDocument()
  page.getByRole('heading', { name: 'Efeito do perfil' }).element().scrollIntoView()
  await expect.element(escolhido).toBeInViewport({ ratio: 0.9 })
  await expect.element(page.getByRole('heading', { name: 'Destaques', exact: true }).last()).toBeInViewport()
  await botao('Efeitos anteriores').click()
  await expect.element(escolhido).not.toBeInViewport()
  await page.getByRole('group', { name: 'Efeito do perfil' }).getByText('Nenhum').click()
  await expect.element(botao('Efeitos anteriores')).not.toBeInTheDocument()
})

test('an effect’s options keep only what differs, and each change plays it again', async () => {
  const { ler } = await abrir({ efeito: 'inferno', efeitoOpcoes: { intensidade: 'demais', fase: 99 } })
  await expect.element(radio('Normal')).toBeChecked()
  await radio('Suave').click()
  await page.getByLabelText('Reagir quando você fala').click()
  expect(config().efeitoOpcoes).toEqual({ intensidade: 'suave', voz: false })
  await page.getByRole('group', { name: 'Efeito do perfil' }).getByRole('button', { pressed: true }).click()
  expect([config().efeito, ler(useEdicao).chaveEfeito]).toEqual(['purple-hellfire', 3])
})

test('a switch says what it lacks, and Escape closes its list alone', async () => {
  const { ler } = await abrir({}, { gc: { apelido: 'ana' }, lol: { tier: 'LENDA', fila: 'flex' } })
  await botao('Conquistas em destaque').click()
  for (const id of 'ABC') await botao(new RegExp(`^Conquista ${id}`)).click()
  await expect.element(botao(/^Conquista D .* já tem 3 em destaque$/)).toBeDisabled()
  await userEvent.keyboard('{Escape}')
  await expect.element(botao('Conquistas em destaque')).toHaveFocus()
  await expect.element(botao('Conquistas em destaque')).toHaveAttribute('aria-expanded', 'false')
  expect(ler(useNavegacao).settingsOpen).toBe(true)

  await botao('Ranks em destaque').click()
  await expect.element(botao('Elo do League of Legends Flex')).toBeEnabled()
  await expect.element(botao(/sem nível nesta temporada/)).toBeDisabled()
})

test('signing out asks first while a text is half written', async () => {
  const { ler } = await abrir()
  ler(useRascunhos).mudar('geral', { texto: 'Amanhã eu' })
  await botao(/Sair da conta/).click()
  await expect.element(page.getByRole('alertdialog', { name: 'Sair da conta?' })).toBeVisible()
  await botao('Voltar').click()
  expect(config().account).toBeTruthy()
  await botao(/Sair da conta/).click()
  await botao('Sair').click()
  await expect.poll(() => config().account).toBeNull()
})
