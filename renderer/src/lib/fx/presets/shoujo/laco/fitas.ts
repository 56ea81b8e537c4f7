import {
  aditivo,
  brilho,
  criarGatilho,
  desenharBrilho,
  desenharFita,
  desenharLaco,
  desenharSprite,
  em,
  escalaDe,
  falaDe,
  faseDe,
  inicioDe,
  LADOS,
  normal,
  opacidade,
  polar,
  reduzirSemSerrilhar,
  rgb,
  riscar,
  rnd,
  spriteCoracao,
  spriteKira,
  TAU,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { criarEnfeites } from './enfeites.ts'
import { FASES, type Fase } from './fases.ts'
import type { Laco } from './params.ts'
import { pontosDaFita } from './trajeto.ts'

/** Pixels, before the card's scale. */
const RECUO = { topo: 24, lados: 28 }

/** The bow at the middle of the top edge, with a heart for its knot; it bounces with speech. */
function desenharOLaco(ctx: Ctx, f: QuadroFx<Laco>, { fita, kira, coracao }: Fase, pulso: number) {
  const { t, p, geo } = f
  const esc = escalaDe(geo.w)
  const fala = falaDe(f)
  const tamanho = p.laco * (1 + 0.1 * fala * Math.abs(Math.sin(9 * t)) + 0.06 * pulso * Math.sin(18 * t))
  em(ctx, geo.w / 2, esc, 0.03 * Math.sin(1.1 * t), () => {
    ctx.scale(tamanho, tamanho)
    aditivo(ctx)
    desenharBrilho(ctx, brilho(kira, 0.25), 0, 0, 80 * esc, 0.3 + 0.3 * fala)
    normal(ctx)
    opacidade(ctx, 2 * p.laco)
    desenharLaco(ctx, 21 * esc, fita, { aperta: Math.max(0, 1 - p.laco), balanco: Math.sin(1.4 * t) })
    desenharSprite(ctx, spriteCoracao(coracao, fita.brilho), 0, 0.5 * esc, 9.5 * esc, 0, 2 * p.laco)
  })
}

/** A dotted ring round the avatar, on which four sparkles orbit. */
function desenharAnel(ctx: Ctx, f: QuadroFx<Laco>, { kira, ouro }: Fase) {
  const { t, p } = f
  const { w, av } = f.geo
  const esc = escalaDe(w)
  const raio = av.r + 10 * esc
  aditivo(ctx)
  ctx.setLineDash([1.5 * esc, 5 * esc])
  ctx.lineDashOffset = -8 * t
  ctx.beginPath()
  ctx.arc(av.x, av.y, raio, -TAU / 4, TAU * (p.anel - 1 / 4))
  riscar(ctx, rgb(kira, 0.35 * p.anel), 1)
  for (let i = 0; i < 4; i++) {
    const pisca = 0.5 + 0.5 * Math.sin(2.6 * t - 1.57 * i)
    const lugar = polar(av.x, av.y, raio, ((i - 1) * TAU) / 4 + 0.35 * t)
    const tamanho = (4 + 4 * pisca + 3 * falaDe(f)) * esc * p.anel
    desenharBrilho(ctx, spriteKira(i % 2 ? ouro : kira), ...lugar, tamanho, p.anel * (0.5 + 0.5 * pisca))
  }
}

/** With no room round the card, the bow and the ribbons move in from its edges, which would cut them off. */
function recolher(ctx: Ctx, w: number, esc: number) {
  const escala = w / (w + 2 * RECUO.lados * esc)
  ctx.transform(escala, 0, 0, escala, (w * (1 - escala)) / 2, RECUO.topo * esc)
}

/** The ribbons, the bow and the ring, under all that they shed. */
export const cenaFitas: Cena<Laco> = ({ q, fora }) => {
  const enfeites = criarEnfeites()
  const girou = inicioDe('giro')
  const noClarao = criarGatilho(0.5)
  /** The moment's wave, from 1 down to 0. */
  let pulso = 0

  return (ctx, f) => {
    const { dt, p } = f
    const { w, av } = f.geo
    const esc = escalaDe(w)
    const fase = faseDe(FASES, f)

    pulso = Math.max(0, pulso - 0.9 * dt)
    if (girou(f)) {
      pulso = 1
      for (let n = 16; n > 0; n--) enfeites.estrela(w / 2, 0, esc, { v: rnd(60, 160), r: rnd(3, 7) })
    }
    if (noClarao(p.flash)) {
      for (let n = Math.round(30 * q.particulas); n > 0; n--) {
        enfeites.estrela(av.x, av.y, esc, { v: rnd(80, 300), r: rnd(3, 9), dura: rnd(0.6, 1.3) })
      }
    }
    if (p.laco > 0.9) enfeites.soltarDoLaco(f)
    enfeites.seguirVarinha(f, esc)

    reduzirSemSerrilhar(ctx)
    const onda = 16 * pulso + 5 * falaDe(f)
    const alfa = Math.min(1, 4 * p.voo) * Math.min(1, p.intensidade)
    ctx.save()
    if (!fora) recolher(ctx, w, esc)
    for (const lado of LADOS) {
      desenharFita(ctx, pontosDaFita(f, lado, onda), 15 * esc, fase.fita, alfa, { fimEmV: true })
    }
    if (p.laco > 0) desenharOLaco(ctx, f, fase, pulso)
    ctx.restore()
    if (p.anel > 0) desenharAnel(ctx, f, fase)
    enfeites.desenharCoracoes(ctx, dt, esc, fase)
    enfeites.desenharKiras(ctx, dt, esc, fase)
  }
}
