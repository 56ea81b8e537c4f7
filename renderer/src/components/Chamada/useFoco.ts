import { type RefObject, useEffect, useEffectEvent, useState } from 'react'
import { ehTelaDeOutro, type Item, temVideo } from '../../lib/chamada/palco/itens.ts'
import { useEscopo } from '../../lib/estado/escopo.ts'
import type { Navegacao } from '../../lib/navegacao/navegacao.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useCamada } from '../../lib/pagina/camadas.ts'
import { ehDigitacao, useAmpliavel, useMonitorInteiro } from '../../lib/pagina/telaCheia.ts'

/** Which tile is large, and whether its frame covers the window; the keys F and Escape change both. */
export function useFoco(itens: Item[], quadro: RefObject<HTMLElement | null>) {
  const { store } = useEscopo()
  const coberto = useNavegacao((n) => n.settingsOpen)
  const [focoId, focar] = useState<string>()
  const [cinema, setCinema] = useState(false)
  const [monitorFs, monitorInteiro] = useMonitorInteiro()
  const [autoFocados] = useState(() => new Set<string>())
  const focado = itens.find(({ id }) => id === focoId)
  /** While its video is away the stage is back, and the cinema view returns with the video. */
  const noCinema = cinema && focado && temVideo(focado) ? focado : undefined

  function entrarCinema(id = focado?.id ?? itens.find(temVideo)?.id): void {
    if (!id) return
    focar(id)
    setCinema(true)
  }

  function sairCinema(): void {
    setCinema(false)
    monitorInteiro(false)
  }

  function desfocar(): void {
    focar(undefined)
    if (cinema) sairCinema()
  }

  useEffect(() => {
    if (focoId) return focado ? undefined : desfocar()
    const nova = itens.find((item) => ehTelaDeOutro(item) && !autoFocados.has(item.id))
    if (!nova) return
    autoFocados.add(nova.id)
    focar(nova.id)
  })

  function escapar(): void {
    if (ehDigitacao(document.activeElement)) return
    if (cinema) sairCinema()
    else focar(undefined)
  }
  useCamada(quadro, escapar, { ativa: Boolean(focado) && !coberto, tab: noCinema ? 'preso' : 'livre' })

  function alternar(): void {
    if (cinema) sairCinema()
    else entrarCinema()
  }
  useAmpliavel(quadro, alternar, !coberto && (cinema || itens.some(temVideo)))

  /** A conversation that is opened, be it the one of this call, wants its chat to be seen. */
  const aoNavegar = useEffectEvent((agora: Navegacao, antes: Navegacao) => {
    if (cinema && agora.privado !== antes.privado) sairCinema()
  })
  useEffect(() => store(useNavegacao).subscribe(aoNavegar), [store])

  return {
    focado,
    noCinema,
    monitorFs,
    focar,
    desfocar,
    entrarCinema,
    sairCinema,
    monitorInteiro,
  }
}

export type Foco = ReturnType<typeof useFoco>
