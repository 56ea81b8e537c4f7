// A server's agenda.
import * as v from 'valibot'
import { cheio, contagem, listaDe, momento, nome, nomeCheio, ouNulo, palavra, palavraAte, sim } from '../limpeza.ts'

export const MAIOR_TITULO = 80
export const MAIOR_DESCRICAO = 1000
export const MENOS_VAGAS = 2
export const MAIS_VAGAS = 500

/** A person, a room or a team, as little as it takes to name it. */
export const nomeado = v.object({ id: cheio, nome })
export type Nomeado = v.InferOutput<typeof nomeado>

const pessoas = v.fallback(listaDe(nomeado), [])

const evento = v.object({
  id: cheio,
  titulo: palavraAte(MAIOR_TITULO),
  jogo: ouNulo(nomeCheio),
  /** "agendado", "ao_vivo", "encerrado", "cancelado", or one that a newer service has. */
  estado: palavra,
  inicio: momento,
  fim: momento,
  duracaoMin: contagem,
  canalVoz: ouNulo(nomeado),
  vagas: ouNulo(v.number()),
  descricao: palavraAte(MAIOR_DESCRICAO),
  presencas: v.fallback(v.object({ vou: pessoas, talvez: pessoas, espera: pessoas }), {
    vou: [],
    talvez: [],
    espera: [],
  }),
  minha: ouNulo(v.picklist(['vou', 'talvez', 'espera'])),
  podeEditar: sim,
})
export type Evento = v.InferOutput<typeof evento>

/** Null withdraws the answer. The wait list is the service's doing: it is where a "vou" goes when the event is full. */
export type RespostaAoEvento = 'vou' | 'talvez' | null

export interface FormaDeEvento
  extends Pick<Evento, 'titulo' | 'jogo' | 'inicio' | 'duracaoMin' | 'vagas' | 'descricao'> {
  /** The voice channel's id. */
  canalVoz: string | null
}

export const listaDeEventos = v.object({ eventos: listaDe(evento), podeCriar: sim })
export const umEvento = v.object({ evento })
