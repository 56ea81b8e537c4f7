// A gradient of three colours that flows over the cover and the frame, and glows round the blocks.
import {
  acenderAoPassar,
  anelConico,
  criarRelogio,
  degradeLinear,
  faseDe,
  misturar,
  naZona,
  opacidade,
  type Rgb,
  retangulo,
} from '../../kit/index.ts'
import type { Cena, Ctx, Preset, QuadroFx } from '../../tipos.ts'
import { KIT_GLSL } from './kit.glsl.ts'
import { contornarBlocos, css, doAvatar, gemea, material, porIgual, recortar, vec } from './kit.ts'

interface P {
  /** The wave that brings the colour in from the left. */
  onda: number
  /**
   * Level of the ring in the aura slot.
   */
  anel: number
}

type Trio = readonly [Rgb, Rgb, Rgb]

const FASES_MATIZ: readonly [Trio, ...Trio[]] = [
  [vec('#2ee6c5'), vec('#5b7cff'), vec('#c25bff')],
  [vec('#ff7a59'), vec('#ff4f9a'), vec('#ffc86b')],
  [vec('#1ec8ff'), vec('#2250ff'), vec('#7af0d2')],
  [vec('#ff3d3d'), vec('#ff9d2e'), vec('#ffe7a8')],
]

/**
 * The front travels from -0.2 to 1.2 of the width; that margin hides its soft edge and ripple, so
 * nothing shows at 0 and the card is full at 1. The halo goes into the colour but not into the
 * alpha. It falls by e every 6 px and at 38 px, the reach given to `material`, is about 0.0018,
 * already under `NADA`; a wider halo needs a larger reach.
 */
const DEGRADE = /* glsl */ `
uniform float uOnda;
uniform float uFluxo;
uniform vec3 uC1;
uniform vec3 uC2;
uniform vec3 uC3;
${KIT_GLSL}

// There and back along the ramp, so that the flow has no seam.
vec3 matiz(vec2 p) {
  float ondula = 0.08 * sin(0.035 * p.y + uFluxo + TAU * uSemente) + 0.05 * sin(0.02 * p.x - 0.7 * uFluxo);
  float k = fract(dot(p, vec2(0.8, 0.45)) / (uCard.x + 0.45 * uCard.y) + ondula + 0.02 * uTime + uSemente);
  return rampa3(uC1, uC2, uC3, 1.0 - abs(2.0 * k - 1.0));
}

void main() {
  fragColor = vec4(0.0);
  vec2 p = cartao();
  float zona = zonaMaterial(p, 6.0);
  int qual;
  float ateBloco = blocoVizinho(p, qual);
  float aro = aroDoBloco(ateBloco, 2.6) * foraDoAvatar(p);
  float halo = degrau(-0.5, 0.5, ateBloco) * exp(-max(ateBloco, 0.0) / 6.0) * foraDoAvatar(p) * (1.0 - zona);
  zona = max(zona, aro);
  if (zona + halo < NADA) return;

  vec3 cor = matiz(p);
  float frente = p.x / uCard.x - (1.4 * uOnda - 0.2) + 0.04 * sin(0.05 * p.y);
  float cheio = degrau(0.05, -0.05, frente);
  float crista = sino(30.0 * frente) * emCurso(uOnda);
  float denso = max(degrau(6.0, 2.0, dentroDaBorda(p)), aro);
  float vida = (1.0 - 0.45 * uMudo) * uIntensidade;

  float a = zona * (cheio * mix(0.5, 0.95, denso) * (0.85 + 0.15 * uFala) + 0.6 * crista) * vida;
  float pulso = 0.28 + 0.12 * sin(1.3 * uTime + 0.02 * p.y) + 0.25 * uFala;
  vec3 luz = cor * halo * (cheio * pulso + 0.8 * crista) * vida;
  fragColor = vec4((cor * (1.0 + 0.2 * uFala) + 0.8 * crista + 0.05 * grao(p)) * a + luz, a);
}`

const clarear = (canal: number) => Math.min(1, canal + 0.15)

/**
 * The avatar's palette wins over the phase. Its third colour is the halfway mix of the other two,
 * lightened by 0.15 a channel and capped at 1, since these colours run from 0 to 1: 0.9 becomes 1.
 */
function coresDoMatiz(f: QuadroFx): Trio {
  const paleta = doAvatar(f)
  if (!paleta) return faseDe(FASES_MATIZ, f)
  const { acento, dominante } = paleta
  const [r, g, b] = misturar(acento.rgb, dominante.rgb, 0.5)
  return [acento.rgb, dominante.rgb, [clarear(r), clarear(g), clarear(b)]]
}

const tintas = (f: QuadroFx) => coresDoMatiz(f).map((cor) => css(cor))

function degrade(ctx: Ctx, f: QuadroFx) {
  const { w, h } = f.geo
  // Sways by 0.15 of the width either way. The gradient's ends then come no nearer than 0.05 of
  // the width outside the card's sides, so no flat end colour shows along the top.
  const x = Math.sin(0.35 * f.t + 6 * f.p.semente) * 0.15 * w
  return degradeLinear(ctx, [x - 0.2 * w, 0], [x + 1.2 * w, 0.4 * h], ...porIgual(tintas(f)))
}

/**
 * Overshoots on purpose: the right edge is reached at five sixths of the wave.
 */
const frenteDaOnda = ({ p, geo }: QuadroFx<P>) => 1.2 * geo.w * p.onda

const degrade2d: Cena<P> = () => (ctx, f) =>
  naZona(ctx, f, 6, () => {
    opacidade(ctx, 0.72 * f.p.intensidade)
    retangulo(ctx, degrade(ctx, f), 0, 0, frenteDaOnda(f), f.geo.h)
  })

const contornos2d: Cena<P> = () => (ctx, f) => {
  // Clipped before the strokes, or outlines would show ahead of the wave.
  recortar(ctx, 0, 0, frenteDaOnda(f), f.geo.h)
  opacidade(ctx, 0.9 * f.p.intensidade)
  contornarBlocos(ctx, f, degrade(ctx, f), 1.6)
}

export function matizEmFases(): Preset<P> {
  // Made once per preset, outside `uniformes`, so that the flow carries on from frame to frame.
  // Its speed goes from 0.35 to 0.85 with speech; time multiplied by a changing speed would make
  // the pattern jump.
  const fluxo = criarRelogio()
  return {
    params: { onda: 0, anel: 0 },
    entrada(tl) {
      tl.tween('onda', { em: 0, para: 1, dura: 0.9, curva: 'outCubic' })
      // The ring starts at 0.6, before the wave ends at 0.9.
      tl.tween('anel', { em: 0.6, para: 1, dura: 0.5, curva: 'outCubic' })
    },
    camadas: [
      material({
        frag: DEGRADE,
        escala: 0.8,
        alcance: 38,
        uniformes(p, f) {
          const [uC1, uC2, uC3] = coresDoMatiz(f)
          return { uOnda: p.onda, uFluxo: fluxo(f, 0.35 + 0.5 * p.fala), uC1, uC2, uC3 }
        },
      }),
      gemea(degrade2d),
      gemea(contornos2d),
      {
        tipo: 'canvas',
        cena: acenderAoPassar({
          // The same front as in the shader, measured against each block's centre, so a block
          // lights up as the crest passes it. Change both together.
          progresso: (p) => 1.4 * p.onda - 0.2,
          posicao: ({ x, w }, f) => (x + w / 2) / f.geo.w,
          forca: 0.35,
        }),
      },
      { tipo: 'canvas', slot: 'aura', cena: anelConico<P>({ cores: tintas, largura: 2.6, nivel: (p) => p.anel }) },
    ],
  }
}
