// The cover as a night sky, with a star for each of its owner's achievements.
import { degradeLinear, faseDe, naCapa, opacidade, retangulo } from '../../../kit/index.ts'
import { gerador } from '../../../semente.ts'
import type { Cena, Ctx, Preset, QuadroFx } from '../../../tipos.ts'
import { KIT_GLSL } from '../kit.glsl.ts'
import { gemea, material, vec } from '../kit.ts'
import { constelacao } from './constelacao.ts'
import { FASES, type P } from './fases.ts'

/**
 * Paints only where soCapa leaves something of the cover. The noise is sampled at a point that is
 * itself shifted by two other noises, which gives the cloud its folds, and uTime makes it drift.
 * The dust is a hash of cells a little over a unit wide, of which about 1.5 in 100 pass the step
 * at 0.985. The colour is multiplied by the alpha on the last line, so uCeu fades both together.
 */
const NEBULOSA = /* glsl */ `
uniform float uCeu;
uniform vec3 uN1;
uniform vec3 uN2;
uniform vec3 uN3;
${KIT_GLSL}

void main() {
  fragColor = vec4(0.0);
  vec2 p = cartao();
  float zona = soCapa(p);
  if (zona < NADA) return;

  vec2 q = 0.012 * p + vec2(13.0 * uSemente, 0.008 * uTime);
  float nuvem = degrau(0.5, 0.9, fbm(q + 0.8 * vec2(fbm(1.7 * q + 2.0), fbm(1.7 * q - 0.01 * uTime))));
  vec3 cor = mix(0.6 * uN1, rampa3(uN1, uN2, uN3, 0.7 * nuvem), 0.75 * nuvem);
  float cintila = 0.5 + 0.5 * sin(3.0 * uTime + 30.0 * hash12(floor(p)));
  float poeira = step(0.985, hash12(floor(0.9 * p) + 50.0 * uSemente)) * cintila;
  float a = zona * uCeu * (0.82 + 0.12 * nuvem) * uIntensidade;
  fragColor = vec4(cor * (0.7 + 0.15 * uFala) + 0.6 * poeira, 1.0) * a;
}`

const GRAOS = 70

/** From a generator of its own: the mount's lays out the stars, which must be the same at every level. */
function poeira(ctx: Ctx, { t, p, semente, geo: { w, capa } }: QuadroFx<P>) {
  // Made anew from the same seed in each frame, so the specks stay in place with nothing stored.
  // Each speck takes two numbers, x and then y; one more draw inside the loop would move all that
  // follow.
  const sorte = gerador(semente.hash + 1)
  for (let i = 0; i < GRAOS; i++) {
    opacidade(ctx, p.ceu * (0.35 + 0.25 * Math.sin(3 * t + i)))
    retangulo(ctx, '#fff', sorte() * w, sorte() * capa, 1, 1)
  }
}

const ceu2d: Cena<P> = () => (ctx, f) => {
  const { w, capa } = f.geo
  const [noite, nuvem] = faseDe(FASES, f).neb
  naCapa(ctx, f, () => {
    opacidade(ctx, 0.85 * f.p.ceu * f.p.intensidade)
    retangulo(ctx, degradeLinear(ctx, [0, 0], [0.6 * w, capa], [0, noite], [0.7, nuvem], [1, noite]), 0, 0, w, capa)
    poeira(ctx, f)
  })
}

export const constelacaoViva = (): Preset<P> => ({
  params: { ceu: 0, estrelas: 0, linhas: 0, rede: 0 },
  // The steps overlap: the sky is done at 0.6 s, the stars at 1.4, the lines at 1.65 and the
  // network at 2.3. The stars' curve is linear so that they light at an even pace, 12 of them
  // about 0.09 s apart.
  entrada(tl) {
    tl.tween('ceu', { em: 0, para: 1, dura: 0.6 })
    tl.tween('estrelas', { em: 0.3, para: 1, dura: 1.1, curva: 'linear' })
    tl.tween('linhas', { em: 0.45, para: 1, dura: 1.2, curva: 'inOutQuad' })
    tl.tween('rede', { em: 0.9, para: 1, dura: 1.4, curva: 'linear' })
  },
  camadas: [
    material({
      frag: NEBULOSA,
      escala: 0.6,
      uniformes(p, f) {
        const [noite, nuvem, clarao] = faseDe(FASES, f).neb
        return { uCeu: p.ceu, uN1: vec(noite), uN2: vec(nuvem), uN3: vec(clarao) }
      },
    }),
    gemea(ceu2d),
    { tipo: 'canvas', slot: 'fora', cena: constelacao },
  ],
})
