import type { ResumoDoMascote } from '#comum/mascote/registro.ts'
import { fotoDoGato } from './fotoDoGato.ts'
import type { Membro } from './membros.ts'

/** The pet in the shape of a member, for the list and the chat. */
export interface MembroMascote extends Membro {
  nivel: number
  fase: string
  humor: string | null
}

export function membroDoMascote(mascote: ResumoDoMascote | null | undefined): MembroMascote | null {
  if (!mascote) return null
  const { id, nome, gato, cor, nivel, humor } = mascote
  const fase = mascote.fase || 'filhote'
  return {
    name: id,
    exibicao: nome,
    avatar: fotoDoGato(gato, fase),
    cor,
    bot: true,
    online: true,
    me: false,
    voice: null,
    sharing: false,
    nivel: nivel || 1,
    fase,
    humor: humor || null,
  }
}

/** What the pet is up to, when the service doesn't say. */
export function humorDoMascote(membros: readonly Pick<Membro, 'online' | 'bot' | 'voice'>[] = []): string {
  if (membros.some(({ voice, online, bot }) => voice && online && !bot)) return 'De olho na call'
  return membros.some(({ online, bot }) => online && !bot) ? 'Passeando pela tolva' : 'Cochilando na tolva'
}
