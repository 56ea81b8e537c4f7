/*
 * Works out which badges an account may show, which it has chosen, and the list that follows from
 * the two. Reading gathers the options from the game record and the achievements shelf, takes the
 * stored choice or a default, and hands choice and options to selosDaEscolha. Writing goes through
 * the same reading first, so that a new choice is checked against the current options and the
 * previous choice before it replaces the row.
 */
import {
  type EscolhaDeSelos,
  type EstadoDosSelos,
  type OpcoesDeSelos,
  ranksDasOpcoes,
  selosDaEscolha,
} from '#comum/tipos/selos.ts'
import type { Banco } from '../banco.ts'
import type { Conquistas } from '../conquistas/colecao.ts'
import type { Jogos } from '../jogos/registros.ts'
import { Recusa } from '../recusa.ts'

const RANKS = ['lol', 'rating', 'faceit', 'gc'] as const
const RARAS = new Set(['lendario', 'mitico', 'beyond', 'unbound'])

/** Until somebody chooses: every rank that they have, and their first rare highlight. */
function escolhaPadrao(opcoes: OpcoesDeSelos, vitrine: EstadoDosSelos['vitrine']): EscolhaDeSelos {
  const tem = new Set(ranksDasOpcoes(opcoes).map(({ tipo }) => tipo))
  return {
    conquista: vitrine.find(({ raridade }) => RARAS.has(raridade))?.id ?? null,
    lol: tem.has('lol'),
    rating: tem.has('rating'),
    faceit: tem.has('faceit'),
    gc: tem.has('gc'),
  }
}

/** What each account may show on its card, and what it does show. */
export function criarSelos(banco: Banco, jogos: Jogos, conquistas: Conquistas) {
  // The game record is read only when the caller passes none.
  function ler(conta: string, { rating, faceit, gc, elo } = jogos.ler(conta)): EstadoDosSelos {
    const { minhas, destaques, vitrine } = conquistas.estante(conta)
    // Solo queue wins over flex; with neither, lol stays undefined.
    const fila = elo?.soloq ?? elo?.flex
    const opcoes: OpcoesDeSelos = {
      conquistas: minhas,
      rating,
      faceit: faceit && { nivel: faceit.nivel, elo: faceit.elo },
      gc: gc && { nivel: gc.nivel, apelido: gc.apelido },
      lol: fila
        ? { tier: fila.tier, divisao: fila.divisao, pontos: fila.pontos, fila: elo?.soloq ? 'soloq' : 'flex' }
        : undefined,
    }
    // The default is not saved, so until the first choice it follows whatever the account gains or
    // loses.
    const guardada = banco.um<{ dados: string }>('SELECT dados FROM escolhaDeSelos WHERE conta = ?', conta)
    const escolha: EscolhaDeSelos = guardada ? JSON.parse(guardada.dados) : escolhaPadrao(opcoes, vitrine)
    return { escolha, opcoes, selos: selosDaEscolha(escolha, opcoes), destaques, vitrine }
  }

  return {
    ler,
    escolher(conta: string, nova: EscolhaDeSelos): void {
      const { escolha, opcoes } = ler(conta)
      if (nova.conquista && !opcoes.conquistas.some(({ id }) => id === nova.conquista))
        throw new Recusa(403, 'Só dá para mostrar uma conquista que você tem.')
      // Only a switch going from off to on needs the rank: lol from false to true without a queue
      // is refused.
      const tem = new Set(ranksDasOpcoes(opcoes).map(({ tipo }) => tipo))
      // A switch may stay on after its account was unlinked; it shows nothing meanwhile.
      if (RANKS.some((rank) => nova[rank] && !escolha[rank] && !tem.has(rank)))
        throw new Recusa(403, 'Só dá para mostrar um rank que você tem.')
      banco.fazer('INSERT OR REPLACE INTO escolhaDeSelos VALUES (?, ?)', conta, JSON.stringify(nova))
    },
  }
}

export type Selos = ReturnType<typeof criarSelos>
