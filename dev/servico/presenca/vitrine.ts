import type { PresenceUser, SeloDePerfil } from '../../../comum/tipos/pessoa.ts'
import type { Conquistas } from '../conquistas/colecao.ts'
import { type Jogos, jogosNaPresenca, selosDeRanque } from '../jogos/registros.ts'
import type { Planos } from './planos.ts'

/** What the service itself adds to people's profiles. It is opened once for each list, which shares its counts. */
export function criarVitrine(jogos: Jogos, planos: Planos, conquistas: Conquistas) {
  return function abrirVitrine() {
    const donos = conquistas.contar()
    return (conta: string): Partial<PresenceUser> => {
      const registros = jogos.ler(conta)
      const tags = conquistas.destaques(conta).map((tag) => ({ ...tag, ...donos(tag.id) }))
      const primeira = tags
        .slice(0, 1)
        .map(({ id, nome, raridade }): SeloDePerfil => ({ tipo: 'conquista', id, nome, raridade }))
      return {
        ...jogosNaPresenca(registros),
        plano: planos.de(conta),
        tags,
        selos: [...primeira, ...selosDeRanque(registros)],
      }
    }
  }
}

export type AbrirVitrine = ReturnType<typeof criarVitrine>
