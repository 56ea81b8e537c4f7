import { Recusa } from '../recusa.ts'

export const INTEGRACOES = {
  spotify: 'Spotify',
  twitch: 'Twitch',
  youtube: 'YouTube',
  riot: 'Riot',
  faceit: 'FACEIT',
  pubg: 'PUBG',
  epic: 'Epic Games',
}
export type Integracao = keyof typeof INTEGRACOES

/** Which outside sites the service speaks to: all of them, each time it starts. */
export function criarIntegracoes() {
  const desligadas = new Set<Integracao>()
  return {
    ligada: (qual: Integracao) => !desligadas.has(qual),
    alternar: (qual: Integracao) => void (desligadas.delete(qual) || desligadas.add(qual)),
    exigir(qual: Integracao): void {
      if (desligadas.has(qual)) throw new Recusa(409, `A integração com ${INTEGRACOES[qual]} está desligada.`)
    },
  }
}
