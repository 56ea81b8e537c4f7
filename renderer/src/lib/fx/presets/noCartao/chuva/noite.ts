// What the window looks out on.
import {
  aditivo,
  brilho,
  degradeLinear,
  degradeRadial,
  desenharBrilho,
  elipse,
  faseDe,
  lembrar,
  misturar,
  naCapa,
  opacidade,
  pick,
  pintura,
  type Rgb,
  retangulo,
  rgb,
  riscar,
  rnd,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx } from '../../../tipos.ts'
import { escalaMiuda } from '../escala.ts'
import { type Chuva, FASES, type Fase, VENTO } from './tema.ts'

const BREU: Rgb = [2, 6, 24]
const ANIL: Rgb = [0, 36, 120]
const LAMPADA: Rgb = [255, 160, 50]
/** Pixels of the cover's width to each, before the card's scale. */
const ENTRE = { nuvens: 26, luzes: 15, fios: 7 }

/** Low clouds over a town whose lights the wet glass blurs. The owner's cover shows through, dimmed. */
const pintarNoite = (w: number, capa: number, { raio, reflexo, neblina }: Fase) =>
  pintura(w, capa, (ctx) => {
    const esc = escalaMiuda(w)
    const horizonte = rgb(misturar(ANIL, raio, 0.2), 0.85)
    retangulo(ctx, degradeLinear(ctx, [0, 0], [0, capa], [0, rgb(BREU, 0.86)], [1, horizonte]), 0, 0, w, capa)
    for (let x = 0; x < w; x += ENTRE.nuvens * esc) {
      desenharBrilho(ctx, brilho(neblina, 0.5), x, rnd(-0.25, 0.15) * capa, rnd(0.3, 0.55) * capa, rnd(0.03, 0.11))
    }
    aditivo(ctx)
    for (let x = 0; x < w; x += ENTRE.luzes * esc) {
      const [y, r] = [rnd(0.6, 1.02) * capa, rnd(4, 12) * esc]
      const cor = pick([LAMPADA, LAMPADA, raio, reflexo])
      opacidade(ctx, rnd(0.3, 0.9))
      elipse(ctx, degradeRadial(ctx, [x, y], r, [0, rgb(cor, 0.7)], [0.8, rgb(cor)], [1, rgb(cor, 0)]), x, y, r)
    }
  })

/** Far streaks that go round and round: `x` and `y` are parts of the cover, `v` is in covers a second. */
const gerarAguaceiro = (w: number) =>
  varios(w / (ENTRE.fios * escalaMiuda(w)), () => ({ x: rnd(-0.05, 1), y: rnd(0, 1), v: rnd(1.6, 2.6) }))

function caminhoDoAguaceiro(ctx: Ctx, fios: ReturnType<typeof gerarAguaceiro>, t: number, w: number, capa: number) {
  const comprimento = 0.24 * capa
  ctx.beginPath()
  for (const { x, y, v } of fios) {
    const ponta = ((y + v * t) % 1) * (capa + comprimento)
    ctx.moveTo(x * w + VENTO * ponta, ponta)
    ctx.lineTo(x * w + VENTO * (ponta - comprimento), ponta - comprimento)
  }
}

/** The night on the cover, which falls as the rain sets in. */
export const cenaNoite: Cena<Chuva> = () => {
  const noiteDe = lembrar(pintarNoite)
  const aguaceiroDe = lembrar(gerarAguaceiro)

  return (ctx, f) => {
    const { t, p } = f
    const { w, capa } = f.geo
    const fase = faseDe(FASES, f)
    naCapa(ctx, f, () => {
      opacidade(ctx, p.chuva)
      ctx.drawImage(noiteDe(w, capa, fase), 0, 0, w, capa)
      caminhoDoAguaceiro(ctx, aguaceiroDe(w), t, w, capa)
      riscar(ctx, rgb(fase.reflexo, 0.42 * (1 + 0.4 * p.fala) * (1 - 0.7 * p.mudo)), 1)
    })
  }
}
