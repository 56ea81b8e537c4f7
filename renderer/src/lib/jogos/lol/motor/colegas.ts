import type { EloDoColega, Forma } from '#comum/lol/jogadores.ts'
import { definirStore, type Ler } from '../../../estado/escopo.ts'
import { useCliente } from './cliente.ts'
import { aguardar } from './sondar.ts'

const NINGUEM: { elos: EloDoColega[]; formas: Record<string, Forma> } = { elos: [], formas: {} }

/** Those whose id the client shows; a hovered champion doesn't count yet. */
const colegasDe = (ler: Ler) =>
  (ler(useCliente).selecao?.time ?? []).flatMap(({ puuid, championId, travado }) =>
    puuid ? { puuid, championId: travado ? championId : null } : [],
  )

/** Ranks and recent form of the team in champion select, asked for again only when the team or its picks change. */
export const useColegas = definirStore(NINGUEM, ({ set, escopo: { api, ler, observar } }) => {
  observar(
    (ler) =>
      colegasDe(ler)
        .map(({ puuid }) => puuid)
        .sort(),
    (puuids) => (puuids.length ? aguardar(api.riotTime(puuids), (elos) => set({ elos })) : set(NINGUEM)),
  )
  observar(
    (ler) =>
      colegasDe(ler)
        .map(({ puuid, championId }) => `${puuid}:${championId ?? ''}`)
        .sort(),
    (escolhas) => escolhas.length && aguardar(api.lolForma(colegasDe(ler)), (formas) => set({ formas })),
  )
  return {}
})
