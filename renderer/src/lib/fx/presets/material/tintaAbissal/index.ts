// Dark ink that blooms out of the avatar and folds as in water; the voice lights its folds.
import { aditivo, brilho, desenharBrilho, elipse, encher, faseDe, naZona, opacidade } from '../../../kit/index.ts'
import type { Cena, Preset } from '../../../tipos.ts'
import { KIT_GLSL } from '../kit.glsl.ts'
import { caminhoVeio, contornarBlocos, css, doAvatar, em255, gemea, material } from '../kit.ts'
import { bolhas } from './bolhas.ts'
import { FASES, type P } from './fases.ts'

/**
 * Patches of light on the canvas twin's cover.
 */
const MANCHAS = 6
const DOBRAS = 4

/**
 * florescido tells whether the ink has arrived: its radius is 1.05 times the card's diagonal times
 * uFlor, so at 0.5 on a 300 by 400 card it is about 262. main calls it before agua, whose nested
 * noise is the dear part, and stops where there is nothing to paint. `n` then sets the ink's body
 * and `dobra` its lit folds, which the voice brightens. Threads reach 3 + 19 = 22 px at most, the
 * figure also given to the layer as `alcance`; raise both together.
 */
const TINTA = /* glsl */ `
uniform float uFlor;
uniform vec3 uTinta;
uniform vec3 uLuz;
uniform float uDoAvatar;
${KIT_GLSL}

// A disc round the avatar, with a ragged edge.
float florescido(vec2 p) {
  if (uFlor <= 0.0) return 0.0;
  float alem = distance(p, uAv.xy) - 1.05 * uFlor * length(uCard);
  if (alem < -36.0) return 1.0;
  return degrau(6.0, -6.0, alem + 60.0 * (fbm(0.03 * p) - 0.5));
}

// Noise folded twice into itself: how thick the ink is here, and how sharply it folds. The pointer pushes it aside.
float agua(vec2 p, out float dobra) {
  vec2 empurrao = 0.6 * (p - uMouse) * exp(-distance(p, uMouse) / 55.0) * uHover;
  vec2 s = 0.0085 * (p + empurrao) + 9.0 * uSemente;
  float t = 0.05 * uTime;
  vec2 q = vec2(fbm(s + vec2(0.0, t)), fbm(s + vec2(5.2, 1.3) - t));
  vec2 w = vec2(fbm(s + 4.0 * q + vec2(1.7, 9.2) + 0.7 * t), fbm(s + 4.0 * q + vec2(8.3, 2.8) - 0.5 * t));
  dobra = min(1.6 * distance(w, q), 1.0);
  return fbm(s + 4.0 * w);
}

void main() {
  fragColor = vec4(0.0);
  vec2 p = cartao();
  float zona = zonaMaterial(p, 10.0);
  int qual;
  float ateBloco = blocoVizinho(p, qual);
  float longeDoRosto = degrau(uAv.z + 2.0, uAv.z + 6.0, distance(p, uAv.xy));
  float perto = degrau(-1.0, 0.5, ateBloco) * degrau(22.0, 0.0, ateBloco) * longeDoRosto * (1.0 - zona);
  if (zona + perto < NADA) return;
  float cheio = florescido(p);
  if (cheio < NADA) return;

  float dobra;
  float n = agua(p, dobra);
  float voz = max(uNivel, 0.6 * uFala);
  vec3 luz = mix(uLuz, uPalAcento, 0.7 * uDoAvatar);
  vec3 cor = mix(uTinta, 3.0 * uTinta + 0.02, n);
  cor += luz * (dobra * dobra * dobra * (0.55 + 1.3 * voz) + 0.8 * pow(max(n, 0.0), 6.0));
  float naCapa = soCapa(p) * degrau(3.0, 10.0, dentroDaBorda(p));
  float a = zona * mix(0.94, 0.68 + 0.2 * n, naCapa) * (1.0 - 0.3 * uMudo);

  // Threads escape round the blocks as light alone, so that text stays readable.
  float alcance = 3.0 + 19.0 * degrau(0.25, 0.85, n + 0.35 * dobra);
  float fio = degrau(alcance, 0.25 * alcance, ateBloco) * (0.16 + 0.6 * dobra * dobra + 0.5 * voz);
  float beira = exp(-abs(ateBloco) / 1.4) * (0.35 + 0.6 * voz);
  vec3 fios = luz * perto * (fio + beira) * (1.0 - 0.5 * uMudo);
  fragColor = vec4(cor * a + fios, a) * cheio * uIntensidade;
}`

const tinta2d: Cena<P> = () => (ctx, f) => {
  const { t, p } = f
  const { w, h, capa, av } = f.geo
  const { tinta, luz } = faseDe(FASES, f)
  // The ink stays a little see-through, 0.92 at full intensity, and the cap holds if the intensity
  // goes above 1.
  const cobre = Math.min(1, 0.92 * p.intensidade)
  naZona(ctx, f, 9, () => {
    opacidade(ctx, cobre)
    // The radius ends as the card's whole diagonal, so from an avatar within the card the disc
    // covers every corner.
    elipse(ctx, css(tinta), av.x, av.y, p.flor * Math.hypot(w, h))
    const mancha = brilho(em255(luz), 0.55)
    // The dark ink has to go down in normal blending first; the light is then added over it.
    aditivo(ctx)
    for (let i = 0; i < MANCHAS; i++) {
      // Three speeds, 0.12, 0.17 and 0.22, keep the patches from moving as one.
      const deriva = t * (0.12 + 0.05 * (i % 3))
      const x = w * (0.5 + 0.45 * Math.sin(deriva + 1.7 * i))
      // The centres stay between 0.1 and 0.9 of the cover's height, so the glow keeps mainly to
      // the cover.
      const y = capa * (0.5 + 0.4 * Math.cos(0.8 * deriva + 1.7 * i))
      desenharBrilho(ctx, mancha, x, y, 60, cobre * 0.28 * p.flor * (1 + 0.5 * p.fala))
    }
    opacidade(ctx, cobre * 0.07 * p.flor * (1 + p.fala))
    for (let i = 0; i < DOBRAS; i++) {
      // Additive widths pile up: the rim of a fold gets one share of light and its middle three.
      for (const largura of [18, 8, 2]) {
        caminhoVeio(ctx, f, (i + 0.5) / DOBRAS, largura)
        encher(ctx, css(luz))
      }
    }
  })
}

const fios2d: Cena<P> = () => (ctx, f) => {
  const { flor, fala, intensidade } = f.p
  // The blocks light up only once the bloom is under way. The outlines come on whole, not by
  // distance from the avatar.
  if (flor < 0.3) return
  const luz = css(faseDe(FASES, f).luz)
  const forca = flor * intensidade * (1 + 0.6 * fala)
  aditivo(ctx)
  // A wide line at 0.08 makes the halo, and the thin one at 0.5 draws the bright edge over it.
  // Both grow with the voice, by up to 60% when `fala` is 1.
  opacidade(ctx, 0.08 * forca)
  contornarBlocos(ctx, f, luz, 6, -0.5)
  opacidade(ctx, 0.5 * forca)
  contornarBlocos(ctx, f, luz, 1.2, -0.5)
}

export const tintaAbissal = (): Preset<P> => ({
  params: { flor: 0 },
  // The curve is quick at first and slow at the end: half the time gives 1 - 0.5^3 = 0.875 of the
  // bloom.
  entrada: (tl) => tl.tween('flor', { em: 0, para: 1, dura: 1.6, curva: 'outCubic' }),
  camadas: [
    material({
      frag: TINTA,
      escala: 0.6,
      alcance: 22,
      // The phase's light is sent even when the avatar lends its colour, since the shader keeps
      // 30% of it in the mix.
      uniformes(p, f) {
        const { tinta, luz } = faseDe(FASES, f)
        return { uFlor: p.flor, uTinta: tinta, uLuz: luz, uDoAvatar: doAvatar(f) ? 1 : 0 }
      },
    }),
    gemea(tinta2d),
    gemea(fios2d),
    { tipo: 'canvas', slot: 'fora', cena: bolhas() },
  ],
})
