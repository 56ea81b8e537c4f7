export const BANDA_INICIAL_KBPS = 10_000

const PARAMETRO = 'x-google-start-bitrate'
const CODECS_DE_VIDEO = /^a=rtpmap:(\d+) (?:H264|VP8|VP9|AV1)\//i
const FMTP = /^a=fmtp:(\d+) /

/** Payload numbers mean something only inside their own section. */
function naSecao(secao: string, fimDeLinha: string, banda: string): string {
  const linhas = secao.split(fimDeLinha)
  const numeros = (padrao: RegExp) => new Set(linhas.flatMap((linha) => padrao.exec(linha)?.[1] ?? []))
  const deVideo = numeros(CODECS_DE_VIDEO)
  const comFmtp = numeros(FMTP)
  return linhas
    .flatMap((linha) => {
      const codec = CODECS_DE_VIDEO.exec(linha)?.[1]
      if (codec && !comFmtp.has(codec)) return [linha, `a=fmtp:${codec} ${banda}`]
      return deVideo.has(FMTP.exec(linha)?.[1] ?? '') && !linha.includes(PARAMETRO) ? `${linha};${banda}` : linha
    })
    .join(fimDeLinha)
}

/** Gives every video codec of a session description a start bitrate, unless it has one. */
export function comBandaInicial(sdp: string, kbps = BANDA_INICIAL_KBPS): string {
  const fimDeLinha = sdp.includes('\r\n') ? '\r\n' : '\n'
  return sdp
    .split(/(?=^m=)/m)
    .map((secao) => (secao.startsWith('m=video') ? naSecao(secao, fimDeLinha, `${PARAMETRO}=${kbps}`) : secao))
    .join('')
}

let instalada = false

/** From now on a video that the page sends starts at full bitrate. Left alone, the estimate climbs from 300 kbit/s. */
export function instalarBandaInicial(Pc = RTCPeerConnection): void {
  const { setRemoteDescription } = Pc.prototype
  if (instalada || !setRemoteDescription) return
  instalada = true

  Pc.prototype.setRemoteDescription = function (descricao: RTCSessionDescriptionInit, ...resto: unknown[]) {
    const { type, sdp } = descricao
    const aceita = type === 'answer' && typeof sdp === 'string' ? { type, sdp: comBandaInicial(sdp) } : descricao
    return Reflect.apply(setRemoteDescription, this, [aceita, ...resto])
  }
}
