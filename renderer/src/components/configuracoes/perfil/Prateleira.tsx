import { Children, type ReactNode, useEffect, useRef, useState } from 'react'
import { BotaoIcone } from '../../base/controles/Botao.tsx'

interface Props {
  rotulo: string
  children: ReactNode
}

/**
 * Tiles in two rows that move sideways, so that the wheel goes past them to what comes below. It opens at the chosen
 * tile; an arrow at either end leads to the rest.
 */
export function Prateleira({ rotulo, children }: Props) {
  const fita = useRef<HTMLFieldSetElement>(null)
  const [antes, setAntes] = useState(false)
  const [depois, setDepois] = useState(false)
  const quantos = Children.count(children)

  function olhar() {
    if (!fita.current) return
    const { scrollLeft, clientWidth, scrollWidth } = fita.current
    setAntes(scrollLeft > 1)
    setDepois(scrollLeft + clientWidth < scrollWidth - 1)
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: the tiles come after the first paint
  useEffect(() => {
    const [primeiro] = fita.current?.getElementsByTagName('button') ?? []
    const escolhido = fita.current?.querySelector<HTMLElement>('[aria-pressed="true"]')
    const left = primeiro && escolhido ? escolhido.offsetLeft - primeiro.offsetLeft : 0
    fita.current?.scrollTo({ left, behavior: 'instant' })
    olhar()
  }, [quantos])

  const andar = (lado: 1 | -1) => fita.current?.scrollBy({ left: lado * fita.current.clientWidth })
  return (
    <div className="cfg-perfil-prateleira" data-cada-clique>
      <BotaoIcone rotulo="Efeitos anteriores" disabled={!antes} onClick={() => andar(-1)}>
        ‹
      </BotaoIcone>
      <fieldset ref={fita} aria-label={rotulo} onScroll={olhar}>
        {children}
      </fieldset>
      <BotaoIcone rotulo="Mais efeitos" disabled={!depois} onClick={() => andar(1)}>
        ›
      </BotaoIcone>
    </div>
  )
}
