import { JOGOS_SQUAD } from '#comum/squad.ts'
import type { Membro } from '../../presenca/membros.ts'

/** In the board's order. */
const SIGLA = new Map([
  ['robrun', 'RR'],
  ['fortnite', 'FN'],
  ['roblox', 'RB'],
  ['cod', 'CoD'],
  ['bf6', 'BF'],
  ['pubg', 'PG'],
  ['cs2', 'CS'],
  ['valorant', 'VL'],
  ['lol', 'LoL'],
])
const ORDEM = [...SIGLA.keys()]

const lugarDe = (id: string) => (SIGLA.has(id) ? ORDEM.indexOf(id) : ORDEM.length)

/** Who looks for a squad, and who plays what. Somebody may be in both. */
export function quadroDe(membros: readonly Membro[], agora: number) {
  const presentes = membros.filter(({ online, bot }) => online && !bot)
  const jogando = presentes.filter(({ jogoId, atividade }) => jogoId || atividade)
  const grupos = Array.from(
    Map.groupBy(jogando, ({ jogoId }) => jogoId || 'outro'),
    ([id, pessoas]) => ({ id, nome: JOGOS_SQUAD.get(id) ?? 'Outros jogos', sigla: SIGLA.get(id) ?? '•', pessoas }),
  )
  return {
    procurando: presentes.filter(({ squad }) => squad?.jogo && squad.ate > agora),
    jogando: jogando.length,
    grupos: grupos.sort((a, b) => lugarDe(a.id) - lugarDe(b.id)),
  }
}
