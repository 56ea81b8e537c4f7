import { app } from 'electron'
import { ponte } from '#comum/ponte/index.ts'
import { pararComAPagina } from '../paradas.ts'
import { empurrar, handleTrusted } from '../ponte/portao.ts'
import { escolha } from './escolha.ts'
import { prioridadeGpu } from './prioridade.ts'
import { iniciarCaptura, pararCaptura } from './som.ts'
import { listarTelas } from './telas.ts'

function aoOuvir(tipo: string, a: unknown, b: unknown) {
  const { onFormat, onPcm, onError } = ponte.screenAudio
  if (tipo === 'format') empurrar(onFormat, a as number, b as number)
  else if (tipo === 'data') empurrar(onPcm, a as Uint8Array)
  else empurrar(onError)
}

/** What the main page asks in order to share a screen with its sound. */
export function registrarCaptura(): void {
  handleTrusted(ponte.listScreens, listarTelas)
  handleTrusted(ponte.selectScreen, (id) => {
    escolha.selectedSourceId = id
    // After the answer: the page is waiting to begin.
    setImmediate(prioridadeGpu, true)
    return true
  })
  handleTrusted(ponte.screenAudio.start, () => ({ ok: iniciarCaptura(process.pid, aoOuvir) }))
  handleTrusted(ponte.screenAudio.stop, () => {
    pararCaptura()
    return true
  })
  handleTrusted(ponte.prioridadeGpuTela, prioridadeGpu)
  handleTrusted(ponte.hardwareVideoEncode, () => app.getGPUFeatureStatus().video_encode?.startsWith('enabled') ?? false)
  pararComAPagina(() => prioridadeGpu(false))
  pararComAPagina(pararCaptura)
}
