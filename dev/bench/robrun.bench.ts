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

function contarVerdes(bgra: Uint8Array): number {
  let verdes = 0
  for (let i = 0; i < bgra.length; i += 4)
    if (ehVerdeDoAviso(bgra[i + 2] ?? 0, bgra[i + 1] ?? 0, bgra[i] ?? 0)) verdes++
  return verdes
}

async function pixelsVivos(): Promise<number> {
  setFlagsFromString('--expose-gc')
  for (let i = 0; i < 3; i++) await setImmediate(runInNewContext('gc')())
  return process.memoryUsage().arrayBuffers / MB
}

export async function medir(): Promise<Medida[]> {
  const { bgra } = desenharQuadro(TAMANHO, [12_500, 348_900])
  const capturar = () => nativeImage.createFromBitmap(bgra, TAMANHO) as unknown as NativeImage
  const quadro = capturar()
  if (acharAvisos(quadro).filter(Boolean).length !== 2) throw new Error('Os dois avisos não foram achados.')

  const area = quadro.crop(areaDeBusca(TAMANHO)).toBitmap()
  const tempos = await intercalar(
    RODADAS,
    cronometrar(() => acharAvisos(quadro)),
    cronometrar(() => contarVerdes(area)),
  )
  const antes = await pixelsVivos()
  const avisos = acharAvisos(capturar())
  const retido = (await pixelsVivos()) - antes
  return [
    {
      id: 'robrun.avisos',
      nome: `achar e preparar ${avisos.length} avisos num quadro de 3840 × 2160`,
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
