/*
 * Builds the fragment shader that paints the cover as a monitor, a neon tube along the card's
 * border and a glowing outline on the blocks. The timings from letreiros.ts are written into the
 * GLSL text, so the signs here flicker in step with the code that imports them directly. For each
 * pixel, main shifts the point if there is a glitch, finds the nearest block and leaves early
 * where nothing would show. It then lays monitor, frame and sign over one another in that order,
 * and multiplies the colour by its alpha only at the end.
 */
import { KIT_GLSL } from '../kit.glsl.ts'
import { ACENDE, PARTIDA, PASSO } from './letreiros.ts'

/**
 * The steps of PARTIDA are wrapped in float() because a whole number such as 0 would be printed as
 * an integer, which GLSL ES won't mix with floats. ACENDE and PASSO are inserted bare, so they
 * must keep a decimal fraction. The steps must also stay in rising order, as the first match
 * returns. Sign 3 starts at 0.62 + 0.21 = 0.83 s. In monitor, uLiga is the share of the height
 * that is open, measured from the middle: at 0.5 the middle half shows, and the extra step keeps
 * it shut at 0.
 */
export const TELA = /* glsl */ `
uniform float uLiga;
uniform float uNeon;
uniform float uGlitch;
uniform float uRelogio;
uniform vec3 uA;
uniform vec3 uB;
uniform vec3 uCeu;
${KIT_GLSL}

float piscar(float t) {
  ${PARTIDA.map(({ ate, luz }) => `if (t < float(${ate})) return float(${luz});`).join('\n')}
  return 1.0;
}

// The sky, and a sun that sets in stripes.
vec3 poente(vec2 p, float horizonte) {
  float raio = 0.36 * uCapa;
  float altura = (horizonte - p.y) / raio;
  float ateOSol = distance(p, vec2(uCard.x * (0.62 + 0.2 * uSemente), horizonte)) - raio;
  float listra = max(step(0.45, fract((p.y - horizonte) / 5.0 + 0.2 * uTime)), step(0.35, altura));
  vec3 ceu = mix(uCeu, 0.35 * uA, degrau(0.0, horizonte, p.y));
  vec3 sol = 1.2 * mix(uA, uB, clamp(altura, 0.0, 1.0));
  return mix(ceu, sol, degrau(0.5, -0.5, ateOSol) * listra) + 0.25 * uA * exp(-max(0.0, ateOSol) / 18.0);
}

// A line at every half of u, which changes by so much in a pixel. One thinner than a pixel dims instead of breaking up.
float riscas(float u, float largura, float porPixel) {
  float borrada = max(largura, 1.2 * porPixel / uEscala);
  float risca = degrau(borrada, 0.0, abs(fract(u) - 0.5)) * sqrt(largura / borrada);
  return mix(risca, largura, degrau(0.3, 0.7, borrada));
}

// The grid, so far below the horizon.
vec3 piso(float x, float y) {
  float fundura = 60.0 / (y + 2.0);
  float lado = (x - 0.5 * uCard.x) * fundura * 0.018;
  float trilho = riscas(lado, 0.009 * fundura + 0.02, length(vec2(0.018 * fundura, lado / (y + 2.0))));
  float travessa = riscas(0.35 * fundura - 0.9 * uTime, 0.08, 0.35 * fundura / (y + 2.0));
  float linha = max(trilho, travessa * degrau(0.0, 8.0, y));
  return 0.6 * uCeu + uB * linha * (0.8 + 0.5 * uFala) * degrau(0.0, 20.0, y + 4.0);
}

// The picture on its tube, which opens from a white line across its middle.
vec4 monitor(vec2 p) {
  float horizonte = 0.58 * uCapa;
  float abaixo = p.y - horizonte;
  vec3 imagem = (abaixo > 0.0 ? piso(p.x, abaixo) : poente(p, horizonte)) + 0.8 * uB * exp(-abs(abaixo) / 2.0);
  vec2 doCentro = p / vec2(uCard.x, uCapa) - 0.5;
  imagem *= (0.8 + 0.2 * sin(0.33 * TAU * p.y)) * (1.0 - 0.9 * dot(doCentro, doCentro));
  float doMeio = 2.0 * abs(doCentro.y);
  float aberto = degrau(uLiga + 0.02, uLiga - 0.02, doMeio) * step(0.001, uLiga);
  float risco = sino(30.0 * doMeio) * emCurso(uLiga);
  return vec4(imagem * aberto + 1.5 * risco, max(0.9 * aberto, risco));
}

vec4 comMoldura(vec4 fundo, vec2 p) {
  float d = dentroDaBorda(p);
  float tubo = degrau(5.0, 1.5, d) * uNeon;
  float miolo = sino((d - 2.5) / 1.2);
  float treme = 0.9 + 0.1 * sin(37.0 * uTime) * step(0.97, hash12(vec2(floor(6.0 * uTime))));
  vec3 neon = mix(uA, uB, 0.5 + 0.5 * sin(0.02 * p.x + 0.015 * p.y + 0.8 * uTime)) * (1.2 + 0.6 * uFala);
  return vec4(mix(fundo.rgb, neon + 0.6 * miolo, tubo), max(fundo.a, tubo * treme * (0.35 + 0.65 * miolo)));
}

vec4 comLetreiro(vec4 fundo, int qual, float ateOTubo, float peso) {
  float aceso = piscar(uRelogio - (${ACENDE} + ${PASSO} * float(qual)));
  // An old tube drops out now and then.
  float falha = 0.7 * step(0.985, hash12(vec2(float(qual), floor(7.0 * uTime))));
  float miolo = sino(ateOTubo / 0.9);
  float halo = exp(-ateOTubo / 2.6);
  vec3 cor = (qual % 2 == 0 ? uA : uB) * (1.15 + 0.5 * uFala) * halo + 0.7 * miolo;
  float a = peso * aceso * (1.0 - falha) * (1.0 - 0.4 * uMudo) * min(0.75 * halo + 0.6 * miolo, 1.0);
  return vec4(mix(fundo.rgb, cor, a / max(fundo.a + a, 0.001)), max(fundo.a, a));
}

void main() {
  fragColor = vec4(0.0);
  vec2 p = cartao();
  // In a glitch, slices of everything slide sideways.
  float fatia = floor(p.y / 7.0), tique = floor(20.0 * uTime);
  p.x += 26.0 * (hash12(vec2(fatia, tique)) - 0.5) * step(0.6, hash12(vec2(1.3 * fatia, tique))) * uGlitch;

  int qual;
  float ateOTubo = abs(blocoVizinho(p, qual) - 0.5);
  float letreiro = degrau(7.0, 1.5, ateOTubo) * foraDoAvatar(p);
  float zona = zonaMaterial(p, 5.0);
  if (zona + letreiro < NADA) return;

  float capa = soCapa(p);
  vec4 cor = capa > 0.001 ? monitor(p) * vec4(1.0, 1.0, 1.0, capa) : vec4(0.0);
  cor = comMoldura(cor, p);
  if (letreiro > 0.001) cor = comLetreiro(cor, qual, ateOTubo, letreiro);
  cor.r += 0.25 * uGlitch * step(0.5, hash12(vec2(fatia, 7.0)));
  fragColor = vec4(cor.rgb, 1.0) * cor.a * max(zona, letreiro) * (1.0 - 0.4 * uMudo) * uIntensidade;
}`
