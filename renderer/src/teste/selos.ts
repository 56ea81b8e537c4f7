import { vi } from 'vitest'
import type { Colecao } from '#comum/tipos/conquistas.ts'
import type { EscolhaDeSelos } from '#comum/tipos/selos.ts'

const conquistas = ['A', 'B', 'C', 'D'].map((id) => ({
  id,
  nome: `Conquista ${id}`,
  jogo: 'cs2',
  raridade: 'raro',
  desbloqueada: true,
}))

/** A service where the user holds four achievements, A to D, and a Premier rating. By itself it features D. */
export function servicoDeSelos(opcoes: object = {}) {
  const guardado = {
    escolha: { conquista: null, lol: false, rating: false, faceit: false, gc: false } satisfies EscolhaDeSelos,
    destaques: [] as string[],
  }
  const vitrine = () =>
    conquistas.filter(({ id }) => (guardado.destaques.length ? guardado.destaques.includes(id) : id === 'D'))
  const api = {
    conquistas: vi.fn(
      async (): Promise<Colecao> => ({
        conquistas,
        destaques: vitrine().map(({ id }) => id),
        automatico: !guardado.destaques.length,
      }),
    ),
    selos: vi.fn(async () => ({
      ...guardado,
      opcoes: { conquistas, rating: 14_320, ...opcoes },
      selos: [],
      vitrine: vitrine(),
    })),
    salvarSelos: vi.fn(async (escolha: object) => ({ escolha: Object.assign(guardado, { escolha }).escolha })),
    conquistasDestaque: vi.fn(async (destaques: string[]) => Object.assign(guardado, { destaques }).destaques),
  }
  return { api, guardado }
}
