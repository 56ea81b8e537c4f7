import { EventEmitter } from 'node:events'
import type * as Electron from 'electron'

const BARRA_DE_TAREFAS = 40

type Tela = Electron.Rectangle & { scaleFactor?: number }

const tela = ({ scaleFactor = 1, ...bounds }: Tela, i: number) =>
  ({
    id: i + 1,
    label: `Tela ${i + 1}`,
    bounds,
    size: { width: bounds.width, height: bounds.height },
    workArea: { ...bounds, height: bounds.height - BARRA_DE_TAREFAS },
    scaleFactor,
    displayFrequency: 60,
    rotation: 0,
  }) as Electron.Display

const emComum = (a: Electron.Rectangle, b: Electron.Rectangle) =>
  Math.max(0, Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x)) *
  Math.max(0, Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y))

/** One display of 1920 × 1080, until a test plugs others in. */
class Screen extends EventEmitter {
  #telas = [tela({ x: 0, y: 0, width: 1920, height: 1080 }, 0)]

  /** Replaces the displays by others with these bounds and scales; the first one is the primary one. */
  trocar(limites: Tela[]) {
    const antes = this.#telas.length
    this.#telas = limites.map(tela)
    const agora = this.#telas.length
    this.emit(antes > agora ? 'display-removed' : antes < agora ? 'display-added' : 'display-metrics-changed')
  }
  getAllDisplays() {
    return this.#telas
  }
  getPrimaryDisplay() {
    return this.#telas[0] as Electron.Display
  }
  /** As Windows lays out displays that share a scale, or a single one. */
  screenToDipRect(_janela: Electron.BrowserWindow | null, pixels: Electron.Rectangle): Electron.Rectangle {
    const { scaleFactor } = this.getPrimaryDisplay()
    const emDip = (lado: number) => Math.round(lado / scaleFactor)
    return { x: emDip(pixels.x), y: emDip(pixels.y), width: emDip(pixels.width), height: emDip(pixels.height) }
  }
  getDisplayMatching(janela: Electron.Rectangle) {
    return this.#telas.toSorted((a, b) => emComum(b.bounds, janela) - emComum(a.bounds, janela))[0] as Electron.Display
  }
}

export const screen = new Screen()
