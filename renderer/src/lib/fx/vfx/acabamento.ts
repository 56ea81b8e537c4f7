import { BlendFunction, Effect } from 'postprocessing'
import { Uniform, Vector3, Vector4 } from 'three'
import type { Area, Geo } from '../tipos.ts'

const FRAG = /* glsl */ `
uniform vec4 area;
uniform vec3 cartao; // width, height, and where the cover ends
uniform vec3 rosto;
uniform vec4 nome;

void mainImage(const in vec4 inputColor, const in vec2 uv, out vec4 outputColor) {
  vec2 p = vec2(uv.x, 1.0 - uv.y) * area.xy - area.zw;
  vec2 doNome = max(nome.xy - p, p - nome.xy - nome.zw);
  float passa = mix(0.001, 1.0, smoothstep(-2.0, 2.0, distance(p, rosto.xy) - rosto.z));
  float longe = smoothstep(-8.0, 20.0, length(max(doNome + 8.0, 0.0)) - 8.0);
  passa *= mix(0.04, 1.0, longe * longe);
  vec3 luz = inputColor.rgb * passa;
  float pico = max(luz.r, max(luz.g, luz.b));
  // What is too bright for its own colour turns white, and not flat.
  luz += 0.07 * max(pico - 1.0, 0.0);
  // It covers enough to keep its colour on a light page or cover, but on the card's body too little to blot out text.
  vec2 doCorpo = max(vec2(0.0, cartao.z) - p, p - cartao.xy);
  float cobre = mix(0.3, 1.35, smoothstep(-16.0, 4.0, max(doCorpo.x, doCorpo.y)));
  outputColor = vec4(luz, min(0.85, cobre * sqrt(max(pico, 0.0))));
}`

const SEM_NOME = { x: -1e4, y: -1e4, w: 0, h: 0 }

/** What follows the bloom. The particles' canvas lies over the card, so this keeps their light off face and name. */
export function criarAcabamento() {
  const medidas = { area: new Vector4(), cartao: new Vector3(), rosto: new Vector3(), nome: new Vector4() }
  const uniforms = new Map(Object.entries(medidas).map(([nome, valor]) => [nome, new Uniform(valor)]))
  return {
    efeito: new Effect('Acabamento', FRAG, { blendFunction: BlendFunction.SRC, uniforms }),
    medir(area: Area, { w, h, capa, av, blocos }: Geo) {
      const nome = blocos.find(({ tipo }) => tipo === 'nome') ?? SEM_NOME
      medidas.area.set(area.w, area.h, area.ox, area.oy)
      medidas.cartao.set(w, h, capa)
      medidas.rosto.set(av.x, av.y, av.r)
      medidas.nome.set(nome.x, nome.y, nome.w, nome.h)
    },
  }
}
