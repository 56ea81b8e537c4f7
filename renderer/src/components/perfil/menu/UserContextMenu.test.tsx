import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Api } from '../../../lib/api/index.ts'
import { useFaixas } from '../../../lib/navegacao/useFaixas.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import { type Cena, noServidor } from '../../../teste/servidor.ts'
import { mostrar } from '../../../teste/tela.tsx'
import { CamadasFlutuantes } from '../../RoomView/CamadasFlutuantes.tsx'

const users = ['ana', 'bia'].map((name) => ({ name, nome: name, online: true }))
const menu = page.getByRole('dialog')
const botao = (name: string) => menu.getByRole('button', { name, exact: true })

async function abrir(conta: string, cena: Cena = {}, api: Partial<Api> = {}) {
  const { escopo } = await noServidor({ users, permissions: ['members.kick', 'members.ban'], ...cena }, api)
  await mostrar(escopo, <CamadasFlutuantes />)
  escopo.ler(useNavegacao).abrirUsuario('menu', conta, 50, 50)
  await expect.element(menu).toHaveStyle({ opacity: '1' })
  return escopo
}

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

test('a ban takes two clicks in a row, and its refusal is told', async () => {
  const banirDoServidor = vi.fn().mockRejectedValue(new Error('Seu cargo não permite isso.'))
  const escopo = await abrir('bia', {}, { banirDoServidor })
  await botao('Expulsar do servidor').click()
  await botao('Banir do servidor').click()
  await expect.element(botao('Expulsar do servidor')).toBeVisible()
  expect(banirDoServidor).not.toHaveBeenCalled()
  await botao('Confirmar: banir?').click()
  expect(banirDoServidor).toHaveBeenCalledExactlyOnceWith('clube', 'bia')
  await expect.poll(() => escopo.ler(useFaixas).voiceNotice).toBe('Seu cargo não permite isso.')
  await expect.element(menu).not.toBeInTheDocument()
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
