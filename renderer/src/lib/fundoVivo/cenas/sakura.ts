import { CABECA, celulas } from '../glsl.ts'

/** Cherry petals that fall with the wind over a light sky. */
export const sakura = {
  escala: 0.5,
  frag: `${CABECA}${celulas()}
/** How much of a petal covers the point: a lens with a notch, without which it would read as a leaf. */
float petala(vec2 p, float borda) {
  p.x *= 1.0 - 0.4 * p.y;
  float lente = max(length(p - vec2(-0.32, 0.0)), length(p - vec2(0.32, 0.0))) - 0.62;
  float entalhe = 0.13 - length(p - vec2(0.0, 0.58));
  return 1.0 - smoothstep(-0.5 * borda, 0.5 * borda, max(lente, entalhe));
}

/** One layer of petals over the sky. */
vec3 camada(vec3 fundo, vec2 p, float i, float tamanho, float queda, float opacidade, float borda) {
  p += uTime * vec2(0.045, queda);
  p = tamanho * p + vec2(0.4 * sin(0.21 * uTime + 2.0 * i), 0.0);
  vec2 celula = mod(floor(p), 1024.0); // hours later, larger numbers would have no fraction left
  float h = sorte(celula + 17.31 * i);
  if (h < 0.62) return fundo;
  vec2 lugar = 0.5 + 0.28 * (vec2(sorte(celula + 3.7), sorte(celula + 9.2)) - 0.5);
  vec2 d = fract(p) - lugar;
  d.x += 0.1 * sin(0.9 * uTime + 40.0 * h);
  float angulo = 6.2831853 * h + (0.35 + 0.5 * h) * uTime;
  float s = sin(angulo), c = cos(angulo);
  d = mat2(c, -s, s, c) * d / mix(0.15, 0.23, sorte(celula + 5.3));
  d.x /= 0.45 + 0.55 * abs(sin((0.5 + h) * uTime + 9.0 * h));
  vec3 cor = mix(uCor1, vec3(1.0), mix(0.15, 0.5, sorte(celula + 1.9)));
  cor = mix(cor, 0.86 * uCor1, 0.35 * (1.0 - smoothstep(-0.5, 0.1, d.y)));
  return mix(fundo, cor, opacidade * petala(d, borda));
}

void main() {
  vec2 p = gl_FragCoord.xy / uResolution.y;
  vec3 cor = mix(uCor2, uCor3, smoothstep(0.0, 0.95, p.y));
  vec2 clarao = vec2(0.88 * uResolution.x / uResolution.y, 1.08);
  cor = mix(cor, uCor1, 0.22 * (1.0 - smoothstep(0.0, 0.95, distance(p, clarao))));
  cor = camada(cor, p, 0.0, 9.0, 0.035, 0.38, 0.07);
  cor = camada(cor, p, 1.0, 6.4, 0.055, 0.58, 0.07);
  cor = camada(cor, p, 2.0, 3.8, 0.075, 0.78, 0.16);
  fragColor = vec4(cor, 1.0);
}
`,
}
