import type { BrowserWindow } from 'electron'
import type { Pagina } from '#comum/ponte/linhas.ts'
import { cercar } from './cerca.ts'

const abertas = new Map<Pagina, BrowserWindow>()

/** Makes a window known as the one that shows this page, until it closes, and fences it in. */
export function apresentar(pagina: Pagina, janela: BrowserWindow): void {
  abertas.set(pagina, janela)
  cercar(pagina, janela)
  janela.on('closed', () => {
    if (abertas.get(pagina) === janela) abertas.delete(pagina)
  })
}

/** The living window that shows a page. */
export function janelaDe(pagina: Pagina): BrowserWindow | undefined {
  const janela = abertas.get(pagina)
  return janela?.isDestroyed() ? undefined : janela
}

/** Brings a window to the user, wherever it is: minimised, in the tray or behind others. */
export function trazer(janela: BrowserWindow): void {
  if (janela.isMinimized()) janela.restore()
  janela.show()
  janela.focus()
}
