// A holographic film on the cover and the frame, and foil round the blocks; the pointer tilts the sheet.
import {
  acenderAoPassar,
  aditivo,
  anelConico,
  caminhoCartao,
  degradeLinear,
  encher,
  faiscasNaBorda,
  faseDe,
  naZona,
  opacidade,
  retangulo,
  riscar,
} from '../../kit/index.ts'
import type { Bloco } from '../../motor/blocos.ts'
import type { Cena, Ctx, Params, Preset, QuadroFx } from '../../tipos.ts'
import { KIT_GLSL } from './kit.glsl.ts'
import { caminhoVeio, contornarBlocos, doAvatar, gemea, material, porIgual } from './kit.ts'

/**
 * Both values run from 0 to 1 and are driven by the entrance below.
 */
interface P {
  /** How far the sheet has been turned over the card. */
  varre: number
  anel: number
}

/**
 * The canvas twin's palettes, one for each phase. The shader mixes its own in espectro by uFase,
 * so a new phase needs both.
 */
const FASES_2D = [
  ['#ff5f6d', '#ffc371', '#47e89b', '#3fa9ff', '#b36bff'],
  ['#20e3b2', '#4d9dff', '#9d5bff', '#20e3b2'],
  ['#ff8fab', '#ffd6a5', '#ff9bb3', '#ffe0a3'],
  ['#e8ecf5', '#b8c6ff', '#f5e6ff', '#d7f5ff'],
] as const

/**
 * The avatar's ring keeps this one rainbow in every phase.
 */
const ARCO_IRIS = ['#ff6b8b', '#ffd36b', '#5dffb4', '#5fb2ff', '#c07bff']

/**
 * Three masks share one film colour: `zona` for the frame and cover, `aro` for the block trims,
 * and `miolo` for a faint sheen inside the blocks, weak enough to read text through. The tilt
 * follows the pointer on hover and drifts by itself otherwise. `virada` lets the film show only
 * behind the turning edge, which runs from -0.15 to 1.2 along the diagonal, so it starts and ends
 * off the card. Colour is scaled by the whole of `a` but alpha by as little as 0.62 of it, so part
 * of the film acts as added light.
 */
const PELICULA = /* glsl */ `
uniform float uVarre;
uniform float uReflexo;
uniform float uDoAvatar;
${KIT_GLSL}

vec3 espectro(float x) {
  vec3 arcoIris = 0.5 + 0.5 * cos(TAU * (x + vec3(0.0, 0.33, 0.67)));
  float vaivem = 0.5 + 0.5 * sin(TAU * x);
  if (uFase < 0.5) return arcoIris;
  if (uFase < 1.5) return mix(vec3(0.15, 0.95, 0.8), vec3(0.62, 0.35, 1.0), vaivem);
  if (uFase < 2.5) return mix(vec3(1.0, 0.56, 0.66), vec3(1.0, 0.86, 0.55), vaivem);
  return mix(vec3(0.86, 0.88, 0.94), arcoIris, 0.28);
}

// The film's colour at this tilt, ruled with the fine lines of a grating.
vec3 pelicula(vec2 p, vec2 inclinacao, float desvio) {
  vec2 rumo = vec2(cos(TAU * uSemente), sin(TAU * uSemente));
  float x = dot(p, rumo) / uCard.x * (2.6 + 0.3 * uFase) + dot(inclinacao, vec2(1.6, 1.1));
  x += 0.55 * fbm(0.02 * p + 9.0 * uSemente) + desvio;
  float linhas = 0.5 + 0.5 * sin(1.9 * dot(p, vec2(-rumo.y, rumo.x)) + dot(inclinacao, vec2(14.0, 9.0)));
  vec3 doAvatar = mix(uPalDominante, uPalAcento, 0.5 + 0.5 * sin(TAU * x));
  return mix(espectro(x) * (0.78 + 0.34 * linhas), doAvatar, 0.45 * uDoAvatar);
}

// One cell in eight holds a speck, which catches the light at a tilt of its own.
float purpurina(vec2 p, vec2 inclinacao) {
  vec2 celula = floor(p / 5.0);
  float sorte = hash12(celula + 31.0 * uSemente);
  float lampejo = pow(max(sin(60.0 * sorte + dot(inclinacao, vec2(9.0, 7.0)) + 0.8 * uTime), 0.0), 12.0);
  return step(0.88, sorte) * lampejo * degrau(1.9, 0.6, distance(p, 5.0 * celula + 2.5));
}

void main() {
  fragColor = vec4(0.0);
  vec2 p = cartao();
  int qual;
  float ateBloco = blocoVizinho(p, qual);
  float zona = zonaMaterial(p, 7.0);
  float aro = aroDoBloco(ateBloco, 3.2) * foraDoAvatar(p);
  float miolo = degrau(-1.5, -4.0, ateBloco) * (1.0 - zona);
  if (zona + aro + miolo < NADA) return;

  vec2 deriva = 0.3 * vec2(sin(0.21 * uTime), cos(0.16 * uTime));
  vec2 inclinacao = mix(deriva, uMouse / uCard - 0.5, uHover);
  vec3 cor = pelicula(p, inclinacao, 0.17 * aro * float(max(qual, 0)));
  float faixa = sino(5.0 * (dot(p, normalize(vec2(1.0, 0.55))) / uCard.x - 0.55 - dot(inclinacao, vec2(0.9, 0.4))));
  float pontos = purpurina(p, inclinacao);

  // The sheet is turned, and the reflex runs, from the top left corner to the bottom right one.
  float diagonal = (p.x + 0.35 * p.y) / (uCard.x + 0.35 * uCard.y);
  float ateADobra = diagonal - (1.35 * uVarre - 0.15);
  float virada = degrau(0.04, -0.04, ateADobra);
  float dobra = sino(16.0 * ateADobra) * emCurso(uVarre);
  float reflexo = sino(10.0 * (diagonal - (1.4 * uReflexo - 0.2))) * step(0.001, uReflexo);

  float vida = (1.0 - 0.5 * uMudo) * uIntensidade;
  float forca = (0.34 + 0.12 * uFala + 0.14 * uHover) * vida * (1.0 + 0.9 * degrau(7.0, 3.0, dentroDaBorda(p)));
  float a = zona * (virada * (forca * (0.5 + 0.9 * faixa) + 0.85 * pontos) + 0.45 * dobra + 0.4 * reflexo)
    + aro * (virada * (0.55 + 0.45 * faixa + 0.3 * uHover) * vida + 0.8 * dobra + 0.6 * reflexo)
    + miolo * (virada * (0.09 * faixa + 0.25 * pontos) + 0.16 * dobra + 0.12 * reflexo);
  cor = cor * (1.05 + 0.7 * faixa + 0.3 * uFala) + 0.8 * (pontos + dobra) + 0.7 * reflexo + 0.06 * grao(p);
  // It hides less than it gives: the cover shines through, but for the bright band, which a bright cover would bleach.
  fragColor = vec4(cor, mix(0.62, 1.0, faixa)) * a;
}`

/**
 * The width of the zone's frame and also of the stroke laid on it.
 */
const MOLDURA_2D = 6
const VEIOS = 4

/** The phase's colours, sliding across the card; `desvio` moves them on by a part of their round. */
function furtaCor(ctx: Ctx, f: QuadroFx, desvio = 0) {
  const { w, h } = f.geo
  const cores = faseDe<readonly string[]>(FASES_2D, f)
  // The remainder keeps x between 0 and the card's width; one round takes 20 s. With w = 300, a
  // seed of 0 and t = 5, x is 75.
  const x = ((0.05 * f.t + f.p.semente + desvio) % 1) * w
  // The line is two card widths long and carries the palette twice, so colour reaches across the
  // card wherever x stands: from -w to w at the start of a round, from about 0 to 2w at its end.
  return degradeLinear(ctx, [x - w, 0], [x + w, 0.6 * h], ...porIgual([...cores, ...cores]))
}

/** Streaks of other colours, as on a soap film. */
function veios(ctx: Ctx, f: QuadroFx, forca: number) {
  opacidade(ctx, 0.17 * forca)
  for (let i = 0; i < VEIOS; i++) {
    // The offsets are 0.2, 0.4, 0.6 and 0.8. None is 0 or 1, so a streak never takes the very tint
    // of the sheet under it, where it would not show.
    const tinta = furtaCor(ctx, f, (i + 1) / (VEIOS + 1))
    // All five widths share one low opacity, and the streak gets its soft edge from their overlap:
    // at full strength the middle reaches 1 - 0.83^5, about 0.61, and the rim 0.17.
    for (const largura of [44, 32, 20, 10, 3]) {
      caminhoVeio(ctx, f, (i + 0.5) / VEIOS, largura)
      encher(ctx, tinta)
    }
  }
}

const pelicula2d: Cena<P> = () => (ctx, f) =>
  naZona(ctx, f, MOLDURA_2D, () => {
    // Here the entrance is a plain fade: `varre` scales the opacity, where the shader moves an
    // edge across the card.
    const forca = f.p.varre * f.p.intensidade
    const tinta = furtaCor(ctx, f)
    opacidade(ctx, (0.36 + 0.12 * f.p.fala) * forca)
    retangulo(ctx, tinta, 0, 0, f.geo.w, f.geo.h)
    // This sets an opacity of its own, so the frame's has to be set again after it.
    veios(ctx, f, forca)
    // The frame is denser, as the shader's is.
    opacidade(ctx, 0.75 * forca)
    caminhoCartao(ctx, f)
    riscar(ctx, tinta, MOLDURA_2D)
  })

const folhaNosBlocos2d: Cena<P> = () => (ctx, f) => {
  // The foil is added as light, outside the zone that pelicula2d is held to, since it follows the
  // outlines of the blocks.
  aditivo(ctx)
  opacidade(ctx, 0.7 * f.p.varre * f.p.intensidade)
  contornarBlocos(ctx, f, furtaCor(ctx, f), 1.6)
}

/**
 * With no such moment running this is 0. The shader then drops the band through step(0.001,
 * uReflexo), and the flash on the blocks waits at -0.2, ahead of the card's corner.
 */
const reflexo = (p: Params) => p.momentoK['reflexo'] ?? 0

/** The shader's own diagonal, so that a block flashes as the band reaches its centre. */
const naDiagonal = ({ x, y, w, h }: Bloco, { geo }: QuadroFx) =>
  (x + w / 2 + 0.35 * (y + h / 2)) / (geo.w + 0.35 * geo.h)

/**
 * The shader moves its fold by 1.35 * varre - 0.15 and its reflex by 1.4 * reflexo - 0.2. The two
 * acenderAoPassar layers repeat these formulas, so a change in one place needs the other. On a 300
 * by 400 card, a block centred at (150, 220) lies at 227 / 440 = 0.52, and flashes when the reflex
 * is at about 0.51.
 */
export const prismaHolografico = (): Preset<P> => ({
  params: { varre: 0, anel: 0 },
  entrada(tl) {
    tl.tween('varre', { em: 0, para: 1, dura: 1, curva: 'inOutCubic' })
    // The ring starts before the sheet is fully turned and closes 0.2 s after it.
    tl.tween('anel', { em: 0.7, para: 1, dura: 0.5, curva: 'outCubic' })
  },
  camadas: [
    material({
      frag: PELICULA,
      // uDoAvatar is a switch: 1 blends 45% of the avatar's own colours into the film, 0 keeps the
      // pure spectrum.
      uniformes: (p, f) => ({ uVarre: p.varre, uReflexo: reflexo(p), uDoAvatar: doAvatar(f) ? 1 : 0 }),
    }),
    gemea(pelicula2d),
    { tipo: 'canvas', slot: 'aura', cena: anelConico({ cores: ARCO_IRIS, nivel: (p) => p.anel }) },
    gemea(folhaNosBlocos2d),
    { tipo: 'canvas', slot: 'fora', cena: faiscasNaBorda({ cor: '#f4f0ff', taxa: 3.2, onde: 'ambos' }) },
    {
      tipo: 'canvas',
      cena: acenderAoPassar<P>({ progresso: (p) => 1.35 * p.varre - 0.15, posicao: naDiagonal, forca: 0.45 }),
    },
    {
      tipo: 'canvas',
      cena: acenderAoPassar({ progresso: (p) => 1.4 * reflexo(p) - 0.2, posicao: naDiagonal, forca: 0.3 }),
    },
  ],
})
