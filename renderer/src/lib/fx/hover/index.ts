import { ajustarTela } from '../camadas/camada.ts'
import type { Lista } from '../ficha.ts'
import { aproximar } from '../kit/numeros.ts'
import { useOrcamento } from '../orcamento.ts'
import { criarPintura } from './pintura.ts'

/** How far the canvas reaches beyond the row, on every side. */
export const SANGRIA_LISTA = 10

const MAIOR_PASSO_S = 0.05
const QUADRO_PARADO_S = 5
/** By then it has entered, and its first sheen has passed. */
const FIM_DA_ENTRADA_S = 1
const QUASE = 0.01

/** Plays an effect's strip on a canvas; it asks for frames only while there is something to see. */
export function criarHoverFx(tela: HTMLCanvasElement) {
  const ctx = tela.getContext('2d')
  const quadro = { w: 0, h: 0, t: 0, dt: 0, v: 0 }
  let atual: { lista: Lista; pintar: ReturnType<typeof criarPintura> } | undefined
  let alvo = 0
  let pedido = 0
  let ultimoMs: number | undefined

  function desenhar() {
    if (!ctx) return
    const dpr = Math.min(2, devicePixelRatio || 1)
    const area = { w: quadro.w + 2 * SANGRIA_LISTA, h: quadro.h + 2 * SANGRIA_LISTA, ox: 0, oy: 0 }
    if (!ajustarTela(tela, area, dpr)) ctx.reset()
    ctx.setTransform(dpr, 0, 0, dpr, SANGRIA_LISTA * dpr, SANGRIA_LISTA * dpr)
    if (quadro.v > 0) atual?.pintar(ctx, quadro)
  }

  /** Nothing moves: it is gone, or has entered in a window that has no focus. */
  const emRepouso = () =>
    alvo ? !useOrcamento.getState().naFrente && quadro.t > FIM_DA_ENTRADA_S && quadro.v > 1 - QUASE : quadro.v === 0

  function andar(agoraMs: number) {
    quadro.dt = Math.min(MAIOR_PASSO_S, (agoraMs - (ultimoMs ?? agoraMs)) / 1000)
    ultimoMs = agoraMs
    quadro.t += quadro.dt
    quadro.v = aproximar(quadro.v, alvo, quadro.dt, alvo ? 14 : 9)
    if (!alvo && quadro.v < QUASE) {
      quadro.v = 0
      // Its particles go with it.
      if (atual) atual.pintar = criarPintura(atual.lista)
    }
    desenhar()
    pedido = emRepouso() ? 0 : requestAnimationFrame(andar)
  }

  function acordar() {
    if (pedido || emRepouso() || useOrcamento.getState().reduzido) return
    ultimoMs = undefined
    pedido = requestAnimationFrame(andar)
  }

  function descansar() {
    cancelAnimationFrame(pedido)
    pedido = 0
  }

  function mirar(visivel: number) {
    alvo = visivel
    if (useOrcamento.getState().reduzido) {
      descansar()
      Object.assign(quadro, { t: QUADRO_PARADO_S, v: alvo })
    }
    acordar()
    if (pedido) return
    quadro.dt = 0
    desenhar()
  }

  const soltar = useOrcamento.subscribe(acordar)
  return {
    /** Rows of one effect share their `lista`: between them it doesn't enter again. */
    mostrar(lista: Lista, w: number, h: number) {
      Object.assign(quadro, { w, h })
      if (lista !== atual?.lista) {
        atual = { lista, pintar: criarPintura(lista) }
        quadro.t = 0
      }
      mirar(1)
    },
    esconder: () => mirar(0),
    parar() {
      descansar()
      soltar()
    },
  }
}
