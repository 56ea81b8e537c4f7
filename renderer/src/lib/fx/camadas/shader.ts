/*
 * Draws an effect's fragment shader over a canvas of its own, with a single WebGL2 triangle.
 * `camadaShader` opens the context, has the program built once, and answers a layer whose `quadro`
 * sends the frame's values and draws. Program, buffer and uniforms stay set in the context between
 * frames, so only what changes needs sending. Blocks travel apart from the other uniforms, as
 * fixed-size arrays, and only when their version moves.
 */
import { type Bloco, MAX_BLOCOS, type TipoDeBloco } from '../motor/blocos.ts'
import { abrirContexto, soltarContexto } from '../orcamento.ts'
import type { CamadaShader, QuadroFx, Uniformes } from '../tipos.ts'
import { ajustarTela, type CamadaAtiva, novaTela, OPCOES_DO_CONTEXTO, type Pedido } from './camada.ts'
import { medidorGpu } from './medidorGpu.ts'
import { PRELUDIO, VERT } from './preludio.ts'

/**
 * One triangle with corners at (-1,-1), (3,-1) and (-1,3): its long side passes through (1,1), so
 * it covers the whole clip square, and the rest is cut off.
 */
const TRIANGULO = new Float32Array([-1, -1, 3, -1, -1, 3])
/**
 * Must agree with the numbers that the prelude tests: `blocoPerto` tells a name by a type above
 * 2.5.
 */
const CODIGOS: Record<TipoDeBloco, number> = { painel: 0, botao: 1, chip: 2, nome: 3 }

export function blocosParaShader(blocos: readonly Bloco[]) {
  const caixas = new Float32Array(4 * MAX_BLOCOS)
  const raios = new Float32Array(MAX_BLOCOS)
  const tipos = new Float32Array(MAX_BLOCOS)
  // Blocks past the limit are dropped; without this, `caixas.set` would throw on writing beyond
  // the array's end.
  const usados = blocos.slice(0, MAX_BLOCOS)
  for (const [i, { x, y, w, h, r, tipo }] of usados.entries()) {
    // Four floats to a block: block 2 fills places 8 to 11, which the shader reads as
    // `uBlocos[2]`.
    caixas.set([x, y, w, h], 4 * i)
    raios[i] = r
    tipos[i] = CODIGOS[tipo]
  }
  return { caixas, raios, tipos, n: usados.length }
}

/**
 * A failed compile is logged and answered as null, which `preparar` passes on.
 */
function compilar(gl: WebGL2RenderingContext, tipo: GLenum, fonte: string): WebGLShader | null {
  const shader = gl.createShader(tipo)
  if (!shader) return null
  gl.shaderSource(shader, fonte)
  gl.compileShader(shader)
  if (gl.getShaderParameter(shader, gl.COMPILE_STATUS)) return shader
  console.warn('[fx] shader:', gl.getShaderInfoLog(shader))
  return null
}

/** Leaves the context ready to draw the shader over all of its canvas. */
function preparar(gl: WebGL2RenderingContext, frag: string): WebGLProgram | null {
  const programa = gl.createProgram()
  // Both are compiled before the loop starts, so each can log its own errors even when the other
  // fails.
  for (const shader of [compilar(gl, gl.VERTEX_SHADER, VERT), compilar(gl, gl.FRAGMENT_SHADER, PRELUDIO + frag)]) {
    if (!shader) return null
    gl.attachShader(programa, shader)
  }
  // Takes effect only at the next link, so it has to come before `linkProgram`; the attribute
  // calls below count on place 0.
  gl.bindAttribLocation(programa, 0, 'position')
  gl.linkProgram(programa)
  if (!gl.getProgramParameter(programa, gl.LINK_STATUS)) return null
  // biome-ignore lint/correctness/useHookAtTopLevel: WebGL's own name, not a hook
  gl.useProgram(programa)
  gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer())
  gl.bufferData(gl.ARRAY_BUFFER, TRIANGULO, gl.STATIC_DRAW)
  gl.enableVertexAttribArray(0)
  gl.vertexAttribPointer(0, 2, gl.FLOAT, false, 0, 0)
  return programa
}

/** A uniform that the shader doesn't use is passed over. */
function criarUniformes(gl: WebGL2RenderingContext, programa: WebGLProgram) {
  // Nulls are kept too, hence the `has`: a name that the shader lacks is looked up just once.
  const lugares = new Map<string, WebGLUniformLocation | null>()
  function lugarDe(nome: string) {
    if (!lugares.has(nome)) lugares.set(nome, gl.getUniformLocation(programa, nome))
    return lugares.get(nome) ?? null
  }
  return {
    por(uniformes: Uniformes) {
      for (const [nome, valor] of Object.entries(uniformes)) {
        const lugar = lugarDe(nome)
        if (!lugar) continue
        // Numbers go as floats, so an `int` uniform can't pass through here; `uNBlocos` is set
        // apart for that. An array's length picks the call and must match the type declared in the
        // GLSL.
        if (typeof valor === 'number') gl.uniform1f(lugar, valor)
        else if (valor.length === 2) gl.uniform2fv(lugar, valor)
        else if (valor.length === 3) gl.uniform3fv(lugar, valor)
        else gl.uniform4fv(lugar, valor)
      }
    },
    porBlocos(blocos: readonly Bloco[]) {
      const { caixas, raios, tipos, n } = blocosParaShader(blocos)
      gl.uniform4fv(lugarDe('uBlocos'), caixas)
      gl.uniform1fv(lugarDe('uBlocoR'), raios)
      gl.uniform1fv(lugarDe('uBlocoTipo'), tipos)
      gl.uniform1i(lugarDe('uNBlocos'), n)
    },
  }
}

/**
 * Without a palette its three colours are left out, not zeroed: the program keeps what it last
 * had. The order in `uEstados` is the one that the prelude lists.
 */
const doQuadro = ({ t, p, geo, paleta }: QuadroFx): Uniformes => ({
  uTime: t,
  uCard: [geo.w, geo.h],
  uAv: [geo.av.x, geo.av.y, geo.av.r],
  uCapa: geo.capa,
  uFala: p.fala,
  uMudo: p.mudo,
  uHover: p.hover,
  uMouse: [p.mx, p.my],
  uSemente: p.semente,
  uFase: p.fase,
  uIntensidade: p.intensidade,
  uNivel: p.nivel,
  uEstados: [p.jogando, p.musica, p.aoVivo, p.recemChegou],
  ...(paleta && { uPalEscura: paleta.escura.rgb, uPalDominante: paleta.dominante.rgb, uPalAcento: paleta.acento.rgb }),
})

/**
 * Without a context or a working program, the canvas is removed and the layer answered does
 * nothing, so the caller needs no special case. `onSemGpu` is told only of a missing context, not
 * of a shader that failed.
 */
export function camadaShader({ def, slot, q, area, fora, onSemGpu }: Pedido<CamadaShader>): CamadaAtiva {
  const tela = novaTela(slot, def.classe)
  const gl = abrirContexto(tela, OPCOES_DO_CONTEXTO)
  if (!gl) onSemGpu()
  function parar() {
    tela.remove()
    if (gl) soltarContexto(gl)
  }
  const programa = gl && preparar(gl, def.frag)
  if (!programa) {
    parar()
    return { quadro() {}, parar() {} }
  }

  const uniformes = criarUniformes(gl, programa)
  const escala = q.escalaShader * (def.escala ?? 1)
  let versao = 0
  return {
    parar,
    // A preset may keep count of something in there.
    ensaiar: (f) => def.uniformes?.(f.p, f),
    quadro(f) {
      if (versao !== f.geo.versaoBlocos) uniformes.porBlocos(f.geo.blocos)
      versao = f.geo.versaoBlocos
      const a = area()
      if (ajustarTela(tela, a, escala)) gl.viewport(0, 0, tela.width, tela.height)
      // Taken from the canvas's real width, not from `escala`: 450 pixels over an area 300 wide
      // give 1.5. An area without width divides by 1.
      const uEscala = tela.width / (a.w || 1)
      uniformes.por({ uRes: [tela.width, tela.height], uEscala, uOff: [a.ox, a.oy], uFora: Number(fora) })
      uniformes.por(doQuadro(f))
      // Sent last, so an effect may override any shared value of the same name.
      if (def.uniformes) uniformes.por(def.uniformes(f.p, f))
      const medidor = medidorGpu(gl)
      medidor?.inicio()
      gl.clear(gl.COLOR_BUFFER_BIT)
      gl.drawArrays(gl.TRIANGLES, 0, 3)
      medidor?.fim()
    },
  }
}
