import { app, BrowserWindow } from 'electron'
import { ehRegistro } from '#comum/json.ts'
import { ponte } from '#comum/ponte/index.ts'
import { loadConfig } from '../dados/config.ts'
import { janelaFechada, paginaPerdida } from '../paradas.ts'
import { apresentar, janelaDe } from '../ponte/abertas.ts'
import { baseRenderer, paginaDeDesenvolvimento } from '../ponte/endereco.ts'
import { comPonte } from '../ponte/pagina.ts'
import { empurrar, handleTrusted } from '../ponte/portao.ts'
import { bandeja } from '../sistema/bandeja.ts'
import { aplicarIcone } from '../sistema/icones.ts'
import { abreOculto } from '../sistema/inicio.ts'
import { sobreposicao } from '../sobreposicao/sobreposicao.ts'
import { fecharSplash } from './splash.ts'

/** The page draws its own title strip; the system draws the caption buttons over it. */
const BARRA_PROPRIA = process.platform === 'win32'
const BARRA_ALTURA = 32
const COR = /^#[0-9a-f]{6}$/i

export function createWindow(): void {
  const win = new BrowserWindow({
    width: 1200,
    height: 780,
    minWidth: 720,
    minHeight: 520,
    show: false,
    title: 'Murel',
    backgroundColor: '#1e1f22',
    autoHideMenuBar: true,
    ...(BARRA_PROPRIA && {
      titleBarStyle: 'hidden',
      titleBarOverlay: { color: '#04060b', symbolColor: '#e8e2f5', height: BARRA_ALTURA },
    }),
    webPreferences: {
      ...comPonte,
      // Players start on another member's order, not on a click on this machine.
      autoplayPolicy: 'no-user-gesture-required',
    },
  })
  apresentar('principal', win)
  bandeja.prender(win)
  relatar(win)

  win.on('enter-full-screen', () => empurrar(ponte.janela.onTelaCheia, true))
  win.on('leave-full-screen', () => empurrar(ponte.janela.onTelaCheia, false))
  win.once('ready-to-show', () => {
    // Whoever called the splash forward waits for what comes after it, even if Windows started the program hidden.
    if (!abreOculto() || janelaDe('splash')?.isVisible()) win.show()
    fecharSplash()
    try {
      aplicarIcone(win, loadConfig().icone)
    } catch (erro) {
      console.error('[icone]', erro)
    }
  })

  for (const evento of ['focus', 'blur', 'minimize', 'restore', 'show', 'hide'] as const) {
    win.on(evento as 'focus', sobreposicao.focoMudou)
  }
  win.on('closed', janelaFechada)
  win.webContents.on('render-process-gone', paginaPerdida)
  // Every load after the first one takes the place of a page that was running.
  win.webContents.once('did-navigate', () => win.webContents.on('did-navigate', paginaPerdida))

  // A failed load is reported by `relatar`; the window stays.
  win.loadURL(paginaDeDesenvolvimento ?? `${baseRenderer()}/index.html`).catch(() => {})
  if (paginaDeDesenvolvimento && process.env['MUREL_DEVTOOLS']) win.webContents.openDevTools({ mode: 'detach' })
}

/** A socket that fails is logged with its whole address, and a room's token or ticket is part of that. */
const SENHA_NO_ENDERECO = /([?&](?:access_token|ticket)=)[^&\s']+/g

function relatar({ webContents }: BrowserWindow) {
  webContents.on('console-message', ({ level, message, sourceId, lineNumber }) =>
    console.log(`[renderer:${level}] ${message}  (${sourceId}:${lineNumber})`.replace(SENHA_NO_ENDERECO, '$1…')),
  )
  webContents.on('did-fail-load', (_, codigo, descricao, url) =>
    console.error('[did-fail-load]', codigo, descricao, '->', url),
  )
  webContents.on('render-process-gone', (_, detalhes) => console.error('[render-process-gone]', detalhes))
  webContents.on('preload-error', (_, arquivo, erro) => console.error('[preload-error]', arquivo, erro))
}

export function registrarJanela(): void {
  handleTrusted(ponte.janela.info, () => ({
    barraPropria: BARRA_PROPRIA,
    altura: BARRA_ALTURA,
    telaCheia: janelaDe('principal')?.isFullScreen() ?? false,
  }))
  handleTrusted(ponte.janela.barra, (cores) => {
    const win = janelaDe('principal')
    if (!BARRA_PROPRIA || !win || !ehRegistro(cores)) return false
    // A bad colour would make the system's call throw.
    if (!COR.test(String(cores.cor)) || !COR.test(String(cores.simbolo))) return false
    win.setTitleBarOverlay({ color: cores.cor, symbolColor: cores.simbolo, height: BARRA_ALTURA })
    return true
  })
  handleTrusted(ponte.setFullscreen, (ligar) => janelaDe('principal')?.setFullScreen(Boolean(ligar)))
  handleTrusted(ponte.version, () => app.getVersion())
}
