import { expect, onTestFinished, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { createScreenSubscriptions } from '../../lib/chamada/assinaturas/screenSubscriptions.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import type { ConfiguracaoDaPagina } from '../../lib/preferencias/carga.ts'
import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { setUpref } from '../../lib/preferencias/pessoas.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { murelApp } from '../../teste/ponte.ts'
import { salaDeTeste } from '../../teste/sala.ts'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
import { Chamada } from './index.tsx'

async function abrir(config: ConfiguracaoDaPagina = {}) {
  const escopo = escopoDeTeste({}, config)
  const sala = salaDeTeste()
  const screenSubscriptions = createScreenSubscriptions(sala.room)
  escopo.store(useChamada).setState({ screenSubscriptions })
  const tela = await mostrar(
    escopo,
    <div style={{ display: 'flex', flexDirection: 'column', height: '100vh' }}>
      <Chamada room={sala.room} titulo="geral" onLeave={() => {}} />
      <input aria-label="Mensagem" />
    </div>,
  )
  const botao = (name: string) => tela.getByRole('button', { name, exact: true })
  return { ...sala, escopo, tela, botao, screenSubscriptions }
}

const oVideo = () => document.querySelector('.ladrilho-video')?.shadowRoot?.querySelector('video')

const lugares = () =>
  [...document.querySelectorAll<HTMLElement>('.ladrilho')].map(({ dataset: d }) => `${d['tipo']} ${d['lugar']}`)

test('a watched screen takes the focus once, and gives it up when the user stops watching', async () => {
  const { chegar, botao, tela } = await abrir()
  chegar('Bia').publicar('screen_share')
  await expect.poll(lugares).toEqual(['convite grade', 'pessoa grade', 'pessoa grade'])
  await botao('Assistir: Bia').click()
  await expect.poll(lugares).toEqual(['tela foco', 'pessoa fita', 'pessoa fita'])
  await botao('Voltar à grade').click()
  await expect.poll(lugares).toEqual(['tela grade', 'pessoa grade', 'pessoa grade'])

  await userEvent.keyboard('f')
  await expect.element(tela.getByRole('dialog', { name: 'Visualização ampliada: Bia' })).toHaveFocus()
  await userEvent.keyboard('{Tab}{Enter}')
  await expect.poll(lugares).toEqual(['convite grade', 'pessoa grade', 'pessoa grade'])
})

test('a video keeps its element from grid to focus to cinema, and its layer follows', async () => {
  const { chegar, botao } = await abrir()
  const camera = chegar('Bia').publicar('camera')
  await expect.poll(lugares).toHaveLength(2)
  const video = oVideo()
  expect(video).toMatchObject({ muted: true, autoplay: true, playsInline: true })
  await botao('Destacar: Bia').click()
  await botao('Ampliar: Bia').dblClick()
  await expect.poll(lugares).toEqual(['pessoa fora', 'pessoa cinema'])
  expect(camera.camadas.at(-1)).toBe('HIGH')
  await userEvent.keyboard('{Escape}')
  await expect.poll(lugares).toEqual(['pessoa fita', 'pessoa foco'])
  expect(oVideo()).toBe(video)
  expect(camera.camadas.at(-1)).not.toBe('HIGH')
})

test('the cinema view waits for a camera that is turned off, whatever is typed meanwhile, and ends with whoever leaves', async () => {
  const { chegar, tela, botao } = await abrir()
  const bia = chegar('Bia')
  const camera = bia.publicar('camera')
  await botao('Tela cheia').click()
  camera.mutar(true)
  await expect.poll(lugares).toEqual(['pessoa fita', 'pessoa foco'])
  await userEvent.type(tela.getByLabelText('Mensagem'), 'oi{Escape}')
  camera.mutar(false)
  await expect.poll(lugares).toEqual(['pessoa fora', 'pessoa cinema'])
  await userEvent.keyboard('{Tab}')
  await botao('Monitor inteiro').click()
  bia.sair()
  await expect.poll(lugares).toEqual(['pessoa grade'])
  expect(murelApp.setFullscreen.mock.calls.slice(-2)).toEqual([[true], [false]])
})

test('opening the conversation of the call leaves the cinema view, under which its chat would lie', async () => {
  const { chegar, escopo, botao } = await abrir()
  const { abrirConversa, abrirUsuario } = escopo.ler(useNavegacao)
  abrirConversa('dm_Bia')
  chegar('Bia').publicar('camera')
  await botao('Tela cheia').click()
  abrirUsuario('card', 'Bia', 0, 0)
  await expect.poll(lugares).toEqual(['pessoa fora', 'pessoa cinema'])
  abrirConversa('dm_Bia')
  await expect.poll(lugares).toEqual(['pessoa fita', 'pessoa foco'])
})

test('F does nothing while typing, and works when sent to the window', async () => {
  const { chegar, tela, botao } = await abrir()
  chegar('Bia').publicar('camera')
  await userEvent.type(tela.getByLabelText('Mensagem'), 'f')
  await expect.element(tela.getByLabelText('Mensagem')).toHaveValue('f')
  await botao('Destacar: Bia').hover()
  expect(lugares()).toEqual(['pessoa grade', 'pessoa grade'])
  window.dispatchEvent(new KeyboardEvent('keydown', { key: 'f' }))
  await expect.poll(lugares).toContain('pessoa cinema')
})

test('a hidden person has neither camera nor screen; leaving the stage stops watching', async () => {
  const { chegar, botao, tela, screenSubscriptions } = await abrir()
  const bia = chegar('Bia')
  bia.publicar('camera')
  bia.publicar('screen_share')
  setUpref('Bia', { video: false })
  await expect.element(botao('Perfil de Bia')).toBeVisible()
  expect(lugares()).toEqual(['pessoa grade', 'pessoa grade'])
  setUpref('Bia', { video: true })
  await botao('Assistir: Bia').click()
  expect(screenSubscriptions.isWatchingParticipant('Bia')).toBe(true)
  await tela.unmount()
  expect(screenSubscriptions.isWatchingParticipant('Bia')).toBe(false)
})

test("a screen's sound shows 0 while muted, and moving it unmutes", async () => {
  const { chegar, botao, tela } = await abrir({ userPrefs: { Bia: { sfx: false, telaVol: 150 } } })
  const bia = chegar('Bia')
  bia.publicar('screen_share')
  bia.publicar('screen_share_audio')
  await botao('Assistir: Bia').click()
  await expect.element(tela.getByRole('slider')).toHaveValue('0')
  await tela.getByRole('slider').fill('100')
  expect(useConfig.getState().userPrefs).toEqual({})
})

test('a tile too low for both shows the face alone, and its name to whoever points at it', async () => {
  localStorage.setItem('murel:chamadaAltura', '180')
  const { chegar, botao, tela } = await abrir()
  chegar('Bia')
  const placa = () => tela.getByText('Bia', { exact: true }).element().parentElement
  const seVe = () => placa()?.checkVisibility({ opacityProperty: true })
  await expect.poll(seVe).toBe(false)
  await botao('Perfil de Bia').hover()
  await expect.poll(seVe).toBe(true)
  localStorage.clear()
})

test('of two watched screens on a low stage, a click in the middle of the small one brings it forward', async () => {
  localStorage.setItem('murel:chamadaAltura', '180')
  onTestFinished(() => localStorage.clear())
  const { chegar, botao } = await abrir()
  for (const nome of ['Bia', 'Caio']) {
    const quem = chegar(nome)
    quem.publicar('screen_share')
    quem.publicar('screen_share_audio')
    await botao(`Assistir: ${nome}`).click()
  }
  await expect.poll(() => lugares().slice(0, 2)).toEqual(['tela foco', 'tela fita'])
  await botao('Destacar: tela de Caio').click()
  await expect.poll(() => lugares().slice(0, 2)).toEqual(['tela fita', 'tela foco'])
})

test("the handle's height stays inside its limits and is kept", async () => {
  localStorage.setItem('murel:chamadaAltura', '190')
  const { tela } = await abrir()
  const altura = () => document.querySelector<HTMLElement>('.chamada')?.offsetHeight
  expect(altura()).toBe(190)
  await userEvent.dragAndDrop(tela.getByRole('separator', { name: /Arraste/ }), tela.getByRole('heading'))
  expect([altura(), localStorage.getItem('murel:chamadaAltura')]).toEqual([180, '180'])
  localStorage.clear()
})
