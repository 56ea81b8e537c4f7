/*
 * Paints the cover from back to front: sky, stars or rainbow, sun or moon, cloud, aeroplane, roofs
 * and wires, then light on the lens. `p.ceu` fades the scene and at 0 stops it, while `nuvem`,
 * `fios` and `exposicao` drive their own parts. The scene sets blend mode and opacity between the
 * steps, and several helpers draw with what they find, so moving a call can change its look.
 */
import {
  aditivo,
  clamp01,
  degradeRadial,
  faseDe,
  lembrar,
  naCapa,
  normal,
  opacidade,
  pintarCeu,
  retangulo,
  rgb,
  type Sprite,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { criarAviao, criarNoite, desenharArcoIris, desenharAstro, desenharReflexos, lugarDoAstro } from './astros.ts'
import { FASES, type Fase } from './fases.ts'
import { ACIMA_DA_CAPA, pintarNuvem } from './nuvem.ts'
import type { Verao } from './params.ts'
import { desenharPoste, desenharTelhados, type Gota, pingar } from './rua.ts'

/**
 * `noite` exists only in a phase with a moon, and so also tells the scene whether it is night.
 * `gotas` starts empty and is handed to `pingar` on later frames.
 */
function montarCenario(w: number, capa: number, fase: Fase) {
  const gotas: Gota[] = []
  return { nuvem: pintarNuvem(w, capa, fase), noite: fase.astro.lua && criarNoite(w, capa), gotas }
}

/** It climbs out from under the cover, stretches to its height, and then drifts. */
function desenharNuvem(ctx: Ctx, { t, p, geo: { w, capa } }: QuadroFx<Verao>, nuvem: Sprite, k: number) {
  const subiu = clamp01(p.nuvem)
  const altura = (0.7 + 0.3 * subiu) * (1 + ACIMA_DA_CAPA) * capa
  // Fully opaque from `subiu` 0.625 on, while it is still climbing.
  opacidade(ctx, k * clamp01(1.6 * subiu))
  ctx.drawImage(nuvem, 0.035 * w * Math.sin(0.045 * t), capa - altura + (1 - subiu) * 0.55 * capa, w, altura)
}

/** All that lies on the cover, from the sky to the lens. */
export const cenaCeu: Cena<Verao> = () => {
  const cenarioDe = lembrar(montarCenario)
  const voar = criarAviao()
  return (ctx, f) => {
    const { p, geo, reduzido } = f
    const k = clamp01(p.ceu)
    if (k <= 0) return
    const { w, capa } = geo
    const fase = faseDe(FASES, f)
    const { nuvem, noite, gotas } = cenarioDe(w, capa, fase)

    naCapa(ctx, f, () => {
      pintarCeu(ctx, f, fase.ceu, 0.55, k)
      aditivo(ctx)
      noite?.(ctx, f, k)
      if (fase.arcoIris) desenharArcoIris(ctx, geo)
      normal(ctx)
      desenharAstro(ctx, geo, fase, k)
      desenharNuvem(ctx, f, nuvem, k)

      opacidade(ctx, k)
      if (!reduzido) voar(ctx, f)
      desenharTelhados(ctx, geo, fase.silhueta)
      if (p.fios > 0) desenharPoste(ctx, geo, clamp01(p.fios), fase.silhueta)

      aditivo(ctx)
      if (!noite) desenharReflexos(ctx, f, fase)
      opacidade(ctx, 0.85 * k)
      // Drops wait until the wires are drawn to their full length.
      if (fase.arcoIris && !reduzido && p.fios >= 1) pingar(ctx, f, gotas)

      // Leaves only this callback. The wash comes last because it has to cover all the rest.
      if (p.exposicao <= 0) return
      normal(ctx)
      opacidade(ctx, p.exposicao)
      retangulo(
        ctx,
        degradeRadial(ctx, lugarDoAstro(geo, fase), w, [0, '#fff'], [1, rgb(fase.horizonte, 0.9)]),
        0,
        0,
        w,
        capa,
      )
    })
  }
}
