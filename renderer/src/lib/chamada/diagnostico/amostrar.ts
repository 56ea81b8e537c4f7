import type { RemoteTrack } from 'livekit-client'
import { repetir } from '../../estado/gatilhos.ts'
import { lerRelatorio, type Relatorio } from './relatorio.ts'

export interface Fluxo {
  chave: string
  /** The account whose voice or screen it is. */
  quem: string
  track: Pick<RemoteTrack, 'getRTCStatsReport'>
}

/** Follows one stream from the tick that first sees it to the one that misses it. */
export interface Gravador {
  /** Whether this tick is to pass it by, without asking for its report. */
  pula?(ms: number): boolean
  medir(relatorio: Relatorio, ms: number): void
  fechar?(): void
}

/** On each tick, hands the report of every stream that `listar` finds to its own recorder; answers what stops it. */
export function amostrar<F extends Fluxo>(
  intervaloMs: number,
  listar: () => F[],
  criarGravador: (fluxo: F, ms: number) => Gravador,
): () => void {
  const gravadores = new Map<string, Gravador>()
  let parado = false

  async function medir(fluxo: F, ms: number) {
    const gravador = gravadores.get(fluxo.chave) ?? criarGravador(fluxo, ms)
    gravadores.set(fluxo.chave, gravador)
    if (gravador.pula?.(ms)) return
    const relatorio = await lerRelatorio(fluxo.track)
    // It may have been closed during the wait.
    if (gravadores.get(fluxo.chave) === gravador) gravador.medir(relatorio, ms)
  }

  function manter(presentes: readonly F[]) {
    for (const [chave, gravador] of gravadores) {
      if (presentes.some((fluxo) => fluxo.chave === chave)) continue
      gravadores.delete(chave)
      gravador.fechar?.()
    }
  }

  const pararRelogio = repetir(async () => {
    const ms = performance.now()
    const fluxos = listar()
    manter(fluxos)
    for (const fluxo of fluxos) if (!parado) await medir(fluxo, ms).catch(() => {})
  }, intervaloMs)

  return () => {
    parado = true
    pararRelogio()
    manter([])
  }
}
