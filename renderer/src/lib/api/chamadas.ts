import * as v from 'valibot'
import { cheio, texto as escrito, listaCrua, numero, talvez } from '#comum/limpeza.ts'
import type { Authed } from './estrada.ts'
import { type EventoDoServico, subscribeEvents } from './fluxo.ts'
import { consulta, fixo, macia, operar, operarTodas, type Resposta, rota, texto } from './operacoes.ts'

/** What lets the user into a media room. */
const entrada = v.object({ url: cheio, token: cheio, murelToken: escrito })
type Entrada = v.InferOutput<typeof entrada>

const batida = v.object({
  /** How many new achievements wait to be seen. */
  conquistas: numero,
  perfil: talvez(v.record(v.string(), v.unknown())),
})
type Batida = v.InferOutput<typeof batida>

const feito = v.pipe(
  v.unknown(),
  v.transform((): true => true),
)

/** What a heartbeat tells; any other field stays here. */
const DO_HEARTBEAT = [
  'avatar',
  'status',
  'voice',
  'steamId',
  'jogo',
  'jogoId',
  'roblox',
  'squad',
  'apelido',
  'cor',
  'bio',
  'capa',
  'spotify',
  'presenca',
  'efeito',
  'efeitoOpcoes',
  'nomeEstilo',
]

/** Always said, as null when there is none; a missing one of the others means "as before". */
const SEMPRE = { roblox: null, squad: null }

const linhas = {
  roomToken: texto<[room: string], Entrada>('POST /token', 'Não consegui entrar na chamada.', {
    semEfeito: true,
    corpo: (room) => ({ room }),
    espera: 15_000,
    forma: entrada,
  }),
  moveUser: texto<[target: string, room: string, destination: string]>(
    'POST /moderate/move',
    'Não consegui mover essa pessoa.',
    { corpo: (target, room, destination) => ({ target, room, destination }), espera: 50_000 },
  ),
  /** `ok` when this app went to the destination. */
  confirmVoiceMove: fixo<[id: string, ok: boolean], void>(
    ['POST', (id) => rota`/moderate/move/${id}`],
    'A mudança de chamada não foi confirmada pelo servidor.',
    { semEfeito: true, corpo: (_, ok) => ({ ok }), espera: 10_000, forma: null },
  ),
  heartbeat: macia<[fields: Resposta], Batida | null>('POST /presence', null, {
    corpo: (fields) => ({
      ...SEMPRE,
      ...Object.fromEntries(DO_HEARTBEAT.filter((c) => fields[c] !== undefined).map((c) => [c, fields[c]])),
    }),
    espera: 5000,
    forma: batida,
  }),
  /** Everybody, with their photos: a slow line takes its time. */
  presence: macia<[], { users?: readonly unknown[] | undefined } | null>('GET /presence', null, {
    fresco: true,
    repetida: true,
    espera: 30_000,
    forma: v.object({ users: talvez(listaCrua) }),
  }),
}

const kick = texto<[target: string, room: string], true>('POST /kick', 'Não deu pra desconectar.', {
  corpo: (target, room) => ({ target, room }),
  forma: feito,
})
const moderate = texto<[target: string, kind: 'voice' | 'screen', muted: boolean, room: string], true>(
  'POST /moderate',
  'O servidor ainda não tem essa função — precisa atualizar a VPS.',
  { corpo: (target, kind, muted, room) => ({ target, kind, muted, room }), forma: feito },
)
/** Calls, moderation and presence. */
export function criarChamadas(authed: Authed) {
  /** Where `kick` and `moderate` apply when nobody says it. */
  let sala = 'geral'
  const expulsar = operar(authed, kick)
  const moderar = operar(authed, moderate)
  return {
    ...operarTodas(authed, linhas),
    setRoom: (room: string): void => {
      sala = room
    },
    kick: (target: string, canal = sala) => expulsar(target, canal),
    moderate: (target: string, kind: 'voice' | 'screen', muted: boolean, canal = sala) =>
      moderar(target, kind, muted, canal),
    subscribeVoiceMoves: (room: string, sid: string, onEvent: (evento: EventoDoServico) => void) =>
      subscribeEvents(authed, consulta('/presence/voice-events', { room, sid }), onEvent),
  }
}
