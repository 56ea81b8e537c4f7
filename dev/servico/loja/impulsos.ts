/*
 * Tells which boosts an account has now, what level they give a server, and puts a free one on a
 * server. Bought boosts are rows with an end; those of a plan are a mere number until placed, when
 * they get a row without one. Totals and levels both go through `daConta`, so a lapsed boost
 * leaves both without its row being deleted.
 */
import type { Pecas } from '../pecas.ts'
import { Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'

/** The boosts that come with a plan, for who pays it. */
const INCLUSOS: Record<string, number> = { 'murel-pro': 2, 'zelvo-pro': 10 }

const SEM_NIVEL = { nivel: 0, desde: 0, limiteAnexoMb: 50, limiteSoundboard: 30 }
/**
 * Must stay in rising order of `desde`, since the searches in `nivel` depend on it.
 */
const NIVEIS = [
  { nivel: 1, desde: 2, limiteAnexoMb: 50, limiteSoundboard: 60 },
  { nivel: 2, desde: 5, limiteAnexoMb: 150, limiteSoundboard: 150 },
  { nivel: 3, desde: 10, limiteAnexoMb: 150, limiteSoundboard: 150 },
]

interface Impulso {
  id: number | null
  servidor: string | null
}

/** Boosts, and the level that they give a server. */
export function criarImpulsos({ banco, planos }: Pecas) {
  /** All that count now. Those of a lapsed plan keep their servers, and count again when it is renewed. */
  function daConta(conta: string): Impulso[] {
    const inclusos = INCLUSOS[planos.proprios(conta)[0]?.plano ?? ''] ?? 0
    const postos = banco.todos<Impulso>(
      'SELECT id, servidor FROM impulso WHERE conta = ? AND ate IS NULL ORDER BY id',
      conta,
    )
    // Each included boost takes a placed row, in order of id, or else a blank. With 2 included and
    // 1 placed, there is one row and one blank; with 10 placed and 2 included, the first two
    // count.
    return [
      ...banco.todos<Impulso>('SELECT id, servidor FROM impulso WHERE conta = ? AND ate > ?', conta, relogio.agora()),
      ...Array.from({ length: inclusos }, (_, i) => postos[i] ?? { id: null, servidor: null }),
    ]
  }

  return {
    contar(conta: string) {
      const todos = daConta(conta)
      return { total: todos.length, livres: todos.filter(({ servidor }) => !servidor).length }
    },
    nivel(servidor: string) {
      // Rows alone can't be counted, as some may have lapsed: they name the accounts, and
      // `daConta` says which boosts still hold.
      const impulsos = banco
        .todos<{ conta: string }>('SELECT DISTINCT conta FROM impulso WHERE servidor = ?', servidor)
        .flatMap(({ conta }) => daConta(conta))
        .filter((impulso) => impulso.servidor === servidor).length
      // With 4 boosts the level is 1 and 1 is missing for level 2; from 10 on there is no next
      // level and `faltam` is 0.
      const { desde: _, ...atual } = NIVEIS.findLast(({ desde }) => desde <= impulsos) ?? SEM_NIVEL
      const proximo = NIVEIS.find(({ desde }) => desde > impulsos)
      return { ...atual, impulsos, proximoNivel: proximo?.nivel, faltam: proximo ? proximo.desde - impulsos : 0 }
    },
    alocar(conta: string, servidor: string): void {
      const livre = daConta(conta).find((impulso) => !impulso.servidor)
      if (!livre) throw new Recusa(409, 'Você não tem Impulso livre.')
      // A blank has a null id and becomes a new row; a row that exists without a server is updated
      // instead. `ate` is left out, which marks the boost as a plan's.
      banco.fazer(
        'INSERT INTO impulso (id, conta, servidor) VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET servidor = excluded.servidor',
        livre.id,
        conta,
        servidor,
      )
    },
  }
}
