import { CABECA, SNOISE } from '../glsl.ts'

/** Veins that beat like a heart on dark flesh. */
export const veias = {
  escala: 0.35,
  frag: `${CABECA}${SNOISE}
const float PERIODO = 1.25; // seconds: 48 beats a minute

float pulso(float fase) {
  float d = abs(fract(fase + 0.5) - 0.5);
  return exp(-81.0 * d * d);
}

/** A ridge of the noise. Where it is thinner than a pixel it grows fainter, or it would break into dots. */
float crista(vec2 p, float finura) {
  float n = snoise(p);
  float pixel = 0.5 * finura * fwidth(n);
  return pow(1.0 - clamp(abs(n) - pixel / finura, 0.0, 1.0), finura) / ((1.0 + pixel) * (1.0 + pixel));
}

void main() {
  vec2 p = gl_FragCoord.xy / uResolution.y;
  vec2 corrente = uTime * vec2(0.02, -0.017);
  vec2 dobra = 0.35 * vec2(snoise(1.2 * p + corrente), snoise(1.2 * p + corrente + 4.0));
  float rede = crista(2.2 * (p + dobra), 14.0) + 0.55 * crista(5.1 * (p - 1.7 * dobra) + 9.0, 18.0);

  float fase = uTime / PERIODO;
  float batida = pulso(fase) + 0.65 * pulso(fase - 0.24);
  vec3 carne = uCor3 * (0.6 + 0.4 * snoise(3.0 * p + 2.0));
  vec3 cor = carne + mix(uCor2, uCor1, min(batida, 1.0)) * rede * (0.35 + 0.9 * batida);

  vec2 doCentro = (gl_FragCoord.xy / uResolution - vec2(0.5, 0.75)) * vec2(uResolution.x / uResolution.y, 1.0);
  cor *= 1.0 - smoothstep(0.2, 1.15, length(doCentro));
  fragColor = vec4(cor * (0.4 + 0.6 * smoothstep(0.0, 0.55, p.y)), 1.0);
}
`,
}
