/*
 * Reads tournaments, teams and matches from the database and shapes them for the member who asks.
 * `visitar` checks membership and gathers what the caller may do, `mostrar` turns that into the
 * answer, and `agir` wraps a change between a visit and a fresh answer. Captains, ratings and
 * standings are worked out on each read and not stored, so they follow the rows.
 */
import type { Context } from 'hono'
import { NOME_DO_TIER, TIERS_VALORANT } from '#comum/ranques.ts'
import type { Nomeado } from '#comum/tipos/eventos.ts'
import {
  FORMATOS,
  type FormaDeTorneio,
  inscrevendo,
  type PartidaDeTorneio,
  type Time,
  type Torneio,
} from '#comum/tipos/torneios.ts'
import type { RegistrosDeJogo } from '../jogos/registros.ts'
import type { Pecas } from '../pecas.ts'
import { Recusa } from '../recusa.ts'
import { classificar } from './chave.ts'

/**
 * `canalVoz` is left out because the tournament's row doesn't keep it; creation gives it to the
 * calendar event.
 */
export interface TorneioGuardado extends Omit<FormaDeTorneio, 'canalVoz'> {
  id: string
  servidor: string
  organizador: string
  evento: string
  estado: string
  /** The champion's name. */
  campeao: string
}

export interface Confronto extends Omit<PartidaDeTorneio, 'reportadoPor'> {
  /** In its round, from 0. */
  posicao: number
  /**
   * The account's id as stored; `mostrar` adds the name before it goes out.
   */
  reportadoPor: string | null
}

/** A tournament as one member meets it. */
export interface Visita {
  conta: string
  torneio: TorneioGuardado
  times: Time[]
  organizo: boolean
  meuTime: Time | undefined
  /** The team that the member captains. */
  comando: Time | undefined
}

const PONTOS_POR_TIER = 400
/**
 * Puts tier and points on one scale: step 3 with 50 points is 3 * 400 + 50 = 1250. A tier that
 * isn't found has step -1 and gives no rating, whereas step 0 is a real one.
 */
const doTier = (degrau: number, pontos = 0) => (degrau < 0 ? undefined : degrau * PONTOS_POR_TIER + pontos)

/** One number for a player's rank in each game that has ranks. */
const RATINGS: Record<string, (registros: RegistrosDeJogo) => number | undefined> = {
  cs2: ({ rating }) => rating,
  lol: ({ elo }) => doTier([...NOME_DO_TIER.keys()].indexOf(elo?.soloq?.tier ?? ''), elo?.soloq?.pontos),
  valorant: ({ valorant }) => doTier(TIERS_VALORANT.findIndex(({ id }) => id === valorant?.tier)),
}

export function exigirInscricoes(torneio: TorneioGuardado): void {
  if (!inscrevendo(torneio)) throw new Recusa(409, 'As inscrições deste campeonato já fecharam.')
}

/** Stored tournaments, and the form in which each member gets them. */
export function criarRegistros({ banco, sessoes, direitos, fluxos, membros, pessoas, jogos }: Pecas) {
  const avisar = (servidor: string) => fluxos.avisar('canais', membros.de(servidor), { t: 'torneios:changed' })

  // Averages only the players who have a rating: 1200, none and 1301 give 1251. With no rated
  // player, or a game without ranks, the result is null and not 0.
  function eloMedio(jogo: string, jogadores: readonly Nomeado[]): number | null {
    const elos = jogadores.flatMap(({ id }) => RATINGS[jogo]?.(jogos.ler(id)) ?? [])
    return elos.length ? Math.round(elos.reduce((soma, elo) => soma + elo) / elos.length) : null
  }

  /** By seed, then in the order they signed up. */
  function timesDe({ id, jogo }: TorneioGuardado): Time[] {
    // The order matters beyond display: the first player of each team becomes its captain below.
    const inscritos = banco.todos<Nomeado & { time: string }>(
      'SELECT id, exibicao AS nome, time FROM jogadorInscrito JOIN pessoa ON id = conta WHERE torneio = ? ORDER BY ordem',
      id,
    )
    // Before the draw all seeds are null, so `rowid` decides, and the draw relies on that order to
    // part equal ratings.
    return banco
      .todos<Nomeado & { checkin: number; semente: number | null }>(
        'SELECT id, nome, checkin, semente FROM timeInscrito WHERE torneio = ? ORDER BY semente NULLS LAST, rowid',
        id,
      )
      .map((linha) => {
        const jogadores = inscritos.filter(({ time }) => time === linha.id).map(({ id, nome }) => ({ id, nome }))
        // Being captain is only a matter of order, so when the first player leaves, the next one
        // takes over without an update.
        const [capitao = null] = jogadores
        return { ...linha, checkin: Boolean(linha.checkin), elo: eloMedio(jogo, jogadores), capitao, jogadores }
      })
  }

  // `mostrar` takes the number of rounds from the last row, so the sort by round must stay.
  const confrontosDe = ({ id }: TorneioGuardado) =>
    banco.todos<Confronto>(
      `SELECT id, rodada, posicao, a, b, estado, placarA, placarB, vencedor, reportadoPor, conferida
       FROM confronto WHERE torneio = ? ORDER BY rodada, posicao`,
      id,
    )

  // Teams left out of the draw have no seed and don't appear. The others arrive in seed order,
  // which settles a tie in both points and balance.
  const tabelaDe = (times: readonly Time[], partidas: readonly Confronto[]) =>
    classificar(
      times.filter(({ semente }) => semente),
      partidas,
    )

  function visitar(c: Context, id = c.req.param('t') ?? ''): Visita {
    const { conta } = sessoes.quem(c)
    const servidor = direitos.membro(conta, c.req.param('id') ?? '')
    // The server is part of the search, so a tournament's id works only under the server whose
    // membership was just checked.
    const torneio = banco.um<TorneioGuardado>('SELECT * FROM torneio WHERE servidor = ? AND id = ?', servidor.id, id)
    if (!torneio) throw new Recusa(404, 'Este campeonato não existe mais.')
    const times = timesDe(torneio)
    return {
      conta: conta.id,
      torneio,
      times,
      organizo: torneio.organizador === conta.id || direitos.administra(conta, servidor),
      meuTime: times.find(({ jogadores }) => jogadores.some((jogador) => jogador.id === conta.id)),
      comando: times.find(({ capitao }) => capitao?.id === conta.id),
    }
  }

  function mostrar({ torneio, times, organizo, meuTime, comando }: Visita): Torneio {
    // Takes the internal ids out of `dados`, which is spread into the answer, and the stored
    // champion's name, which goes out as an object or null.
    const { servidor, organizador, evento, campeao, ...dados } = torneio
    const partidas = confrontosDe(torneio)
    return {
      ...dados,
      formatoNome: FORMATOS[torneio.formato],
      campeao: campeao ? { nome: campeao } : null,
      organizo,
      meuTime: meuTime?.id ?? null,
      souCapitao: Boolean(comando),
      rodadas: partidas.at(-1)?.rodada ?? 0,
      times,
      partidas: partidas.map(({ posicao, reportadoPor: id, ...partida }) => ({
        ...partida,
        reportadoPor: id ? { id, nome: pessoas.nome(id) } : null,
      })),
      classificacao: torneio.formato === 'pontos' ? tabelaDe(times, partidas) : [],
    }
  }

  const responder = (c: Context, id?: string) => c.json({ torneio: mostrar(visitar(c, id)) })

  return {
    avisar,
    confrontosDe,
    tabelaDe,
    responder,
    /** Changes the request's tournament all at once or not at all, tells the server, and answers it as it then is. */
    agir(c: Context, acao: (visita: Visita) => void) {
      // The visit shows the state before the change; an action that needs what it has just written
      // must read it again.
      const visita = visitar(c)
      banco.juntos(() => acao(visita))
      // A refusal thrown by `acao` never gets here, so the server hears only of changes that were
      // kept.
      avisar(visita.torneio.servidor)
      return responder(c)
    },
  }
}

export type Registros = ReturnType<typeof criarRegistros>
