// A participant's two WebRTC connections. Tracks are forwarded as RTP, never decoded.
import {
  useSdesMid as extensaoDoMid,
  useAudioLevelIndication as extensaoDoNivel,
  useSdesRTPStreamId as extensaoDoRid,
  useH264 as h264,
  MediaStream,
  MediaStreamTrack,
  useOPUS as opus,
  ReceiverEstimatedMaxBitrate,
  type RTCDataChannel,
  RTCPeerConnection,
  type RTCRtpTransceiver,
  RTP_EXTENSION_URI,
  RtcpPayloadSpecificFeedback,
  useVP8 as vp8,
} from 'werift'
import { comEstereo, paraONavegador } from './sdp.ts'

/** What a browser may send, enough for the best screen share. Unless it is told so again and again, video stays tiny. */
const TAXA_BPS = 14_000_000
const TAXA_A_CADA_MS = 500
/** The rate travels as an 18-bit mantissa and a power of two. */
const EXPOENTE_DA_TAXA = 6
const SILENCIO_DBOV = 127

const ehLocal = (ip: string) => ip.startsWith('127.')
const ignorar = () => {}

/** By default werift asks a public STUN server, listens on every interface and opens a transport for each track. */
const novaConexao = () =>
  new RTCPeerConnection({
    iceServers: [],
    bundlePolicy: 'max-bundle',
    iceUseIpv6: false,
    iceAdditionalHostAddresses: ['127.0.0.1'],
    iceInterfaceAddresses: { udp4: '127.0.0.1' },
    iceFilterStunResponse: (_, [ip]) => ehLocal(ip),
    iceFilterCandidatePair: (par) => ehLocal(par.remoteCandidate.host),
    codecs: { audio: [opus()], video: [vp8(), h264()] },
    headerExtensions: { audio: [extensaoDoNivel()], video: [extensaoDoMid(), extensaoDoRid()] },
  })

const descricaoDe = (conexao: RTCPeerConnection) => paraONavegador(conexao.localDescription?.sdp ?? '')

/** A track as it reaches the server. */
function criarFonte(transceptor: RTCRtpTransceiver) {
  const saidas = new Set<MediaStreamTrack>()
  let maisAlto = SILENCIO_DBOV
  let ssrc: number | undefined

  transceptor.onTrack.subscribe((faixa) =>
    faixa.onReceiveRtp.subscribe((pacote, extensoes) => {
      ssrc = pacote.header.ssrc
      const som: { level: number } | undefined = extensoes?.[RTP_EXTENSION_URI.audioLevelIndication]
      if (som) maisAlto = Math.min(maisAlto, som.level)
      for (const saida of saidas) {
        // Each sender overwrites the header, and numbers its extensions in its own way.
        const copia = pacote.clone()
        copia.header.extensions = []
        saida.writeRtp(copia)
      }
    }),
  )

  return {
    transceptor,
    saidas,
    /** A new viewer can't start without one. */
    pedirQuadroChave(): void {
      if (ssrc && transceptor.kind === 'video') transceptor.receiver.sendRtcpPLI(ssrc).catch(ignorar)
    },
    /** The loudest moment since the last call: 0 is silence, 1 full scale. */
    colherNivel(): number {
      const nivel = 1 - maisAlto / SILENCIO_DBOV
      maisAlto = SILENCIO_DBOV
      return nivel
    },
  }
}

export type Fonte = ReturnType<typeof criarFonte>

/** Where the client sends: it offers, the server answers. Data packets travel here in both directions. */
export function criarSubida(aoReceber: (bytes: Uint8Array, confiavel: boolean) => void) {
  const conexao = novaConexao()
  const fontes: Fonte[] = []
  const canais = new Map<string, RTCDataChannel>()

  conexao.onRemoteTransceiverAdded.subscribe((transceptor) => {
    // Or werift reuses its section for the next track, of whatever kind.
    transceptor.usedForSender = true
    fontes.push(criarFonte(transceptor))
  })
  conexao.onDataChannel.subscribe((canal) => {
    canais.set(canal.label, canal)
    canal.onMessage.subscribe((bytes) => typeof bytes !== 'string' && aoReceber(bytes, canal.label === '_reliable'))
  })

  const relogio = setInterval(() => {
    if (conexao.connectionState !== 'connected') return
    const feedback = new ReceiverEstimatedMaxBitrate({
      senderSsrc: 1,
      mediaSsrc: 0,
      ssrcNum: 0,
      ssrcFeedbacks: [],
      brExp: EXPOENTE_DA_TAXA,
      brMantissa: TAXA_BPS >> EXPOENTE_DA_TAXA,
    })
    conexao.dtlsTransports[0]?.sendRtcp([new RtcpPayloadSpecificFeedback({ feedback })]).catch(ignorar)
  }, TAXA_A_CADA_MS)

  return {
    async responder(oferta: string): Promise<string> {
      await conexao.setRemoteDescription({ type: 'offer', sdp: oferta })
      await conexao.setLocalDescription(await conexao.createAnswer())
      return descricaoDe(conexao)
    },
    fonte: (mid: string) => fontes.find(({ transceptor }) => transceptor.mid === mid),
    mandar(bytes: Uint8Array, confiavel: boolean): void {
      const canal = canais.get(confiavel ? '_reliable' : '_lossy')
      if (canal?.readyState === 'open') canal.send(Buffer.from(bytes))
    },
    fechar(): void {
      clearInterval(relogio)
      conexao.close().catch(ignorar)
    },
  }
}

interface Repasse {
  transceptor: RTCRtpTransceiver
  fonte: Fonte
  saida: MediaStreamTrack
  estereo: boolean
}

/** Where the client receives: the server offers, it answers. */
export function criarDescida() {
  const conexao = novaConexao()
  const repasses = new Map<string, Repasse>()
  /** Those of the offer in flight: a key frame asked for any other would come before its receiver. */
  let oferecidos: string[] = []

  function tirar(sid: string): boolean {
    const repasse = repasses.get(sid)
    if (!repasse) return false
    repasses.delete(sid)
    repasse.fonte.saidas.delete(repasse.saida)
    conexao.removeTrack(repasse.transceptor.sender)
    return true
  }

  return {
    tirar,
    /** Answers whether it is new. The client learns whose track it is from the stream's id. */
    incluir(dono: string, { sid, stereo }: { sid: string; stereo: boolean }, fonte: Fonte): boolean {
      if (repasses.has(sid)) return false
      const saida = new MediaStreamTrack({ kind: fonte.transceptor.kind })
      const streams = [new MediaStream({ id: `${dono}|${sid}` })]
      const transceptor = conexao.addTransceiver(saida, { direction: 'sendonly', streams })
      transceptor.usedForSender = true
      transceptor.codecs = fonte.transceptor.codecs.slice(0, 1)
      transceptor.sender.onPictureLossIndication.subscribe(fonte.pedirQuadroChave)
      repasses.set(sid, { transceptor, fonte, saida, estereo: stereo })
      return true
    },
    async oferecer(): Promise<string> {
      oferecidos = [...repasses.keys()]
      await conexao.setLocalDescription(await conexao.createOffer())
      const emEstereo = [...repasses.values()].filter(({ estereo }) => estereo)
      return comEstereo(
        descricaoDe(conexao),
        emEstereo.map(({ transceptor }) => transceptor.mid),
      )
    },
    async aceitar(resposta: string): Promise<void> {
      await conexao.setRemoteDescription({ type: 'answer', sdp: resposta })
      for (const [sid, { fonte, saida }] of repasses) {
        if (fonte.saidas.has(saida) || !oferecidos.includes(sid)) continue
        fonte.saidas.add(saida)
        fonte.pedirQuadroChave()
      }
    },
    fechar(): void {
      for (const { fonte, saida } of repasses.values()) fonte.saidas.delete(saida)
      conexao.close().catch(ignorar)
    },
  }
}

export type Descida = ReturnType<typeof criarDescida>
