import { definirStore } from '../estado/escopo.ts'
import { TV_ROOMS } from '../sala/salas.ts'
import { useCommunity } from './useCommunity.ts'

interface SalaDeVoz {
  nome: string
  /** The id of the server that it belongs to. */
  server: string | null
}

/** The voice rooms of every server opened so far: a call goes on while the user looks elsewhere. */
export const useSalasDeVoz = definirStore({ salas: {} as Readonly<Record<string, SalaDeVoz>> }, ({ set, escopo }) => {
  const salasTvConhecidas = new Set(TV_ROOMS.map(({ id }) => id))
  escopo.observar(
    (ler) => [ler(useCommunity).server, ler(useCommunity).voiceNames, ler(useCommunity).tv],
    ([server, voiceNames, tv]) => {
      for (const { id } of tv) salasTvConhecidas.add(id)
      const daqui = Object.entries(voiceNames).map(([id, nome]) => [id, { nome, server }] as const)
      set(({ salas }) => ({ salas: { ...salas, ...Object.fromEntries(daqui) } }))
    },
  )
  return { ehSalaTv: (id: string | null | undefined) => salasTvConhecidas.has(id ?? '') }
})
