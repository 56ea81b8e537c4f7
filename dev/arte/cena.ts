// Renders the picture behind the chat: `node dev/preparar.mjs dev/arte/cena.ts [width samples file]`.
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { acharChromium } from '../chromium.mjs'
import { raiz } from '../construir.ts'
import { CATEDRAL, SORTE } from './catedral.ts'

/**
 * Passed to `toDataURL`, whose scale runs from 0 to 1; this close to 1 the lossy WebP stays near
 * its best.
 */
const QUALIDADE = 0.96

/** Turns light into ink: a glow around what is bright, dust, a darker foot, grain, and one colour. */
const REVELAR = `#version 300 es
precision highp float;
uniform sampler2D luz;
out vec4 saida;

${SORTE}
float halo(vec2 p, vec2 tamanho) {
  float soma = 0.0;
  for (int nivel = 3; nivel < 8; nivel++) {
    for (int i = 0; i < 12; i++) {
      float a = 2.39996 * float(i);
      vec2 desvio = 0.7 * exp2(float(nivel)) * sqrt(float(i) / 12.0) * vec2(cos(a), sin(a));
      soma += max(0.0, textureLod(luz, (p + desvio) / tamanho, float(nivel)).r - 0.12) / 60.0;
    }
  }
  return soma;
}

/** Specks that hang in the light, a few to a cell. */
float poeira(vec2 p, vec2 tamanho) {
  float celula = tamanho.y / 26.0, soma = 0.0;
  for (int i = 0; i < 3; i++) {
    vec2 c = floor(p / celula) + 31.0 * float(i);
    vec2 lugar = (floor(p / celula) + 0.15 + 0.7 * vec2(sorte(c), sorte(c + 7.0))) * celula;
    float raio = tamanho.y / 1080.0 * (0.7 + 2.6 * pow(sorte(c + 13.0), 5.0));
    float ar = textureLod(luz, lugar / tamanho, 3.0).g;
    soma += ar * (0.2 + 0.8 * sorte(c + 17.0)) * exp(-pow(distance(p, lugar) / raio, 2.0));
  }
  return soma;
}

void main() {
  vec2 tamanho = vec2(textureSize(luz, 0));
  vec2 p = gl_FragCoord.xy, q = p / tamanho;
  float v = texelFetch(luz, ivec2(p), 0).r + 0.6 * halo(p, tamanho) + 2.0 * poeira(p, tamanho);
  v *= 0.45 + 0.55 * smoothstep(-0.05, 0.42, q.y);
  v *= 1.0 - 0.45 * smoothstep(0.35, 1.0, length((q - vec2(0.5, 0.55)) * vec2(1.5, 1.0)));
  v = 1.0 - exp(-1.6 * v);
  v += 0.012 * (sorte(p) + sorte(p + 191.0) - 1.0);

  const vec3 breu = vec3(0.013, 0.010, 0.032), sombra = vec3(0.15, 0.09, 0.37), meio = vec3(0.46, 0.31, 0.94);
  const vec3 clarao = vec3(0.76, 0.65, 1.0);
  vec3 cor = mix(breu, sombra, clamp(v / 0.3, 0.0, 1.0));
  cor = mix(cor, meio, clamp((v - 0.3) / 0.4, 0.0, 1.0));
  cor = mix(cor, clarao, clamp((v - 0.7) / 0.3, 0.0, 1.0));
  saida = vec4(cor, 1.0);
}
`

/**
 * The defaults hold only for arguments left out, because `??` keeps an empty string, which
 * `Number` turns into 0. The height follows from the width at 16:9: 2560 gives 1440.
 */
const largura = Number(process.argv[2] ?? 2560)
const amostras = Number(process.argv[3] ?? 8)
const arquivo = process.argv[4] ?? join(raiz, 'renderer/src/assets/scene.webp')

const executablePath = acharChromium()
const navegador = await chromium.launch({
  ...(executablePath && { executablePath }),
  args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
})
const pagina = await navegador.newPage()
pagina.on('console', (linha) => linha.type() === 'error' && console.error(linha.text()))
/**
 * The function is sent to the page as source text, so it can use nothing from this module's scope.
 * Shaders and settings go in as one serialisable argument, and the picture comes back as a base64
 * string.
 */
const webp = await pagina.evaluate(
  async ({ catedral, revelar, largura, amostras, qualidade }) => {
    const tela = document.createElement('canvas')
    tela.width = largura
    tela.height = Math.round((largura * 9) / 16)
    const gl = tela.getContext('webgl2', { alpha: false, preserveDrawingBuffer: true })
    // WebGL2 can sample half-float textures, but can draw into them only with this extension.
    // Without it the framebuffer below would be incomplete.
    if (!gl?.getExtension('EXT_color_buffer_float')) throw new Error('Este Chromium não desenha em ponto flutuante.')

    // Builds a program, makes it current and returns a lookup for its uniforms. Uniforms can only
    // be set while their program is current, so the first shader's values must be in place before
    // the second call.
    const usar = (frag: string) => {
      const programa = gl.createProgram()
      const vert = '#version 300 es\nin vec2 p; void main() { gl_Position = vec4(p, 0.0, 1.0); }'
      for (const [tipo, fonte] of [[gl.VERTEX_SHADER, vert] as const, [gl.FRAGMENT_SHADER, frag] as const]) {
        const shader = gl.createShader(tipo) as WebGLShader
        gl.shaderSource(shader, fonte)
        gl.compileShader(shader)
        if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS)) throw new Error(gl.getShaderInfoLog(shader) ?? '')
        gl.attachShader(programa, shader)
      }
      // Has to come before linking to take effect. With `p` at slot 0 in both programs, the vertex
      // setup below is done once and serves both passes.
      gl.bindAttribLocation(programa, 0, 'p')
      gl.linkProgram(programa)
      gl.useProgram(programa)
      return (nome: string) => gl.getUniformLocation(programa, nome)
    }
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer())
    // One triangle reaching to 3 covers the whole clip square from -1 to 1, so no diagonal seam
    // runs through the picture.
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 3, -1, -1, 3]), gl.STATIC_DRAW)
    gl.enableVertexAttribArray(0)
    gl.vertexAttribPointer(0, 2, gl.FLOAT, false, 0, 0)
    gl.viewport(0, 0, tela.width, tela.height)

    gl.bindTexture(gl.TEXTURE_2D, gl.createTexture())
    // Nine levels, 0 to 8, take in levels 3 to 7, which the glow reads. The larger side must be at
    // least 256 pixels, or WebGL refuses that many. New storage starts at zero, so the first
    // sample adds to black without a clear.
    gl.texStorage2D(gl.TEXTURE_2D, 9, gl.RGBA16F, tela.width, tela.height)
    // The glow and dust ask for whole levels, so one level is smoothed within itself and never
    // mixed with the next.
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_NEAREST)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE)
    gl.bindFramebuffer(gl.FRAMEBUFFER, gl.createFramebuffer())
    const textura = gl.getParameter(gl.TEXTURE_BINDING_2D)
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, textura, 0)

    // Small pieces: the browser gives up on a graphics card that is silent for long.
    const PEDACO = 160
    const uniforme = usar(catedral)
    gl.uniform2f(uniforme('tamanho'), tela.width, tela.height)
    // Each sample's share: eight samples give 0.125. The blending below adds every draw to what
    // the texture already holds instead of replacing it.
    gl.uniform1f(uniforme('parte'), 1 / amostras)
    gl.enable(gl.BLEND)
    gl.blendFunc(gl.ONE, gl.ONE)
    gl.enable(gl.SCISSOR_TEST)
    for (let i = 0; i < amostras; i++) {
      // Each sample gets its own offset, from -0.5 to just under 0.5 on both axes. Sample 0 has
      // (-0.5, -0.5), sample 1 about (0.255, 0.070), sample 2 about (0.010, -0.360), so they
      // spread out without a grid.
      gl.uniform2f(uniforme('tremor'), ((i * 0.7549) % 1) - 0.5, ((i * 0.5698) % 1) - 0.5)
      gl.uniform1f(uniforme('semente'), i)
      for (let y = 0; y < tela.height; y += PEDACO) {
        for (let x = 0; x < tela.width; x += PEDACO) {
          // The triangle always covers everything; the scissor cuts it to one tile, and tiles over
          // the edge are clipped. At 2560 × 1440 that is 16 × 9 = 144 draws a sample.
          gl.scissor(x, y, PEDACO, PEDACO)
          gl.drawArrays(gl.TRIANGLES, 0, 3)
          gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.FLOAT, new Float32Array(4)) // waits for it
        }
      }
    }
    gl.disable(gl.BLEND)
    // Left on, the scissor would confine the final pass to the last tile.
    gl.disable(gl.SCISSOR_TEST)
    // From here drawing goes to the canvas. The texture must stop being the target before the next
    // shader reads it, since WebGL refuses to sample what it is drawing into.
    gl.bindFramebuffer(gl.FRAMEBUFFER, null)
    // Fills the smaller levels from the finished sum, so it has to wait for the last sample.
    gl.generateMipmap(gl.TEXTURE_2D)
    // The sampler `luz` needs no setting: samplers start at unit 0, where the texture is still
    // bound.
    usar(revelar)
    gl.drawArrays(gl.TRIANGLES, 0, 3)
    return tela.toDataURL('image/webp', qualidade).split(',')[1] ?? ''
  },
  { catedral: CATEDRAL, revelar: REVELAR, largura, amostras, qualidade: QUALIDADE },
)
await navegador.close()
writeFileSync(arquivo, Buffer.from(webp, 'base64'))
// Four base64 characters carry three bytes, so 1,000,000 characters are reported as 750 kB.
console.log(`${arquivo}: ${Math.round((webp.length * 3) / 4000)} kB`)
