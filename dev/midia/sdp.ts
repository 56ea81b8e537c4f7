// Session descriptions, edited as text on their way between the browser and werift.

/** One section of a client's offer in which a track is being sent. */
export interface Envio {
  mid: string
  /** The client's own id of the track. */
  cid: string
}

const secoes = (sdp: string) => sdp.split(/(?=^m=)/m)
const midDe = (secao: string) => /^a=mid:(\S+)/m.exec(secao)?.[1] ?? ''
const cidDe = (secao: string) => /^a=msid:\S+ (\S+)/m.exec(secao)?.[1] ?? ''
const ehMidia = (secao: string) => /^m=(audio|video)/.test(secao)

export const enviosDe = (oferta: string): Envio[] =>
  secoes(oferta)
    .filter((secao) => ehMidia(secao) && /^a=send/m.test(secao) && !/^m=\w+ 0 /.test(secao))
    .map((secao) => ({ mid: midDe(secao), cid: cidDe(secao) }))

/** The client lists every codec and expects the server to choose. Without transport-cc it obeys our REMB. */
function soOCodec(secao: string, codec: string): string {
  const tipos = [...secao.matchAll(/^a=rtpmap:(\d+) ([^/]+)/gm)]
    .filter(([, , nome]) => nome?.toLowerCase() === codec)
    .map(([, tipo]) => tipo)
  return secao
    .replace(/^(m=\w+ \d+ \S+) .*/, `$1 ${tipos.join(' ')}`)
    .replace(/^a=(?:rtpmap|fmtp|rtcp-fb):(\d+) .*\r\n/gm, (linha, tipo) =>
      tipos.includes(tipo) && !linha.includes('transport-cc') ? linha : '',
    )
    .replace(/^a=extmap:(?!.*(?:ssrc-audio-level|sdes:mid|sdes:rtp-stream-id)).*\r\n/gm, '')
}

/** Of a simulcast only the best layer is taken: a busy browser would give up just that one to keep the others. */
function soAMelhorCamada(secao: string): string {
  const melhor = /^a=simulcast:send .*?(\w+)\r$/m.exec(secao)?.[1]
  if (!melhor) return secao
  return secao
    .replace(/^a=rid:(\w+) .*\r\n/gm, (linha, rid) => (rid === melhor ? linha : ''))
    .replace(/^a=simulcast:.*/m, `a=simulcast:send ${melhor}`)
}

/** Leaves in a client's offer only what the server forwards. */
export const enxugar = (oferta: string, codecDoVideo: (envio: Envio) => string): string =>
  secoes(oferta)
    .map((secao) => {
      if (!ehMidia(secao)) return secao
      if (secao.startsWith('m=audio')) return soOCodec(secao, 'opus')
      return soAMelhorCamada(soOCodec(secao, codecDoVideo({ mid: midDe(secao), cid: cidDe(secao) })))
    })
    .join('')

/** Opus is mono unless its section says otherwise. */
export const comEstereo = (sdp: string, mids: (string | null)[]): string =>
  secoes(sdp)
    .map((secao) => {
      const tipo = /^a=rtpmap:(\d+) opus/im.exec(secao)?.[1]
      if (!tipo || !mids.includes(midDe(secao))) return secao
      return `${secao.replace(/^a=fmtp:.*\r\n/gm, '')}a=fmtp:${tipo} minptime=10;useinbandfec=1;stereo=1;sprop-stereo=1\r\n`
    })
    .join('')

/** What werift writes, made fit for a browser, which would recycle an inactive section that has port 0. */
export const paraONavegador = (sdp: string): string =>
  sdp.replace(/^a=candidate(?!.* 127\.0\.0\.1 ).*\r\n/gm, '').replace(/^(m=(?:audio|video)) 0 /gm, '$1 9 ')
