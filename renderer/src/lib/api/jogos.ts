import * as v from 'valibot'
import { type PartidaLeetify, type PerfilLeetify, partidaLeetify, perfilLeetify } from '#comum/cs2/leetify.ts'
import { campo, listaOuVazia, mapaOuVazio, ouNulo, talvez } from '#comum/limpeza.ts'
import {
  type Analise,
  analise,
  type GrupoLol,
  grupoLol,
  type PerfilDeCarreiraLol,
  perfilDeCarreiraLol,
  type RespostaDaAnalise,
  type RespostaDasMetas,
  type RespostaDoHistorico,
  respostaDaAnalise,
  respostaDasMetas,
  respostaDoHistorico,
} from '#comum/lol/carreira.ts'
import {
  type EloDoColega,
  eloDoColega,
  type Forma,
  forma,
  type RespostaDaPartida,
  respostaDaPartida,
} from '#comum/lol/jogadores.ts'
import { type Build, build, type ChancesDeRota, chancesDeRota, type Tabela, tabela } from '#comum/lol/patch.ts'
import { type AcaoRobrun, type RegistroRobrun, registroRobrun } from '#comum/robrun/contadores.ts'
import { type DadosDeAtividade, dadosDeAtividade } from '#comum/tipos/atividade.ts'
import { type LojaDoFortnite, lojaDoFortnite } from '#comum/tipos/fortnite.ts'
import { type Elo, elo, type JogosPerfil, jogosPerfil } from '#comum/tipos/ranques.ts'
import { consulta, fixo, macia, porStatus, rota, texto } from './operacoes.ts'

/** What a failure answers: nobody's, told from the empty answer by being this very one. */
export const SEM_ELOS: EloDoColega[] = []
export const SEM_FORMAS: Record<string, Forma> = {}

const hoje = (agora = Date.now()) => {
  const desde = new Date(new Date(agora).setHours(0, 0, 0, 0))
  // The user's day, not the service's: its machine may live in another time zone.
  return { desde: desde.getTime(), dia: desde.toLocaleDateString('en-CA') }
}

export const jogos = {
  jogosPerfil: fixo<[name: string], JogosPerfil>(
    ['GET', (name) => rota`/jogos/perfil/${name}`],
    'Não consegui carregar os jogos dessa pessoa.',
    { espera: 10_000, forma: jogosPerfil },
  ),
  lojaFortnite: texto<[], LojaDoFortnite>('GET /jogos/fortnite/loja', 'A loja do Fortnite não abriu agora.', {
    espera: 20_000,
    forma: lojaDoFortnite,
  }),
  robrunPainel: texto<[], RegistroRobrun>(
    'GET /jogos/robrun/painel',
    'Não consegui carregar os seus dados do ROB RUN.',
    { fresco: true, espera: 15_000, forma: registroRobrun },
  ),
  robrunContador: texto<[acao?: AcaoRobrun], RegistroRobrun>(
    'POST /jogos/robrun/contador',
    'Não consegui atualizar o contador do ROB RUN.',
    { corpo: (acao) => acao ?? {}, espera: 15_000, forma: registroRobrun },
  ),
  atividade: macia<[agora?: number], DadosDeAtividade | null>(
    ['GET', (agora) => consulta('/atividade', hoje(agora))],
    null,
    {
      forma: dadosDeAtividade,
    },
  ),

  riotElos: macia<[], Record<string, { elo: Elo }>>(
    'GET /riot/elos',
    {},
    { forma: campo('elos', mapaOuVazio(v.object({ elo }))) },
  ),
  lolPerfil: texto<[], PerfilDeCarreiraLol>('GET /lol/perfil', 'Não consegui montar o seu perfil agora.', {
    fresco: true,
    espera: 25_000,
    forma: perfilDeCarreiraLol,
  }),
  lolDados: macia<[], Tabela | null>('GET /lol/dados', null, { forma: tabela }),
  lolBuild: macia<[{ campeao: number | string; rota: string; contra?: number | string }], Build | null | undefined>(
    ['GET', ({ campeao, rota, contra }) => consulta('/lol/build', { campeao, rota, contra })],
    null,
    { forma: campo('build', talvez(build)) },
  ),
  lolRotas: macia<[ids: (number | string)[]], ChancesDeRota>(
    ['GET', (ids) => `/lol/rotas?ids=${ids.join()}`],
    {},
    { forma: campo('rotas', chancesDeRota) },
  ),
  riotTime: macia<[puuids: string[]], EloDoColega[]>('POST /riot/time', SEM_ELOS, {
    corpo: (puuids) => ({ puuids }),
    forma: campo('time', listaOuVazia(eloDoColega)),
  }),
  lolForma: macia<[jogadores: { puuid: string; championId: number | null }[]], Record<string, Forma>>(
    'POST /lol/forma',
    SEM_FORMAS,
    { corpo: (jogadores) => ({ jogadores }), forma: campo('forma', mapaOuVazio(forma)) },
  ),
  lolAnaliseGuardada: macia<[id: string], Analise | null>(['GET', (id) => rota`/lol/analise/${id}`], null, {
    forma: campo('analise', ouNulo(analise)),
  }),
  lolHistorico: macia<[], RespostaDoHistorico | null>('GET /lol/historico', null, { forma: respostaDoHistorico }),
  lolGrupo: macia<[], GrupoLol | null>('GET /lol/grupo', null, { forma: campo('grupo', ouNulo(grupoLol)) }),
  /** The players of the running match, once it has begun. */
  riotPartida: porStatus<[], RespostaDaPartida>(
    'GET /riot/partida',
    (status) => ({ partida: null, erro: status ? (status === 429 ? 'limite' : 'servidor') : 'rede' }),
    { forma: respostaDaPartida },
  ),
  /** The analysis of a finished match, the last one without an id. */
  lolAnalisar: porStatus<[gameId?: number | string | null], RespostaDaAnalise>(
    'POST /lol/analise',
    (status) => ({ status: status === 429 ? 'limite' : 'erro' }),
    { corpo: (gameId = null) => ({ gameId }), forma: respostaDaAnalise },
  ),
  /** Personal goals; without a champion and lane the service takes the most played one. */
  lolMetas: porStatus<[escolha?: { campeaoId?: number | string; rota?: string }], RespostaDasMetas>(
    [
      'GET',
      ({ campeaoId, rota } = {}) => consulta('/lol/metas', campeaoId && rota ? { campeao: campeaoId, rota } : {}),
    ],
    (status = 0) => ({ erro: { 429: 'limite', 404: 'indisponivel' }[status] ?? 'falha' }),
    { forma: respostaDasMetas },
  ),

  cs2Perfil: texto<[], PerfilLeetify>('GET /cs2/perfil', 'Não consegui falar com a Leetify agora.', {
    fresco: true,
    espera: 20_000,
    forma: perfilLeetify,
  }),
  cs2Partida: texto<[id: string], { partida: PartidaLeetify | null }>(
    ['GET', (id) => rota`/cs2/partida/${id}`],
    'Não consegui carregar essa partida.',
    { fresco: true, espera: 20_000, forma: v.object({ partida: ouNulo(partidaLeetify) }) },
  ),
}
