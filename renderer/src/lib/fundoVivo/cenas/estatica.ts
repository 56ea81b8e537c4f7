import { CABECA, GRAO, SNOISE } from '../glsl.ts'

/** A worn tape: grain, a rolling band, torn lines and short glitches. */
export const estatica = {
  escala: 0.5,
  frag: `${CABECA}${SNOISE}${GRAO}
float sorte(float x) {
  x = fract(0.1031 * x);
  x *= x + 33.33;
  x *= x + x;
  return fract(x);
}

void main() {
  vec2 pixel = gl_FragCoord.xy;
  vec2 p = pixel / uResolution;
  float quadro = floor(24.0 * uTime);
  float linha = floor(pixel.y / 3.0);
  float falha = step(0.93, sorte(floor(3.0 * uTime)));

  float rasgada = falha * step(0.6, sorte(0.37 * linha + quadro));
  float desvio = rasgada * 0.08 * (sorte(linha + quadro) - 0.5);
  p.x += desvio;
  pixel.x += floor(desvio * uResolution.x);
  float grao = sorte(pixel, quadro);

  float daFaixa = abs(fract(p.y + 0.06 * uTime) - 0.5);
  float faixa = 1.0 - smoothstep(0.02, 0.10, daFaixa);
  float forma = 0.5 + 0.5 * snoise(vec2(3.0 * p.x, 2.0 * p.y) + 0.05 * uTime);
  float trilha = step(0.985, sorte(linha + floor(12.0 * uTime))) * (1.0 - smoothstep(0.0, 0.35, p.y));
  vec3 cor = uCor3 + uCor1 * (0.09 * grao + 0.16 * faixa + 0.06 * forma + 0.5 * grao * trilha);
  cor += falha * uCor2 * (0.22 * grao + 0.04);

  cor *= 0.78 + 0.22 * sin(3.14159265 * pixel.y);
  cor *= 1.0 - smoothstep(0.35, 1.2, length(p - 0.5));
  fragColor = vec4(cor * (0.5 + 0.5 * smoothstep(0.0, 0.5, p.y)), 1.0);
}
`,
}
