import { type BrowserWindow, shell } from 'electron'
import type { Pagina } from '#comum/ponte/linhas.ts'
import { mesmaOrigem } from './endereco.ts'

/** Hands a web address to the system's browser; false for anything else. */
export async function abrirLink(url: unknown): Promise<boolean> {
  if (typeof url !== 'string' || !/^https?:\/\//i.test(url)) return false
  await shell.openExternal(url)
  return true
}

/** No page opens a window or leaves. The main one alone may load anew, and its links open in the system's browser. */
export function cercar(pagina: Pagina, { webContents }: BrowserWindow): void {
  const principal = pagina === 'principal'
  webContents.setWindowOpenHandler(({ url }) => {
    if (principal) abrirLink(url).catch((erro) => console.error('[murel] link não aberto:', erro))
    return { action: 'deny' }
  })
  webContents.on('will-navigate', (evento) => {
    if (!principal || !mesmaOrigem(evento.url)) evento.preventDefault()
  })
}
