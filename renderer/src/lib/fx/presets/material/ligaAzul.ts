// Brushed steel that takes its temper colours from a heat source; the pattern and its number are the person's own.
import {
  blocosDe,
  clamp01,
  comParadas,
  elipse,
  faseDe,
  type Intervalo,
  naZona,
  opacidade,
  retangulo,
  sprite,
} from '../../kit/index.ts'
import { gerador } from '../../semente.ts'
import type { Cena, Preset } from '../../tipos.ts'
import { KIT_GLSL } from './kit.glsl.ts'
import { contornarBlocos, gemea, material, porIgual } from './kit.ts'

interface P {
  /** How far the heat has spread. */
  tempera: number
  /** The shine that crosses the card once. */
  brilho: number
  /**
   * How far the plate with the pattern's number has faded in.
   */
  placa: number
}

/** The stretch of the temper scale that a phase's bands run through. */
const FASES: readonly [Intervalo, ...Intervalo[]] = [
  [0.6, 0.9],
  [0.45, 0.78],
  [0.72, 1],
  [0, 1],
]

/** Straw, bronze, purple, blue and light blue. */
const ESCALA_2D = ['#d9c77f', '#b87538', '#84386f', '#2e47c7', '#80bdea']

/**
 * The side of the scratch tile, which also sets how many scratches it gets: 768.
 */
const ESCOVA = 128

/**
 * Heat colours every pixel whose warped distance from the source lies within 1.3 times `uTempera`.
 * The bands repeat every 0.625 of that distance, and each maps onto the phase's stretch in
 * `uFaixa`. `corDaTempera` joins two three-colour ramps at purple: 0.75 falls in the hot half,
 * becomes 0.5 there and gives pure blue. The rim's bevel comes after the light, so it shades that
 * too.
 */
const ACO = /* glsl */ `
uniform float uTempera;
uniform float uBrilho;
uniform vec2 uFaixa;
${KIT_GLSL}

const vec3 PALHA = vec3(0.86, 0.78, 0.5);
const vec3 BRONZE = vec3(0.72, 0.46, 0.22);
const vec3 PURPURA = vec3(0.52, 0.22, 0.46);
const vec3 AZUL = vec3(0.18, 0.28, 0.78);
const vec3 AZUL_CLARO = vec3(0.5, 0.74, 0.92);

vec3 corDaTempera(float k) {
  bool quente = k > 0.5;
  return rampa3(quente ? PURPURA : PALHA, quente ? AZUL : BRONZE, quente ? AZUL_CLARO : PURPURA, 2.0 * k - float(quente));
}

// How far from the heat source, in about a card's width; the pointer is a torch.
float ateOCalor(vec2 p) {
  vec2 fonte = vec2(fract(7.31 * uSemente), 0.4 * fract(3.17 * uSemente)) * uCard;
  vec2 torto = p + 38.0 * vec2(fbm(0.01 * p + 11.0 * uSemente), fbm(0.01 * p - 5.0 * uSemente)) - 19.0;
  return distance(torto, fonte) / (0.9 * uCard.x) - 0.18 * exp(-distance(p, uMouse) / 38.0) * uHover;
}

void main() {
  fragColor = vec4(0.0);
  vec2 p = cartao();
  int qual;
  float ateBloco = blocoVizinho(p, qual);
  float aro = aroDoBloco(ateBloco, 3.8) * foraDoAvatar(p);
  float zona = max(zonaMaterial(p, 8.0), aro);
  if (zona < NADA) return;

  float escovado = 0.6 * ruido(p * vec2(0.012, 1.3)) + 0.4 * ruido(p * vec2(0.04, 2.7));
  vec3 aco = vec3(0.34, 0.36, 0.4) + 0.12 * (escovado - 0.5);
  float longe = ateOCalor(p);
  float temperado = degrau(1.3 * uTempera, 1.3 * uTempera - 0.12, longe);
  float banda = fract(1.6 * longe + 0.35 * fbm(0.02 * p));
  // One band runs into the next over a few pixels, or the seam would be jagged.
  banda = min(banda / 0.975, (1.0 - banda) / 0.025);
  vec3 cor = mix(aco, corDaTempera(mix(uFaixa.x, uFaixa.y, banda)) * (0.75 + 0.35 * escovado), temperado);

  float alturaDaLuz = mix(0.4 * uCapa + 20.0 * sin(0.3 * uTime), uMouse.y, uHover);
  float luz = sino((p.y - alturaDaLuz) / 26.0) * (0.35 + 0.65 * escovado);
  cor += vec3(0.9, 0.92, 1.0) * luz * (0.35 + 0.2 * uFala);
  cor += sino(20.0 * ((p.x + p.y) / (uCard.x + uCard.y) - (1.4 * uBrilho - 0.2))) * emCurso(uBrilho);

  // A block's rim is bevelled, and lit from above and the left.
  if (aro > 0.01) {
    float face = dot(saindoDoBloco(p, qual), vec2(-0.6, -0.8)) * (ateBloco > -0.6 ? 1.0 : -1.0);
    cor = cor * (0.78 + 0.45 * (0.5 * face + 0.5)) + 0.18 * aro * sino((ateBloco - 0.4) / 0.7);
  }

  float naCapa = soCapa(p) * degrau(2.0, 8.0, dentroDaBorda(p)) * (1.0 - aro);
  fragColor = vec4(cor, 1.0) * zona * mix(0.96, 0.8, naCapa) * (1.0 - 0.35 * uMudo) * uIntensidade;
}`

/** Long scratches, light and dark, to be stretched over the card. */
const escovado = () =>
  sprite('aço escovado', ESCOVA, (ctx) => {
    // A fixed seed, so the scratches come out the same each time the tile is made.
    const sorte = gerador(1)
    for (let i = 0; i < 6 * ESCOVA; i++) {
      // Starting up to 0.4 of the tile left of its edge lets scratches run in from outside, or the
      // left side would look bare. The whole-pixel `y` keeps each line one row high.
      const [x, y] = [(1.4 * sorte() - 0.4) * ESCOVA, Math.floor(sorte() * ESCOVA)]
      retangulo(ctx, i % 2 ? '#ffffff0d' : '#00000012', x, y, (0.1 + 0.5 * sorte()) * ESCOVA, 1)
    }
  })

const aco2d: Cena<P> = () => (ctx, f) => {
  const { w, h } = f.geo
  const { semente, tempera, intensidade } = f.p
  // The same stretch that the shader gets as `uFaixa`, so both versions show one phase.
  const [de, ate] = faseDe(FASES, f)
  naZona(ctx, f, 7, () => {
    opacidade(ctx, 0.95 * intensidade)
    retangulo(ctx, '#595e68', 0, 0, w, h)
    // The lower limit keeps the outer circle's radius above zero before the heat begins.
    const alcance = 1.1 * w * Math.max(0.01, tempera)
    const calor = ctx.createRadialGradient(w * (0.2 + 0.6 * semente), 0, 10, 0.5 * w, 0.2 * h, alcance)
    opacidade(ctx, 0.85 * intensidade)
    // Takes the whole colours that enclose the stretch: 0.6 to 0.9 becomes indices 2 to 4, purple,
    // blue and light blue. Every phase yields at least three, and `porIgual` needs two, since it
    // divides by the count less one.
    retangulo(ctx, comParadas(calor, porIgual(ESCALA_2D.slice(Math.floor(4 * de), Math.ceil(4 * ate) + 1))), 0, 0, w, h)
    // The tile is stretched sideways only, so the scratches grow long but stay thin.
    for (let y = 0; y < h; y += ESCOVA) ctx.drawImage(escovado(), 0, y, w, ESCOVA)
  })
  // The rims reach full strength at two thirds of the heat, ahead of the spread.
  opacidade(ctx, Math.min(1, 1.5 * tempera) * intensidade)
  contornarBlocos(ctx, f, '#6f7d9c', 2.2)
}

/**
 * Rounds down and pads to four digits: a seed of 0.03125 gives 0312.
 */
const numeroDoPadrao = (semente: number): string => `${Math.floor(semente * 10_000)}`.padStart(4, '0')

const placa: Cena<P> =
  () =>
  (ctx, { p, geo: { w, capa } }) => {
    if (p.placa <= 0.01) return
    const texto = `Nº ${numeroDoPadrao(p.semente)}`
    ctx.font = '700 9px "JetBrains Mono", Consolas, monospace'
    ctx.textAlign = 'right'
    ctx.textBaseline = 'bottom'
    opacidade(ctx, 0.8 * p.placa)
    ctx.fillStyle = 'rgba(0,0,0,.55)'
    // The dark copy goes first, 0.6 px right and 0.8 px down, so the light text drawn over it
    // seems to stand out from the metal.
    ctx.fillText(texto, w - 11.4, capa - 7.2)
    ctx.fillStyle = '#dfe6f2'
    ctx.fillText(texto, w - 12, capa - 8)
  }

const rebites: Cena<P> = () => (ctx, f) => {
  // Rivets appear once the heat passes 0.2 and are whole at 0.7.
  const k = clamp01((f.p.tempera - 0.2) / 0.5)
  if (!k) return
  // Made once round the origin, with its bright spot up and to the left. A gradient follows the
  // transform, so `cravar` moves the origin to each rivet and back rather than building another.
  const cabeca = comParadas(ctx.createRadialGradient(-0.6, -0.7, 0.1, 0, 0, 2), [
    [0, '#f2f5fb'],
    [0.45, '#8a93a6'],
    [1, '#2a2f3a'],
  ])
  function cravar(x: number, y: number) {
    ctx.translate(x, y)
    elipse(ctx, cabeca, 0, 0, 1.7)
    ctx.translate(-x, -y)
  }
  opacidade(ctx, k * f.p.intensidade)
  for (const { x, y, w, h, r } of blocosDe(f, ['painel', 'botao'])) {
    // On smaller blocks the four heads would crowd the content.
    if (w < 70 || h < 30) continue
    // Moves inwards with the corner's rounding to stay on the metal: a radius of 20 gives 8.4 px,
    // and 10 gives the minimum of 4.5.
    const recuo = Math.max(4.5, 0.42 * r)
    cravar(x + recuo, y + recuo)
    cravar(x + w - recuo, y + recuo)
    cravar(x + recuo, y + h - recuo)
    cravar(x + w - recuo, y + h - recuo)
  }
}

export const ligaAzul = (): Preset<P> => ({
  params: { tempera: 0, brilho: 0, placa: 0 },
  // The shine starts at 1.1, while the heat is still spreading until 1.35; the plate follows at
  // 1.3.
  entrada(tl) {
    tl.tween('tempera', { em: 0.25, para: 1, dura: 1.1, curva: 'outCubic' })
    tl.tween('brilho', { em: 1.1, para: 1, dura: 0.7, curva: 'inOutQuad' })
    tl.tween('placa', { em: 1.3, para: 1, dura: 0.4 })
  },
  camadas: [
    material({
      frag: ACO,
      uniformes: (p, f) => ({ uTempera: p.tempera, uBrilho: p.brilho, uFaixa: faseDe(FASES, f) }),
    }),
    gemea(aco2d),
    { tipo: 'canvas', cena: placa },
    { tipo: 'canvas', cena: rebites },
  ],
})
