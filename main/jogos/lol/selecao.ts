// Where the user is in the client: the line that friends see, and champion select.
import type { SelecaoLol, StatusLol } from '#comum/lol/cliente.ts'
import { nomeDaPosicao } from '#comum/lol/rotas.ts'
import type { Credenciais } from '../local.ts'
import { acharCliente, campeao, lerFase, lerRegistro, meuInvocador, pedir } from './cliente.ts'

const NO_FIM = ['WaitingForStats', 'PreEndOfGame', 'EndOfGame']
/**
 * In these phases foraDaSelecao asks for the game's id; in the others it answers null without that
 * request.
 */
const COM_ID_DE_JOGO = ['GameStart', 'InProgress', 'Reconnect', ...NO_FIM]
const COM_CAMPEAO = ['ChampSelect', 'GameStart', 'InProgress']
const SEM_PARTIDA = ['Lobby', 'Matchmaking', 'ReadyCheck', ...NO_FIM]

const FASES = new Map([
  ['Lobby', 'No lobby do LoL'],
  ['Matchmaking', 'Procurando partida no LoL'],
  ['ReadyCheck', 'Partida encontrada no LoL'],
  ['ChampSelect', 'Escolhendo campeão no LoL'],
  ['GameStart', 'Entrando na partida de LoL'],
  ['InProgress', 'Jogando League of Legends'],
  ['Reconnect', 'Reconectando no LoL'],
  ...NO_FIM.map((fase) => [fase, 'Terminando a partida de LoL'] as const),
])

interface Jogo {
  gameId?: number
  queue?: { description?: string }
  playerChampionSelections?: { summonerInternalName?: string; puuid?: string; championId?: number }[]
}

interface Assento {
  cellId: number
  puuid?: string
  championId?: number
  championPickIntent?: number
  assignedPosition?: string
}

interface Sessao {
  myTeam?: Assento[]
  theirTeam?: Assento[]
  localPlayerCellId?: number
  timer?: { phase?: string }
}

const SESSAO_DA_SELECAO = '/lol-champ-select/v1/session'

/**
 * An answer without gameData becomes an empty object, so callers can read its fields straight
 * away.
 */
const lerJogo = async (cliente: Credenciais): Promise<Jogo> =>
  (await lerRegistro<{ gameData: Jogo }>('/lol-gameflow/v1/session', cliente)).gameData ?? {}

/**
 * Finds the user's pick by internalName when there is one, and by puuid only otherwise. An empty
 * puuid matches nothing, so two absent ids never count as the same player. Without any picks it
 * returns null before asking who the user is.
 */
async function meuCampeaoNoJogo({ playerChampionSelections: escolhas }: Jogo, cliente: Credenciais) {
  if (!escolhas?.length) return null
  const { internalName, puuid } = await meuInvocador(cliente)
  const minha = escolhas.find((escolha) =>
    internalName ? escolha.summonerInternalName === internalName : puuid && escolha.puuid === puuid,
  )
  return campeao(minha?.championId, cliente)
}

async function meuCampeaoNaSelecao(cliente: Credenciais) {
  const { myTeam, localPlayerCellId } = await lerRegistro<Sessao>(SESSAO_DA_SELECAO, cliente)
  return campeao(myTeam?.find(({ cellId }) => cellId === localPlayerCellId)?.championId, cliente)
}

/**
 * Empty parts are dropped before joining, so a missing queue or champion leaves no dangling dash.
 */
const linha = (...partes: (string | null | undefined)[]) => ({ texto: partes.filter(Boolean).join(' — ') })

/**
 * Goes from cheap to costly: the phase alone settles most of the answers, and the game's session
 * is asked for only when a champion could be named. A phase without a text in FASES gives null,
 * like a closed client.
 */
export async function statusDoLol(pastaExtra?: string): Promise<StatusLol | null> {
  const cliente = await acharCliente(pastaExtra)
  const fase = cliente && (await lerFase(cliente))
  const texto = FASES.get(fase ?? '')
  if (!cliente || !fase || !texto) return null
  if (SEM_PARTIDA.includes(fase)) return { texto, semPartida: true }
  // Reconnect is in neither list, so it ends here with its text alone.
  if (!COM_CAMPEAO.includes(fase)) return { texto }

  const jogo = await lerJogo(cliente)
  const nome = await meuCampeaoNoJogo(jogo, cliente)
  if (fase === 'InProgress') return linha(nome ? `Jogando de ${nome}` : texto, jogo.queue?.description)
  // During champion select the game's own picks are tried first, and the selection's session is
  // asked only if they name nobody.
  return linha(texto, fase === 'ChampSelect' ? (nome ?? (await meuCampeaoNaSelecao(cliente))) : nome)
}

async function foraDaSelecao(cliente: Credenciais): Promise<SelecaoLol | null> {
  const fase = await lerFase(cliente)
  if (!fase) return null
  // The final null covers both a phase outside the list, which gives false, and an id that is
  // missing or 0.
  const gameId = (COM_ID_DE_JOGO.includes(fase) && (await lerJogo(cliente)).gameId) || null
  return { fase, gameId, time: [], inimigos: [] }
}

export async function selecaoDeCampeoes(pastaExtra?: string): Promise<SelecaoLol | null> {
  const cliente = await acharCliente(pastaExtra)
  if (!cliente) return null
  const sessao = await pedir<Sessao>(SESSAO_DA_SELECAO, cliente)
  if (!sessao) return foraDaSelecao(cliente)
  // Without a team list there are no seats to map, so the answer is null instead of an exception.
  if (sessao === true || !Array.isArray(sessao.myTeam)) return null

  const colegas = sessao.myTeam.map(async (assento) => {
    // A championId of 0 falls through to the intent: 0 with an intent of 103 shows 103 with
    // travado false, while a championId of 103 shows it with travado true.
    const championId = assento.championId || assento.championPickIntent || null
    return {
      cellId: assento.cellId,
      puuid: assento.puuid || null,
      championId,
      campeao: await campeao(championId, cliente),
      travado: Boolean(assento.championId),
      posicao: nomeDaPosicao(assento.assignedPosition),
      rota: assento.assignedPosition || null,
      eu: assento.cellId === sessao.localPlayerCellId,
    }
  })
  // Opponents whose championId is missing or 0 are dropped, so this list can be shorter than
  // theirTeam.
  const revelados = (sessao.theirTeam ?? [])
    .flatMap(({ championId }) => championId || [])
    .map(async (championId) => ({ championId, campeao: await campeao(championId, cliente) }))
  // The champion lookups above have already started, so they run alongside the game's request. One
  // rejection rejects the whole answer.
  const [jogo, time, inimigos] = await Promise.all([lerJogo(cliente), Promise.all(colegas), Promise.all(revelados)])
  const fila = jogo.queue?.description || null
  return { fase: 'ChampSelect', fila, faseTimer: sessao.timer?.phase ?? null, time, inimigos }
}
