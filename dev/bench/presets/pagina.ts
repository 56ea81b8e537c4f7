/*
 * Prepares the page that the card effect benches share: it loads the bundled effects with their
 * styles into an empty page, asks which effects there are and hands the chosen ones to the bench.
 * The functions of `Custos` live in that page, so a bench calls them from inside `evaluate`, with
 * arguments and results that can be serialized.
 */
import type { Browser, Page } from 'playwright-core'
import { comPaginaVazia } from '../app.ts'
import type { Medida } from '../medida.ts'
import { empacotarComEstilo } from '../pacote.ts'

export interface Efeito {
  id: string
  nome: string
  linha: 'horror' | 'material' | '2d'
}

/** The exports of `galeria/efeitos/custos.ts`. */
export interface Custos {
  efeitos(): Efeito[]
  abrirFalando(id: string, qual: 'amostra' | 'base'): Promise<void>
  tocar(quadros: number, dt: number): Promise<void>
  congelar(id: string, pintandoCadaPasso: boolean): Promise<number>
  abrirNoCartao(id: string): Promise<void>
  envelhecer(ate: number): Promise<void>
  reabrir(id: string, vezes: number): Promise<void>
}

declare const custos: Custos

/** A page that can play every effect; `EFEITOS=hanabi,tolva` keeps a bench to those. */
export const comEfeitos = (medir: (efeitos: Efeito[], pagina: Page, navegador: Browser) => Promise<Medida[]>) =>
  comPaginaVazia(async (pagina, { navegador }) => {
    const { script, estilo } = await empacotarComEstilo('../../dev/galeria/efeitos/custos.ts', 'custos')
    await pagina.setViewportSize({ width: 700, height: 900 })
    await pagina.addStyleTag({ content: estilo })
    await pagina.addScriptTag({ content: script })
    // Without the variable this is undefined and every effect stays. Otherwise an id must match
    // exactly, so a space after a comma keeps that effect out.
    const pedidos = process.env['EFEITOS']?.split(',')
    const todos = await pagina.evaluate(() => custos.efeitos())
    return medir(
      todos.filter(({ id }) => pedidos?.includes(id) ?? true),
      pagina,
      navegador,
    )
  })
