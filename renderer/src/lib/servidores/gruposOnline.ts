import type { Cargo } from '../../../../comum/tipos/servidores.ts'
import type { Membro } from '../presenca/membros.ts'

export interface Grupo {
  id: string
  titulo: string
  membros: Membro[]
}

/** Everybody once, under the first of the server's roles that they hold; those without any come last. */
export function gruposOnline(online: readonly Membro[], cargos: readonly Cargo[] = []): Grupo[] {
  const porCargo: Grupo[] = cargos.map(({ id, name }) => ({ id, titulo: name, membros: [] }))
  const semCargo: Grupo = { id: 'online', titulo: 'Online', membros: [] }
  for (const membro of online) {
    const { roles } = membro
    const grupo = roles?.length ? porCargo.find(({ id }) => roles.some((cargo) => cargo.id === id)) : undefined
    const { membros } = grupo ?? semCargo
    membros.push(membro)
  }
  return [...porCargo, semCargo].filter(({ membros }) => membros.length)
}
