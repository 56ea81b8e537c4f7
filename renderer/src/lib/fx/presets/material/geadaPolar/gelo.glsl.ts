/*
 * Builds the fragment shader that grows frost from the card's border and its blocks and spreads it
 * over the cover. main takes the largest of these amounts instead of their sum, so places where
 * they meet don't turn solid, and then lets the pointer melt the result. The needles come after
 * that, since they take several loops and are needed only where some frost or wet ring is left.
 * The amount of frost decides how opaque a pixel is, and the needles make it both brighter and
 * denser. Border and blocks have their own uniforms and can freeze at different times.
 */
import { KIT_GLSL } from '../kit.glsl.ts'

/**
 * The early exits are tied to the largest reach the formulas allow, so a higher factor needs a
 * wider exit, or the frost ends in a hard edge. On a block, with noise and growth at 1, that reach
 * is (0.4 + 2.2 + 13 * 1.45) * 1.4 + 0.5, about 30.5, just under the limit of 31. On the border it
 * is (32 + 26) * 1.1 = 63.8, under the 72 in main. Each fern checks the stretches on both sides of
 * its own because stems lean across, and the offsets of 977 give opposite sides different ferns.
 */
export const GELO = /* glsl */ `
uniform float uGeada;
uniform float uGeadaB;
uniform float uEstalo;
uniform vec3 uGelo;
uniform vec3 uFundo;
${KIT_GLSL}

// How near a corner of this box, from 0 to 1; the sides count for a little.
float naQuina(vec2 p, vec4 area, float recuo, float alcance) {
  vec2 meio = 0.5 * area.zw;
  return degrau(alcance, 0.0, length(max(abs(p - area.xy - meio) - meio + recuo, 0.0)));
}

// Frost gathers on a block's corners and along its top; speech drives it back.
float geadaNoBloco(vec2 p) {
  int qual;
  float d = blocoVizinho(p, qual);
  if (d < -5.0 || d > 31.0) return 0.0;
  vec4 bloco = uBlocos[qual];
  float quina = naQuina(p, bloco, 18.0, 30.0) * (0.45 + hash12(0.37 * bloco.xy + 9.0 * uSemente));
  float topo = degrau(6.0, 0.0, abs(p.y - bloco.y)) * step(bloco.x, p.x) * step(p.x, bloco.x + bloco.z);
  float alcance = uGeadaB * (0.4 + 2.2 * topo + 13.0 * quina) * (1.0 - 0.35 * uFala);
  alcance *= 0.6 + 0.8 * ruido(0.09 * p + 5.0 * uSemente);
  return degrau(alcance + 0.5, 0.3 * alcance, abs(d)) * degrau(-5.0, -1.0, d);
}

float geadaNaBorda(vec2 p, vec2 q, float d) {
  float quina = naQuina(p, vec4(0.0, 0.0, uCard), 60.0, 70.0);
  float frio = 1.0 - 0.3 * uFala + 0.1 * uMudo;
  if (d >= uGeada * (32.0 + 26.0 * quina) * frio || uGeada <= 0.0) return 0.0;
  float alcance = uGeada * (14.0 + 26.0 * quina + 18.0 * fbm(0.6 * q)) * frio;
  return degrau(alcance, 0.35 * alcance, d);
}

// Ferns of ice along an edge: x runs along it, y leads inwards. One stands in each stretch, and leans into the next.
float samambaias(vec2 e, float trecho, float altura) {
  if (e.y > altura) return 0.0;
  float luz = 0.0, qual = floor(e.x / trecho);
  for (float i = -1.0; i < 2.0; i++) {
    vec2 sorte = vec2(hash12(vec2(qual + i, 31.0 * uSemente)), hash12(vec2(qual + i, 57.0 + 31.0 * uSemente)));
    float feita = e.y / (altura * (0.35 + 0.65 * sorte.x) * uGeada + 0.01);
    if (feita >= 1.0) continue;
    float raiz = (qual + i + 0.3 + 0.4 * sorte.x) * trecho;
    float longe = abs(e.x - raiz - (sorte.y - 0.5) * e.y);
    float haste = degrau(1.5 - feita, 0.1, longe);
    // Twigs leave the stem in pairs, and are shorter toward its tip.
    float ramo = abs(fract((e.y - 0.65 * longe) / 5.0) - 0.5) * 5.0;
    float ramos = degrau(1.1, 0.1, ramo) * degrau(0.3 * altura * (1.0 - feita), 0.0, longe);
    luz = max(luz, max(haste, 0.8 * ramos) * degrau(1.0, 0.6, feita));
  }
  return luz;
}

// Tall ones and short ones.
float sebe(vec2 e, float altura) {
  return max(samambaias(e, 22.0, altura), 0.8 * samambaias(e + vec2(400.0, 0.0), 9.0, 0.45 * altura));
}

// On all four sides: short ones beside texts and buttons, and very long ones down the cover.
float agulhas(vec2 p, float capa) {
  vec2 alem = step(0.5 * uCard, p);
  vec2 fundo = mix(p, uCard - p, alem);
  float deLado = sebe(vec2(p.y + 977.0 * alem.x, fundo.x), mix(20.0, 42.0, capa));
  float luz = max(deLado, sebe(vec2(p.x + 977.0 * alem.y, fundo.y), mix(38.0, 20.0, alem.y)));
  return capa > 0.0 ? max(luz, 0.75 * samambaias(vec2(p.x + 300.0, p.y), 0.4 * uCapa, 0.95 * uCapa)) : luz;
}

// Short spikes that stand off a block's outline; fainter than the border's, since texts are near.
float cristaisNoBloco(vec2 p) { return degrau(0.5, 0.85, cristas(0.1 * p + 17.0 * uSemente)); }

void main() {
  fragColor = vec4(0.0);
  vec2 p = cartao();
  float livre = noCartao(p);
  if (livre < NADA) return;
  float d = dentroDaBorda(p);
  float noBloco = geadaNoBloco(p);
  if (d > 72.0 && p.y > uCapa + 4.0 && noBloco < NADA) return;

  vec2 q = 0.045 * p + 17.0 * uSemente;
  float capa = soCapa(p);
  float geada = max(geadaNaBorda(p, q, d), noBloco);
  if (capa > 0.0) geada = max(geada, 0.8 * capa * uGeada * (0.35 + 0.65 * degrau(0.35, 0.8, fbm(0.5 * q + 0.01 * uTime))));

  // The pointer melts a hole, with a wet ring round it.
  float ateAMao = distance(p, uMouse);
  float molhado = sino((ateAMao - 30.0) / 7.0) * uHover;
  geada *= 1.0 - 0.85 * degrau(46.0, 14.0, ateAMao) * uHover;
  if (geada + molhado < NADA) return;

  float cristal = agulhas(p, capa);
  if (noBloco > 0.0) cristal = max(cristal, 0.6 * noBloco * cristaisNoBloco(p));
  float faisca = pow(max(hash12(floor(0.5 * p)), 0.0), 30.0) * (0.5 + 0.5 * sin(4.0 * uTime + p.x));
  // A crack of light runs through the needles, from the bottom left corner.
  float ateOEstalo = abs(distance(p, vec2(0.0, uCard.y)) / length(uCard) - 1.2 * uEstalo);
  float estalo = degrau(0.03, 0.0, ateOEstalo) * cristal * step(0.001, uEstalo);
  // Between the needles the cover sinks into the cold: on a bright one they would be white on white.
  vec3 chao = 0.5 * uFundo + 0.3 * (1.0 - capa) * uGelo;
  vec3 cor = mix(chao, vec3(0.97, 0.99, 1.0), mix(0.35 * (1.0 - capa), 1.0, cristal));
  cor += uGelo * (1.5 * faisca + 1.6 * estalo) + 0.5 * vec3(0.8, 0.92, 1.0) * molhado;

  float a = livre * min(geada * (0.26 + 0.25 * capa + 0.8 * cristal) + 0.25 * molhado * uGeada, 1.0) * uIntensidade;
  // Only a veil over the card's text.
  float corpo = (1.0 - capa) * degrau(12.0, 30.0, d) * (1.0 - noBloco);
  fragColor = vec4(cor, 1.0) * a * (1.0 - 0.75 * corpo);
}`
