import { CABECA } from '../glsl.ts'
import { PESOS } from './veuPesos.ts'

/** Four units of the network, each a row of `pesos`: its bias, then a weight for each number in `fontes`. */
function unidades(pesos: number[][], fontes: string[]): string {
  const coluna = (i: number) => `vec4(${[0, 1, 2, 3].map((unidade) => (pesos[unidade]?.[i] ?? 0).toFixed(3))})`
  const parcelas = fontes.map((fonte, f) => `mat4(${[1, 2, 3, 4].map((i) => coluna(4 * f + i))}) * ${fonte}`)
  return `sigmoide(${[coluna(0), ...parcelas].join(' + ')})`
}

/** The network unrolled, since drivers are slow at looking numbers up. The first layer hears e0 and e1, the others all before. */
function rede(): string {
  const linhas: string[] = []
  for (const camada of PESOS) {
    const fontes = linhas.length ? linhas.map((_, i) => `h${i}`) : ['e0', 'e1']
    for (let u = 0; u < camada.length; u += 4) {
      linhas.push(`  vec4 h${linhas.length} = ${unidades(camada.slice(u, u + 4), fontes)};`)
    }
  }
  return linhas.join('\n')
}

/** A silken veil that breathes, painted by a small neural network that `dev/arte/veu.ts` has taught. */
export const veu = {
  escala: 0.3,
  frag: `${CABECA}
vec4 sigmoide(vec4 x) {
  return 1.0 / (1.0 + exp(-x));
}

void main() {
  vec2 p = 2.0 * gl_FragCoord.xy / uResolution - 1.0;
  p *= vec2(uResolution.x / uResolution.y, -1.0);
  p += 0.0175 * vec2(sin(6.283 * p.y + 0.5 * uTime), cos(6.283 * p.x + 0.5 * uTime));
  vec3 folego = vec3(0.3948333106474662, 0.36, 0.14) + 0.1 * sin(uTime * vec3(0.3, 0.69, 0.44));
  vec4 e0 = vec4(p, folego.xy);
  vec4 e1 = vec4(folego.z, length(p), 0.0, 0.0);
${rede()}
  vec3 pintura = h8.rgb;

  float forma = max(pintura.r, max(pintura.g, pintura.b));
  vec3 tom = mix(uCor1, uCor2, smoothstep(0.25, 0.75, pintura.r / pintura.b));
  fragColor = vec4(1.05 * forma * mix(uCor3, tom, smoothstep(0.05, 0.6, forma)), 1.0);
}
`,
}
