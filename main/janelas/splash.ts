import { setTimeout as pausa } from 'node:timers/promises'
import { BrowserWindow } from 'electron'
import { ponte } from '#comum/ponte/index.ts'
import { apresentar, janelaDe } from '../ponte/abertas.ts'
import { baseRenderer } from '../ponte/endereco.ts'
import { comPonte } from '../ponte/pagina.ts'
import { empurrar } from '../ponte/portao.ts'
import { abreOculto } from '../sistema/inicio.ts'

/** A little more than the page takes to fade out. */
const DESPEDIDA_MS = 240
const ESPERA_DA_PAGINA_MS = 5000

/** Opens the splash and waits for its page. One that fails to load, or never does, keeps no program from opening. */
export async function abrirSplash(): Promise<void> {
  const splash = new BrowserWindow({
    width: 460,
    height: 330,
    show: false,
    title: 'Murel',
    frame: false,
    transparent: true,
    backgroundColor: '#00000000',
    resizable: false,
    maximizable: false,
    fullscreenable: false,
    alwaysOnTop: true,
    webPreferences: comPonte,
  })
  apresentar('splash', splash)
  splash.once('ready-to-show', () => {
    if (!abreOculto()) splash.show()
  })
  const pagina = splash.loadURL(`${baseRenderer()}/splash.html`).catch(() => {})
  await new Promise<void>((pronto) => {
    const relogio = setTimeout(pronto, ESPERA_DA_PAGINA_MS)
    pagina.then(() => {
      clearTimeout(relogio)
      pronto()
    })
  })
}

/** Lets the splash fade out over the main window, then ends it. */
export async function fecharSplash(): Promise<void> {
  const splash = janelaDe('splash')
  if (!splash) return
  empurrar(ponte.splash.onSaindo)
  await pausa(DESPEDIDA_MS)
  if (!splash.isDestroyed()) splash.destroy()
}
