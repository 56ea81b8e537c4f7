import type { EloDoColega, Forma } from '#comum/lol/jogadores.ts'
import { SEM_ELOS, SEM_FORMAS } from '../../../api/jogos.ts'
import { definirStore, type Ler } from '../../../estado/escopo.ts'
import { useCliente } from './cliente.ts'
import { obter } from './sondar.ts'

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
    (puuids) =>
      puuids.length
        ? obter(
            () => api.riotTime(puuids),
            (elos) => elos !== SEM_ELOS,
            (elos) => set({ elos }),
          )
        : set(NINGUEM),
  )
  observar(
    (ler) =>
      colegasDe(ler)
        .map(({ puuid, championId }) => `${puuid}:${championId ?? ''}`)
        .sort(),
    (escolhas) =>
      escolhas.length &&
      obter(
        () => api.lolForma(colegasDe(ler)),
        (formas) => formas !== SEM_FORMAS,
        (formas) => set({ formas }),
      ),
  )
  return {}
})
