import { CABECA, celulas, SNOISE } from '../glsl.ts'

/** Pairs of eyes that open in the dark, blink once and go. */
export const olhos = {
  escala: 0.5,
  frag: `${CABECA}${SNOISE}${celulas('233.34, 851.73', '23.45')}
const float CELULAS = 4.2; // per height

vec3 olho(vec2 d, float abertura, float olhar) {
  float fora = length(vec2(d.x, 2.3 * d.y / max(abertura, 0.02))) - 0.075;
  float pupila = 1.0 - smoothstep(0.004, 0.012, abs(d.x - olhar));
  vec3 iris = mix(uCor1, uCor2, smoothstep(0.0, 0.05, -fora)) * (1.0 - 0.95 * pupila);
  vec3 halo = 0.55 * uCor1 * exp(-38.0 * max(fora, 0.0));
  float pixel = CELULAS / uResolution.y;
  return mix(iris, halo, smoothstep(-pixel, pixel, fora));
}

vec3 par(vec2 p, vec2 celula, vec2 meio) {
  float periodo = 9.0 + 9.0 * sorte(celula + 7.1);
  float momento = fract(uTime / periodo + sorte(celula + 3.3));
  float presenca = smoothstep(0.0, 0.06, momento) * (1.0 - smoothstep(0.30, 0.38, momento));
  vec3 luz = vec3(0.0);
  // A block, not an early return: drawn in software, only a block is really skipped.
  if (presenca > 0.0 && sorte(celula) <= 0.42) {
    float piscar = 90.0 * (momento - 0.17);
    float abertura = 1.0 - exp(-piscar * piscar);
    vec2 centro = celula + vec2(mix(0.25, 0.75, sorte(celula + 1.7)), mix(0.3, 0.7, sorte(celula + 5.9)));
    float afastamento = mix(0.13, 0.18, sorte(celula + 9.2));
    float olhar = 0.018 * normalize(meio - centro).x;
    vec2 d = p - centro;
    luz = presenca * (olho(d + vec2(afastamento, 0.0), abertura, olhar) + olho(d - vec2(afastamento, 0.0), abertura, olhar));
  }
  return luz;
}

void main() {
  vec2 p = gl_FragCoord.xy / uResolution.y;
  vec2 meio = 0.5 * CELULAS * vec2(uResolution.x / uResolution.y, 1.0);
  vec2 celula = floor(CELULAS * p);
  vec3 cor = vec3(0.0);
  // Eyes are wide and low: their light leaves a cell only sideways.
  for (int x = -1; x <= 1; x++) cor += par(CELULAS * p, celula + vec2(x, 0), meio);
  float nevoa = 0.5 + 0.5 * snoise(vec2(1.3 * p.x + 0.03 * uTime, 2.0 * p.y - 0.02 * uTime));
  cor += 0.9 * uCor3 * nevoa * (1.0 - smoothstep(0.0, 0.7, p.y));
  fragColor = vec4(cor * (0.35 + 0.65 * smoothstep(0.05, 0.6, p.y)), 1.0);
}
`,
}
