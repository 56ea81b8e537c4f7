/*
 * Turns an icon id into image files and puts them on the window, the Windows shortcuts and the
 * tray. Every id first passes through the list of known variants, so an unknown one becomes the
 * default before a path is built from it. Shortcuts are looked for in three folders and changed
 * only when they start this very executable.
 */
import { existsSync, readdirSync } from 'node:fs'
import { join } from 'node:path'
import { app, type BrowserWindow, type NativeImage, nativeImage, shell } from 'electron'
import { instaladoNoWindows, recurso } from './ambiente.ts'

const VARIANTES = ['gotico', 'prata', 'neve', 'arco-iris', 'sangue', 'ouro']
const PADRAO = 'gotico'

const variante = (id: unknown): string => VARIANTES.find((v) => v === id) ?? PADRAO
const arquivo = (id: string, tipo: 'png' | 'ico') => recurso('icones', `${id}.${tipo}`)

/** Dresses the window and, once installed on Windows, the app's shortcuts. Answers the variant that was applied. */
export function aplicarIcone(janela: BrowserWindow | undefined, id: unknown): string {
  const escolhida = variante(id)
  const png = arquivo(escolhida, 'png')
  if (janela && !janela.isDestroyed() && existsSync(png)) janela.setIcon(png)
  if (instaladoNoWindows()) {
    const ico = arquivo(escolhida, 'ico')
    // The default variant, or one without an .ico file, points shortcuts at the executable, whose
    // own icon they then show.
    vestirAtalhos(escolhida === PADRAO || !existsSync(ico) ? process.execPath : ico)
  }
  return escolhida
}

const pastasDeAtalhos = () => {
  const roaming = app.getPath('appData')
  return [
    app.getPath('desktop'),
    join(roaming, 'Microsoft/Windows/Start Menu/Programs'),
    join(roaming, 'Microsoft/Internet Explorer/Quick Launch/User Pinned/TaskBar'),
  ]
}

const igual = (a: string | undefined, b: string) => a?.toLowerCase() === b.toLowerCase()

function vestirAtalhos(icone: string) {
  for (const pasta of pastasDeAtalhos()) {
    for (const nome of listar(pasta)) {
      if (!/\.lnk$/i.test(nome)) continue
      const atalho = join(pasta, nome)
      try {
        const atual = shell.readShortcutLink(atalho)
        // Paths are compared without regard to case, as Windows does. A shortcut that already has
        // the icon is not written again.
        if (!igual(atual.target, process.execPath) || igual(atual.icon, icone)) continue
        // An update changes only the properties given here, so the shortcut's arguments survive.
        shell.writeShortcutLink(atalho, 'update', { target: atual.target, icon: icone, iconIndex: 0 })
      } catch {
        // Not readable as a shortcut, or not ours to write.
      }
    }
  }
}

function listar(pasta: string): string[] {
  try {
    return readdirSync(pasta)
  } catch {
    // A folder that is absent or unreadable counts as empty, so the remaining folders are still
    // visited.
    return []
  }
}

/** The tray's small picture of a variant; empty when the program lacks its icons. */
export function imagemDoIcone(id: unknown): NativeImage {
  const png = [variante(id), PADRAO].map((v) => arquivo(v, 'png')).find(existsSync)
  if (!png) return nativeImage.createEmpty()
  return nativeImage.createFromPath(png).resize({ width: 16, height: 16, quality: 'best' })
}
