/*
 * Builds the last effect of the particle canvas: a shader that dims light near the face, name and
 * actions and works out how opaque each pixel is, with `medir` feeding it the card's measures. The
 * vectors in `medidas` are shared with the uniforms, so setting them in place is all it takes to
 * reach the shader. `medir` has to run before the composer renders, or the mask lags behind the
 * card.
 */
import { BlendFunction, Effect } from 'postprocessing'
import { Uniform, Vector3, Vector4 } from 'three'
import { peDoCartao } from '../motor/blocos.ts'
import type { Area, Geo } from '../tipos.ts'

/**
 * `longeDe` is 0 from 8 px inside a box, about 0.2 on its edge and 1 from 20 px outside.
 */
const FRAG = /* glsl */ `
uniform vec4 area;
uniform vec3 cartao; // width, height, and where the cover ends
uniform vec3 rosto;
uniform vec4 nome;
uniform vec4 acoes;

float longeDe(vec4 bloco, vec2 p) {
  vec2 fora = max(bloco.xy - p, p - bloco.xy - bloco.zw);
  return smoothstep(-8.0, 20.0, length(max(fora + 8.0, 0.0)) - 8.0);
}

void mainImage(const in vec4 inputColor, const in vec2 uv, out vec4 outputColor) {
  vec2 p = vec2(uv.x, 1.0 - uv.y) * area.xy - area.zw;
  float passa = mix(0.001, 1.0, smoothstep(-2.0, 2.0, distance(p, rosto.xy) - rosto.z));
  float doNome = longeDe(nome, p);
  passa *= mix(0.04, 1.0, doNome * doNome) * mix(0.25, 1.0, longeDe(acoes, p));
  vec3 luz = inputColor.rgb * passa;
  float pico = max(luz.r, max(luz.g, luz.b));
  // What is too bright for its own colour turns white, and not flat.
  luz += 0.07 * max(pico - 1.0, 0.0);
  // It covers enough to keep its colour on a light page or cover, but on the card's body too little to blot out text.
  vec2 doCorpo = max(vec2(0.0, cartao.z) - p, p - cartao.xy);
  float cobre = mix(0.3, 1.35, smoothstep(-16.0, 4.0, max(doCorpo.x, doCorpo.y)));
  outputColor = vec4(luz, min(0.85, cobre * sqrt(max(pico, 0.0))));
}`

/**
 * Far enough off that `longeDe` gives 1 all over the card, so a missing block dims nothing.
 */
const EM_LUGAR_NENHUM = { x: -1e4, y: -1e4, w: 0, h: 0 }

/** The box round the card's action buttons. */
function acoesDe({ cartao, blocos }: Geo) {
  const pe = peDoCartao(cartao)?.el
  const botoes = blocos.filter(({ el }) => pe?.contains(el))
  // Without this, `Math.min` of no values would put Infinity into the uniforms.
  if (!botoes.length) return EM_LUGAR_NENHUM
  const x = Math.min(...botoes.map((b) => b.x))
  const y = Math.min(...botoes.map((b) => b.y))
  return { x, y, w: Math.max(...botoes.map((b) => b.x + b.w)) - x, h: Math.max(...botoes.map((b) => b.y + b.h)) - y }
}

/** What follows the bloom. The particles' canvas lies over the card: this keeps their light off face, name and actions. */
export function criarAcabamento() {
  const medidas = {
    area: new Vector4(),
    cartao: new Vector3(),
    rosto: new Vector3(),
    nome: new Vector4(),
    acoes: new Vector4(),
  }
  // The keys must match the uniform names in `FRAG`.
  const uniforms = new Map(Object.entries(medidas).map(([nome, valor]) => [nome, new Uniform(valor)]))
  let versao: number | undefined
  return {
    efeito: new Effect('Acabamento', FRAG, { blendFunction: BlendFunction.SRC, uniforms }),
    /** Runs for every frame. */
    medir(area: Area, geo: Geo) {
      const { w, h, capa, av, blocos, versaoBlocos } = geo
      medidas.area.set(area.w, area.h, area.ox, area.oy)
      medidas.cartao.set(w, h, capa)
      medidas.rosto.set(av.x, av.y, av.r)
      // Only the block boxes wait for a new measuring; `versao` starts undefined, so the first
      // call fills them.
      if (versao === versaoBlocos) return
      versao = versaoBlocos
      const nome = blocos.find(({ tipo }) => tipo === 'nome') ?? EM_LUGAR_NENHUM
      const acoes = acoesDe(geo)
      medidas.nome.set(nome.x, nome.y, nome.w, nome.h)
      medidas.acoes.set(acoes.x, acoes.y, acoes.w, acoes.h)
    },
  }
}
