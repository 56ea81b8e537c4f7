/*
 * Times the click on the connections tab until its ten cards have settled, against the same status
 * requests fetched side by side in the page. A route handler holds each matching request for 100
 * ms and records its address and authorization header. The base replays those records through the
 * same delay, so the tab has to be opened once before the comparison starts.
 */
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { comApp, pausa } from './app.ts'
import { intercalar, type Medida } from './medida.ts'

const ATRASO_MS = 100
const CARTOES = 10
const DA_ABA = /\/((spotify|twitch|youtube|valorant|faceit|gc)\/status|jogos\/minhas)$/

export async function medir(): Promise<Medida[]> {
  const { servico, pessoas } = await abrirExemplo()
  return comApp({ como: pessoas.bia, config: { tema: 'dark' } }, async ({ pagina }) => {
    const app = await pagina()
    // Keyed by address, so opening the tab again overwrites an entry and the base fetches each
    // address once per run.
    const pedidos = new Map<string, string>()
    await app.route(DA_ABA, async (rota) => {
      pedidos.set(rota.request().url(), rota.request().headers()['authorization'] ?? '')
      await pausa(ATRASO_MS)
      await rota.continue()
    })
    const aba = (name: string) => app.locator('.cfg-nav').getByRole('button', { name, exact: true })
    await app.getByRole('button', { name: 'Configurações' }).first().click()

    async function abrir() {
      const ms = await aba('Conexões').evaluate(async (botao: HTMLElement, cartoes) => {
        const inicio = performance.now()
        // Settled means ten cards, neither loading text anywhere in the grid, and the VALORANT
        // unlink button's text present; the `s` flag lets the pattern cross line breaks.
        const pronta = () =>
          document.querySelectorAll('.conexao').length === cartoes &&
          /^(?!.*(Verificando conexão|Carregando)…).*Desvincular VALORANT/s.test(
            document.querySelector('.conexao-grade')?.textContent ?? '',
          )
        await new Promise<void>((fim) => {
          // Watching starts before the click, so no change to the cards can slip by unseen.
          const vigia = new MutationObserver(() => pronta() && fim(vigia.disconnect()))
          vigia.observe(document.body, { childList: true, subtree: true })
          botao.click()
        })
        return performance.now() - inicio
      }, CARTOES)
      // Leaves the tab outside the timed part, so that the next call's click opens it anew.
      await aba('Vídeo').click()
      return ms
    }
    const soPedir = () =>
      app.evaluate(
        async (todos) => {
          const inicio = performance.now()
          await Promise.all(
            todos.map(async ([url, authorization]) => (await fetch(url, { headers: { authorization } })).json()),
          )
          return performance.now() - inicio
        },
        [...pedidos],
      )

    // Not counted: this opening fills `pedidos`, which `soPedir` reads each time it runs.
    await abrir()
    return [
      {
        id: 'conexoes.abrir',
        nome: 'abrir Conexões até cada cartão ter o seu estado',
        unidade: 'ms',
        ...(await intercalar(11, abrir, soPedir)),
        baseNome: 'os mesmos pedidos lado a lado',
        meta: 1.25,
      },
    ]
  }).finally(servico.fechar)
}
