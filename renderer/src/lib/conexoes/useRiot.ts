import type { ContaRiot, StatusValorant } from '#comum/tipos/conexoes.ts'
import type { Valorant } from '#comum/tipos/ranques.ts'
import { definirStore } from '../estado/escopo.ts'
import { type Mensagem, mudarVinculo } from './useVinculo.ts'

interface Estado {
  /** Undefined, like `meuValorant`, until the service has answered. */
  riot: ContaRiot | undefined
  meuValorant: Valorant | null | undefined
  riotInput: string
  riotBusy: boolean
  riotMsg: Mensagem | undefined
}

const FECHADO: Estado = { riot: undefined, meuValorant: undefined, riotInput: '', riotBusy: false, riotMsg: undefined }

export const registroDe = ({ valorant, rank }: StatusValorant): Valorant | null => valorant ?? rank ?? null

/** The Riot links while the settings are open: one tab changes them, and another's preview shows them. */
export const useRiot = definirStore(FECHADO, ({ set, get, escopo: { api } }) => {
  let abertura = 0

  /** A `set` that is worth nothing once the settings have closed. */
  function destaAbertura() {
    const esta = abertura
    return (mudanca: Partial<Estado>) => void (esta === abertura && set(mudanca))
  }

  async function mudar(pedir: () => Promise<ContaRiot>, sucesso?: string) {
    if (get().riotBusy) return
    const guardar = destaAbertura()
    set({ riotBusy: true, riotMsg: undefined })
    const riotMsg = await mudarVinculo(async () => {
      guardar({ riot: { ...(await pedir()), enabled: true }, riotInput: '' })
      return sucesso
    })
    guardar({ riotBusy: false, riotMsg })
  }

  return {
    /** Reads both links, and answers what forgets them. */
    abrir(): () => void {
      const guardar = destaAbertura()
      api.riotStatus().then((riot) => guardar({ riot }))
      api.valorantStatus().then((status) => guardar({ meuValorant: registroDe(status) }))
      return () => {
        abertura++
        set(FECHADO)
      }
    },
    digitar: (riotInput: string) => set({ riotInput }),
    mostrarValorant: (meuValorant: Valorant | null) => set({ meuValorant }),
    vincularRiot: () => mudar(() => api.riotVincular(get().riotInput.trim()), 'Conta vinculada!'),
    desvincularRiot: () => mudar(() => api.riotDesvincular().then(() => ({ riotId: null }))),
  }
})
