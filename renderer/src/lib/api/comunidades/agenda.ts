import {
  type Evento,
  type FormaDeEvento,
  listaDeEventos,
  type RespostaAoEvento,
  umEvento,
} from '#comum/tipos/eventos.ts'
import {
  type FormaDeTorneio,
  listaDeTorneios,
  type Placar,
  type ResumoDeTorneio,
  type Torneio,
  umTorneio,
} from '#comum/tipos/torneios.ts'
import { rota, texto, vazio } from '../operacoes.ts'

/** Scheduled events of a server. */
export const eventos = {
  eventos: texto<[id: string], { eventos: Evento[]; podeCriar: boolean }>(
    ['GET', (id) => rota`/servers/${id}/eventos`],
    'Não consegui carregar os eventos.',
    { forma: listaDeEventos },
  ),
  evento: texto<[id: string, ev: string], { evento: Evento }>(
    ['GET', (id, ev) => rota`/servers/${id}/eventos/${ev}`],
    'Não consegui carregar o evento.',
    { forma: umEvento },
  ),
  criarEvento: texto<[id: string, dados: FormaDeEvento]>(
    ['POST', (id) => rota`/servers/${id}/eventos`],
    'Não consegui criar o evento.',
    { corpo: (_, dados) => dados },
  ),
  editarEvento: texto<[id: string, ev: string, dados: FormaDeEvento]>(
    ['PATCH', (id, ev) => rota`/servers/${id}/eventos/${ev}`],
    'Não consegui salvar o evento.',
    { corpo: (_, __, dados) => dados },
  ),
  cancelarEvento: texto<[id: string, ev: string]>(
    ['POST', (id, ev) => rota`/servers/${id}/eventos/${ev}/cancelar`],
    'Não consegui cancelar o evento.',
    { corpo: vazio },
  ),
  responderEvento: texto<[id: string, ev: string, resposta: RespostaAoEvento], { evento: Evento }>(
    ['POST', (id, ev) => rota`/servers/${id}/eventos/${ev}/presenca`],
    'Não consegui responder.',
    { corpo: (_, __, resposta) => ({ resposta }), forma: umEvento },
  ),
}

/** Tournaments of a server: every action answers the tournament as it then is. */
export const torneios = {
  torneios: texto<[id: string], { torneios: ResumoDeTorneio[]; podeCriar: boolean }>(
    ['GET', (id) => rota`/servers/${id}/torneios`],
    'Não consegui carregar os campeonatos.',
    { forma: listaDeTorneios },
  ),
  torneio: texto<[id: string, t: string], { torneio: Torneio }>(
    ['GET', (id, t) => rota`/servers/${id}/torneios/${t}`],
    'Não consegui carregar o campeonato.',
    { forma: umTorneio },
  ),
  criarTorneio: texto<[id: string, dados: FormaDeTorneio], { torneio: Torneio }>(
    ['POST', (id) => rota`/servers/${id}/torneios`],
    'Não consegui criar o campeonato.',
    { corpo: (_, dados) => dados, forma: umTorneio },
  ),
  cancelarTorneio: texto<[id: string, t: string]>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/cancelar`],
    'Não consegui cancelar.',
    { corpo: vazio },
  ),
  criarTime: texto<[id: string, t: string, nome: string], { torneio: Torneio }>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/times`],
    'Não consegui criar o time.',
    { corpo: (_, __, nome) => ({ nome }), forma: umTorneio },
  ),
  chamarParaTime: texto<[id: string, t: string, time: string, conta: string], { torneio: Torneio }>(
    ['POST', (id, t, time) => rota`/servers/${id}/torneios/${t}/times/${time}/jogadores`],
    'Não consegui chamar para o time.',
    { corpo: (_, __, ___, conta) => ({ conta }), forma: umTorneio },
  ),
  tirarDoTime: texto<[id: string, t: string, time: string, conta: string], { torneio: Torneio }>(
    ['DELETE', (id, t, time, conta) => rota`/servers/${id}/torneios/${t}/times/${time}/jogadores/${conta}`],
    'Não consegui tirar do time.',
    { forma: umTorneio },
  ),
  checkinTorneio: texto<[id: string, t: string], { torneio: Torneio }>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/checkin`],
    'Não consegui fazer o check-in.',
    { corpo: vazio, forma: umTorneio },
  ),
  iniciarTorneio: texto<[id: string, t: string, opcoes: { soComCheckin?: false }], { torneio: Torneio }>(
    ['POST', (id, t) => rota`/servers/${id}/torneios/${t}/iniciar`],
    'Não consegui começar o campeonato.',
    { corpo: (_, __, opcoes) => opcoes, forma: umTorneio },
  ),
  reportarPartida: texto<[id: string, t: string, p: string, dados: Placar], { torneio: Torneio }>(
    ['POST', (id, t, p) => rota`/servers/${id}/torneios/${t}/partidas/${p}/resultado`],
    'Não consegui registrar o placar.',
    { corpo: (_, __, ___, dados) => dados, forma: umTorneio },
  ),
  confirmarPartida: texto<[id: string, t: string, p: string], { torneio: Torneio }>(
    ['POST', (id, t, p) => rota`/servers/${id}/torneios/${t}/partidas/${p}/confirmar`],
    'Não consegui confirmar.',
    { corpo: vazio, forma: umTorneio },
  ),
  contestarPartida: texto<[id: string, t: string, p: string], { torneio: Torneio }>(
    ['POST', (id, t, p) => rota`/servers/${id}/torneios/${t}/partidas/${p}/contestar`],
    'Não consegui contestar.',
    { corpo: vazio, forma: umTorneio },
  ),
}
