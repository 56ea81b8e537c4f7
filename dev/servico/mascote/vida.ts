import { FASES } from '#comum/mascote/gatos.ts'
import type { Vida } from '#comum/mascote/registro.ts'
import { relogio } from '../relogio.ts'

/** The experience that each thing gives; `call` is for five minutes in one. */
export const PONTOS = { mensagem: 2, carinho: 3, petisco: 5, call: 5, evento: 15, chegada: 20 }
export const TETO_POR_DIA = 100

/** The second level takes this much; each after it, twice this more than the one before. */
const DEGRAU = 10

export const experienciaDoNivel = (nivel: number): number => DEGRAU * (nivel - 1) ** 2

/** What is stored of a pet's life. */
export interface Vivido {
  experiencia: number
  carinhos: number
  petiscos: number
  humor: string | null
  humorAte: number
}

/** What a treat or a petting left of a mood, while that lasts. */
export const humorDe = ({ humor, humorAte }: Vivido) => (humor && relogio.agora() < humorAte ? humor : undefined)

export function vidaDe(vivido: Vivido) {
  const { experiencia, carinhos, petiscos } = vivido
  const nivel = Math.floor(Math.sqrt(experiencia / DEGRAU)) + 1
  const [deste, doProximo] = [experienciaDoNivel(nivel), experienciaDoNivel(nivel + 1)]
  const { id, nome } = FASES.findLast((fase) => fase.nivel <= nivel) ?? FASES[0]
  return {
    fase: id,
    faseNome: nome,
    nivel,
    progresso: (experiencia - deste) / (doProximo - deste),
    humor: { texto: humorDe(vivido) ?? 'Esperando um carinho' },
    carinhos,
    petiscos,
  } satisfies Vida
}
