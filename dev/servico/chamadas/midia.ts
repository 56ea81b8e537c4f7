import { createHmac } from 'node:crypto'
import { Recusa } from '../recusa.ts'

/** A media server that speaks the LiveKit protocol: its WebSocket address, and the key pair that signs for it. */
export interface ServidorDeMidia {
  url: string
  chave: string
  segredo: string
}

interface Participantes {
  participants?: { identity: string; tracks?: { sid: string; source: string }[] }[]
}

const VALIDADE_S = 10 * 60
const FONTES = { voice: 'MICROPHONE', screen: 'SCREEN_SHARE_AUDIO' }

const base64 = (valor: object) => Buffer.from(JSON.stringify(valor)).toString('base64url')

/** `ws://chave:segredo@127.0.0.1:7880` in one setting. */
export function lerServidorDeMidia(endereco: string | undefined): ServidorDeMidia | undefined {
  if (!endereco) return undefined
  const { protocol, host, username, password } = new URL(endereco)
  return { url: `${protocol}//${host}`, chave: username, segredo: password }
}

export function criarMidia(servidor: ServidorDeMidia | undefined) {
  function exigir(): ServidorDeMidia {
    if (!servidor) throw new Recusa(501, 'O serviço local está sem servidor de mídia: chamadas não abrem.')
    return servidor
  }

  function assinar(video: object, quem: object = {}): string {
    const { chave, segredo } = exigir()
    const agora = Math.floor(Date.now() / 1000)
    const corpo = `${base64({ alg: 'HS256', typ: 'JWT' })}.${base64({ iss: chave, nbf: agora, exp: agora + VALIDADE_S, video, ...quem })}`
    return `${corpo}.${createHmac('sha256', segredo).update(corpo).digest('base64url')}`
  }

  async function mandar<T>(acao: string, corpo: { room: string; [campo: string]: unknown }): Promise<T> {
    const base = exigir().url.replace(/^ws/, 'http')
    const resposta = await fetch(`${base}/twirp/livekit.RoomService/${acao}`, {
      method: 'POST',
      headers: {
        authorization: `Bearer ${assinar({ roomAdmin: true, room: corpo.room })}`,
        'content-type': 'application/json',
      },
      body: JSON.stringify(corpo),
      signal: AbortSignal.timeout(10_000),
    }).catch(() => {
      throw new Recusa(502, 'O servidor de mídia não respondeu.')
    })
    if (resposta.status === 404) throw new Recusa(404, 'Essa pessoa não está mais na chamada.')
    if (!resposta.ok) throw new Recusa(502, 'O servidor de mídia não aceitou o pedido.')
    return resposta.json() as Promise<T>
  }

  return {
    exigir,
    /** What lets one account into one room, under the name that the others see. */
    entrada: (room: string, conta: string, name: string) => ({
      url: exigir().url,
      token: assinar(
        {
          roomJoin: true,
          room,
          canPublish: true,
          canSubscribe: true,
          canPublishData: true,
          canUpdateOwnMetadata: true,
        },
        { sub: conta, name },
      ),
    }),
    desconectar: (room: string, identity: string) => mandar('RemoveParticipant', { room, identity }),
    /** Silences somebody's microphone, or the sound of their screen, for everybody in the room. */
    async silenciar(room: string, identity: string, tipo: keyof typeof FONTES, muted: boolean): Promise<void> {
      const { participants = [] } = await mandar<Participantes>('ListParticipants', { room })
      const faixas = participants.find((participante) => participante.identity === identity)?.tracks ?? []
      const faixa = faixas.find(({ source }) => source === FONTES[tipo])
      if (!faixa) throw new Recusa(409, 'Essa pessoa não está mandando som agora.')
      await mandar('MutePublishedTrack', { room, identity, trackSid: faixa.sid, muted })
    },
  }
}
