import { createRequire } from 'node:module'
import { nativo } from '../sistema/ambiente.ts'

type AoOuvir = (tipo: string, a?: unknown, b?: unknown) => void

/** What `native/murel-audio` offers. */
interface MurelAudio {
  disponivel: boolean
  start(excludePid: number, onEvent: AoOuvir): boolean
  stop(): void
}

const carregarAddon = (): MurelAudio => createRequire(import.meta.url)(nativo('murel-audio', 'murel-audio.node'))

/** The computer's sound, through the native addon: loaded on first use, and not asked again once it failed to load. */
export function criarSomDoComputador(carregar = carregarAddon) {
  let addon: MurelAudio | null | undefined

  function obter(): MurelAudio | null {
    if (addon !== undefined) return addon
    try {
      addon = carregar()
    } catch (erro) {
      console.warn('[audio] captura nativa indisponível:', (erro as Error).message)
      addon = null
    }
    return addon
  }

  return {
    /** Captures all that the computer plays, except this process and those it started. */
    iniciarCaptura(excludePid: number, onEvent: AoOuvir): boolean {
      const som = obter()
      if (!som?.disponivel) return false
      try {
        return Boolean(som.start(excludePid, onEvent))
      } catch (erro) {
        console.warn('[audio] falha ao iniciar captura:', (erro as Error).message)
        return false
      }
    },
    pararCaptura(): void {
      try {
        addon?.stop()
      } catch {
        // Nothing was being captured.
      }
    },
  }
}

export const { iniciarCaptura, pararCaptura } = criarSomDoComputador()
