import { type BrowserWindow, shell } from 'electron'
import type { Pagina } from '#comum/ponte/linhas.ts'
import { ehEnderecoWeb } from '../sistema/links.ts'
import { mesmaOrigem } from './endereco.ts'

/** No page opens a window or leaves. The main one alone may load anew, and its links open in the system's browser. */
export function cercar(pagina: Pagina, { webContents }: BrowserWindow): void {
  const principal = pagina === 'principal'
  webContents.setWindowOpenHandler(({ url }) => {
    if (principal && ehEnderecoWeb(url)) {
      shell.openExternal(url).catch((erro) => console.error('[murel] link não aberto:', erro))
    }
    return { action: 'deny' }
  })
  webContents.on('will-navigate', (evento) => {
    if (!principal || !mesmaOrigem(evento.url)) evento.preventDefault()
  })
}
