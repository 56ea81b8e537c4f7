/*
 * Tests the settings window in a real browser page: focus, version, themes, icons and the
 * background picture. Each test opens it by pressing a button on a small page, then checks what
 * the user sees, what `useConfig` holds and what is written on the root element. The bridge to the
 * system is a mock, so saving a picture or changing the icon only records the call or gives a
 * prepared answer.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
import '../../estilos/index.css'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import type { ConfiguracaoDaPagina } from '../../lib/preferencias/carga.ts'
import { useAparencia } from '../../lib/tema/index.ts'
import { murelApp } from '../../teste/ponte.ts'
import Settings from './Settings.tsx'

/**
 * The chosen theme and background are written here as data attributes and a style property, which
 * the tests read back.
 */
const raiz = document.documentElement

/** A page with a button that opens the settings. */
function Pagina({ aba }: { aba: string }) {
  // Reads the live configuration and applies it on each change, so a choice made in the settings
  // reaches the root element during the test.
  const atual = useConfig()
  const { settingsOpen, abrirAjustes } = useNavegacao()
  useAparencia(atual.tema, atual.fundo)
  return (
    <>
      <button type="button" onClick={() => abrirAjustes(aba)}>
        Abrir
      </button>
      {settingsOpen && <Settings />}
    </>
  )
}

/**
 * Opens by a real press rather than by setting the state, which gives the focus a place to return
 * to on closing.
 */
async function abrir(inicial?: ConfiguracaoDaPagina, aba = 'aparencia') {
  await mostrar(escopoDeTeste({}, inicial), <Pagina aba={aba} />)
  await page.getByRole('button', { name: 'Abrir' }).click()
}
const botao = (name: string | RegExp) => page.getByRole('button', { name })
const fechar = botao('Fechar configurações')

beforeEach(async () => {
  // The mocked bridge is shared by the tests, so calls recorded in one must not count in the next.
  vi.clearAllMocks()
  await page.viewport(1200, 780)
})

test('the focus starts at the close button, goes round inside, and returns to where it was', async () => {
  // "nada" names no tab, and the settings then show the profile.
  await abrir({}, 'nada')
  await expect.element(page.getByRole('heading', { name: 'Seu perfil' })).toBeVisible()
  await expect.element(fechar).toHaveFocus()
  // The close button is the last stop and "Perfil" the first, so Tab wraps forward from one to the
  // other and Shift+Tab wraps back.
  await userEvent.keyboard('{Tab}')
  await expect.element(botao(/^Perfil$/)).toHaveFocus()
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}')
  await expect.element(fechar).toHaveFocus()
  // A press on bare text takes the focus away, not the place in the page.
  await page.getByRole('heading', { name: 'Seu perfil' }).click()
  // Going on from the heading leads past "Perfil"; landing there would mean the round had started
  // over.
  await userEvent.keyboard('{Tab}')
  await expect.element(botao(/^Perfil$/)).not.toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await expect.element(botao('Abrir')).toHaveFocus()
})

test('the version is told once it is known', async () => {
  await abrir({}, 'about')
  // The version is looked for in two places, the line of text and the heading of the tab.
  await expect.element(page.getByText('MUREL v1.4.2')).toBeVisible()
  await expect.element(page.getByRole('heading', { name: 'Murel v1.4.2' })).toBeVisible()
})

test('arrows walk the two modes, and one theme at a time is chosen', async () => {
  await abrir()
  await expect.element(botao(/^Gótico o roxo/)).toHaveAttribute('aria-pressed', 'true')
  await expect.element(page.getByText('Ativo', { exact: true })).not.toBeInTheDocument()
  await page.getByText('Light Mode').click()
  expect(raiz.dataset['tema']).toBe('light')
  // The modes are radio buttons, so an arrow key both moves and chooses: the configuration changes
  // with no further press.
  await userEvent.keyboard('{ArrowRight}')
  await expect.element(page.getByRole('radio', { name: /Dark Mode/ })).toBeChecked()
  expect(useConfig.getState().tema).toBe('dark')

  await botao(/^Papel/).click()
  // "Papel" lies outside the two modes, so choosing it has to clear the radio that was on.
  await expect.element(page.getByRole('radio', { name: /Dark Mode/ })).not.toBeChecked()
  expect(raiz.dataset['tema']).toBe('papel')
})

test('an icon is kept and asked of the system; an unknown one counts as the first', async () => {
  // "rubi" is not among the known icons, so the first one, "Gótico", shows as chosen.
  await abrir({ icone: 'rubi' })
  await expect.element(botao('Gótico')).toHaveAttribute('aria-pressed', 'true')
  await botao('Ouro').click()
  expect(useConfig.getState().icone).toBe('ouro')
  expect(murelApp.aplicarIcone).toHaveBeenCalledWith('ouro')
})

test('an own picture is prepared, kept, darkened and removed', async () => {
  await abrir({ fundo: { tipo: 'liso', escuro: 0.4 } })
  const propria = botao(/^Sua imagem/)
  // With no picture kept yet there is nothing to choose.
  await expect.element(propria).toBeDisabled()
  const tela = new OffscreenCanvas(20, 10)
  // Called for its effect alone: convertToBlob rejects on a canvas that never had a context.
  tela.getContext('2d')
  const foto = new File([await tela.convertToBlob()], 'foto.png', { type: 'image/png' })
  const seletor = document.querySelector('input[type=file]') as HTMLInputElement

  // The wrong type has to be refused with its own message, before a real picture is tried.
  await userEvent.upload(seletor, new File(['oi'], 'oi.txt', { type: 'text/plain' }))
  await expect.element(page.getByRole('alert')).toHaveTextContent('Escolha uma imagem PNG, JPG, WebP, GIF ou BMP.')
  // Has the shape Electron gives to an error thrown in the main process, with the real message at
  // the end. It is rejected once only, so the same file goes through on the next try.
  murelApp.salvarFundo.mockRejectedValueOnce(
    new Error("Error invoking remote method 'fundo:salvar': Error: Imagem inválida."),
  )
  await userEvent.upload(seletor, foto)
  await expect.element(page.getByRole('alert')).toHaveTextContent('Imagem inválida.')
  // A failed save must leave the earlier background as it was, its darkening included.
  expect(useConfig.getState().fundo).toEqual({ tipo: 'liso', escuro: 0.4 })

  await userEvent.upload(seletor, foto)
  await expect.element(propria).toHaveAttribute('aria-pressed', 'true')
  // The success also has to clear the alert left by the failure before it.
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
  expect(raiz.dataset['fundo']).toBe('proprio')
  await page.getByRole('slider', { name: 'Escurecer a imagem' }).fill('0.7')
  await expect.element(page.getByText(/^70% · mais escuro/)).toBeVisible()
  // The slider's value reaches the page unchanged as 0.7, while its label shows it as 70%.
  expect(raiz.style.getPropertyValue('--fundo-veu')).toBe('0.7')

  await botao(/^Só a cor/).click()
  await botao('Remover').click()
  await expect.element(propria).toBeDisabled()
  // Removing the picture does not reset the darkening: the 0.7 set by the slider stays, not the
  // initial 0.4.
  expect(useConfig.getState().fundo).toEqual({ tipo: 'tema', escuro: 0.7 })
  // The plain theme background is marked by the absence of the attribute, not by a value of its
  // own.
  expect(raiz.dataset['fundo']).toBeUndefined()
})
