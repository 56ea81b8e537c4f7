import { type FormaDeEvento, listaDeEventos, type RespostaAoEvento, umEvento } from '#comum/tipos/eventos.ts'
import { type FormaDeTorneio, listaDeTorneios, type Placar, umTorneio } from '#comum/tipos/torneios.ts'
import { rota } from '../operacoes.ts'
import { pedir, pedirLimpo, vazio } from './pedir.ts'

const comEvento = pedirLimpo(umEvento)
const comTorneio = pedirLimpo(umTorneio)

/** Scheduled events of a server. */
export const eventos = {
  eventos: pedirLimpo(listaDeEventos)<[id: string]>(
    ['GET', (id) => rota`/servers/${id}/eventos`],
    'Não consegui carregar os eventos.',
  ),
  evento: comEvento<[id: string, ev: string]>(
    ['GET', (id, ev) => rota`/servers/${id}/eventos/${ev}`],
    'Não consegui carregar o evento.',
  ),
  criarEvento: pedir<[id: string, dados: FormaDeEvento]>(
    ['POST', (id) => rota`/servers/${id}/eventos`],
    'Não consegui criar o evento.',
    (_, dados) => dados,
  ),
  editarEvento: pedir<[id: string, ev: string, dados: FormaDeEvento]>(
    ['PATCH', (id, ev) => rota`/servers/${id}/eventos/${ev}`],
    'Não consegui salvar o evento.',
    (_, __, dados) => dados,
  ),
  cancelarEvento: pedir<[id: string, ev: string]>(
    ['POST', (id, ev) => rota`/servers/${id}/eventos/${ev}/cancelar`],
    'Não consegui cancelar o evento.',
    vazio,
  ),
  responderEvento: comEvento<[id: string, ev: string, resposta: RespostaAoEvento]>(
    ['POST', (id, ev) => rota`/servers/${id}/eventos/${ev}/presenca`],
    'Não consegui responder.',
    (_, __, resposta) => ({ resposta }),
  ),
}

/** Tournaments of a server: every action answers the tournament as it then is. */
export const torneios = {
  torneios: pedirLimpo(listaDeTorneios)<[id: string]>(
    ['GET', (id) => rota`/servers/${id}/torneios`],
    'Não consegui carregar os campeonatos.',
  ),
  torneio: comTorneio<[id: string, t: string]>(
    ['GET', (id, t) => rota`/servers/${id}/torneios/${t}`],
    'Não consegui carregar o campeonato.',
  ),
  criarTorneio: comTorneio<[id: string, dados: FormaDeTorneio]>(
    ['POST', (id) => rota`/servers/${id}/torneios`],
    'Não consegui criar o campeonato.',
    (_, dados) => dados,
  ),
  cancelarTorneio: pedir<[id: string, t: string]>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/cancelar`],
    'Não consegui cancelar.',
    vazio,
  ),
  criarTime: comTorneio<[id: string, t: string, nome: string]>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/times`],
    'Não consegui criar o time.',
    (_, __, nome) => ({ nome }),
  ),
  chamarParaTime: comTorneio<[id: string, t: string, time: string, conta: string]>(
    ['POST', (id, t, time) => rota`/servers/${id}/torneios/${t}/times/${time}/jogadores`],
    'Não consegui chamar para o time.',
    (_, __, ___, conta) => ({ conta }),
  ),
  tirarDoTime: comTorneio<[id: string, t: string, time: string, conta: string]>(
    ['DELETE', (id, t, time, conta) => rota`/servers/${id}/torneios/${t}/times/${time}/jogadores/${conta}`],
    'Não consegui tirar do time.',
  ),
  checkinTorneio: comTorneio<[id: string, t: string]>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/checkin`],
    'Não consegui fazer o check-in.',
    vazio,
  ),
  iniciarTorneio: comTorneio<[id: string, t: string, opcoes: { soComCheckin?: false }]>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/iniciar`],
    'Não consegui começar o campeonato.',
    (_, __, opcoes) => opcoes,
  ),
  reportarPartida: comTorneio<[id: string, t: string, p: string, dados: Placar]>(
    ['POST', (id, t, p) => rota`/servers/${id}/torneios/${t}/partidas/${p}/resultado`],
    'Não consegui registrar o placar.',
    (_, __, ___, dados) => dados,
  ),
  confirmarPartida: comTorneio<[id: string, t: string, p: string]>(
    ['POST', (id, t, p) => rota`/servers/${id}/torneios/${t}/partidas/${p}/confirmar`],
    'Não consegui confirmar.',
    vazio,
  ),
  contestarPartida: comTorneio<[id: string, t: string, p: string]>(
    ['POST', (id, t, p) => rota`/servers/${id}/torneios/${t}/partidas/${p}/contestar`],
    'Não consegui contestar.',
    vazio,
  ),
}
