/*
 * Paints the poured metal twice over: METAL is the fragment shader, and metal2d draws a simpler
 * likeness with canvas calls. Both turn `ouro` into a front that moves down the card, and show
 * metal only above it, on the frame, the cover and the trims of the blocks. The cover gets a
 * thinner coat with folds in it, so that the picture beneath still shows. Both take their colours
 * from ligaDe, and a change to the front's formula or to the cover's coat has to be made in each.
 */
import { clamp01, degradeLinear, encher, naZona, normal, opacidade, retangulo } from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { KIT_GLSL } from '../kit.glsl.ts'
import { caminhoVeio, contornarBlocos, css, recortar } from '../kit.ts'
import { ligaDe, type P } from './ligas.ts'

/**
 * main leaves early where there is no zone or no metal yet, before the costly noise. normalDe
 * turns `lado` by a quarter each round, (-2, 0), (0, -2), (2, 0), (0, 2), so `roda` ends as left,
 * above, right, below. Opposite samples give the slope, and their mean serves as `nivel`, which
 * saves a fifth call. The front runs from -30 to uCard.y + 30, which keeps its ragged edge off the
 * card at both ends. The output has its colour already multiplied by its alpha.
 */
export const METAL = /* glsl */ `
uniform float uOuro;
uniform vec3 uBase;
uniform vec3 uSombra;
uniform vec3 uLuz;
${KIT_GLSL}

// The molten surface: slow, wide swells.
float altura(vec2 p) {
  vec2 q = 0.0065 * p + vec2(7.0 * uSemente, -0.03 * uTime);
  vec2 redemoinho = vec2(ruido(1.7 * q + 3.1), ruido(1.7 * q - 1.7 + 0.02 * uTime));
  return ruido(q + 0.5 * redemoinho) + 0.25 * ruido(2.3 * q + 9.0);
}

vec3 normalDe(vec2 p, out float nivel) {
  // Left, above, right and below.
  vec4 roda = vec4(0.0);
  vec2 lado = vec2(-2.0, 0.0);
  for (int i = 0; i < 4; i++) {
    roda = vec4(roda.yzw, altura(p + lado));
    lado = vec2(-lado.y, lado.x);
  }
  nivel = dot(roda, vec4(0.25));
  return normalize(vec3(roda.xy - roda.zw, 0.035));
}

// On the cover the metal runs in folds along its own contours: a trough, a slope and a bright crest.
vec3 comDobras(vec3 cor, float nivel) {
  float dobra = fract(5.0 * nivel - 0.04 * uTime);
  float encosta = degrau(0.0, 0.75, dobra) * degrau(1.0, 0.8, dobra);
  return cor * mix(0.8 * uSombra / uBase, 1.25 * sqrt(uBase), encosta) + 0.55 * uLuz * sino((dobra - 0.76) / 0.07);
}

// A block's trim is round, as a wire is.
vec3 normalDoAro(vec2 p, int qual, float ateBloco) {
  float lado = clamp(ateBloco / 1.7, -1.0, 1.0);
  return normalize(vec3(lado * saindoDoBloco(p, qual), sqrt(max(0.05, 1.0 - lado * lado))));
}

void main() {
  fragColor = vec4(0.0);
  vec2 p = cartao();
  int qual;
  float ateBloco = blocoVizinho(p, qual);
  float aro = aroDoBloco(ateBloco, 3.4) * foraDoAvatar(p);
  float zona = max(zonaMaterial(p, 9.0), aro);
  if (zona < NADA) return;
  float frente = uOuro * (uCard.y + 60.0) - 30.0 + 18.0 * (ruido(vec2(0.05 * p.x, uTime)) - 0.5);
  float cheio = degrau(frente + 2.0, frente - 2.0, p.y);
  if (cheio < NADA) return;

  float nivel;
  vec3 n = normalDe(p, nivel);
  if (aro > 0.01) n = normalize(mix(n, normalDoAro(p, qual, ateBloco), aro));
  vec2 lampada = mix(vec2(0.25 * uCard.x, -40.0), uMouse, uHover);
  vec3 luz = normalize(vec3((lampada - p) / uCard.x, 0.7));
  float difusa = max(0.0, dot(n, luz));
  float ponto = pow(max(reflect(-luz, n).z, 0.0), 36.0);
  // The room that the metal mirrors: bands of light and dark.
  float espelho = (p.y + 60.0 * n.y + 25.0 * n.x) / uCard.y;
  float bandas = degrau(0.35, 0.65, 0.5 + 0.5 * sin(9.0 * espelho + 0.15 * uTime));

  float borda = degrau(9.0, 0.0, dentroDaBorda(p));
  float naCapa = soCapa(p) * (1.0 - borda) * (1.0 - aro);
  float descendo = sino((p.y - mod(120.0 * uTime, uCard.y + 300.0) + 150.0) / 26.0);
  float brilho = ponto * (1.4 + 0.6 * uFala + 0.8 * uHover) * mix(1.0, 0.18, naCapa)
    + 0.18 * pow(max(bandas, 0.0), 4.0) + 0.35 * pow(max(borda, 0.0), 6.0) + 0.9 * descendo * aro;
  vec3 cor = mix(uSombra, uBase, min(0.2 + 0.55 * bandas + 0.45 * difusa, 1.0));
  cor = mix(cor, comDobras(cor, nivel), naCapa) + uLuz * brilho;
  fragColor = vec4(cor, 1.0) * zona * cheio * mix(0.95, 0.5, naCapa) * (1.0 - 0.4 * uMudo) * uIntensidade;
}`

const MOLDURA = 8
const DOBRAS = 4

function dobras(ctx: Ctx, f: QuadroFx) {
  const { base, luz } = ligaDe(f)
  // From a fold's wide slope in to its crest.
  const veios = [
    [40, css(base, 0.16)],
    [26, css(base, 0.22)],
    [14, css(base, 0.4)],
    [6, css(luz, 0.3)],
    [2, css(luz, 0.6)],
  ] as const
  // metal2d is still in destination-out when it calls this; without the reset the folds would cut
  // holes instead of adding colour.
  normal(ctx)
  opacidade(ctx, f.p.intensidade)
  for (let i = 0; i < DOBRAS; i++) {
    // Wide, faint bands go down first and narrow, bright ones over them, so each fold brightens
    // towards its middle.
    for (const [largura, tinta] of veios) {
      // The half step centres the folds in equal shares: 0.125, 0.375, 0.625 and 0.875.
      caminhoVeio(ctx, f, (i + 0.5) / DOBRAS, largura)
      encher(ctx, tinta)
    }
  }
}

export const metal2d: Cena<P> = () => (ctx, f) => {
  const { w, h, capa } = f.geo
  const { ouro, intensidade } = f.p
  // The same front as the shader's, without its ripple. On a card 400 high, `ouro` 0.5 gives 200
  // and 1 gives 430, past the bottom edge.
  const nivel = ouro * (h + 60) - 30
  if (nivel <= 0) return
  const { base, sombra, luz } = ligaDe(f)
  // The highlight goes from -0.2 to 1.2 in 17.5 s, so it jumps back while it is outside the
  // gradient. The clamps are needed because addColorStop throws on an offset beyond 0 to 1.
  const reflexo = ((0.08 * f.t) % 1.4) - 0.2
  const metal = degradeLinear(
    ctx,
    [0, 0],
    [w, 0.5 * h],
    [0, css(sombra)],
    [clamp01(reflexo - 0.12), css(base)],
    [clamp01(reflexo), css(luz)],
    [clamp01(reflexo + 0.12), css(base)],
    [1, css(sombra)],
  )
  naZona(ctx, f, MOLDURA, () => {
    opacidade(ctx, 0.9 * intensidade)
    retangulo(ctx, metal, 0, 0, w, Math.min(h, nivel))
    // The cover keeps only a thin coat.
    ctx.globalCompositeOperation = 'destination-out'
    // Under destination-out, just the alpha of the paint counts, not its black. This takes away
    // 55% of the coat: 0.9 falls to about 0.4 at full intensity.
    opacidade(ctx, 0.55)
    retangulo(ctx, '#000', MOLDURA, 0, w - 2 * MOLDURA, capa - 2)
    ctx.save()
    // The clip keeps the folds on the cover and behind the front; the save and restore around it
    // free the rest of the zone again.
    recortar(ctx, MOLDURA, 0, w - 2 * MOLDURA, Math.min(capa - 2, nivel))
    dobras(ctx, f)
    ctx.restore()
  })
  // Clipping at the front lets each block's trim appear as the metal passes it.
  recortar(ctx, 0, 0, w, nivel)
  opacidade(ctx, 0.95 * intensidade)
  contornarBlocos(ctx, f, metal, 2)
}
