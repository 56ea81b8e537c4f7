import type { Cargo } from '#comum/tipos/servidores.ts'
import type { Membro } from './membros.ts'

export interface Grupo {
  id: string
  titulo: string
  membros: Membro[]
}

/** Everybody once, under the first of the server's roles that they hold; those without any come last. */
export function gruposOnline(online: readonly Membro[], cargos: readonly Cargo[] = []): Grupo[] {
  const porCargo: Grupo[] = cargos.map(({ id, name }) => ({ id, titulo: name, membros: [] }))
  const semCargo: Grupo = { id: 'online', titulo: 'Online', membros: [] }
  const lugarDe = new Map(cargos.map(({ id }, lugar) => [id, lugar]))
  for (const membro of online) {
    let lugar = cargos.length
    for (const { id } of membro.roles ?? []) lugar = Math.min(lugar, lugarDe.get(id) ?? lugar)
    const { membros } = porCargo[lugar] ?? semCargo
    membros.push(membro)
  }
  return [...porCargo, semCargo].filter(({ membros }) => membros.length)
}
