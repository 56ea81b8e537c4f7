import type { Context } from 'hono'
import { streamSSE } from 'hono/streaming'
import type { Sessoes } from './contas/sessoes.ts'

/** A notice tells that something changed, not what it is now: whoever hears it asks again. */
export interface Aviso {
  t: string
  [campo: string]: unknown
}

type Fluxo = 'chat' | 'canais' | 'conversas' | 'voz'

export interface Ouvinte {
  conta: string
  /** The rooms that the page asked to hear of; the other streams have none. */
  salas: readonly string[]
  /** The person's own id on the media server. */
  sid: string
  enviar: (aviso: Aviso) => void
}

/** The app takes 35 s of silence for a lost connection. */
const BATIDA_MS = 15_000

/** The event streams that are open now. */
export function criarFluxos(sessoes: Sessoes) {
  const abertos: Record<Fluxo, Set<Ouvinte>> = {
    chat: new Set(),
    canais: new Set(),
    conversas: new Set(),
    voz: new Set(),
  }

  const de = (fluxo: Fluxo, contas: readonly string[]) =>
    [...abertos[fluxo]].filter(({ conta }) => contas.includes(conta))

  return {
    abrir(c: Context, fluxo: Fluxo, { salas = [], sid = '' }: Partial<Pick<Ouvinte, 'salas' | 'sid'>> = {}) {
      const { sessao, conta } = sessoes.quem(c)
      return streamSSE(c, async (saida) => {
        const enviar = (aviso: Aviso) => void saida.writeSSE({ data: JSON.stringify(aviso) })
        const ouvinte: Ouvinte = { conta: conta.id, salas, sid, enviar }
        abertos[fluxo].add(ouvinte)
        enviar({ t: 'ready' })
        let batida: ReturnType<typeof setInterval> | undefined
        await new Promise<void>((acabou) => {
          saida.onAbort(acabou)
          batida = setInterval(() => {
            if (sessoes.existe(sessao.id)) saida.write(':\n\n')
            else acabou()
          }, BATIDA_MS)
        })
        clearInterval(batida)
        abertos[fluxo].delete(ouvinte)
      })
    },
    de,
    avisar(fluxo: Fluxo, contas: readonly string[], aviso: Aviso): void {
      for (const { enviar } of de(fluxo, contas)) enviar(aviso)
    },
  }
}

export type Fluxos = ReturnType<typeof criarFluxos>
