import type { PresenceUser } from '../../../comum/tipos/pessoa.ts'
import type { Conquistas } from '../conquistas/colecao.ts'
import { type Jogos, jogosNaPresenca, selosDeRanque } from '../jogos/registros.ts'
import type { Planos } from './planos.ts'

/** The first highlight of these rarities also becomes a badge, which member lists show. */
const VIRAM_SELO = new Set(['lendario', 'mitico', 'beyond', 'unbound'])

/** What the service itself adds to people's profiles. It is opened once for each list, which shares its counts. */
export function criarVitrine(jogos: Jogos, planos: Planos, conquistas: Conquistas) {
  return function abrirVitrine() {
    const donos = conquistas.contar()
    return (conta: string): Partial<PresenceUser> => {
      const registros = jogos.ler(conta)
      const tags = conquistas.destaques(conta).map((tag) => ({ ...tag, ...donos(tag.id) }))
      const [rara] = tags.filter(({ raridade }) => VIRAM_SELO.has(raridade))
      const selos = selosDeRanque(registros)
      if (rara) selos.unshift({ tipo: 'conquista', id: rara.id, nome: rara.nome, raridade: rara.raridade })
      return {
        ...jogosNaPresenca(registros),
        plano: planos.de(conta),
        tags,
        selos,
      }
    }
  }
}

export type AbrirVitrine = ReturnType<typeof criarVitrine>
