import { nomeDaConversa } from '../../amigos/nomes.ts'
import { usePrivado } from '../../amigos/usePrivado.ts'
import { useEscopo } from '../../estado/escopo.ts'
import { rotuloDaSala } from '../../presenca/membros.ts'
import { useMembros } from '../../presenca/useMembros.ts'
import { useNomesDeVoz } from '../../servidores/useNomesDeVoz.ts'

/** Names the room of a past call, which may have been a conversation's. */
export function useNomeDoCanal(): (id: string) => string {
  const { ler } = useEscopo()
  const nomesDeCanal = useNomesDeVoz((n) => n.nomesDeVoz)
  return (id) =>
    nomeDaConversa(ler(usePrivado).conversa(id), ler(useMembros).porConta) || rotuloDaSala(id, nomesDeCanal)
}
