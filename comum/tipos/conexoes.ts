// What the service says of the user's accounts elsewhere.
import * as v from 'valibot'
import { cheio, finito, marca, ouNulo, sim, talvez, texto } from '../limpeza.ts'
import { elo, valorant } from './ranques.ts'

/** A link made on the other site's own page. Only a streaming site has a `canal`. */
export const statusDaLigacao = v.object({ enabled: marca, linked: sim, canal: talvez(v.object({ nome: texto })) })
export type StatusDaLigacao = v.InferOutput<typeof statusDaLigacao>

export const contaRiot = v.object({ enabled: marca, riotId: ouNulo(cheio), elo: talvez(elo) })
export type ContaRiot = v.InferOutput<typeof contaRiot>

export const statusValorant = v.object({
  enabled: marca,
  linked: sim,
  riotId: ouNulo(cheio),
  valorant: ouNulo(valorant),
  /** Read in place of a missing `valorant`. */
  rank: talvez(valorant),
  sugeridoRiotId: ouNulo(cheio),
})
export type StatusValorant = v.InferOutput<typeof statusValorant>

/** `steam`: the account has a Steam account, on which both links rest. */
const pelaSteam = { steam: sim, vinculada: sim, apelido: ouNulo(cheio), nivel: ouNulo(finito) }

export const contaFaceit = v.object({ ...pelaSteam, disponivel: sim, elo: ouNulo(finito) })
export type ContaFaceit = v.InferOutput<typeof contaFaceit>

export const contaGc = v.object({ ...pelaSteam, id: ouNulo(v.union([cheio, finito])) })
export type ContaGc = v.InferOutput<typeof contaGc>

/** How the proof of a PUBG account stands. */
export const provaDoPubg = v.object({ verificado: sim, expirou: sim, apelido: texto })
export type ProvaDoPubg = v.InferOutput<typeof provaDoPubg>
