import { CABECA, GRAO } from '../glsl.ts'

/** Light that falls from above as through stained glass, with dust in it. */
export const raios = {
  escala: 0.35,
  frag: `${CABECA}${GRAO}
const vec2 BAIXO = vec2(0.0, -1.0);

float leque(vec2 daFonte, vec2 sementes, float velocidade) {
  float distancia = length(daFonte) / uResolution.x; // widths
  float cosseno = dot(normalize(daFonte), BAIXO);
  float abertura = pow(max(cosseno, 0.0), 1.0 / 0.9);
  float queda = clamp(1.0 - distancia / 1.6, 0.0, 1.0);
  float fim = max(0.5, 1.0 - distancia / 1.1);
  float tremor = 0.45 + 0.15 * sin(sementes.x * cosseno + velocidade * uTime)
    + 0.3 + 0.2 * cos(-sementes.y * cosseno + velocidade * uTime);
  return abertura * queda * fim * clamp(tremor, 0.0, 1.0);
}

void main() {
  vec2 fonte = vec2(0.5 * uResolution.x, 1.2 * uResolution.y);
  vec2 daFonte = gl_FragCoord.xy - fonte;
  float altura = gl_FragCoord.y / uResolution.y;
  float forca = 0.5 * leque(daFonte, vec2(36.2214, 21.11349), 0.525)
    + 0.4 * leque(daFonte, vec2(22.3991, 18.0234), 0.385);
  forca *= 1.0 - 0.75 * (1.0 - altura);
  vec3 cor = forca * mix(uCor1, uCor2, smoothstep(0.0, 0.8, 1.0 - altura));

  vec2 bloco = floor(gl_FragCoord.xy / 2.0);
  float poeira = sorte(bloco, floor(8.0 * uTime));
  cor += step(0.9985, poeira) * 1.4 * forca * uCor3;
  fragColor = vec4(cor, 1.0);
}
`,
}
