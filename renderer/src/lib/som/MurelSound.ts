import { useSyncExternalStore } from 'react'
import { createMurelSound } from './motor.ts'
import { SOUND_REGISTRY } from './registro.ts'

/** The page's one engine of notices and rings. */
export const MurelSound = createMurelSound({
  registro: SOUND_REGISTRY,
  criarContexto: () => new AudioContext({ latencyHint: 'interactive', sampleRate: 48_000 }),
  carregar: async (url) => (await fetch(url)).arrayBuffer(),
})

export const useLigacao = () => useSyncExternalStore(MurelSound.assinar, MurelSound.estadoLigacao)
