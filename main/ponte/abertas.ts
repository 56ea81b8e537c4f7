import type { BrowserWindow } from 'electron'
import type { Pagina } from '#comum/ponte/linhas.ts'
import { estaSaindo } from '../paradas.ts'
import { cercar } from './cerca.ts'

const abertas = new Map<Pagina, BrowserWindow>()

const MAIS_VOLTAS = 3
const POR_MS = 60_000
const voltas = new Map<Pagina, number[]>()

/** How long a page that died rests, so that one that always dies comes back three times a minute at most. */
function descanso(pagina: Pagina): number {
  const agora = performance.now()
  const ultimas = (voltas.get(pagina) ?? []).slice(-MAIS_VOLTAS)
  const volta = Math.max(agora, ultimas.length < MAIS_VOLTAS ? 0 : (ultimas[0] ?? 0) + POR_MS)
  voltas.set(pagina, [...ultimas, volta])
  return volta - agora
}

/** A page whose process ended is only its dead window. The main one loads again; a panel is made anew when next shown. */
function reviver(pagina: Pagina, janela: BrowserWindow) {
  // The splash ends by itself.
  if (pagina === 'splash') return
  janela.webContents.on('render-process-gone', () => {
    if (estaSaindo()) return
    setTimeout(() => {
      if (janela.isDestroyed() || estaSaindo()) return
      if (pagina === 'principal') janela.webContents.reload()
      else janela.destroy()
    }, descanso(pagina)).unref()
  })
}

/** Makes a window known as the one that shows this page, until it closes; fences it in, and brings its page back. */
export function apresentar(pagina: Pagina, janela: BrowserWindow): void {
  abertas.set(pagina, janela)
  cercar(pagina, janela)
  reviver(pagina, janela)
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
