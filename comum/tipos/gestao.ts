// What those who run a server see of it: roles, bans and its verification.
import type { Cargo, Permissao } from './servidores.ts'

/** Of a server, a channel or a role, in UTF-16 units. */
export const MAIOR_NOME = 48
export const MAIOR_APRESENTACAO = 300

export interface FormaDeCargo extends Omit<Cargo, 'id'> {
  permissions: Permissao[]
}

export interface CargoCompleto extends Cargo, FormaDeCargo {}

export interface MembroComCargos {
  id: string
  name: string
  /** Holds every permission, whatever their roles. */
  admin: boolean
  /** Role ids. */
  roles: string[]
}

export interface CargosDoServidor {
  roles: CargoCompleto[]
  members: MembroComCargos[]
  /** What a role may allow, in the service's words and order. */
  permissions: Partial<Record<Permissao, string>>
}

export interface Ban {
  conta: string
  /** The shown names of who is banned and of who did it. */
  quem: string
  por: string
  em: number
  motivo?: string | null
}

export interface Criterio {
  id: string
  texto: string
  ok: boolean
  /** The others only weigh in the review. */
  obrigatorio: boolean
}

export interface Verificacao {
  /** "verificado", "revogado", or anything else for a server that is not verified. */
  estado: string
  criterios: Criterio[]
  /** A request waits for the staff. */
  pedido?: boolean
  ultimaDecisao?: { estado: string; motivo: string }
}
