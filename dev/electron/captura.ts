// Chromium's fake display is tiny, slow and never ends. A captured source is played by a canvas instead.

export interface Tamanho {
  width: number
  height: number
}

/**
 * Runs in the page, so it may use nothing from outside itself. Answers a moving, numbered picture of the source's size
 * within the upper limits and at the rate asked, which ends when `medir` no longer finds the source.
 */
export async function filmarFonte(
  id: string,
  limites: MediaTrackConstraints,
  medir: () => Promise<Tamanho | null>,
): Promise<MediaStream> {
  const FPS_PADRAO = 30
  const OLHAR_MS = 250
  const TRAVESSIA_MS = 4000
  const BARRAS = 12

  const fonte = await medir()
  if (!fonte) throw new DOMException('Could not start video source', 'NotReadableError')
  const faixaDe = (limite: ConstrainDouble | undefined) => (typeof limite === 'object' ? limite : { ideal: limite })
  const teto = (limite: ConstrainDouble | undefined) => (typeof limite === 'object' && limite.max) || Infinity
  const frameRate = Math.min(faixaDe(limites.frameRate).ideal ?? FPS_PADRAO, teto(limites.frameRate))
  const escala = Math.min(1, teto(limites.width) / fonte.width, teto(limites.height) / fonte.height)
  const emPares = (lado: number) => 2 * Math.floor((lado * escala) / 2)
  const [width, height] = [emPares(fonte.width), emPares(fonte.height)]

  const tela = Object.assign(document.createElement('canvas'), { width, height })
  const pincel = tela.getContext('2d', { alpha: false }) as CanvasRenderingContext2D
  const pintar = (cor: string, ...area: [number, number, number, number]) => {
    pincel.fillStyle = cor
    pincel.fillRect(...area)
  }
  for (let i = 0; i < BARRAS; i++) {
    pintar(`hsl(${200 + (160 * i) / BARRAS} 55% 48%)`, Math.floor((i * width) / BARRAS), 0, width, height)
  }
  pincel.textAlign = 'center'

  /** Only a band across the middle changes. */
  function desenhar(numero: number) {
    pintar('#14161f', 0, height * 0.3, width, height * 0.4)
    pintar('#ffd166', ((performance.now() / TRAVESSIA_MS) % 1) * width, height * 0.66, width / 10, height * 0.02)
    pincel.fillStyle = '#fff'
    pincel.font = `bold ${height * 0.18}px monospace`
    pincel.fillText(String(numero).padStart(5, '0'), width / 2, height * 0.52)
    pincel.font = `${height * 0.045}px monospace`
    pincel.fillText(`${width}×${height} · ${frameRate} fps`, width / 2, height * 0.61)
  }

  const stream = tela.captureStream()
  const track = stream.getVideoTracks()[0] as MediaStreamTrack
  const ajustes = { ...track.getSettings(), frameRate, displaySurface: id.startsWith('screen') ? 'monitor' : 'window' }
  track.getSettings = () => ajustes

  const inicio = performance.now()
  const periodoMs = 1000 / frameRate
  function passar(numero: number) {
    if (track.readyState === 'ended') return
    desenhar(numero)
    // Timers count whole milliseconds: aiming at the next beat keeps the rate.
    setTimeout(passar, Math.ceil(periodoMs - ((performance.now() - inicio) % periodoMs)), numero + 1)
  }
  async function vigiar() {
    const existe = await medir()
    if (track.readyState === 'ended') return
    if (existe) return void setTimeout(vigiar, OLHAR_MS)
    track.stop()
    track.dispatchEvent(new Event('ended'))
  }
  passar(1)
  setTimeout(vigiar, OLHAR_MS)
  return stream
}
