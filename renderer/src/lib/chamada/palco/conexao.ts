import type { ConnectionQuality, ConnectionState } from 'livekit-client'

/** How the user's own connection is told in the voice panel. */
interface Conexao {
  /** How many of the signal's three arcs are lit. */
  bars: number
  tone: 'good' | 'poor' | 'unstable' | 'unknown'
  label: string
  title: string
  word: string
}

const title = 'Voz conectada'

const QUALITIES: Record<`${ConnectionQuality}`, Conexao> = {
  excellent: { bars: 3, tone: 'good', label: 'Conexão excelente', title, word: 'Excelente' },
  good: { bars: 2, tone: 'good', label: 'Conexão boa', title, word: 'Boa' },
  poor: { bars: 1, tone: 'poor', label: 'Conexão ruim — o áudio pode falhar', title, word: 'Sinal ruim' },
  lost: { bars: 0, tone: 'poor', label: 'Conexão perdida', title: 'Voz desconectada', word: 'Sem sinal' },
  unknown: { bars: 0, tone: 'unknown', label: 'Medindo a qualidade da conexão', title, word: 'Medindo…' },
}

const INSTAVEL = { bars: 1, tone: 'unstable', word: 'Instável' } as const
const RECONECTANDO = { ...INSTAVEL, label: 'Conexão instável — tentando reconectar', title: 'Reconectando voz…' }

const ESTADOS: Partial<Record<`${ConnectionState}`, Conexao>> = {
  reconnecting: RECONECTANDO,
  signalReconnecting: RECONECTANDO,
  connecting: { ...INSTAVEL, label: 'Conectando à chamada', title: 'Conectando voz…' },
  disconnected: QUALITIES.lost,
}

export const conexaoDe = (state: `${ConnectionState}`, quality: `${ConnectionQuality}`): Conexao =>
  ESTADOS[state] ?? QUALITIES[quality] ?? QUALITIES.unknown
