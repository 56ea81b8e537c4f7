import { CABECA, SNOISE } from '../glsl.ts'

/** Curtains of northern light that hang from the top. */
export const aurora = {
  escala: 0.35,
  frag: `${CABECA}${SNOISE}
float cortina(vec2 p, float tempo, float amplitude, float desvio) {
  float borda = exp(0.5 * amplitude * snoise(vec2(1.6 * p.x + 0.1 * tempo + desvio, 0.22 * tempo + desvio)));
  return 0.6 * (2.0 * p.y - borda + 0.2);
}

vec3 rampa(float x) {
  return x < 0.5 ? mix(uCor1, uCor2, 2.0 * x) : mix(uCor2, uCor3, 2.0 * x - 1.0);
}

void main() {
  vec2 p = gl_FragCoord.xy / uResolution;
  float frente = cortina(p, uTime, 1.0, 0.0);
  float atras = cortina(p, 0.6 * uTime, 1.3, 7.3);
  vec3 cor = rampa(p.x) * smoothstep(0.1, 0.45, frente) * clamp(frente, 0.0, 1.1);
  cor += rampa(1.0 - p.x) * 0.5 * smoothstep(0.15, 0.6, atras) * clamp(atras, 0.0, 0.9);
  float raios = 0.75 + 0.25 * snoise(vec2(40.0 * p.x, 0.3 * uTime));
  fragColor = vec4(cor * raios, 1.0);
}
`,
}
