import { CABECA, celulas } from '../glsl.ts'

/** Stars that slowly come nearer and turn, before a faint nebula. */
export const galaxia = {
  escala: 0.6,
  frag: `${CABECA}${celulas()}
const float VIAGEM = 0.012; // depth per second

float onda(float x) {
  return smoothstep(0.0, 1.0, abs(2.0 * fract(x) - 1.0));
}

float cruz(vec2 d) {
  return max(0.0, 1.0 - abs(1000.0 * d.x * d.y));
}

float brilho(vec2 d, float clarao) {
  vec2 diagonal = vec2(d.x - d.y, d.x + d.y) * 0.70710678;
  float r = length(d);
  float luz = 0.0175 / r + clarao * (0.35 * cruz(d) + 0.105 * cruz(diagonal));
  return luz * (1.0 - smoothstep(0.2, 1.0, r));
}

vec3 estrelas(vec2 p) {
  vec2 celula = floor(p);
  vec3 cor = vec3(0.0);
  for (int y = -1; y <= 1; y++) {
    for (int x = -1; x <= 1; x++) {
      vec2 c = celula + vec2(x, y);
      float semente = sorte(c);
      float tamanho = fract(345.32 * semente);
      vec2 lugar = c + vec2(onda(34.0 * semente + uTime / 10.0), onda(38.0 * semente + uTime / 30.0));
      float clarao = smoothstep(0.9, 1.0, tamanho) * onda(VIAGEM * uTime / (3.0 * semente + 1.0));
      float escolha = sorte(c + 1.0);
      vec3 tom = escolha < 0.45 ? uCor1 : escolha < 0.8 ? uCor2 : uCor3;
      tom = mix(vec3(1.0), tom, 0.55 + 0.45 * sorte(c + 3.0));
      float cintilar = 0.825 + 0.35 * onda(uTime + 6.2831853 * semente);
      cor += brilho(p - lugar, clarao) * tamanho * cintilar * tom;
    }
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
