/*
 * Keeps the program within reach from the tray and turns closing the main window into hiding it. A
 * close goes through only once saindo is set, by quitting, by the end of the system session or by
 * the setting fecharParaBandeja being off. Binding a window with prender makes the icon first, so
 * a hidden window can be brought back.
 */
import { app, type BrowserWindow, Menu, Tray } from 'electron'
import { ajustes } from '../dados/ajustes.ts'
import { loadConfig } from '../dados/config.ts'
import { janelaDe, trazer } from '../ponte/abertas.ts'
import { imagemDoIcone } from './icones.ts'

const AVISO = {
  iconType: 'info',
  title: 'O Murel continua aberto',
  content:
    'Ele fica aqui na bandeja, perto do relógio. Para fechar de vez, clique com o botão direito e escolha "Sair do Murel".',
} as const

/** The tray icon, and the rule that closing the main window only hides it there. */
export function criarBandeja(janela: () => BrowserWindow | undefined) {
  let tray: Tray | undefined
  // Nothing here sets it back to false: after the first way out, later closes are no longer held.
  let saindo = false
  const sair = () => {
    saindo = true
  }
  app.on('before-quit', sair)

  function mostrar() {
    const win = janela()
    if (win) trazer(win)
  }

  function montar(): Tray {
    // Called again, it hands back the same icon, so there are never two.
    if (tray) return tray
    tray = new Tray(imagemDoIcone(loadConfig().icone))
    tray.setToolTip('Murel')
    tray.setContextMenu(
      Menu.buildFromTemplate([
        { label: 'Abrir o Murel', click: mostrar },
        { type: 'separator' },
        {
          label: 'Sair do Murel',
          click: () => {
            sair()
            app.quit()
          },
        },
      ]),
    )
    tray.on('click', mostrar)
    tray.on('double-click', mostrar)
    return tray
  }

  /** The notice is shown once, ever; one that can't be shown counts too. */
  function avisar() {
    if (ajustes.avisoBandeja.ler()) return
    ajustes.avisoBandeja.mudar(true)
    try {
      tray?.displayBalloon(AVISO)
    } catch {
      // This system has no tray notices.
    }
  }

  function prender(win: BrowserWindow) {
    montar()
    win.on('query-session-end', sair)
    win.on('session-end', sair)
    win.on('close', (evento) => {
      // Read at each close, so a changed setting counts from the next one on.
      if (!ajustes.fecharParaBandeja.ler()) sair()
      if (saindo) return
      evento.preventDefault()
      win.hide()
      try {
        // The window is already hidden by now; a setting that can't be stored is only logged.
        avisar()
      } catch (erro) {
        console.error('[murel] aviso da bandeja não guardado:', erro)
      }
    })
  }

  return {
    montar,
    prender,
    mostrar,
    trocarIcone: (id: unknown) => tray?.setImage(imagemDoIcone(id)),
    destruir() {
      tray?.destroy()
      // Lets a later montar build a new icon instead of returning the destroyed one.
      tray = undefined
    },
  }
}

export const bandeja = criarBandeja(() => janelaDe('principal'))
