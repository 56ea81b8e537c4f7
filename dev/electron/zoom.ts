import type * as Electron from 'electron'
import type { Cdp } from './cdp.ts'

interface Janela {
  aberta: Promise<void>
  webContents: { cdp: Cdp }
  getBounds(): Electron.Rectangle
  once(evento: 'closed', ouvir: () => void): unknown
}

/** The zoom of a page. As in Electron, pages of one origin (here: all of them) share it unless they are isolated. */
export class Zoom {
  static readonly #todos = new Set<Zoom>()
  isolado = false
  #fator: number | undefined
  readonly #janela: Janela

  constructor(janela: Janela) {
    this.#janela = janela
    Zoom.#todos.add(this)
    janela.once('closed', () => Zoom.#todos.delete(this))
  }

  get fator() {
    return this.#fator ?? 1
  }

  mudar(fator: number) {
    for (const zoom of this.isolado ? [this] : [...Zoom.#todos].filter(({ isolado }) => !isolado)) {
      zoom.#fator = fator
      zoom.aplicar()
    }
  }

  /** DevTools has no zoom: the page is given fewer and larger pixels. */
  aplicar() {
    const fator = this.#fator
    if (!fator) return
    const { width, height } = this.#janela.getBounds()
    const medidas = { width: Math.round(width / fator), height: Math.round(height / fator), deviceScaleFactor: fator }
    this.#janela.aberta
      .then(() =>
        this.#janela.webContents.cdp.send('Emulation.setDeviceMetricsOverride', { ...medidas, mobile: false }),
      )
      .catch(() => {})
  }
}
