import { useEffect, useState } from 'react'
import { useCarga } from '../../../lib/pagina/useCarga.ts'
import { corDoTema, iconeDoApp, useTema } from '../../../lib/tema/index.ts'
import { murelApp } from '../../../ponte.ts'
import './BarraJanela.css'

interface Props {
  icone: string | undefined
  /** The configured theme: its colours reach the system's buttons once they are in force. */
  tema: string
}

/** The window's own title bar, where the system draws none. The caption buttons at its right stay the system's. */
export function BarraJanela({ icone, tema }: Props) {
  const { dado: info } = useCarga(murelApp.janela.info)
  const [telaCheia, setTelaCheia] = useState<boolean>()
  const aplicado = useTema()
  const propria = info?.barraPropria ?? false
  const visivel = propria && !(telaCheia ?? info?.telaCheia)
  const altura = visivel ? `${info?.altura ?? 0}px` : '0px'

  useEffect(() => murelApp.janela.onTelaCheia(setTelaCheia), [])

  useEffect(() => {
    document.documentElement.style.setProperty('--barra-janela', altura)
  }, [altura])

  // biome-ignore lint/correctness/useExhaustiveDependencies: either theme id means that the colours change
  useEffect(() => {
    if (!propria) return
    // Two frames later the new theme's properties are in force.
    let quadro = requestAnimationFrame(() => {
      quadro = requestAnimationFrame(() => {
        const cores = { cor: corDoTema('--bg-1', '#070a11'), simbolo: corDoTema('--text', '#e8e2f5') }
        murelApp.janela.barra(cores).catch(() => {})
      })
    })
    return () => cancelAnimationFrame(quadro)
  }, [propria, tema, aplicado])

  if (!visivel) return null
  return (
    <header className="barra-janela">
      <img src={iconeDoApp(icone).imagem} alt="" draggable={false} />
      Murel
    </header>
  )
}
