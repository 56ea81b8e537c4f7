// A canvas passes over most mistakes in silence. This looks over an effect's shoulder and writes them down.
import type { Ficha } from '../../../renderer/src/lib/fx/ficha.ts'
import type { Camada, Cena, Ctx, QuadroFx } from '../../../renderer/src/lib/fx/tipos.ts'
import { comCamadas } from './bancada.tsx'

/**
 * Methods that leave a mark. clearRect is not among them, so a layer that only clears itself still
 * counts as blank.
 */
const PINTAM = new Set(['fill', 'stroke', 'fillRect', 'strokeRect', 'fillText', 'strokeText', 'drawImage'])
const naoEhNumero = (valor: unknown) => typeof valor === 'number' && !Number.isFinite(valor)
const ehCamada = ({ canvas }: Ctx) => canvas.classList.contains('fx-tela')

/** What a property of a context may not be set to. */
const ERRADOS: Record<string, (valor: unknown, ctx: Ctx) => boolean> = {
  // Written as a negated range so that NaN, which fails both comparisons, is refused too.
  globalAlpha: (alfa) => !(Number(alfa) >= 0 && Number(alfa) <= 1),
  lineWidth: naoEhNumero,
  fillStyle: (tinta) => typeof tinta === 'string' && /NaN|undefined/.test(tinta),
  strokeStyle: (tinta) => typeof tinta === 'string' && /NaN|undefined/.test(tinta),
  // Too slow for every frame; art that is painted once may use them.
  shadowBlur: (raio, ctx) => Boolean(raio) && ehCamada(ctx),
  filter: (filtro, ctx) => filtro !== 'none' && ehCamada(ctx),
}

/**
 * Drops this module's own frames, then the header line of the stack, and keeps the three nearest
 * callers.
 */
const deOnde = () =>
  new Error().stack
    ?.split('\n')
    .filter((linha) => !linha.includes('vigia.ts'))
    .slice(1, 4)
    .join('')

/**
 * Patches the prototype that all 2D canvas elements of the page share, so it also sees art painted
 * on detached canvases, and goes on until parar is called. Faults are kept by name: a bad
 * lineWidth in every frame gives one entry, with the stack of the first.
 */
export function vigiar({ guardarTracos = false } = {}) {
  const falhas = new Map<string, string>()
  const anotar = (oQue: string, valor: unknown) => falhas.has(oQue) || falhas.set(oQue, `${oQue}: ${valor}${deOnde()}`)
  const pintadas = new WeakSet<Element>()
  const tracos = new Set<string>()
  let pinceladas = 0

  const prototipo = CanvasRenderingContext2D.prototype
  const originais = Object.getOwnPropertyDescriptors(prototipo)
  for (const [nome, { value: metodo, set }] of Object.entries(originais)) {
    const errado = ERRADOS[nome]
    if (set && errado) {
      // Only the setter is replaced; defineProperty leaves the existing getter as it is, so
      // effects can still read the property back.
      Object.defineProperty(prototipo, nome, {
        set(this: Ctx, valor) {
          if (errado(valor, this)) anotar(nome, valor)
          set.call(this, valor)
        },
      })
    }
    if (typeof metodo !== 'function' || nome === 'constructor') continue
    const pinta = PINTAM.has(nome)
    Object.defineProperty(prototipo, nome, {
      value(this: Ctx, ...valores: unknown[]) {
        if (valores.some(naoEhNumero)) anotar(nome, valores)
        // Text, gradients and images are left out: a rectangle is kept as fillRect 10,20,30,40.
        if (guardarTracos) tracos.add(`${nome} ${valores.filter((valor) => typeof valor === 'number')}`)
        if (pinta) {
          pinceladas++
          // Marks the canvas drawn on. Art prepared on another canvas counts for the layer only
          // once drawImage puts it there.
          pintadas.add(this.canvas)
        }
        return metodo.apply(this, valores)
      },
    })
  }
  // The engine's own warnings become faults, so a test that expects no faults fails on them;
  // others still reach the console.
  const { warn } = console
  console.warn = (...partes) =>
    String(partes[0]).startsWith('[fx]') ? anotar(partes[0], partes[1]?.stack ?? partes) : warn(...partes)

  /** A layer may do nothing but stir the card's own panels. */
  const vigiarReacoes =
    (cena: Cena): Cena =>
    (montagem) => {
      const desenhar = cena(montagem)
      let visto: QuadroFx | undefined
      const vigiado = (ctx: Ctx, f: QuadroFx) => {
        const reacoes = new Proxy(f.reacoes, {
          get(reacoes, nome) {
            if (nome !== 'ligado') pintadas.add(ctx.canvas)
            return Reflect.get(reacoes, nome)
          },
        })
        // One object is refilled for every frame, so the scene keeps seeing the same identity and
        // the engine's own frame is not altered.
        visto = Object.assign(visto ?? {}, f, { reacoes })
        desenhar(ctx, visto)
      }
      // Carries over whatever properties the scene hung on its draw function.
      return Object.assign(vigiado, desenhar)
    }

  function vigiarCamada(camada: Camada): Camada {
    if (camada.tipo === 'canvas') return { ...camada, cena: vigiarReacoes(camada.cena) }
    if (camada.tipo !== 'shader') return camada
    return {
      ...camada,
      uniformes(p, f) {
        const uniformes = camada.uniformes?.(p, f) ?? {}
        for (const [nome, valor] of Object.entries(uniformes)) {
          if ((typeof valor === 'number' ? [valor] : [...valor]).some(naoEhNumero)) anotar(nome, valor)
        }
        return uniformes
      },
    }
  }

  return {
    /** The effect to open. */
    sobre: (ficha: Ficha) => comCamadas(ficha, (camadas) => camadas.map(vigiarCamada)),
    falhas: () => [...falhas.values()],
    pinceladas: () => pinceladas,
    /** Every call with its numbers, if asked for. */
    tracos,
    /** Takes note of the layers that show something now; a WebGL canvas can be read only in the task that drew it. */
    olhar(camadas: readonly Element[]) {
      for (const camada of camadas) {
        if (camada.innerHTML.includes('NaN')) anotar('marcação', camada.innerHTML.match(/.{0,60}NaN/))
        if (pintadas.has(camada)) continue
        // A 2D canvas is already marked by its strokes, so pixels are read only for WebGL. Any
        // other layer shows something once it has a child element.
        if (camada instanceof HTMLCanvasElement ? temPixels(camada) : camada.childElementCount) pintadas.add(camada)
      }
    },
    pintou: (camada: Element) => pintadas.has(camada),
    parar() {
      Object.defineProperties(prototipo, originais)
      console.warn = warn
    },
  }
}

/**
 * A canvas that already has a 2D context gives null for webgl2, and so false. Otherwise four bytes
 * a pixel are read, 240,000 for 300 by 200, and one that is not zero is enough.
 */
function temPixels(tela: HTMLCanvasElement): boolean {
  const gl = tela.getContext('webgl2')
  if (!gl) return false
  const pixels = new Uint8Array(4 * tela.width * tela.height)
  gl.readPixels(0, 0, tela.width, tela.height, gl.RGBA, gl.UNSIGNED_BYTE, pixels)
  return pixels.some(Boolean)
}
