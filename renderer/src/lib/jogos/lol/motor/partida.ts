import type { PartidaDaRiot } from '#comum/lol/jogadores.ts'
import { criarLeituraTolerante } from '#comum/lol/leituraTolerante.ts'
import type { PartidaLolAoVivo } from '#comum/lol/partida.ts'
import { murelApp } from '../../../../ponte.ts'
import { definirStore, type Ler } from '../../../estado/escopo.ts'
import { igual } from '../../../estado/igual.ts'
import { useVinculos } from '../../vinculos.ts'
import { useCliente } from './cliente.ts'
import { sondar } from './sondar.ts'

const RITMO_AO_VIVO_MS = 2000
const RITMO_DO_ELENCO_MS = 120_000
/** Riot may know of a match only some time after its start, and never knows of one against bots. */
const ATE_HAVER_ELENCO_MS = 15_000
const COMECO_MS = 5 * 60_000

const emJogo = (ler: Ler) => ler(useCliente).emJogo

const SEM_LEITURA: { aoVivo: PartidaLolAoVivo | null } = { aoVivo: null }

/** The user's match as the game itself tells it. */
export const useAoVivo = definirStore(SEM_LEITURA, ({ set, get, escopo }) => {
  escopo.observar(emJogo, (jogando) => {
    if (!jogando) return set(SEM_LEITURA)
    const leitura = criarLeituraTolerante<PartidaLolAoVivo>()
    return sondar(murelApp.lolAoVivo, (lida) => {
      const aoVivo = leitura.registrar(lida).partida
      if (!igual(aoVivo, get().aoVivo)) set({ aoVivo })
      return RITMO_AO_VIVO_MS
    })
  })
  return {}
})

const SEM_ELENCO: { partida: PartidaDaRiot | null; porQueSemElo: string | null } = { partida: null, porQueSemElo: null }

/** The ten players with their ranks, which only the service knows. A failure keeps the last answer. */
export const useElenco = definirStore(SEM_ELENCO, ({ set, escopo }) => {
  escopo.observar(
    (ler) => [emJogo(ler), ler(useVinculos)],
    ([jogando]) => {
      if (!jogando) return set(SEM_ELENCO)
      const desde = Date.now()
      return sondar(escopo.api.riotPartida, (resposta) => {
        const { partida, vinculado, erro } = resposta ?? { erro: 'servidor' }
        const porQueSemElo = vinculado === false ? 'nao-vinculado' : (erro ?? null)
        set(partida ? { partida, porQueSemElo: null } : { porQueSemElo })
        const podeVir = !partida && !porQueSemElo && Date.now() - desde < COMECO_MS
        return podeVir ? ATE_HAVER_ELENCO_MS : RITMO_DO_ELENCO_MS
      })
    },
  )
  return {}
})
