import { OFICIAL } from '#comum/tipos/servidores.ts'
import { definirStore } from '../estado/escopo.ts'
import { igual } from '../estado/igual.ts'
import { TV_ROOMS } from '../sala/salas.ts'
import { useCommunity } from './useCommunity.ts'
import { useServidores } from './useServidores.ts'

/** The voice rooms of every server opened so far, so that a call keeps its name while the user looks elsewhere. */
export const useNomesDeVoz = definirStore(
  { nomesDeVoz: {} as Readonly<Record<string, string>> },
  ({ set, get, escopo }) => {
    const salasTvConhecidas = new Set(TV_ROOMS.map(({ id }) => id))
    escopo.observar(
      (ler) => {
        const { server, voiceNames, tv } = ler(useCommunity)
        const servidor = ler(useServidores).servidores.find(({ id }) => id === server)
        return { voiceNames, tv, sufixo: server === OFICIAL ? '' : ` · ${servidor?.nome ?? 'outro servidor'}` }
      },
      ({ voiceNames, tv, sufixo }) => {
        for (const { id } of tv) salasTvConhecidas.add(id)
        const nomesDeVoz = { ...get().nomesDeVoz }
        for (const [id, nome] of Object.entries(voiceNames)) nomesDeVoz[id] = nome + sufixo
        if (!igual(nomesDeVoz, get().nomesDeVoz)) set({ nomesDeVoz })
      },
    )
    return { ehSalaTv: (id: string | null | undefined) => salasTvConhecidas.has(id ?? '') }
  },
)
