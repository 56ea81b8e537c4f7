/*
 * Times a game post from its sending to the frame that shows it, in the app with a profile open
 * and in a bare receiver window. Both run at once, and `intercalar` gets one timer for each.
 * `cronometrar` first sends the earlier posts of a made-up match, then hands out one of the last
 * 61 per call. The live card must be on screen before that, which is why the app is clicked
 * through first.
 */
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { abrirCs2, instalarSteam } from '../jogos/cs2/index.ts'
import { inventarPartida } from '../jogos/cs2/partida.ts'
import { postsDa } from '../jogos/cs2/posts.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { comApp, pausa } from './app.ts'
import { intercalar, type Medida } from './medida.ts'
import { relogioDe } from './relogio.ts'

/**
 * Both the posts kept back for timing and the rounds asked of `intercalar`: each call uses up one
 * post, so the two have to agree.
 */
const AMOSTRAS = 61

/** The match's posts, with other money in each, so that every one changes the card. */
const POSTS = postsDa(inventarPartida(2))
  .filter(({ player }) => player.name === 'eu')
  .map((post, money) => ({ ...post, player: { ...post.player, state: { ...post.player.state, money } } }))

/** Each call takes the next post, and times it to the end of the first frame that shows it. */
async function cronometrar(pagina: Page, postar: (post: object) => Promise<unknown>) {
  // A copy for each timer, so the app's and the bare receiver's calls shift through the same posts
  // independently.
  const posts = POSTS.slice(-AMOSTRAS)
  for (const post of POSTS.slice(0, -AMOSTRAS)) await postar(post)
  await pagina.locator('.cs-vivo').waitFor()
  // Start and end are subtracted across processes, so this clock has to read on the same scale as
  // the page's `performance.now()`.
  const agora = await relogioDe(pagina)
  return async () => {
    await pausa(150)
    // The promise is wrapped in an object because `evaluateHandle` would wait for a bare one, and
    // the post that settles it is sent only afterwards.
    const espera = await pagina.locator('.cs-vivo').evaluateHandle((cartao) => ({
      pintou: new Promise<number>((pronto) => {
        new MutationObserver((_, olho) => {
          olho.disconnect()
          // A frame callback runs before its frame is painted; the timeout set inside it runs
          // after that, so the time read includes the drawing.
          requestAnimationFrame(() => setTimeout(() => pronto(performance.now())))
        }).observe(cartao, { subtree: true, childList: true, characterData: true })
      }),
    }))
    const inicio = agora()
    await postar(posts.shift() ?? {})
    return (await espera.evaluate(({ pintou }) => pintou)) - inicio
  }
}

export async function medir(): Promise<Medida[]> {
  const { servico, pessoas } = await abrirExemplo()
  const env = { MUREL_COMO_WINDOWS: '1' }
  try {
    const tempos = await comApp({ como: pessoas.ana, config: { tema: 'dark' }, env }, (app) =>
      comApp({ principal: join(import.meta.dirname, 'cs2/receptor.ts') }, async (nu) => {
        // `app` is the real application and `nu` the bare shell, which answers posts at the
        // address of its own page.
        const [pagina, vazia] = [await app.pagina(), await nu.pagina()]
        const cfg = instalarSteam(app.dados)
        await pagina.getByRole('button', { name: /^Minha partida/ }).click()
        await pagina.getByRole('button', { name: 'Ativar tempo real' }).click()
        await pagina.getByText('Tempo real ligado.').waitFor()
        await pagina.getByRole('tab', { name: 'Perfil' }).click()
        await pagina.getByText('Últimas partidas').waitFor()
        const postarAoNu = (post: object) =>
          fetch(vazia.url(), { method: 'POST', body: JSON.stringify(post, null, '\t') }).then((r) => r.text())
        return intercalar(
          AMOSTRAS,
          await cronometrar(pagina, abrirCs2(cfg).postar),
          await cronometrar(vazia, postarAoNu),
        )
      }),
    )
    return [
      {
        id: 'cs2.post',
        nome: 'de um post do jogo ao cartão pintado, com o perfil aberto',
        ...tempos,
        unidade: 'ms',
        baseNome: 'um receptor nu e uma página que escreve um texto',
        // The card's live dot moves, so whatever is new waits for the next frame of that movement.
        meta: 4,
      },
    ]
  } finally {
    // Runs after both apps have closed, and also when a step above throws.
    await servico.fechar()
  }
}
