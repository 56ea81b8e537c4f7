import { assinar, type ServidorDeMidia } from '../../midia/passe.ts'
import { Recusa } from '../recusa.ts'

interface Participantes {
  participants?: { identity: string; sid: string; tracks?: { sid: string; source: string }[] }[]
}

const FONTES = { voice: 'MICROPHONE', screen: 'SCREEN_SHARE_AUDIO' }

/** `ws://chave:segredo@127.0.0.1:7880` in one setting. */
export function lerServidorDeMidia(endereco: string | undefined): ServidorDeMidia | undefined {
  if (!endereco) return undefined
  const { protocol, host, username, password } = new URL(endereco)
  return { url: `${protocol}//${host}`, chave: username, segredo: password }
}

export function criarMidia(achar: () => Promise<ServidorDeMidia>) {
  let achado: Promise<ServidorDeMidia> | undefined
  /** Asked for when the first call needs it. */
  function oServidor(): Promise<ServidorDeMidia> {
    achado ??= achar()
    return achado
  }

  async function mandar<T>(acao: string, corpo: { room: string; [campo: string]: unknown }): Promise<T> {
    const servidor = await oServidor()
    const resposta = await fetch(`${servidor.url.replace(/^ws/, 'http')}/twirp/livekit.RoomService/${acao}`, {
      method: 'POST',
      headers: {
        authorization: `Bearer ${assinar(servidor, { video: { roomAdmin: true, roomCreate: true, room: corpo.room } })}`,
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

  /** For what holds whether or not anybody is in the room. */
  async function mandarSeHouver(acao: string, salas: string[], corpo: object = {}): Promise<void> {
    if (achado) await Promise.allSettled(salas.map((room) => mandar(acao, { room, ...corpo })))
  }

  async function participante(room: string, conta: string) {
    const { participants = [] } = await mandar<Participantes>('ListParticipants', { room })
    return participants.find(({ identity }) => identity === conta)
  }

  return {
    /** Somebody's place in a room at this moment, if they are in it. */
    participante,
    /** What lets one account into one room, under the name that the others see. */
    async entrada(room: string, conta: string, name: string) {
      const servidor = await oServidor()
      const direitos = { canPublish: true, canSubscribe: true, canPublishData: true, canUpdateOwnMetadata: true }
      const token = assinar(servidor, { sub: conta, name, video: { roomJoin: true, room, ...direitos } })
      return { url: servidor.url, token }
    },
    /** A data packet without a sender, to everybody in the room or to some accounts. */
    avisar: (room: string, topic: string, aviso: object, destinationIdentities: string[] = []) =>
      mandarSeHouver('SendData', [room], {
        topic,
        destinationIdentities,
        data: Buffer.from(JSON.stringify(aviso)).toString('base64'),
      }),
    expulsar: (salas: string[], identity: string) => mandarSeHouver('RemoveParticipant', salas, { identity }),
    encerrar: (salas: string[]) => mandarSeHouver('DeleteRoom', salas),
    desconectar: (room: string, identity: string) => mandar('RemoveParticipant', { room, identity }),
    /** Silences somebody's microphone, or the sound of their screen, for everybody in the room. */
    async silenciar(room: string, identity: string, tipo: keyof typeof FONTES, muted: boolean): Promise<void> {
      const faixas = (await participante(room, identity))?.tracks ?? []
      const faixa = faixas.find(({ source }) => source === FONTES[tipo])
      if (!faixa) throw new Recusa(409, 'Essa pessoa não está mandando som agora.')
      await mandar('MutePublishedTrack', { room, identity, trackSid: faixa.sid, muted })
    },
  }
}
