import {
  caminhoCartao,
  caminhoPor,
  comParadas,
  encher,
  esmaecerNoPe,
  lembrar,
  normal,
  opacidade,
  type Ponto,
  pintura,
  retangulo,
  rgba,
  riscar,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import { escalaMiuda } from '../escala.ts'
import type { Chuva, Fase } from './tema.ts'

const EMBACANDO_S = 3
/** What was wiped loses this much of its clearness at every such step. */
const VOLTA = { parte: 0.07, cadaS: 0.1 }
/** By then nothing of a wipe is left. */
const LIMPO_POR_S = 6
const DEDO_PX = 26
/** The wipes' mask is small; stretched, it gets soft edges. */
const DENSIDADE_DA_MASCARA = 0.25

/** Thicker toward the corners. */
function pintarNeblina(f: QuadroFx, w: number, h: number, { neblina }: Fase) {
  function pintar(ctx: Ctx) {
    const bafo = ctx.createRadialGradient(w / 2, 0.45 * h, 0.2 * Math.min(w, h), w / 2, h / 2, 0.62 * Math.max(w, h))
    caminhoCartao(ctx, f)
    encher(
      ctx,
      comParadas(bafo, [
        [0, rgba(neblina, 0.035)],
        [1, rgba(neblina, 0.13)],
      ]),
    )
  }
  return pintura(w, h, pintar, f.q.dpr())
}

const novaMascara = (w: number, h: number) => pintura(w, h, () => {}, DENSIDADE_DA_MASCARA).getContext('2d')

/** The glass fogs up; the pointer wipes a trail through it, which slowly fogs up again. */
export function criarNeblina() {
  const neblinaDe = lembrar(pintarNeblina)
  const mascaraDe = lembrar(novaMascara)
  let nivelNeblina = 0
  let voltaNeblina = 0
  let ultimoMouse: Ponto | null = null
  let limpoAte = 0

  function limpar(limpo: Ctx, { t, dt, mouse, geo }: QuadroFx) {
    for (voltaNeblina -= dt; voltaNeblina <= 0; voltaNeblina += VOLTA.cadaS) {
      limpo.globalCompositeOperation = 'destination-out'
      retangulo(limpo, `rgba(0,0,0,${VOLTA.parte})`, 0, 0, geo.w, geo.h)
    }
    const antes = ultimoMouse
    ultimoMouse = mouse.dentro ? [mouse.x, mouse.y] : null
    if (!ultimoMouse) return
    limpoAte = t + LIMPO_POR_S
    normal(limpo)
    limpo.lineCap = 'round'
    // A line of no length would draw nothing.
    caminhoPor(limpo, [antes ?? ultimoMouse, [mouse.x + 0.01, mouse.y]])
    riscar(limpo, '#ffffff', DEDO_PX * escalaMiuda(geo.w))
  }

  return (ctx: Ctx, f: QuadroFx<Chuva>, fase: Fase) => {
    const { w, h } = f.geo
    if (f.p.chuva > 0.3) nivelNeblina = Math.min(1, nivelNeblina + f.dt / EMBACANDO_S)
    opacidade(ctx, nivelNeblina)
    ctx.drawImage(neblinaDe(f, w, h, fase), 0, 0, w, h)
    opacidade(ctx, 1)
    esmaecerNoPe(ctx, f)

    const limpo = (f.mouse.dentro || f.t < limpoAte) && mascaraDe(w, h)
    if (!limpo) return
    limpar(limpo, f)
    ctx.globalCompositeOperation = 'destination-out'
    ctx.drawImage(limpo.canvas, 0, 0, w, h)
    normal(ctx)
  }
}
