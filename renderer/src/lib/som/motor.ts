import { ganhoDoVolume, liberado } from './ajustes.ts'
import { type Copia, criarMesa, type EntradasDaMesa, type Relogios } from './mesa.ts'
import type { Som } from './registro.ts'
import { criarToques } from './toques.ts'

/** A notice that starts later than this no longer tells of its event. */
const MAIOR_ATRASO_MS = 600
const SEGURA_MS = 700

type Recusa = 'desconhecido' | 'desligado' | 'agrupado' | 'ligacao' | 'prioridade'

interface Entradas extends Omit<EntradasDaMesa, 'timers'> {
  agora?: () => number
  timers?: Relogios
}

/** Decides which notices sound, and holds the rings. It never throws: a sound that fails is just not heard. */
export function createMurelSound({ agora = Date.now, timers = window, ...entradas }: Entradas) {
  const { registro } = entradas
  const mesa = criarMesa({ ...entradas, timers })
  const toques = criarToques(registro, mesa, timers)
  const ultimaVez = new Map<string, number>()
  let ativo: { copia: Copia; prioridade: number; ate: number } | undefined

  const achar = (id: string) => (Object.hasOwn(registro, id) ? registro[id] : undefined)

  function quandoPronto(id: string, tocar: (buffer: AudioBuffer) => void) {
    mesa
      .preparar(id)
      .then(tocar)
      .catch(() => {})
  }

  function recusa(id: string, { grupo, prioridade, cooldown = 0 }: Som, t: number): Recusa | undefined {
    if (!liberado(mesa.opcoes(), grupo)) return 'desligado'
    if (t - (ultimaVez.get(id) ?? -Infinity) < cooldown) return 'agrupado'
    const { estado } = toques.estadoLigacao()
    if (estado === 'incoming' || (estado === 'outgoing' && prioridade <= 1)) return 'ligacao'
    return ativo && ativo.ate > t && ativo.prioridade > prioridade ? 'prioridade' : undefined
  }

  return {
    ...toques,
    get callState() {
      return toques.estadoLigacao().estado
    },
    preload: mesa.preload,
    configure: mesa.configure,
    dispositivosMudaram: mesa.dispositivosMudaram,

    /** Answers at once whether the notice will sound, or why not. */
    play(id: string): true | Recusa {
      const som = achar(id)
      if (!som || som.loop) return 'desconhecido'
      const t = agora()
      const motivo = recusa(id, som, t)
      if (motivo) return motivo
      ultimaVez.set(id, t)
      quandoPronto(id, (buffer) => {
        if (agora() - t > MAIOR_ATRASO_MS) return
        ativo?.copia.cortar()
        const ate = t + Math.min(buffer.duration * 1000, som.segura ?? SEGURA_MS)
        ativo = { copia: mesa.tocar(buffer, 'avisos', som.ganho), prioridade: som.prioridade, ate }
      })
      return true
    },

    /** Plays a sound once at its own volume, outside every rule. */
    preview(id: string): boolean {
      const som = achar(id)
      if (!som) return false
      quandoPronto(id, (buffer) => {
        const volume = mesa.opcoes()[som.categoria === 'chamadas' ? 'volumeChamadas' : 'volumeAvisos']
        mesa.tocar(buffer, 'previa', (som.ganho ?? 1) * ganhoDoVolume(volume))
      })
      return true
    },
  }
}
