import { type PartidaLeetify, type PerfilLeetify, partidaLeetify, perfilLeetify } from '#comum/cs2/leetify.ts'
import { ehRegistro } from '#comum/json.ts'
import { limpar } from '#comum/limpeza.ts'
import type { Analise, GrupoLol, PerfilDeCarreiraLol, RespostaDoHistorico } from '#comum/lol/carreira.ts'
import type { EloDoColega, Forma } from '#comum/lol/jogadores.ts'
import type { Build, ChancesDeRota, Tabela } from '#comum/lol/patch.ts'
import { type AcaoRobrun, type RegistroRobrun, registroRobrun } from '#comum/robrun/contadores.ts'
import { type DadosDeAtividade, dadosDeAtividade } from '#comum/tipos/atividade.ts'
import { type LojaDoFortnite, lojaDoFortnite } from '#comum/tipos/fortnite.ts'
import { type Elo, elo, type JogosPerfil, jogosPerfil } from '#comum/tipos/ranques.ts'
import { consulta, fixo, macia, type Resposta, rota, texto } from './operacoes.ts'

const LOJA_FECHADA = 'A loja do Fortnite não abriu agora.'

const campo =
  <R>(nome: string, reserva: R) =>
  (resposta: Resposta) =>
    (resposta[nome] as R | undefined) ?? reserva

type Elos = Record<string, { elo: Elo }>

function lerElos({ elos }: Resposta): Elos {
  const limpos = Object.entries(ehRegistro(elos) ? elos : {}).flatMap(([conta, dito]) => {
    const limpo = ehRegistro(dito) && limpar(elo, dito['elo'])
    return limpo ? [[conta, { elo: limpo }] as const] : []
  })
  return Object.fromEntries(limpos)
}

const lerRobrun = (resposta: Resposta): RegistroRobrun => limpar(registroRobrun, resposta) ?? {}

const hoje = () => {
  const agora = new Date()
  const desde = new Date(agora.getFullYear(), agora.getMonth(), agora.getDate())
  // The user's day, not the service's: its machine may live in another time zone.
  return { desde: desde.getTime(), dia: desde.toLocaleDateString('en-CA') }
}

export const jogos = {
  jogosPerfil: fixo<[name: string], JogosPerfil>(
    ['GET', (name) => rota`/jogos/perfil/${name}`],
    'Não consegui carregar os jogos dessa pessoa.',
    { espera: 10_000, ler: (resposta) => limpar(jogosPerfil, resposta) ?? {} },
  ),
  lojaFortnite: texto<[], LojaDoFortnite>('GET /jogos/fortnite/loja', LOJA_FECHADA, {
    espera: 20_000,
    ler(resposta) {
      const loja = limpar(lojaDoFortnite, resposta)
      if (!loja) throw new Error(LOJA_FECHADA)
      return loja
    },
  }),
  robrunPainel: texto<[], RegistroRobrun>(
    'GET /jogos/robrun/painel',
    'Não consegui carregar os seus dados do ROB RUN.',
    {
      fresco: true,
      espera: 15_000,
      ler: lerRobrun,
    },
  ),
  robrunContador: texto<[acao?: AcaoRobrun], RegistroRobrun>(
    'POST /jogos/robrun/contador',
    'Não consegui atualizar o contador do ROB RUN.',
    { corpo: (acao) => acao ?? {}, espera: 15_000, ler: lerRobrun },
  ),
  atividade: macia<[], DadosDeAtividade | null>(['GET', () => consulta('/atividade', hoje())], null, {
    ler: (resposta) => limpar(dadosDeAtividade, resposta),
  }),

  riotElos: macia<[], Elos>('GET /riot/elos', {}, { ler: lerElos }),
  lolPerfil: texto<[], PerfilDeCarreiraLol>('GET /lol/perfil', 'Não consegui montar o seu perfil agora.', {
    fresco: true,
    espera: 25_000,
  }),
  lolDados: macia<[], Tabela | null>('GET /lol/dados', null),
  lolBuild: macia<[{ campeao: number | string; rota: string; contra?: number | string }], Build | null | undefined>(
    ['GET', ({ campeao, rota, contra }) => consulta('/lol/build', { campeao, rota, contra })],
    null,
    { ler: campo('build', undefined) },
  ),
  lolRotas: macia<[ids: (number | string)[]], ChancesDeRota>(
    ['GET', (ids) => `/lol/rotas?ids=${ids.join()}`],
    {},
    {
      ler: campo('rotas', {}),
    },
  ),
  riotTime: macia<[puuids: string[]], EloDoColega[]>('POST /riot/time', [], {
    corpo: (puuids) => ({ puuids }),
    ler: campo('time', []),
  }),
  lolForma: macia<[jogadores: { puuid: string; championId: number | null }[]], Record<string, Forma>>(
    'POST /lol/forma',
    {},
    {
      corpo: (jogadores) => ({ jogadores }),
      ler: campo('forma', {}),
    },
  ),
  lolAnaliseGuardada: macia<[id: string], Analise | null>(['GET', (id) => rota`/lol/analise/${id}`], null, {
    ler: campo('analise', null),
  }),
  lolHistorico: macia<[], RespostaDoHistorico | null>('GET /lol/historico', null),
  lolGrupo: macia<[], GrupoLol | null>('GET /lol/grupo', null, { ler: campo('grupo', null) }),

  cs2Perfil: texto<[], PerfilLeetify>('GET /cs2/perfil', 'Não consegui falar com a Leetify agora.', {
    fresco: true,
    espera: 20_000,
    ler: (resposta) => limpar(perfilLeetify, resposta) ?? {},
  }),
  cs2Partida: texto<[id: string], { partida: PartidaLeetify | null }>(
    ['GET', (id) => rota`/cs2/partida/${id}`],
    'Não consegui carregar essa partida.',
    { fresco: true, espera: 20_000, ler: ({ partida }) => ({ partida: limpar(partidaLeetify, partida) }) },
  ),
}
