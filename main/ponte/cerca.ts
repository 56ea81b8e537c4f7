import { type BrowserWindow, shell, type WebContents } from 'electron'
import type { Pagina } from '#comum/ponte/linhas.ts'
import { mesmaOrigem } from './endereco.ts'

/** Hands a web address to the system's browser; false for anything else. */
export async function abrirLink(url: unknown): Promise<boolean> {
  if (typeof url !== 'string' || !/^https?:\/\//i.test(url)) return false
  await shell.openExternal(url)
  return true
}

/** As long as the engine itself takes what a page does for the answer to a click. */
const CLIQUE_VALE_MS = 5000
const CLIQUES = ['mouseDown', 'gestureTap']

/** Tells whether the user has clicked since it was last asked. */
function contarCliques(webContents: WebContents): () => boolean {
  let valeAte = 0
  const contar = (_: unknown, { type, key }: { type: string; key?: string }) => {
    if (CLIQUES.includes(type) || (type === 'keyDown' && key === 'Enter')) valeAte = performance.now() + CLIQUE_VALE_MS
  }
  // Only the first two know of frames from other sites, and only the last of fingers.
  webContents.on('before-mouse-event', contar)
  webContents.on('before-input-event', contar)
  webContents.on('input-event', contar)
  return () => {
    const clicou = performance.now() < valeAte
    valeAte = 0
    return clicou
  }
}

/**
 * No page opens a window or leaves. The main one alone may load anew, and its links open in the system's browser: one for
 * each click, since Electron lets the pages inside a player open any number without one.
 */
export function cercar(pagina: Pagina, { webContents }: BrowserWindow): void {
  const principal = pagina === 'principal'
  const abreLink = principal ? contarCliques(webContents) : () => false
  webContents.setWindowOpenHandler(({ url }) => {
    if (abreLink()) abrirLink(url).catch((erro) => console.error('[murel] link não aberto:', erro))
    return { action: 'deny' }
  })
  webContents.on('will-navigate', (evento) => {
    if (!principal || !mesmaOrigem(evento.url)) evento.preventDefault()
  })
}
