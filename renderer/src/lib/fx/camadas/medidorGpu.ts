declare global {
  /** Set in the developer tools, it has every GPU layer's drawing timed into `__gpuVfxMs`. */
  var __medirGpuVfx: boolean | undefined
  var __gpuVfxMs: number[] | undefined
}

function criarMedidor(gl: WebGL2RenderingContext) {
  const relogio = gl.getExtension('EXT_disjoint_timer_query_webgl2')
  if (!relogio) return null
  const fila: WebGLQuery[] = []
  return {
    inicio() {
      const consulta = gl.createQuery()
      gl.beginQuery(relogio.TIME_ELAPSED_EXT, consulta)
      fila.push(consulta)
    },
    fim() {
      gl.endQuery(relogio.TIME_ELAPSED_EXT)
      for (const consulta of fila.slice(0, -1)) {
        if (!gl.getQueryParameter(consulta, gl.QUERY_RESULT_AVAILABLE)) return
        const ms = gl.getQueryParameter(consulta, gl.QUERY_RESULT) / 1e6
        globalThis.__gpuVfxMs ??= []
        if (!gl.getParameter(relogio.GPU_DISJOINT_EXT)) globalThis.__gpuVfxMs.push(ms)
        gl.deleteQuery(consulta)
        fila.shift()
      }
    },
  }
}

const medidores = new WeakMap<WebGL2RenderingContext, ReturnType<typeof criarMedidor>>()

/** A context's timer, while timing is asked for and where the machine has one. */
export function medidorGpu(gl: WebGL2RenderingContext) {
  if (!globalThis.__medirGpuVfx) return null
  if (!medidores.has(gl)) medidores.set(gl, criarMedidor(gl))
  return medidores.get(gl)
}
