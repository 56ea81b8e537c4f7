interface Codec {
  mimeType: string
  sdpFmtpLine?: string | undefined
}

/** By the first four digits of a `profile-level-id`, the best first. */
const PERFIS = new Map([
  ['6400', 'high'],
  ['4d00', 'main'],
  ['4200', 'baseline'],
  ['42e0', 'constrained-baseline'],
])
const ORDEM = [...PERFIS.values()]

export const ehH264 = ({ mimeType }: Codec): boolean => /h264/i.test(mimeType)

/** Four digits of profile and two of level. */
export const perfilDe = (fmtp = ''): string | undefined => /profile-level-id=([0-9a-f]{6})/i.exec(fmtp)?.[1]

export const nomeDoPerfil = (id = ''): string | null => PERFIS.get(id.slice(0, 4).toLowerCase()) ?? null

/** The lowest goes first: by profile, then packetization mode 1, then the higher level. */
function nota({ sdpFmtpLine = '' }: Codec): number {
  const id = perfilDe(sdpFmtpLine)
  const nome = nomeDoPerfil(id)
  const nivel = id ? Number.parseInt(id.slice(4), 16) : 0
  const modo = sdpFmtpLine.includes('packetization-mode=1') ? 0 : 0.5
  return (nome ? ORDEM.indexOf(nome) : ORDEM.length) + modo - nivel / 1000
}

/** The H.264 entries change places among themselves; every other codec stays where it is. */
export function ordenarH264<C extends Codec>(codecs: readonly C[]): C[] {
  const fila = codecs.filter(ehH264).sort((a, b) => nota(a) - nota(b))
  return codecs.map((codec) => (ehH264(codec) && fila.shift()) || codec)
}

let instalado = false

/** From now on every video that the page sends offers its best H.264 profile first: the same bits give a sharper picture. */
export function instalarPerfilH264(Pc = RTCPeerConnection, Sender = RTCRtpSender): void {
  const { addTransceiver } = Pc.prototype
  if (instalado || !addTransceiver || !Sender.getCapabilities) return
  instalado = true

  Pc.prototype.addTransceiver = function (...args) {
    const transceptor = addTransceiver.apply(this, args)
    const [track] = args
    if (typeof track === 'string' || track.kind !== 'video') return transceptor
    try {
      const codecs = Sender.getCapabilities('video')?.codecs ?? []
      if (codecs.some(ehH264)) transceptor.setCodecPreferences(ordenarH264(codecs))
    } catch {
      // The platform's own order still makes a call.
    }
    return transceptor
  }
}
