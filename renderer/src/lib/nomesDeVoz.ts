import { OFICIAL } from '#comum/tipos/servidores.ts'
import { nomeDaConversa } from './amigos/nomes.ts'
import { usePrivado } from './amigos/usePrivado.ts'
import { derivar } from './estado/escopo.ts'
import type { Membro } from './presenca/membros.ts'
import { useMembros } from './presenca/useMembros.ts'
import { isConversa, TV_ROOMS } from './sala/salas.ts'
import { useCommunity } from './servidores/useCommunity.ts'
import { useSalasDeVoz } from './servidores/useSalasDeVoz.ts'
import { useServidores } from './servidores/useServidores.ts'

const DESCONHECIDA = 'uma sala de voz'

/** What the room of a call goes by, wherever one is named: a voice channel, a watch-together room or a conversation. */
export const useNomesDeVoz = derivar((ler) => {
  const { salas } = ler(useSalasDeVoz)
  const { servidores } = ler(useServidores)
  const { server: aberto } = ler(useCommunity)
  const { conversa } = ler(usePrivado)
  const { porConta } = ler(useMembros)

  function nomeDe(id: string, aVista: string | null): string {
    if (isConversa(id)) return nomeDaConversa(conversa(id), porConta)
    const sala = salas[id]
    if (!sala) return TV_ROOMS.find((tv) => tv.id === id)?.label ?? ''
    if (sala.server === OFICIAL || sala.server === aVista) return sala.nome
    return `${sala.nome} · ${servidores.find(({ id }) => id === sala.server)?.nome ?? 'outro servidor'}`
  }

  return {
    /** Empty for a conversation that the user isn't in: of such a call nothing may be told but that there is one. */
    nomeDaSala(id: string): string {
      const nome = nomeDe(id, aberto)
      if (nome || isConversa(id)) return nome
      // The id of a room in a server that the user hasn't opened would tell them nothing.
      return id.startsWith('voice_') ? DESCONHECIDA : id
    },
    /** Names the open server too, for where it isn't in sight. Empty for a room that isn't known. */
    nomeComServidor: (id: string): string => nomeDe(id, null),
  }
})

/** The room that somebody is heard in. Empty when there is no more to tell than that they are in a call. */
export function useSalaDe({ voice, exibicao }: Membro): string {
  const nome = useNomesDeVoz((n) => (voice ? n.nomeDaSala(voice) : ''))
  // A direct call goes by the other person's name, which tells nothing beside that very name.
  return nome === exibicao || nome === DESCONHECIDA ? '' : nome
}
