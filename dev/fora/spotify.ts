import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Site } from './site.ts'

interface Player {
  faixa: string
  tocando: boolean
  /** Milliseconds, at the moment `desde`. */
  posicao: number
  desde: number
}

const DURACAO_MS = 200_000
/** What a player goes round in until it is told otherwise, by the tracks' ids. */
const LISTA: Record<string, string> = { madrugada: 'Madrugada', vitral: 'Luz de Vitral', ultima: 'Só Mais Uma' }
const IDS = Object.keys(LISTA)

/** One player for each account, told apart by its token. */
const players = new Map<string, Player>()

const naLista = (lugar: number) => IDS[lugar % IDS.length] ?? ''

const playerDe = (pedido: IncomingMessage): Player | undefined => {
  const token = pedido.headers.authorization?.replace('Bearer ', '')
  if (!token) return undefined
  // The token's last character picks the first track, so that friends seldom hear the same one.
  const primeira = naLista(token.charCodeAt(token.length - 1))
  const player = players.get(token) ?? { faixa: primeira, tocando: true, posicao: 0, desde: Date.now() }
  players.set(token, player)
  if (posicaoDe(player) >= DURACAO_MS) {
    Object.assign(player, { faixa: naLista(IDS.indexOf(player.faixa) + 1), posicao: 0, desde: Date.now() })
  }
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

/** A player on one computer, which is always playing something, and any track that it is told to. */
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
      return json(resposta, {
        is_playing: player.tocando,
        progress_ms: posicaoDe(player),
        item: {
          id: player.faixa,
          type: 'track',
          name: LISTA[player.faixa] ?? `Faixa ${player.faixa}`,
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
