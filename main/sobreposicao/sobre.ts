import { BrowserWindow, type Point, type Rectangle, type Size, screen } from 'electron'
import type { Pagina } from '#comum/ponte/linhas.ts'
import { apresentar } from '../ponte/abertas.ts'
import { baseRenderer } from '../ponte/endereco.ts'
import { comPonte } from '../ponte/pagina.ts'

interface Opcoes {
  /** Names the page's file too. */
  pagina: Pagina
  titulo: string
  /** Where a new window opens, and how large it is. */
  limites: () => Rectangle
  /** The page can listen now. */
  aoCarregar: () => void
  /** The user dragged the window here. */
  aoMover: (lugar: Point) => void
  /** While it takes the mouse, the user may drag the window to a width between these. */
  esticavel?: { menor: number; maior: number; aoEsticar: (largura: number) => void }
  /** A game may put itself on top as well: while shown, the window is raised again this often. */
  erguerACadaMs?: number
  /** Called each time the window has been raised again. */
  aoErguer?: () => void
}

const MUDANCAS_DE_TELA = ['display-added', 'display-removed', 'display-metrics-changed'] as const

/**
 * A window drawn over games, made when it is first shown. It never takes the focus, lets clicks through to the game
 * unless it is told to take the mouse, and stays out of screen captures.
 */
export function criarSobre({
  pagina,
  titulo,
  limites,
  aoCarregar,
  aoMover,
  esticavel,
  erguerACadaMs,
  aoErguer,
}: Opcoes) {
  let janela: BrowserWindow | undefined
  let relogio: NodeJS.Timeout | undefined
  let comMouse = false
  /** Where the user wants the window; what it holds or a lost display may keep it from being there. */
  let lugar: Point

  function abrir(): BrowserWindow {
    const inicio = limites()
    lugar = { x: inicio.x, y: inicio.y }
    const nova = new BrowserWindow({
      ...inicio,
      title: titulo,
      show: false,
      frame: false,
      transparent: true,
      backgroundColor: '#00000000',
      hasShadow: false,
      resizable: false,
      ...(esticavel && { minWidth: esticavel.menor, maxWidth: esticavel.maior }),
      minimizable: false,
      maximizable: false,
      fullscreenable: false,
      skipTaskbar: true,
      focusable: false,
      alwaysOnTop: true,
      webPreferences: comPonte,
    })
    apresentar(pagina, nova)
    nova.setVisibleOnAllWorkspaces(true, { visibleOnFullScreen: true })
    nova.setContentProtection(true)
    aplicarMouse(nova)
    // Pages of one origin share their zoom unless told otherwise, and the app is such a page.
    nova.webContents.setZoomMode('isolated')
    nova.webContents.on('did-finish-load', aoCarregar)
    const moveu = () => {
      const { x, y } = nova.getBounds()
      lugar = { x, y }
      aoMover(lugar)
    }
    nova.on('moved', moveu)
    nova.on('resized', () => {
      const { x, width } = nova.getBounds()
      // Dragged by its left edge, it has moved as well.
      if (x !== lugar.x) moveu()
      esticavel?.aoEsticar(width)
    })
    nova.on('closed', () => {
      for (const mudanca of MUDANCAS_DE_TELA) screen.off(mudanca as 'display-added', voltarParaTela)
      // The beat goes on: a page that crashed while shown is missed at its next stroke.
      janela = undefined
    })
    for (const mudanca of MUDANCAS_DE_TELA) screen.on(mudanca as 'display-added', voltarParaTela)
    nova.loadURL(`${baseRenderer()}/${pagina}.html`).catch((erro) => console.error(`[${pagina}]`, erro))
    return nova
  }

  function aplicarMouse(aberta: BrowserWindow) {
    aberta.setIgnoreMouseEvents(!comMouse)
    if (esticavel) aberta.setResizable(comMouse)
  }

  function erguer() {
    if (!janela?.isVisible()) return
    janela.setAlwaysOnTop(true, 'screen-saver')
    janela.moveTop()
  }

  function parar() {
    clearInterval(relogio)
    relogio = undefined
  }

  /** All of the window lies on one display, so that a longer list doesn't run off its foot. */
  function redimensionar(tamanho: Size) {
    if (!janela) return
    const tela = screen.getDisplayMatching({ ...lugar, ...tamanho }).bounds
    janela.setBounds({
      x: Math.max(tela.x, Math.min(lugar.x, tela.x + tela.width - tamanho.width)),
      y: Math.max(tela.y, Math.min(lugar.y, tela.y + tela.height - tamanho.height)),
      ...tamanho,
    })
  }

  function voltarParaTela() {
    if (!janela) return
    const { width, height } = janela.getBounds()
    redimensionar({ width, height })
    erguer()
  }

  return {
    redimensionar,
    mostrar() {
      janela ??= abrir()
      if (janela.isVisible()) return
      janela.showInactive()
      erguer()
      if (!erguerACadaMs) return
      relogio ??= setInterval(() => {
        erguer()
        aoErguer?.()
      }, erguerACadaMs).unref()
    },
    esconder() {
      parar()
      if (janela?.isVisible()) janela.hide()
    },
    /** Takes the mouse, to be dragged and clicked, or gives it back to the game. */
    pegarMouse(sim: boolean) {
      comMouse = sim
      if (janela) aplicarMouse(janela)
    },
    ampliar: (fator: number) => janela?.webContents.setZoomFactor(fator),
    destruir() {
      parar()
      comMouse = false
      janela?.destroy()
    },
  }
}

/** How far out of an area a saved place may lie: windows have transparent edges. */
const FORA = 20

/** A saved place, if enough of a window there would show on one of these areas. */
export function lugarGuardado(
  { x, y }: { x?: unknown; y?: unknown },
  areas: Rectangle[],
  visivel: Size,
): Point | undefined {
  if (!Number.isFinite(x) || !Number.isFinite(y)) return undefined
  const lugar = { x: Math.round(x as number), y: Math.round(y as number) }
  const cabe = areas.some(
    (area) =>
      lugar.x >= area.x - FORA &&
      lugar.y >= area.y - FORA &&
      lugar.x < area.x + area.width - visivel.width &&
      lugar.y < area.y + area.height - visivel.height,
  )
  return cabe ? lugar : undefined
}
