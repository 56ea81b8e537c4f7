import * as v from 'valibot'
import { cheio, contagem, cru, listaDe, nome, numero, ouNulo, palavra, sim, talvez, texto } from '../limpeza.ts'

/** In characters, and in rows for the two lists. */
export const LIMITES = { nome: 24, boasVindas: 300, gatilho: 32, resposta: 500, aviso: 200, respostas: 30, avisos: 8 }

/** The pet as a server's member list tells of it. */
export const resumoDoMascote = v.object({
  id: cheio,
  nome,
  gato: palavra,
  fase: texto,
  cor: talvez(v.pipe(v.string(), v.hexColor())),
  nivel: numero,
  humor: texto,
})
export type ResumoDoMascote = v.InferOutput<typeof resumoDoMascote>

// Loose at every depth: the service may hold more, and the editor sends back all that it got.
const resposta = v.looseObject({ gatilho: palavra, resposta: palavra })
const aviso = v.looseObject({ hora: palavra, texto: palavra })
const avisosDeVoz = v.looseObject({ ligado: sim, voz: palavra, lista: v.fallback(listaDe(aviso), []) })

export const registroDoMascote = v.looseObject({
  nome: palavra,
  gato: palavra,
  cor: palavra,
  boasVindas: v.fallback(
    /** `canal` is null for the server's first text channel. */
    v.looseObject({ ligada: sim, texto: palavra, canal: ouNulo(cru) }),
    { ligada: false, texto: '', canal: null },
  ),
  respostas: v.fallback(listaDe(resposta), []),
  avisosDeVoz: talvez(avisosDeVoz),
})

export type RespostaEnsinada = v.InferOutput<typeof resposta>
export type AvisoDeVoz = v.InferOutput<typeof aviso>
export type AvisosDeVoz = v.InferOutput<typeof avisosDeVoz>
export type RegistroDoMascote = v.InferOutput<typeof registroDoMascote>
/** A record that lacks nothing. */
export type Mascote = RegistroDoMascote & { avisosDeVoz: AvisosDeVoz }

const vida = v.object({
  fase: palavra,
  faseNome: palavra,
  nivel: contagem,
  /** From this level to the next, 0 to 1. */
  progresso: numero,
  humor: talvez(v.object({ texto: palavra })),
  carinhos: contagem,
  petiscos: contagem,
})
export type Vida = v.InferOutput<typeof vida>

/** What the editor opens with. */
export const cargaDoMascote = v.object({
  mascote: v.nullish(registroDoMascote),
  /** What a new pet starts from. */
  padrao: v.looseObject({ ...registroDoMascote.entries, avisosDeVoz }),
  /** The service records this server's notices, in place of the system's voices. */
  vozGravada: sim,
  vida: talvez(vida),
})
export type CargaDoMascote = v.InferOutput<typeof cargaDoMascote>
