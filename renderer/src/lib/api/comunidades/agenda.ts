import { type Resposta, rota } from '../operacoes.ts'
import { pedir, vazio } from './pedir.ts'

/** Scheduled events of a server. */
export const eventos = {
  eventos: pedir<[id: string], { eventos: Resposta[]; podeCriar: boolean }>(
    ['GET', (id) => rota`/servers/${id}/eventos`],
    'Não consegui carregar os eventos.',
  ),
  evento: pedir<[id: string, ev: string], { evento: Resposta }>(
    ['GET', (id, ev) => rota`/servers/${id}/eventos/${ev}`],
    'Não consegui carregar o evento.',
  ),
  criarEvento: pedir<[id: string, dados: Resposta]>(
    ['POST', (id) => rota`/servers/${id}/eventos`],
    'Não consegui criar o evento.',
    (_, dados) => dados,
  ),
  editarEvento: pedir<[id: string, ev: string, dados: Resposta]>(
    ['PATCH', (id, ev) => rota`/servers/${id}/eventos/${ev}`],
    'Não consegui salvar o evento.',
    (_, __, dados) => dados,
  ),
  cancelarEvento: pedir<[id: string, ev: string]>(
    ['POST', (id, ev) => rota`/servers/${id}/eventos/${ev}/cancelar`],
    'Não consegui cancelar o evento.',
    vazio,
  ),
  responderEvento: pedir<[id: string, ev: string, resposta: 'vou' | 'talvez' | null], { evento: Resposta }>(
    ['POST', (id, ev) => rota`/servers/${id}/eventos/${ev}/presenca`],
    'Não consegui responder.',
    (_, __, resposta) => ({ resposta }),
  ),
}

type Torneio = { torneio: Resposta }

/** Tournaments of a server: every action answers the tournament as it then is. */
export const torneios = {
  torneios: pedir<[id: string], { torneios: Resposta[]; podeCriar: boolean }>(
    ['GET', (id) => rota`/servers/${id}/torneios`],
    'Não consegui carregar os campeonatos.',
  ),
  torneio: pedir<[id: string, t: string], Torneio>(
    ['GET', (id, t) => rota`/servers/${id}/torneios/${t}`],
    'Não consegui carregar o campeonato.',
  ),
  criarTorneio: pedir<[id: string, dados: Resposta]>(
    ['POST', (id) => rota`/servers/${id}/torneios`],
    'Não consegui criar o campeonato.',
    (_, dados) => dados,
  ),
  cancelarTorneio: pedir<[id: string, t: string], Torneio>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/cancelar`],
    'Não consegui cancelar.',
    vazio,
  ),
  criarTime: pedir<[id: string, t: string, nome: string], Torneio>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/times`],
    'Não consegui criar o time.',
    (_, __, nome) => ({ nome }),
  ),
  chamarParaTime: pedir<[id: string, t: string, time: string, conta: string], Torneio>(
    ['POST', (id, t, time) => rota`/servers/${id}/torneios/${t}/times/${time}/jogadores`],
    'Não consegui chamar para o time.',
    (_, __, ___, conta) => ({ conta }),
  ),
  tirarDoTime: pedir<[id: string, t: string, time: string, conta: string], Torneio>(
    ['DELETE', (id, t, time, conta) => rota`/servers/${id}/torneios/${t}/times/${time}/jogadores/${conta}`],
    'Não consegui tirar do time.',
  ),
  checkinTorneio: pedir<[id: string, t: string], Torneio>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/checkin`],
    'Não consegui fazer o check-in.',
    vazio,
  ),
  iniciarTorneio: pedir<[id: string, t: string, opcoes: { soComCheckin?: false }], Torneio>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/iniciar`],
    'Não consegui começar o campeonato.',
    (_, __, opcoes) => opcoes,
  ),
  reportarPartida: pedir<[id: string, t: string, p: string, dados: Resposta], Torneio>(
    ['POST', (id, t, p) => rota`/servers/${id}/torneios/${t}/partidas/${p}/resultado`],
    'Não consegui registrar o placar.',
    (_, __, ___, dados) => dados,
  ),
  confirmarPartida: pedir<[id: string, t: string, p: string], Torneio>(
    ['POST', (id, t, p) => rota`/servers/${id}/torneios/${t}/partidas/${p}/confirmar`],
    'Não consegui confirmar.',
    vazio,
  ),
  contestarPartida: pedir<[id: string, t: string, p: string], Torneio>(
    ['POST', (id, t, p) => rota`/servers/${id}/torneios/${t}/partidas/${p}/contestar`],
    'Não consegui contestar.',
    vazio,
  ),
}
