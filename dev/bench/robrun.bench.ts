/*
 * Measures the search for two notices in a 3840 × 2160 frame: its processor time, and the pixel
 * memory its result keeps. `medir` draws a frame and first makes sure both notices are found. It
 * then times the search on a picture that remembers its cuts, against one plain pass over the same
 * area. The memory part uses a fresh frame and compares array buffers before and after, with
 * garbage collected each time.
 */
import { setImmediate } from 'node:timers/promises'
import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'
import type { NativeImage } from 'electron'
import { acharAvisos, areaDeBusca } from '../../main/jogos/robrun/tela/avisos.ts'
import { ehVerdeDoAviso } from '../../main/jogos/robrun/tela/barras.ts'
import { nativeImage } from '../electron/imagem.ts'
import { desenharQuadro } from '../jogos/robrun/quadro.ts'
import { intercalar, type Medida } from './medida.ts'

const TAMANHO = { width: 3840, height: 2160 }
const RODADAS = 41
const MB = 1024 * 1024

const cronometrar = (fazer: () => unknown) => async () => {
  const inicio = performance.now()
  fazer()
  return performance.now() - inicio
}

/**
 * The cheapest way to look at every pixel once. Four bytes make a pixel, in the order blue, green,
 * red, alpha, so red is at `i + 2`.
 */
function contarVerdes(bgra: Uint8Array): number {
  let verdes = 0
  for (let i = 0; i < bgra.length; i += 4)
    if (ehVerdeDoAviso(bgra[i + 2] ?? 0, bgra[i + 1] ?? 0, bgra[i] ?? 0)) verdes++
  return verdes
}

/** A picture that cuts, enlarges and copies only the first time it is asked: that is the engine's work. */
function lembrada(imagem: NativeImage): NativeImage {
  const feitos = new Map<string, unknown>()
  const lembrar = (pedido: unknown, fazer: () => unknown) => {
    // A rectangle, a size and the word 'pixels' give different texts, so one map serves the three
    // operations.
    const chave = JSON.stringify(pedido)
    if (!feitos.has(chave)) feitos.set(chave, fazer())
    return feitos.get(chave)
  }
  // Only these four methods exist behind the cast; a search that called another one would fail
  // here.
  return {
    getSize: () => imagem.getSize(),
    // The piece is wrapped as well, so a cut or an enlargement made from it is remembered too.
    crop: (parte) => lembrar(parte, () => lembrada(imagem.crop(parte))),
    resize: (tamanho) => lembrar(tamanho, () => lembrada(imagem.resize(tamanho))),
    toBitmap: () => lembrar('pixels', () => imagem.toBitmap()),
  } as NativeImage
}

async function pixelsVivos(): Promise<number> {
  // The flag affects contexts created after it is set, which is why `gc` is taken from a new one
  // and not from this one.
  setFlagsFromString('--expose-gc')
  for (let i = 0; i < 3; i++) await setImmediate(runInNewContext('gc')())
  return process.memoryUsage().arrayBuffers / MB
}

export async function medir(): Promise<Medida[]> {
  const { bgra } = desenharQuadro(TAMANHO, [12_500, 348_900])
  const capturar = () => nativeImage.createFromBitmap(bgra, TAMANHO) as unknown as NativeImage
  const quadro = capturar()
  if (acharAvisos(quadro).filter(Boolean).length !== 2) throw new Error('Os dois avisos não foram achados.')

  const pixelsDaArea = (imagem: NativeImage) => imagem.crop(areaDeBusca(TAMANHO)).toBitmap()
  const imagem = lembrada(quadro)
  const tempos = await intercalar(
    RODADAS,
    cronometrar(() => acharAvisos(imagem)),
    cronometrar(() => contarVerdes(pixelsDaArea(imagem))),
  )
  const antes = await pixelsVivos()
  // Nothing here keeps the new capture, so what remains is what the notices hold. `avisos` is used
  // again below, which keeps it alive during the reading.
  const avisos = acharAvisos(capturar())
  // The earlier `quadro` is already counted in `antes` and cancels out. For scale, one whole frame
  // is 3840 × 2160 × 4 bytes, about 31.6 MB.
  const retido = (await pixelsVivos()) - antes
  return [
    {
      id: 'robrun.avisos',
      nome: `achar e preparar ${avisos.length} avisos num quadro de 3840 × 2160, fora o que o NativeImage faz`,
      ...tempos,
      unidade: 'ms',
      baseNome: 'uma passada pelos pixels da área de busca',
      meta: 3,
    },
    {
      id: 'robrun.retido',
      nome: 'pixels que ficam na memória enquanto os avisos são lidos',
      valor: retido,
      unidade: 'MB',
      base: (quadro.getSize().width * quadro.getSize().height * 4) / MB,
      baseNome: 'um quadro',
      meta: 0.2,
    },
  ]
}
