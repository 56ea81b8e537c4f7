// The League client's local API, as far as the app asks.
import { randomBytes } from 'node:crypto'
import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { Hono } from 'hono'
import { basicAuth } from 'hono/basic-auth'
import { POSICAO_DA_ROTA } from '#comum/lol/rotas.ts'
import { CAMPEOES } from '../../fora/lol/campeoes.ts'
import { type PartidaJogada, puuidDe } from '../../servico/lol/riot.ts'
import { MEU_LUGAR } from './partida.ts'
import { servirComTls } from './tls.ts'

/**
 * The summoner route reports it and the item set path contains it, so both have to use the same
 * value.
 */
const SUMMONER_ID = 4_815_162
/** The order in which the ten pick. */
const VEZES = [0, 5, 6, 1, 2, 7, 8, 3, 4, 9]
/** In ranked queues some teammates' ids are hidden. */
const ANONIMO = 4
/**
 * In these phases the session gives game id 0 and no picks. Any phase not listed counts as
 * started, `EndOfGame` included.
 */
const ANTES_DO_JOGO = ['None', 'Lobby', 'Matchmaking', 'ReadyCheck', 'ChampSelect']

/**
 * The status goes in the body only; each route has to pass it to `c.json` again for the response
 * itself.
 */
const erro = (httpStatus: number, message: string) => ({ errorCode: 'RPC_ERROR', httpStatus, message })

/**
 * A page that isn't deletable is Riot's: it doesn't count against the bought pages, and the delete
 * route won't find it.
 */
const pagina = (id: number, name: string, current = false, isDeletable = true) => ({
  ...{ id, name, current, isDeletable },
  primaryStyleId: 8000,
  subStyleId: 8400,
  selectedPerkIds: [8010, 8009, 9104, 8014, 8446, 8473, 5008, 5008, 5001],
})

/** What the user keeps in the client, and where it stands. Tests read and change it. */
export const estadoInicial = () => ({
  fase: 'Lobby',
  /** How many of the ten have locked a champion; the next one hovers. */
  travados: 0,
  aceites: 0,
  paginas: [pagina(1, 'Sugestão da Riot', false, false), pagina(2, 'Minha página', true), pagina(3, 'Para a selva')],
  paginasCompradas: 2,
  conjuntos: { accountId: 77, timestamp: 0, itemSets: [{ title: 'Meu conjunto', associatedChampions: [103] }] },
  /** It takes requests and answers none. */
  pendurado: false,
  /** So many new rune pages are refused. */
  recusas: 0,
})
export type EstadoDoCliente = ReturnType<typeof estadoInicial>

/**
 * Builds champion select from the number of locks alone. With `travados` at 4, the turns 0 to 3
 * belong to seats 0, 5, 6 and 1, which show their champions, and seat 2 hovers. At 10 nobody
 * hovers, as the turns end at 9.
 */
function sessaoDaSelecao({ jogadores }: PartidaJogada, travados: number) {
  const assentos = jogadores.map(({ riotId, campeaoId, rota }, cellId) => {
    // A seat's turn is its position in `VEZES`, and seats 0 to 4 are the user's side. Enemies get
    // no id, no position and no hover, only the champion once locked.
    const [vez, aliado] = [VEZES.indexOf(cellId), cellId < 5]
    return {
      cellId,
      puuid: aliado && cellId !== ANONIMO ? puuidDe(riotId) : '',
      championId: vez < travados ? campeaoId : 0,
      championPickIntent: aliado && vez === travados ? campeaoId : 0,
      assignedPosition: aliado ? POSICAO_DA_ROTA[rota].toLowerCase() : '',
      selectedSkinId: 0,
      spell1Id: 4,
    }
  })
  const timer = { phase: travados < 10 ? 'BAN_PICK' : 'FINALIZATION', isInfinite: false }
  return {
    myTeam: assentos.slice(0, 5),
    theirTeam: assentos.slice(5),
    localPlayerCellId: MEU_LUGAR,
    timer,
    actions: [],
  }
}

function sessaoDoJogo({ id, fila, jogadores }: PartidaJogada, fase: string) {
  const comecou = !ANTES_DO_JOGO.includes(fase)
  // All ten ids are here, also that of the teammate hidden in champion select.
  const escolhas = jogadores.map(({ riotId, campeaoId }) => ({
    puuid: puuidDe(riotId),
    championId: campeaoId,
    summonerInternalName: '',
  }))
  const gameData = {
    gameId: comecou ? id : 0,
    queue: { id: 420, description: fila },
    playerChampionSelections: comecou ? escolhas : [],
  }
  return { phase: fase, map: { id: 11 }, gameData }
}

/**
 * The password is checked before the hang, so a wrong one is refused even while `pendurado` is
 * set. Every route reads `estado` when asked, which is how a test or the command moves the client
 * along.
 */
function rotasDoCliente(partida: PartidaJogada, estado: EstadoDoCliente, senha: string) {
  const puuid = puuidDe(partida.jogadores[MEU_LUGAR]?.riotId ?? '')
  const conjuntos = `/lol-item-sets/v1/item-sets/${SUMMONER_ID}/sets`
  // Starts above the ids 1 to 3 of the initial pages, and only grows, so an id is never used
  // twice.
  let ultimaPagina = 100
  return new Hono()
    .use(basicAuth({ username: 'riot', password: senha }))
    .use((_, seguir) => (estado.pendurado ? new Promise<void>(() => {}) : seguir()))
    .get('/lol-gameflow/v1/gameflow-phase', (c) => c.json(estado.fase))
    .get('/lol-gameflow/v1/session', (c) => c.json(sessaoDoJogo(partida, estado.fase)))
    .get('/lol-champ-select/v1/session', (c) =>
      estado.fase === 'ChampSelect'
        ? c.json(sessaoDaSelecao(partida, estado.travados))
        : c.json(erro(404, 'No active delegate'), 404),
    )
    .get('/lol-summoner/v1/current-summoner', (c) =>
      c.json({ summonerId: SUMMONER_ID, puuid, internalName: '', summonerLevel: 212 }),
    )
    .get('/lol-game-data/assets/v1/champions/:arquivo', (c) => {
      // The parameter is the whole file name, with its extension, so the comparison needs it too.
      const campeao = CAMPEOES.find(({ id }) => `${id}.json` === c.req.param('arquivo'))
      return campeao ? c.json({ id: campeao.id, name: campeao.nome, alias: campeao.alias }) : c.notFound()
    })
    .post('/lol-matchmaking/v1/ready-check/accept', (c) => {
      if (estado.fase !== 'ReadyCheck') return c.json(erro(500, 'Not attached to a matchmaking queue.'), 500)
      // The check stays open, and takes more accepts, until the last of the ten has answered.
      estado.aceites++
      return c.body(null, 204)
    })
    .get('/lol-perks/v1/inventory', (c) => c.json({ ownedPageCount: estado.paginasCompradas }))
    .get('/lol-perks/v1/pages', (c) => c.json(estado.paginas))
    .post('/lol-perks/v1/pages', async (c) => {
      // The id and `isDeletable` come after the spread, so a request can't set them.
      const nova = { ...(await c.req.json()), id: ++ultimaPagina, isDeletable: true }
      // Compared before it is lowered: a value of 1 refuses one page and lets the next through. It
      // is looked at before the page count, so a refusal comes even when there is room.
      if (estado.recusas-- > 0) return c.json(erro(500, 'Failed to save the page'), 500)
      const proprias = estado.paginas.filter(({ isDeletable }) => isDeletable)
      if (proprias.length >= estado.paginasCompradas) return c.json(erro(400, 'Max pages reached'), 400)
      // There is one current page at most: a new page that is current takes the mark from the
      // others, and one that isn't leaves it where it was.
      estado.paginas = [...estado.paginas.map((velha) => ({ ...velha, current: velha.current && !nova.current })), nova]
      return c.json(nova)
    })
    .delete('/lol-perks/v1/pages/:id', (c) => {
      // The id in the path is text, hence the conversion. Riot's page is not matched, so asking
      // for its deletion gives 404 and the filter below keeps every page.
      const alvo = estado.paginas.find(({ id, isDeletable }) => isDeletable && String(id) === c.req.param('id'))
      estado.paginas = estado.paginas.filter((outra) => outra !== alvo)
      return alvo ? c.body(null, 204) : c.notFound()
    })
    .get(conjuntos, (c) => c.json(estado.conjuntos))
    .put(conjuntos, async (c) => {
      estado.conjuntos = await c.req.json()
      return c.body(null, 201)
    })
}

/** Each start has another port and another password, which it leaves in its folder. */
export async function abrirCliente(pasta: string, partida: PartidaJogada, estado = estadoInicial()) {
  // This alphabet has no colon, which is what separates the fields of the lockfile.
  const senha = randomBytes(16).toString('base64url')
  // The port is known only once the server is up, so the lockfile can't be written earlier, and
  // whoever reads it finds a client that already answers.
  const { porta, fechar } = await servirComTls(rotasDoCliente(partida, estado, senha))
  const lockfile = join(pasta, 'lockfile')
  mkdirSync(pasta, { recursive: true })
  writeFileSync(lockfile, `LeagueClient:${process.pid}:${porta}:${senha}:https`)
  return {
    estado,
    senha,
    linhaDeComando: `"LeagueClientUx.exe" "--riotclient-app-port=1" "--remoting-auth-token=${senha}" "--app-port=${porta}"`,
    /** As a crash does: the lockfile stays. */
    matar: fechar,
    // The lockfile goes first, so nobody is sent to a server that is closing. `force` accepts that
    // it may be gone already.
    fechar() {
      rmSync(lockfile, { force: true })
      return fechar()
    },
  }
}
