import './FundoVivo.css'
import { useEffect, useRef, useState } from 'react'
import { type Tocando, tocarFundo } from '../../../lib/fundoVivo/index.ts'
import { useOrcamento } from '../../../lib/fx/orcamento.ts'
import { TEMAS, useFundo, useTema } from '../../../lib/tema/index.ts'

/** After this many lost contexts the graphics card has had enough: the next loss leaves the region still. */
const RECOMECOS = 5

/** The theme's moving picture, for the region that holds the chat. */
export function FundoVivo() {
  const tema = useTema()
  const fundo = useFundo() === 'tema' ? TEMAS[tema]?.fundo : undefined
  const { parado, coberto, reduzido } = useOrcamento()
  const pausado = parado || coberto
  const [perdas, setPerdas] = useState(0)
  const tela = useRef<HTMLCanvasElement>(null)
  const [tocando, setTocando] = useState<Tocando>()

  useEffect(() => {
    if (!fundo || !tela.current) return
    const onPerdido = perdas < RECOMECOS ? () => setPerdas(perdas + 1) : undefined
    const novo = tocarFundo(tela.current, fundo.cena, { cores: fundo.cores, reduzido, onPerdido })
    setTocando(novo)
    return novo.parar
  }, [fundo, reduzido, perdas])

  useEffect(() => tocando?.pausar(pausado), [tocando, pausado])

  if (!fundo) return null
  // A canvas can't have a second context, so every start has a canvas of its own.
  const chave = `${fundo.cena} ${reduzido} ${perdas}`
  // biome-ignore lint/a11y/noAriaHiddenOnFocusable: this canvas takes no focus
  return <canvas key={chave} ref={tela} className="fundo-vivo" data-cena={fundo.cena} aria-hidden="true" />
}
