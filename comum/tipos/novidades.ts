import * as v from 'valibot'
import { cheio, listaDe, ouNulo, palavra, sim, texto } from '../limpeza.ts'

export const nota = v.object({
  version: cheio,
  /** Year-month-day. */
  released_on: palavra,
  /** This and the items' texts are one line each, with inline markup. */
  summary: palavra,
  items: v.fallback(listaDe(v.object({ tipo: cheio, texto: cheio })), []),
  /** Only in the staff's list: "rascunho" until it is published. */
  status: texto,
})
/** What changed in one version of the app. */
export type Nota = v.InferOutput<typeof nota>

export const novidades = v.object({
  /** The newest first. */
  notas: listaDe(nota),
  /** The version that the account last saw. */
  ultimaVista: ouNulo(cheio),
  /** Where links in the notes may lead. */
  hosts: v.fallback(listaDe(cheio), []),
  /** The account may publish notes. */
  equipe: sim,
  etag: ouNulo(cheio),
})
export type Novidades = v.InferOutput<typeof novidades>
