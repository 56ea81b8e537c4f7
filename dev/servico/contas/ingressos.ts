/*
 * Hands out tickets held in memory for thirty seconds, each naming an account, path and room; a
 * restart forgets them. Making one also sweeps out the expired.
 */
import { novoToken } from './segredos.ts'

const PRAZO_MS = 30_000

export interface Ingresso {
  conta: string
  path: string
  room: string
}

/** One-time tickets for WebSockets, whose addresses may not carry an access token. */
export function criarIngressos() {
  const abertos = new Map<string, Ingresso & { expira: number }>()
  return {
    fazer(ingresso: Ingresso): string {
      const agora = Date.now()
      for (const [token, { expira }] of abertos) if (expira <= agora) abertos.delete(token)
      const token = novoToken()
      abertos.set(token, { ...ingresso, expira: agora + PRAZO_MS })
      return token
    },
    gastar(token: string): Ingresso | undefined {
      const ingresso = abertos.get(token)
      // Deleted before the expiry is looked at, so a second use finds nothing, late or not.
      abertos.delete(token)
      return ingresso && ingresso.expira > Date.now() ? ingresso : undefined
    },
  }
}

export type Ingressos = ReturnType<typeof criarIngressos>
