import type { Locator, Page } from 'playwright-core'
import { pausa } from './app.ts'

declare global {
  interface Window {
    /** The app's own catalogue of effects, and all that it had. */
    catalogo: { lista: unknown[]; inteiro: unknown[] }
    contextos: WebGL2RenderingContext[]
  }
}

/** Finds the catalogue among the page's modules, and keeps every WebGL context that is opened from now on. */
export const espiar = (app: Page) =>
  app.evaluate(async () => {
    const enderecos = [...document.querySelectorAll<HTMLLinkElement>('link[rel=modulepreload]')].map(({ href }) => href)
    const modulos = await Promise.all([...enderecos, document.scripts[0]?.src ?? ''].map((url) => import(url)))
    const lista = modulos
      .flatMap(Object.values)
      .find((v) => Array.isArray(v) && v.length > 30 && 'nFases' in Object(v[0]))
    window.catalogo = { lista, inteiro: [...lista] }
    window.contextos = []
    HTMLCanvasElement.prototype.getContext = new Proxy(HTMLCanvasElement.prototype.getContext, {
      apply(abrir, tela, args) {
        const contexto = Reflect.apply(abrir, tela, args)
        if (contexto instanceof WebGL2RenderingContext) window.contextos.push(contexto)
        return contexto
      },
    })
  })

/** From the click on a tab to its first paint, in ms, with the whole catalogue or with an empty one. */
export async function abrirComFichas(aba: Locator, fichas: 'todas' | 'nenhuma'): Promise<number> {
  await pausa(300)
  return aba.evaluate(async (botao: HTMLElement, fichas) => {
    const { lista, inteiro } = window.catalogo
    lista.splice(0, lista.length, ...(fichas === 'todas' ? inteiro : []))
    await window.pintado()
    const inicio = performance.now()
    botao.click()
    await window.pintado()
    return performance.now() - inicio
  }, fichas)
}
