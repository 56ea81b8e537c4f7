/*
 * Measures the profile tab of the settings: the wait from a key to its paint, the time to open the
 * tab, what still moves in it at rest, and the memory it leaves after many openings. `medir`
 * starts an example world and hands the app's page to `comparar`, which takes the four measures
 * one after another on that same page. Their order matters, since each starts from the tab, the
 * chosen effect and the page globals that the step before it left behind. The typing test also
 * needs the key listener that `instrumentar` installs before the first timing.
 */
import type { Page } from 'playwright-core'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { comApp, pausa } from './app.ts'
import { abrirComFichas, espiar } from './catalogoDeEfeitos.ts'
import { memoriaViva } from './custo.ts'
import { intercalar, type Medida } from './medida.ts'
import { digitar, instrumentar } from './pintura.ts'

const META = 1.25
const ABERTURAS = 20
const EFEITO = 'Eclipse'

const aba = (app: Page, name: string) => app.locator('.cfg-nav').getByRole('button', { name, exact: true })
const grade = (app: Page) => app.getByRole('group', { name: 'Efeito do perfil' })

/**
 * Goes to another tab first, apart from the call that gives the number, so that the click on
 * 'Perfil' opens the tab anew instead of landing on one already shown.
 */
async function abrir(app: Page, fichas: 'todas' | 'nenhuma'): Promise<number> {
  await aba(app, 'Sobre').click()
  return abrirComFichas(aba(app, 'Perfil'), fichas)
}

/** Scrolls through the tiles until each has its still frame. */
async function verTodas(app: Page) {
  // `all()` takes the tiles that exist at that moment and waits for none, so without this line the
  // loop could run over an empty list and look at nothing.
  await grade(app).locator('.mini').first().waitFor({ state: 'attached' })
  for (const palco of await grade(app).locator('.mini').all()) {
    await palco.evaluate((mini) => mini.scrollIntoView({ block: 'center' }))
    await palco.locator('.fx-ativo, video').first().waitFor({ state: 'attached' })
  }
}

/** Frames asked for in a second, animations that run, and contexts that are held. */
const emMovimento = (app: Page) =>
  grade(app).evaluate(async (grade) => {
    // Each request gets the next whole number as its id, so the gap between two ids tells how many
    // others were made meanwhile. With ids 100 and 161, 161 - 100 - 1 gives 60 frames asked for by
    // the page.
    const antes = requestAnimationFrame(() => {})
    await new Promise((r) => setTimeout(r, 1000))
    const quadros = requestAnimationFrame(() => {}) - antes - 1
    // The highest rarity's tag shimmers by itself until nobody looks any more.
    const daRaridade = ({ effect }: Animation) =>
      effect instanceof KeyframeEffect && Boolean(effect.target?.closest('.efeito-raridade'))
    const animacoes = grade
      .getAnimations({ subtree: true })
      .filter((animacao) => animacao.playState === 'running' && !daRaridade(animacao))
    return quadros + animacoes.length + window.contextos.filter((gl) => !gl.isContextLost()).length
  })

/**
 * Types by turns in the real box and in a bare one on the same page, with the effect's card
 * present for both, so that the difference is what the profile fields add to a key.
 */
async function medirTeclas(app: Page) {
  await grade(app).getByRole('button', { name: EFEITO }).first().dispatchEvent('click')
  await app.locator('.cartao-perfil.fx-ativo').waitFor()
  const campos = app.locator('.cfg-perfil-campos')
  // The bare box goes right before the fields, where `previousElementSibling` finds it below, and
  // starts hidden. Its fixed sizing keeps typed text from changing its height.
  await campos.evaluate((campos) =>
    campos.insertAdjacentHTML('beforebegin', '<textarea id="nua" hidden style="field-sizing: fixed"></textarea>'),
  )
  const em = (caixa: string) => async () => {
    // Shows one box and hides the other: for '#nua' the flag is true, so the fields hide and the
    // bare box appears. `fill` in `digitar` waits for a visible box, so the one being typed in
    // can't stay hidden.
    await campos.evaluate((campos, nua) => {
      campos.toggleAttribute('hidden', nua)
      campos.previousElementSibling?.toggleAttribute('hidden', !nua)
    }, caixa === '#nua')
    await pausa(500)
    return digitar(app.locator(caixa))
  }
  return intercalar(5, em('.cfg-perfil-campos textarea'), em('#nua'))
}

async function depoisDeAbrir(app: Page, vezes: number) {
  for (let i = 0; i < vezes; i++) {
    await aba(app, 'Sobre').click()
    await aba(app, 'Perfil').click()
    await grade(app).evaluate((grade) => grade.scrollIntoView())
    // `nth` counts from zero, so this waits for the third active effect; an opening counts only
    // once effects have really started.
    await grade(app).locator('.fx-ativo').nth(2).waitFor()
  }
  // Leaves the tab before weighing, so the number holds what stays behind and not what an open tab
  // needs.
  await aba(app, 'Sobre').click()
  return memoriaViva(app)
}

async function comparar(app: Page): Promise<Medida[]> {
  await app.getByRole('button', { name: 'Configurações' }).first().click()
  await grade(app).getByRole('button', { name: 'Nenhum' }).dispatchEvent('click')
  await Promise.all([instrumentar(app), espiar(app)])
  const abertura = await intercalar(
    31,
    () => abrir(app, 'todas'),
    () => abrir(app, 'nenhuma'),
  )
  // The timed openings alternate with and without tiles, so the tab is opened once more with all
  // of them before anything is looked at.
  await abrir(app, 'todas')
  await verTodas(app)
  await pausa(1000)
  const movimento = await emMovimento(app)
  const teclas = await medirTeclas(app)
  // These two openings come first so that whatever is kept after a first use is already in the
  // base. `valor` is then read after 2 + 20 = 22 of these openings.
  const base = await depoisDeAbrir(app, 2)
  const valor = await depoisDeAbrir(app, ABERTURAS)
  return [
    {
      id: 'perfil.tecla',
      nome: 'da tecla à pintura em "Sobre você"',
      unidade: 'ms',
      ...teclas,
      baseNome: 'uma caixa de texto ao lado do mesmo efeito',
      meta: META,
      porque: 'a contagem das letras muda junto, e o cartão ao lado logo depois',
    },
    {
      id: 'perfil.abrir',
      nome: 'abrir a aba',
      unidade: 'ms',
      ...abertura,
      baseNome: 'a aba sem os efeitos',
      meta: META,
      porque: 'uma abertura leva dois ou três quadros, e um a mais já passa da meta',
    },
    {
      id: 'perfil.repouso',
      nome: 'quadros, animações e contextos WebGL dos efeitos em repouso',
      unidade: '',
      valor: movimento,
      base: 1,
      baseNome: 'um só',
      meta: 0,
    },
    {
      id: 'perfil.memoria',
      nome: `memória depois de mais ${ABERTURAS} aberturas`,
      unidade: 'MB',
      valor,
      base,
      baseNome: 'antes delas',
      meta: META,
    },
  ]
}

export async function medir(): Promise<Medida[]> {
  const mundo = await abrirExemplo()
  try {
    // The `await` keeps the service open until the comparison ends; a bare `return` would run
    // `finally` while the app still needed it.
    return await comApp({ como: mundo.pessoas.ana, config: { tema: 'dark' } }, async ({ pagina }) =>
      comparar(await pagina()),
    )
  } finally {
    await mundo.servico.fechar()
  }
}
