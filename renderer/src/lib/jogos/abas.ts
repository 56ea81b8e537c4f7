import type { TelaDeJogo } from '../navegacao/navegacao.ts'

/** The tabs over every game screen, in the order shown. Each has its screen in `RoomView/telas.ts`. */
export const ABAS_DE_JOGO: readonly { id: TelaDeJogo; rotulo: string }[] = [
  { id: 'cs2', rotulo: 'CS2' },
  { id: 'lol', rotulo: 'League' },
  { id: 'pubg', rotulo: 'PUBG' },
  { id: 'fortnite', rotulo: 'Fortnite' },
  { id: 'robrun', rotulo: 'ROB RUN' },
  { id: 'agora', rotulo: 'Jogando agora' },
]
