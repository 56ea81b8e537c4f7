import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import type { Conquistas } from '../conquistas/colecao.ts'
import { type Jogos, jogosNaPresenca } from '../jogos/registros.ts'
import type { Planos } from '../loja/planos.ts'
import type { Selos } from '../selos/escolhas.ts'

/** What the service itself adds to people's profiles. It is opened once for each list, which shares its counts. */
export function criarVitrine(jogos: Jogos, planos: Planos, conquistas: Conquistas, escolhas: Selos) {
  return function abrirVitrine() {
    const donos = conquistas.contar()
    return (conta: string): Partial<PresenceUser> => {
      const registros = jogos.ler(conta)
      const { selos, vitrine } = escolhas.ler(conta, registros)
      return {
        ...jogosNaPresenca(registros),
        plano: planos.de(conta),
        tags: vitrine.map((tag) => ({ ...tag, ...donos(tag.id) })),
        selos,
      }
    }
  }
}

export type AbrirVitrine = ReturnType<typeof criarVitrine>
