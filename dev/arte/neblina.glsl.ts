import { SORTE } from './catedral.ts'

/**
 * The nave at one moment of the loop: mist goes by, the light of the rose stirs, dust glints. What moves is measured from
 * the loop's first moment, so that there the picture is the bare scene.
 */
export const NEBLINA = `#version 300 es
precision highp float;
/** The scene, and the same out of focus: the light that hangs in the air. */
uniform sampler2D cena, ar;
uniform float t; // 0 to 1
out vec4 cor;

const float VOLTA = 6.2831853;
const vec2 ROSA = vec2(0.0, 0.137); // from the middle of the picture, in heights

${SORTE}
float ruido(vec2 p) {
  vec2 i = floor(p), f = fract(p);
  f = f * f * f * (f * (f * 6.0 - 15.0) + 10.0);
  return mix(mix(sorte(i), sorte(i + vec2(1, 0)), f.x), mix(sorte(i + vec2(0, 1)), sorte(i + vec2(1, 1)), f.x), f.y) - 0.5;
}

float nuvens(vec2 p) {
  vec2 torto = p + 0.7 * vec2(ruido(p + 40.0), ruido(p + 80.0));
  return ruido(torto) + 0.5 * ruido(2.03 * torto + 11.0) + 0.25 * ruido(4.1 * torto + 23.0);
}

/** Two clouds that pass. Each starts over while only the other one is to be seen. */
float neblina(vec2 p, float t) {
  vec2 q = p * vec2(1.9, 3.4);
  vec2 vento = vec2(-1.5, -0.35);
  return sin(0.5 * VOLTA * t) * nuvens(q + vento * t + 200.0) +
    abs(cos(0.5 * VOLTA * t)) * nuvens(q + vento * fract(t + 0.5));
}

/** The rays that fan out from the rose. */
float raios(vec2 p, float t) {
  vec2 q = p - ROSA;
  float a = atan(q.x, -q.y);
  float soma = sin(9.0 * a + VOLTA * t) + 0.8 * sin(17.0 * a - VOLTA * t + 1.3) + 0.6 * sin(31.0 * a + 2.0 * VOLTA * t + 4.0);
  return soma * smoothstep(0.9, 0.35, abs(a)) * smoothstep(0.04, 0.16, length(q));
}

/** Specks that rise through the light, each once in the loop and none at its ends. */
float poeira(vec2 p, float t) {
  float soma = 0.0;
  for (int i = 0; i < 3; i++) {
    vec2 lado = vec2(0.071, 0.113) * (1.0 + 0.37 * float(i));
    vec2 celula = floor(p / lado) + 57.0 * float(i);
    float vida = (t - 0.62 * sorte(celula + 3.0)) / 0.38;
    if (vida <= 0.0 || vida >= 1.0) continue;
    vec2 lugar = vec2(0.3 + 0.4 * sorte(celula + 7.0) + 0.12 * sin(VOLTA * (vida + sorte(celula))), 0.15 + 0.3 * sorte(celula + 11.0) + 0.4 * vida);
    float raio = 0.0008 + 0.0014 * pow(sorte(celula + 13.0), 4.0);
    vec2 d = (fract(p / lado) - lugar) * lado;
    soma += pow(sin(0.5 * VOLTA * vida), 2.0) * (0.25 + 0.75 * sorte(celula + 17.0)) * exp(-dot(d, d) / (raio * raio));
  }
  return soma;
}

void main() {
  vec2 tamanho = vec2(textureSize(cena, 0));
  vec2 uv = gl_FragCoord.xy / tamanho;
  vec2 p = (gl_FragCoord.xy - 0.5 * tamanho) / tamanho.y;
  vec3 pedra = texture(cena, uv).rgb, luz = texture(ar, uv).rgb;

  float baixo = mix(1.0, 0.45, smoothstep(-0.3, 0.4, p.y)); // mist lies low
  float muda = 1.5 * baixo * (neblina(p, t) - neblina(p, 0.0)) + 0.16 * (raios(p, t) - raios(p, 0.0));
  // More air adds its light, less takes light away; never below black.
  vec3 veu = luz * abs(muda);
  vec3 clara = pedra + veu, escura = pedra * pedra / (pedra + veu + 1e-4);
  cor = vec4((muda > 0.0 ? clara : escura) + 4.5 * luz * poeira(p, t), 1.0);
}
`
