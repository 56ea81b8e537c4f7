import { useMemo, useState } from 'react'
import { useApi } from '../../estado/escopo.ts'
import { useCarga } from '../../pagina/useCarga.ts'
import { useVinculos } from '../vinculos.ts'

type Aba = 'partida' | 'perfil'

/** The user's career and the open match, which at first is the newest. */
export function useLeetify() {
  const api = useApi()
  const { carregando, dado: dados, falha, recarregar } = useCarga(api.cs2Perfil, useVinculos())
  const [aba, escolherAba] = useState<Aba>()
  /** Made anew to ask for the same match again. */
  const [escolhida, escolherPartida] = useState<{ id: string }>()
  const recente = dados?.perfil?.recent_matches[0]
  const aberta = escolhida ?? recente

  const carregar = useMemo(
    () =>
      aberta &&
      (async () => {
        const { partida } = await api.cs2Partida(aberta.id)
        if (!partida) throw new Error('Não consegui carregar essa partida.')
        return partida
      }),
    [api, aberta],
  )
  const partida = useCarga(carregar)

  return {
    dados,
    partida: partida.dado,
    aba: aba ?? (dados?.vinculada && !recente ? 'perfil' : 'partida'),
    erro: falha || partida.falha,
    carregando: carregando || (!escolhida && partida.carregando),
    /** The user has picked a tab or a match. */
    escolheu: Boolean(aba),
    escolherAba,
    recarregar,
    abrirPartida(id: string) {
      escolherAba('partida')
      escolherPartida({ id })
    },
  }
}
