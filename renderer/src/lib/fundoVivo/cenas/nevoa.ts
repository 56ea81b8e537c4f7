import { CABECA, celulas, SNOISE } from '../glsl.ts'

/** Heavy fog with ash in it and, now and then, an ember. */
export const nevoa = {
  escala: 0.4,
  frag: `${CABECA}${SNOISE}${celulas()}
float nuvem(vec2 p) {
  float soma = 0.0, amplitude = 0.5;
  for (int i = 0; i < 4; i++) {
    soma += amplitude * (0.5 + 0.5 * snoise(p));
    p = 2.03 * mat2(0.8, 0.6, -0.6, 0.8) * p; // turned, or the noise's grid would show
    amplitude *= 0.5;
  }
  return soma;
}

/** x: how much of a flake covers the pixel; y: of an ember. */
vec2 cinza(vec2 p, float velocidade) {
  float raio = max(0.06, 2.0 * fwidth(p.y)); // never less than two pixels
  p.y += velocidade * uTime;
  p.x += 0.3 * sin(0.7 * p.y + 0.4 * uTime);
  vec2 celula = mod(floor(p), 1024.0); // hours later, larger numbers would have no fraction left
  float sorteio = sorte(celula);
  if (sorteio < 0.55) return vec2(0.0);
  vec2 lugar = 0.5 + 0.7 * (vec2(sorte(celula + 3.1), sorte(celula + 8.7)) - 0.5);
  float ponto = 1.0 - smoothstep(0.0, raio, length(fract(p) - lugar));
  return sorteio < 0.985 ? vec2(ponto, 0.0) : vec2(0.0, ponto);
}

void main() {
  vec2 p = gl_FragCoord.xy / uResolution.y;
  float frente = nuvem(vec2(1.1, 1.6) * p - vec2(0.035 * uTime, 0.0));
  float atras = nuvem(vec2(2.3, 2.1) * p + vec2(0.05 * uTime, 3.0));
  vec3 cor = mix(uCor3, uCor1, 0.55 * smoothstep(0.35, 0.95, 0.7 * frente + 0.45 * atras));

  vec2 perto = cinza(9.0 * p, -0.35);
  vec2 longe = cinza(16.0 * p + 5.0, -0.22);
  cor += 0.5 * perto.x * 1.3 * uCor1 + 1.5 * perto.y * uCor2 + 0.35 * (longe.x + longe.y) * uCor1;

  vec2 doCentro = (gl_FragCoord.xy / uResolution - vec2(0.5, 0.6)) * vec2(uResolution.x / uResolution.y, 1.0);
  cor *= 1.0 - smoothstep(0.3, 1.3, length(doCentro));
  fragColor = vec4(cor * (0.45 + 0.55 * smoothstep(0.0, 0.5, p.y)), 1.0);
}
`,
}
