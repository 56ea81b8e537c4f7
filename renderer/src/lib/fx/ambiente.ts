import { informarOrcamento, useOrcamento } from './orcamento.ts'

interface Participante {
  identity: string
  isMicrophoneEnabled: boolean
}

interface Publicacao {
  source: string
  isMuted: boolean
  track?: { mediaStreamTrack: MediaStreamTrack } | undefined
}

/** What effects read of a media room; the client's own object fits. */
export interface SalaFx {
  localParticipant: Participante & { trackPublications: ReadonlyMap<string, Publicacao> }
  remoteParticipants: ReadonlyMap<string, Participante>
}

interface Ambiente {
  transmitindo: boolean
  sala: SalaFx | null
  /** The accounts that the media server hears. */
  falando: ReadonlySet<string>
}

export interface Voz {
  falando: boolean
  mudo: boolean
  naCall: boolean
}

export const SEM_VOZ: Readonly<Voz> = { falando: false, mudo: false, naCall: false }

/** Read at every step and heard by nobody: who speaks changes all the time. */
const chamada: Omit<Ambiente, 'transmitindo'> = { sala: null, falando: new Set() }

export function publicarAmbiente({ transmitindo, ...parcial }: Partial<Ambiente>): void {
  Object.assign(chamada, parcial)
  if (transmitindo !== undefined) informarOrcamento({ transmitindo })
}

/** The user is sharing a screen: whatever only decorates should leave the machine to that. */
export const transmitindo = (): boolean => useOrcamento.getState().transmitindo

/** Tells when sharing starts or stops, and of nothing else; answers what stops it. */
export const ouvirAmbiente = (ouvir: (ambiente: { transmitindo: boolean }) => void): (() => void) =>
  useOrcamento.subscribe((agora, antes) => agora.transmitindo !== antes.transmitindo && ouvir(agora))

export const salaAtual = (): SalaFx | null => chamada.sala

export const ehLocal = (dono: string | null): boolean =>
  Boolean(dono) && chamada.sala?.localParticipant.identity === dono

export function vozDe(nome: string | null): Voz {
  const { sala, falando } = chamada
  if (!nome || !sala) return SEM_VOZ
  const participante = ehLocal(nome) ? sala.localParticipant : sala.remoteParticipants.get(nome)
  if (!participante) return SEM_VOZ
  return { falando: falando.has(nome), mudo: !participante.isMicrophoneEnabled, naCall: true }
}
