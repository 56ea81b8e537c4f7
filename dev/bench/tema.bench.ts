import type { Page } from 'playwright-core'
import { abrirServico } from '../servico/index.ts'
import { abrirConta } from '../servico/pessoa.ts'
import { comApp } from './app.ts'
import { type Medida, mediana } from './medida.ts'

const TROCAS = 24
/** Longer than the fade of a switch: the next click comes to a page at rest. */
const ENTRE_CLIQUES_MS = 400

/** The median time from a click to the end of the next frame; what the selectors find is clicked in turn. */
const cliques = async (pagina: Page, ...alvos: string[]): Promise<number> =>
  mediana(
    await pagina.evaluate(
      async ({ alvos, trocas, pausa }) => {
        const botoes = alvos.map((alvo) => document.querySelector<HTMLElement>(alvo))
        const tempos: number[] = []
        for (let i = 0; i < trocas; i++) {
          await new Promise((r) => setTimeout(r, pausa + Math.random() * 17))
          const inicio = performance.now()
          botoes[i % botoes.length]?.click()
          // A task that a frame's callback posts runs once that frame is done.
          await new Promise((pronto) => requestAnimationFrame(() => setTimeout(pronto)))
          tempos.push(performance.now() - inicio)
        }
        return tempos
      },
      { alvos, trocas: TROCAS, pausa: ENTRE_CLIQUES_MS },
    ),
  )

export const medir = (): Promise<Medida[]> =>
  comApp({}, async ({ navegador, pagina }) => {
    const app = await pagina()
    const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
    await abrirConta(app, servico, 'ana')
    await app.getByRole('button', { name: 'Configurações' }).first().click()
    await app.getByRole('button', { name: 'Aparência do app' }).click()
    await app.locator('.temas').first().waitFor()
    const valor = await cliques(app, '.modos input', '.temas button')

    const vazia = (await navegador.contexts()[0]?.newPage()) as Page
    await vazia.evaluate(() => {
      document.body.innerHTML = '<button style="color: var(--cor)">x'
      document.body.onclick = () => document.documentElement.style.setProperty('--cor', `rgb(${Date.now() % 256} 0 0)`)
    })
    const base = await cliques(vazia, 'button')
    await servico.fechar()
    return [
      {
        id: 'tema.troca',
        // The settings alone have 260 elements to style, lay out and paint; the baseline has one button.
        meta: 9,
        nome: 'troca de tema até o quadro seguinte',
        valor,
        unidade: 'ms',
        base,
        baseNome: 'uma cor numa página vazia',
      },
    ]
  })
