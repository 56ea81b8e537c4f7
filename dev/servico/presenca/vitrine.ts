import type { PresenceUser } from '../../../comum/tipos/pessoa.ts'
import { type Jogos, jogosNaPresenca, selosDeRanque } from '../jogos/registros.ts'
import type { Planos } from './planos.ts'

/** What the service itself adds to people's profiles. Open one for each list. */
export const criarVitrine =
  (jogos: Jogos, planos: Planos) =>
  () =>
  (conta: string): Partial<PresenceUser> => {
    const registros = jogos.ler(conta)
    return { ...jogosNaPresenca(registros), plano: planos.de(conta), selos: selosDeRanque(registros) }
  }

export type AbrirVitrine = ReturnType<typeof criarVitrine>
