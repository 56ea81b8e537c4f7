import { CABECA, celulas } from '../glsl.ts'

/** Stars that slowly come nearer and turn, before a faint nebula. */
export const galaxia = {
  escala: 0.6,
  frag: `${CABECA}${celulas()}
const float VIAGEM = 0.012; // depth per second

vec4 onda(vec4 x) {
  x = abs(2.0 * fract(x) - 1.0);
  return x * x * (3.0 - 2.0 * x);
}

float cruz(vec2 d) {
  return max(0.0, 1.0 - abs(1000.0 * d.x * d.y));
}

/** One star's light. Every pixel weighs 36 of them, so that one hash has to do for all that is by chance. */
vec3 estrela(vec2 p, vec2 celula) {
  float semente = sorte(celula);
  vec3 acaso = fract(semente * vec3(345.32, 97.31, 213.73));
  vec4 vida = onda(
    semente * vec4(34.0, 38.0, 6.2831853, 0.0) + uTime * vec4(0.1, 0.03333, 1.0, VIAGEM / (3.0 * semente + 1.0))
  );
  vec2 d = p - celula - vida.xy;
  float r = length(d);
  float luz = 0.0175 / r;
  float clarao = smoothstep(0.9, 1.0, acaso.x) * vida.w;
  luz += clarao * (0.35 * cruz(d) + 0.105 * cruz(0.70710678 * vec2(d.x - d.y, d.x + d.y)));
  vec3 tom = mix(uCor1, mix(uCor2, uCor3, step(0.8, acaso.y)), step(0.45, acaso.y));
  luz *= (1.0 - smoothstep(0.2, 1.0, r)) * acaso.x * (0.825 + 0.35 * vida.z);
  return luz * mix(vec3(1.0), tom, 0.55 + 0.45 * acaso.z);
}

vec3 estrelas(vec2 p) {
  vec2 celula = floor(p);
  vec3 cor = vec3(0.0);
  for (int y = -1; y <= 1; y++) {
    for (int x = -1; x <= 1; x++) cor += estrela(p, celula + vec2(x, y));
  }
  return cor;
}

void main() {
  vec2 p = (gl_FragCoord.xy - 0.5 * uResolution) / uResolution.y;
  float s = sin(VIAGEM * uTime), c = cos(VIAGEM * uTime);
  vec2 girado = mat2(c, -s, s, c) * p;

  vec3 cor = vec3(0.0);
  for (int i = 0; i < 4; i++) {
    float camada = 0.25 * float(i);
    float perto = fract(camada + VIAGEM * uTime);
    float forca = perto * (1.0 - smoothstep(0.9, 1.0, perto));
    cor += forca * estrelas(girado * mix(20.0, 0.5, perto) + 453.32 * camada);
  }

  vec2 parte = gl_FragCoord.xy / uResolution;
  vec2 alturas = vec2(uResolution.x / uResolution.y, 1.0);
  float nebulosa = 0.10 * (1.0 - smoothstep(0.0, 0.9, length((parte - vec2(0.78, 0.82)) * alturas)))
    + 0.07 * (1.0 - smoothstep(0.0, 0.8, length((parte - vec2(0.15, 0.2)) * alturas)));
  cor += nebulosa * mix(uCor3, uCor1, parte.x);
  fragColor = vec4(cor, 1.0);
}
`,
}
