import { useNomesDeVoz } from '../../nomesDeVoz.ts'

/** Names the room of a past call, whose conversation may be gone since. */
export function useNomeDoCanal(): (id: string) => string {
  const nomeDaSala = useNomesDeVoz((n) => n.nomeDaSala)
  return (id) => nomeDaSala(id) || 'uma conversa'
}
