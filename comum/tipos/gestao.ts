// What those who run a server see of it: roles, bans and its verification.
import * as v from 'valibot'
import {
  cheio,
  cru,
  escritoAte,
  listaDe,
  listaOuVazia,
  MAIS_PESSOAS,
  mapaOuVazio,
  marca,
  momento,
  nome,
  nomeCheio,
  palavra,
  sim,
  talvez,
  talvezNulo,
} from '../limpeza.ts'
import { MAIOR_MOTIVO } from './denuncias.ts'
import { cargo } from './servidores.ts'

/** Of a server, a channel or a role, in UTF-16 units. */
export const MAIOR_NOME = 48

// Both lists are sent back whole: what this version doesn't know stays in them, and who has none can't be edited.
export const cargoCompleto = v.object({ ...cargo.entries, permissions: listaDe(cheio) })
export type CargoCompleto = v.InferOutput<typeof cargoCompleto>
export type FormaDeCargo = Omit<CargoCompleto, 'id'>

const membroComCargos = v.object({
  id: cheio,
  name: nome,
  /** Holds every permission, whatever their roles. */
  admin: sim,
  /** Role ids. */
  roles: listaDe(cheio),
})
export type MembroComCargos = v.InferOutput<typeof membroComCargos>

export const cargosDoServidor = v.object({
  roles: listaDe(cargoCompleto),
  members: listaDe(membroComCargos, MAIS_PESSOAS),
  /** What a role may allow, in the service's words and order. */
  permissions: mapaOuVazio(cheio),
})
export type CargosDoServidor = v.InferOutput<typeof cargosDoServidor>

export const ban = v.object({
  conta: cheio,
  /** The shown names of who is banned and of who did it. */
  quem: v.fallback(nomeCheio, 'Alguém'),
  por: v.fallback(nomeCheio, 'alguém'),
  em: talvez(momento),
  motivo: talvezNulo(escritoAte(MAIOR_MOTIVO)),
})
export type Ban = v.InferOutput<typeof ban>

const criterio = v.object({
  id: cheio,
  texto: palavra,
  ok: sim,
  /** The others only weigh in the review. */
  obrigatorio: sim,
})
export type Criterio = v.InferOutput<typeof criterio>

export const verificacao = v.object({
  /** "verificado", "revogado", or anything else for a server that is not verified. */
  estado: cru,
  criterios: listaOuVazia(criterio),
  /** A request waits for the staff. */
  pedido: marca,
  ultimaDecisao: talvez(v.object({ estado: palavra, motivo: palavra })),
})
export type Verificacao = v.InferOutput<typeof verificacao>
