import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Site } from './site.ts'

interface Player {
  faixa: string | null
  tocando: boolean
  /** Milliseconds, at the moment `desde`. */
  posicao: number
  desde: number
}

const DURACAO_MS = 200_000

/** One player for each account, told apart by its token. */
const players = new Map<string, Player>()

const playerDe = (pedido: IncomingMessage): Player | undefined => {
  const token = pedido.headers.authorization?.replace('Bearer ', '')
  if (!token) return undefined
  const player = players.get(token) ?? { faixa: null, tocando: false, posicao: 0, desde: 0 }
  players.set(token, player)
  return player
}

const posicaoDe = ({ tocando, posicao, desde }: Player) => posicao + (tocando ? Date.now() - desde : 0)

const json = (resposta: ServerResponse, corpo: object) =>
  resposta.writeHead(200, { 'content-type': 'application/json' }).end(JSON.stringify(corpo))

async function corpoDe(pedido: IncomingMessage): Promise<{ uris?: string[]; position_ms?: number }> {
  let texto = ''
  for await (const pedaco of pedido) texto += pedaco
  return texto ? JSON.parse(texto) : {}
}

/** A player on one computer, which plays any track that it is told to. */
export const spotify: Site = async ({ pathname, searchParams }, resposta, pedido) => {
  const player = playerDe(pedido)
  if (!player) return resposta.writeHead(401).end()
  const acao = `${pedido.method} ${pathname.replace('/v1/me/player', '')}`
  const mudar = (novo: Partial<Player>) => {
    Object.assign(player, { posicao: posicaoDe(player), desde: Date.now() }, novo)
    resposta.writeHead(204).end()
  }
  switch (acao) {
    case 'GET ':
    case 'GET /currently-playing':
      if (!player.faixa) return resposta.writeHead(204).end()
      return json(resposta, {
        is_playing: player.tocando,
        progress_ms: posicaoDe(player),
        item: {
          id: player.faixa,
          type: 'track',
          name: `Faixa ${player.faixa}`,
          artists: [{ name: 'Local' }],
          duration_ms: DURACAO_MS,
        },
      })
    case 'GET /devices':
      return json(resposta, { devices: [{ id: 'pc', type: 'Computer', is_active: true }] })
    case 'PUT /play': {
      const { uris, position_ms: posicao = 0 } = await corpoDe(pedido)
      return mudar({ faixa: uris?.[0]?.replace('spotify:track:', '') ?? player.faixa, tocando: true, posicao })
    }
    case 'PUT /pause':
      return mudar({ tocando: false })
    case 'PUT /seek':
      return mudar({ posicao: Number(searchParams.get('position_ms')) })
    default:
      return resposta.writeHead(404).end()
  }
}
