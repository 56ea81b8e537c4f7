import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Api } from '../../../lib/api/index.ts'
import { useModeracao } from '../../../lib/moderacao.ts'
import { retirarAvisoVencido, useFaixas } from '../../../lib/navegacao/useFaixas.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { barrarCliqueDuplo } from '../../../lib/pagina/cliqueDuplo.ts'
import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import { useMembrosDoServidor } from '../../../lib/presenca/useMembrosDoServidor.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { salaDeTeste } from '../../../teste/sala.ts'
import { type Cena, noServidor } from '../../../teste/servidor.ts'
import { mostrar } from '../../../teste/tela.tsx'
import { CamadasFlutuantes } from '../../RoomView/CamadasFlutuantes.tsx'
import { useCliquesDePessoa } from '../popup/useCliquesDePessoa.ts'

const users = ['ana', 'bia'].map((name) => ({ name, nome: name, online: true }))
barrarCliqueDuplo()

const Bia = () => (
  <button type="button" {...useCliquesDePessoa('bia')}>
    Bia
  </button>
)

const menu = page.getByRole('dialog')
const botao = (name: string) => menu.getByRole('button', { name, exact: true })

async function abrirCena(conta: string, cena: Cena = {}, api: Partial<Api> = {}) {
  const aberta = await noServidor({ users, permissions: ['members.kick', 'members.ban'], ...cena }, api)
  const { escopo } = aberta
  await mostrar(escopo, <CamadasFlutuantes />)
  escopo.ler(useNavegacao).abrirUsuario('menu', conta, 50, 50)
  await expect.element(menu).toHaveStyle({ opacity: '1' })
  return aberta
}
const abrir = async (...cena: Parameters<typeof abrirCena>) => (await abrirCena(...cena)).escopo

test.each<[string, string, Cena, string[]]>([
  ['a member', 'bia', {}, ['Expulsar do servidor', 'Banir do servidor']],
  ['somebody who is no member', 'bia', { membros: ['ana'] }, ['Banir do servidor']],
  ['a member, without the right to ban', 'bia', { permissions: ['members.kick'] }, ['Expulsar do servidor']],
  ['the owner', 'bia', { servidor: { donoId: 'bia' } }, []],
  ['anybody in the official server', 'bia', { servidor: { oficial: true } }, []],
  ['oneself', 'ana', {}, []],
])('what may be done to %s', async (_, conta, cena, oferecido) => {
  await abrir(conta, cena)
  const itens = menu.getByRole('button', { name: /do servidor/ }).elements()
  expect(itens.map(({ textContent }) => textContent)).toEqual(oferecido)
  expect(menu.getByRole('slider').all()).toHaveLength(conta === 'ana' ? 0 : 1)
})

test('a double click on somebody opens their card, and leaves it open', async () => {
  const { escopo } = await noServidor({ users })
  await mostrar(
    escopo,
    <>
      <Bia />
      <CamadasFlutuantes />
    </>,
  )
  await page.getByRole('button', { name: 'Bia' }).dblClick({ delay: 100 })
  expect(escopo.ler(useNavegacao).popup).toMatchObject({ tipo: 'card', nome: 'bia' })
})

test('an Enter that is held turns a switch once', async () => {
  await abrir('bia')
  const chave = menu.getByRole('switch', { name: 'Silenciar', exact: true })
  chave.element().focus()
  await userEvent.keyboard('{Enter>4/}')
  await expect.element(chave).toBeChecked()
})

test('a ban takes two clicks in a row, and its refusal is told', async () => {
  const banirDoServidor = vi.fn().mockRejectedValue(new Error('Seu cargo não permite isso.'))
  const escopo = await abrir('bia', {}, { banirDoServidor })
  await botao('Expulsar do servidor').click()
  await botao('Banir do servidor').dblClick()
  await expect.element(botao('Expulsar do servidor')).toBeVisible()
  expect(banirDoServidor).not.toHaveBeenCalled()
  await botao('Confirmar: banir?').click()
  expect(banirDoServidor).toHaveBeenCalledExactlyOnceWith('clube', 'bia')
  await expect.poll(() => escopo.ler(useFaixas).voiceNotice).toBe('Seu cargo não permite isso.')
  await expect.element(menu).not.toBeInTheDocument()
})

test.each<[string, 'Expulsar' | 'Banir', (aberta: Awaited<ReturnType<typeof noServidor>>) => unknown]>([
  ['the expelled person is back', 'Expulsar', ({ mudar }) => mudar({ membros: ['ana', 'bia'] })],
  ['the banned person is back', 'Banir', ({ mudar }) => mudar({ membros: ['ana', 'bia'] })],
  ['the ban is lifted', 'Banir', ({ escopo }) => escopo.ler(useModeracao).desbanir('clube', 'bia')],
  ['another server is open', 'Banir', ({ escopo }) => escopo.ler(useNavegacao).abrirServidor('outro')],
])('the notice stays until %s', async (_, acao, desmentir) => {
  const feito = async () => ({})
  const aberta = await abrirCena('bia', {}, { expulsarDoServidor: feito, banirDoServidor: feito, desbanir: feito })
  const { escopo, mudar } = aberta
  retirarAvisoVencido(escopo)
  await botao(`${acao} do servidor`).click()
  await botao(`Confirmar: ${acao.toLowerCase()}?`).click()
  const aviso = () => escopo.ler(useFaixas).voiceNotice
  await expect.poll(aviso).toMatch(/^(Expulsão|Ban) feit/)
  mudar({ membros: ['ana'] })
  await expect.poll(() => escopo.ler(useMembrosDoServidor).membrosDoServidor?.membros).toEqual(['ana'])
  expect(aviso()).not.toBe('')
  await desmentir(aberta)
  await expect.poll(aviso).toBe('')
})

test.each<[string, string | null, string]>([
  ['in no room', null, 'Só dá quando a pessoa está no canal'],
  ['in a room that the user isn’t in', 'resenha', 'Entre na sala para fazer isso'],
])('why somebody %s can’t be silenced for all', async (_, voice, motivo) => {
  const presentes = [{ name: 'bia', nome: 'bia', online: true, voice }]
  await abrir('bia', { users: presentes, permissions: ['voice.moderate'] })
  await expect.element(menu.getByTitle(motivo).first()).toHaveTextContent('Silenciar voz no servidor')
})

test('somebody whose microphone only waits for its key can be silenced, once', async () => {
  const { room, chegar } = salaDeTeste()
  chegar('bia').publicar('microphone').mutar(true)
  const moderate = vi.fn().mockRejectedValueOnce(new Error('Sem conexão.')).mockResolvedValue({})
  const escopo = await abrir('bia', { permissions: ['voice.moderate'] }, { moderate })
  escopo.store(useChamada).setState({ room, channel: 'resenha' })
  const silenciar = menu.getByRole('switch', { name: 'Silenciar voz no servidor' })
  await silenciar.click()
  await expect.poll(() => escopo.ler(useFaixas).error).toBe('Sem conexão.')
  await silenciar.click()
  await expect.element(silenciar).toHaveAttribute('aria-disabled', 'true')
  expect(moderate.mock.calls.map(([conta, tipo, mudo]) => [conta, tipo, mudo])).toEqual([
    ['bia', 'voice', true],
    ['bia', 'voice', true],
  ])
})

test('the keyboard reaches every setting, and Escape closes', async () => {
  await abrir('bia')
  menu.getByRole('slider').element().focus()
  await userEvent.keyboard('{ArrowRight}{ArrowRight}')
  expect(useConfig.getState().volumes).toEqual({ bia: 110 })
  await userEvent.keyboard('{ArrowDown}{ArrowDown}{Tab}{Tab}{Enter}')
  expect(useConfig.getState().volumes).toEqual({ bia: 0 })
  await userEvent.keyboard(' {ArrowDown} {ArrowDown} ')
  expect(useConfig.getState()).toMatchObject({ userPrefs: { bia: { sfx: false, video: false } } })
  expect(useConfig.getState().volumes).toEqual({})
  await userEvent.keyboard('{Escape}')
  await expect.element(menu).not.toBeInTheDocument()
})

test('it ends 10 px inside the window at every corner', async () => {
  const escopo = await abrir('bia')
  const folga = () => {
    const { left, top, right, bottom } = menu.element().getBoundingClientRect()
    return Math.round(Math.min(left, top, innerWidth - right, innerHeight - bottom))
  }
  for (const x of [0, innerWidth]) {
    for (const y of [0, innerHeight]) {
      escopo.ler(useNavegacao).abrirUsuario('menu', 'bia', x, y)
      await new Promise(requestAnimationFrame)
      await expect.poll(folga).toBe(10)
    }
  }
})
