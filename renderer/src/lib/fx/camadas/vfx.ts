import { abrirContexto, soltarContexto } from '../orcamento.ts'
import type { CamadaVfx, QuadroFx } from '../tipos.ts'
import type { Palco } from '../vfx/palco.ts'
import { type CamadaAtiva, novaTela, OPCOES_DO_CONTEXTO, type Pedido } from './camada.ts'
import { medidorGpu } from './medidorGpu.ts'

const QUADRO_MIN = 1 / 30
/** Frame times are rounded: without it, two steps at 60 a second often fall just short. */
const FOLGA_S = 0.002
const MAIOR_PASSO_S = 0.1

let carga: Promise<typeof import('../vfx/palco.ts')> | undefined

/** The scene, particle and bloom libraries, and the particles' pictures: fetched once, on first use. */
export function carregarLibs() {
  carga ??= import('../vfx/palco.ts').then(async (libs) => {
    await libs.carregarTexturas()
    return libs
  })
  return carga
}

export function camadaVfx({ def, slot, area, onSemGpu }: Pedido<CamadaVfx>): CamadaAtiva {
  const tela = novaTela(slot, `fx-vfx ${def.classe ?? ''}`)
  let parada = false
  let gl: WebGL2RenderingContext | null = null
  let palco: Palco | undefined
  let mover: ((f: QuadroFx) => void) | undefined
  let atraso = 0

  function parar() {
    parada = true
    tela.remove()
    palco?.descartar()
    if (gl) soltarContexto(gl)
    gl = null
    palco = mover = undefined
  }

  carregarLibs()
    .then(({ criarPalco }) => {
      if (parada) return
      gl = abrirContexto(tela, OPCOES_DO_CONTEXTO)
      if (!gl) {
        parar()
        return onSemGpu()
      }
      palco = criarPalco(gl, def.bloom)
      mover = def.cena(palco.contexto)
    })
    .catch((erro) => {
      console.warn('[fx] vfx:', erro)
      parar()
    })

  /** Answers the time that the scene moved on by, if its turn had come. */
  function andar(f: QuadroFx): number | undefined {
    if (!palco || !mover) return undefined
    atraso += f.dt
    // A picture that stands still is drawn again at once.
    if (f.dt > 0 && atraso < QUADRO_MIN - FOLGA_S) return undefined
    const dt = Math.min(MAIOR_PASSO_S, atraso)
    atraso = 0
    mover({ ...f, dt })
    palco.contexto.lote.update(dt)
    return dt
  }

  return {
    parar,
    ensaiar: andar,
    quadro(f) {
      const dt = andar(f)
      if (dt === undefined || !gl) return
      const medidor = medidorGpu(gl)
      medidor?.inicio()
      palco?.desenhar(area(), f.geo, dt)
      medidor?.fim()
    },
  }
}
