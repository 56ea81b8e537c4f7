import { useEffect, useEffectEvent, useState } from 'react'
import { ehTelaDeOutro, type Item, temVideo } from '../../lib/chamada/palco/itens.ts'
import { useTela } from '../../lib/chamada/tela/useTela.ts'
import { useEscopo } from '../../lib/estado/escopo.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { ehDigitacao, ehTeclaDeTelaCheia, useMonitorInteiro } from '../../lib/pagina/telaCheia.ts'

/** Which tile is large, and whether it covers the window; the keys F and Escape change both. */
export function useFoco(itens: Item[]) {
  const { ler } = useEscopo()
  const [focoId, focar] = useState<string>()
  const [cinema, setCinema] = useState(false)
  const [monitorFs, monitorInteiro] = useMonitorInteiro()
  const [autoFocados] = useState(() => new Set<string>())
  const focado = itens.find(({ id }) => id === focoId)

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

  const tecla = useEffectEvent((e: KeyboardEvent) => {
    const { pickerOpen, settingsOpen } = ler(useNavegacao)
    const coberta = pickerOpen || settingsOpen || ler(useTela).preview
    if (e.defaultPrevented || e.repeat || coberta || ehDigitacao(e.target)) return
    if (e.key === 'Escape') return cinema ? sairCinema() : focar(undefined)
    if (!ehTeclaDeTelaCheia(e)) return
    e.preventDefault()
    return cinema ? sairCinema() : entrarCinema()
  })
  useEffect(() => {
    window.addEventListener('keydown', tecla)
    return () => window.removeEventListener('keydown', tecla)
  }, [])

  return {
    focado,
    /** While its video is away the stage is back, and the cinema view returns with the video. */
    noCinema: cinema && focado && temVideo(focado) ? focado : undefined,
    monitorFs,
    focar,
    desfocar,
    entrarCinema,
    sairCinema,
    monitorInteiro,
  }
}

export type Foco = ReturnType<typeof useFoco>
