/*
 * Builds what the app shows of achievements out of what progresso.ts measures and the database
 * keeps. A call to colecao measures the account first, which may add unlocks, then joins to each
 * card its progress and how many accounts hold it. estante works from stored unlocks alone,
 * without measuring, so it shows what was unlocked at the last check. A choice of highlights is
 * kept as a JSON list in destaque, and an account without one gets its cards picked for it.
 */
import { casaDoLol } from '#comum/ranques.ts'
import { type Colecao, type Conquista, MAX_DESTAQUES, RARIDADES } from '#comum/tipos/conquistas.ts'
import type { Banco } from '../banco.ts'
import type { Jogos } from '../jogos/registros.ts'
import { Recusa } from '../recusa.ts'
import { CATALOGO, type Definicao } from './catalogo.ts'
import { criarProgresso } from './progresso.ts'
import type { Medido } from './requisitos.ts'

type Ficha = Definicao['ficha']

/**
 * Rarity decides first and tier breaks ties, so lol_5, a mitico, comes before lol_6, a lendario,
 * though its tier is lower. estante filters this list and relies on its order.
 */
const DA_MAIOR = CATALOGO.map(({ ficha }) => ficha).toSorted(
  (a, b) => RARIDADES.indexOf(b.raridade) - RARIDADES.indexOf(a.raridade) || b.tier - a.tier,
)

/** All that is told of a secret achievement until it is unlocked. */
const mascarada = ({ id, jogo, tier, raridade }: Ficha): Conquista => ({
  id,
  jogo,
  tier,
  raridade,
  nome: 'Conquista secreta',
  descricao: 'Só quem chega lá fica sabendo.',
  secreta: true,
  progresso: { pct: 0, partes: [] },
})

function comProgresso(ficha: Ficha, medidos: Medido[], em: number | undefined): Conquista {
  if (ficha.secreta && !em) return mascarada(ficha)
  // The plain mean of the parts: 50 of 100 hours and a rating already reached give (0.5 + 1) / 2 =
  // 0.75. An empty list would give NaN, so a catalogue row needs at least one requirement.
  const pct = em ? 1 : medidos.reduce((soma, { feito }) => soma + feito, 0) / medidos.length
  // An unlocked card shows its parts as met even after the rank is lost; atual still tells the
  // present value.
  const partes = medidos.map(({ feito: _, ...parte }) => ({ ...parte, ok: parte.ok || Boolean(em) }))
  return { ...ficha, em, progresso: { pct, partes } }
}

/** Achievements as their owner and others see them. */
export function criarConquistas(banco: Banco, jogos: Jogos) {
  const { desbloqueios, conferir, novas, ...progresso } = criarProgresso(banco, jogos)

  /** How many hold each achievement at this moment. */
  function contar() {
    const contas = banco.um<{ n: number }>('SELECT count(*) AS n FROM conta')?.n ?? 1
    const linhas = banco.todos<{ id: string; n: number }>(
      'SELECT conquista AS id, count(*) AS n FROM desbloqueio GROUP BY 1',
    )
    const donos = new Map(linhas.map(({ id, n }) => [id, n]))
    // Both queries have run by now, so looking up the whole catalogue costs no more of them. With
    // 3 holders among 12 accounts, porcento is 25.
    return (id: string) => {
      const quantos = donos.get(id) ?? 0
      return { quantos, porcento: (100 * quantos) / contas }
    }
  }

  const escolhidas = (conta: string): string[] =>
    JSON.parse(banco.um<{ ids: string }>('SELECT ids FROM destaque WHERE conta = ?', conta)?.ids ?? '[]')

  /** What an account holds, the ids that it chose, and what its card shows: until it chooses, the greatest of each game. */
  function estante(conta: string) {
    const feitas = new Map(desbloqueios(conta).map(({ conquista, em }) => [conquista, em]))
    const minhas = DA_MAIOR.filter(({ id }) => feitas.has(id)).map(
      (ficha): Conquista => ({ ...ficha, desbloqueada: true, em: feitas.get(ficha.id) }),
    )
    const ids = feitas.size ? escolhidas(conta) : []
    // Chosen cards keep the order of the choice. Otherwise find returns the first card of a game,
    // which is its greatest because minhas is sorted.
    const fichas = ids.length
      ? ids.flatMap((escolhida) => minhas.filter(({ id }) => id === escolhida))
      : minhas.filter((ficha) => ficha === minhas.find(({ jogo }) => jogo === ficha.jogo))
    return { minhas, destaques: ids, vitrine: fichas.slice(0, MAX_DESTAQUES) }
  }
  const destaques = (conta: string) => estante(conta).vitrine

  return {
    ...progresso,
    contar,
    estante,
    destaques,
    colecao(conta: string): Required<Colecao> {
      // Must come first: it stores new unlocks, which the holder counts, highlights and unseen
      // list below then read.
      const { fatos, medidas } = conferir(conta)
      const { horas, rating, elo, gc, faceit } = fatos
      const donos = contar()
      return {
        conquistas: medidas.map(({ ficha, partes, em }) => ({
          ...comProgresso(ficha, partes, em),
          ...donos(ficha.id),
          desbloqueada: Boolean(em),
        })),
        destaques: destaques(conta).map(({ id }) => id),
        automatico: !escolhidas(conta).length,
        novas: novas(conta),
        horas,
        elo: {
          cs2: rating ? { valor: rating } : undefined,
          lol: elo?.soloq ? { nome: casaDoLol(elo.soloq) } : undefined,
          gc: gc && { nivel: gc.nivel },
          faceit: faceit && { elo: faceit.elo },
        },
      }
    },
    /** An empty list leaves the choice to the service again. */
    destacar(conta: string, ids: readonly string[]): void {
      const feitas = new Set(desbloqueios(conta).map(({ conquista }) => conquista))
      // An empty list passes this check, as every is true of nothing. Repeated ids are dropped on
      // saving, and the first place of each is kept.
      if (!ids.every((id) => feitas.has(id))) throw new Recusa(403, 'Só dá para destacar uma conquista que você tem.')
      banco.fazer('INSERT OR REPLACE INTO destaque VALUES (?, ?)', conta, JSON.stringify([...new Set(ids)]))
    },
  }
}

export type Conquistas = ReturnType<typeof criarConquistas>
