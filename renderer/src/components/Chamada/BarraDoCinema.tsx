import { type RefObject, useEffect, useEffectEvent } from 'react'
import { ehTelaDeOutro, type Item } from '../../lib/chamada/palco/itens.ts'
import { useFocoEmprestado } from '../../lib/pagina/foco.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { IconExpandir } from '../icons/index.ts'
import type { Foco } from './useFoco.ts'

/** How near its edge of the window the pointer opens a band, and how far it must go for it to close. */
const FAIXAS_PX = { cima: { abre: 80, fecha: 130 }, baixo: { abre: 110, fecha: 220 } }

/** Marks the view with the bands that show, and leaves it on a double click. */
function reger(quadro: HTMLElement, sair: () => void): () => void {
  const fim = new AbortController()
  const ouvir = <K extends keyof HTMLElementEventMap>(evento: K, fazer: (e: HTMLElementEventMap[K]) => void) =>
    quadro.addEventListener(evento, fazer, { signal: fim.signal })

  function mostrar(distancias: Record<string, number>): void {
    for (const [faixa, { abre, fecha }] of Object.entries(FAIXAS_PX)) {
      const marca = `data-${faixa}`
      quadro.toggleAttribute(marca, (distancias[faixa] ?? Infinity) < (quadro.hasAttribute(marca) ? fecha : abre))
    }
  }

  ouvir('pointermove', (e) => mostrar({ cima: e.clientY - quadro.offsetTop, baixo: innerHeight - e.clientY }))
  ouvir('pointerleave', () => mostrar({}))
  ouvir('keydown', ({ key }) => key === 'Tab' && mostrar({ cima: 0, baixo: 0 }))

  // A double click whose first half opened the view must not close it again.
  let comecouAqui = false
  ouvir('mousedown', (e) => {
    comecouAqui ||= e.detail === 1
  })
  ouvir('dblclick', ({ target }) => {
    if (comecouAqui && target instanceof Element && !target.closest('button, fieldset')) sair()
  })

  return () => {
    fim.abort()
    mostrar({})
  }
}

interface Props {
  /** The view that this bar belongs to. */
  quadro: RefObject<HTMLElement | null>
  item: Item
  foco: Foco
}

export function BarraDoCinema({ quadro, item, foco }: Props) {
  const screenSubscriptions = useChamada((c) => c.screenSubscriptions)
  const sair = useEffectEvent(foco.sairCinema)
  useFocoEmprestado(quadro)
  useEffect(() => (quadro.current ? reger(quadro.current, () => sair()) : undefined), [quadro])

  function pararDeAssistir() {
    screenSubscriptions?.stop(item.id)
    foco.desfocar()
  }

  return (
    <div className="chamada-cinema">
      <strong>
        {item.p.name || item.p.identity}
        {item.tipo === 'tela' && ' — tela'}
      </strong>
      <Botao
        tamanho="pequeno"
        icone={<IconExpandir size={14} />}
        aria-pressed={foco.monitorFs}
        onClick={() => foco.monitorInteiro(!foco.monitorFs)}
      >
        {foco.monitorFs ? 'Sair do monitor inteiro' : 'Monitor inteiro'}
      </Botao>
      {ehTelaDeOutro(item) && (
        <Botao tamanho="pequeno" onClick={pararDeAssistir}>
          Parar de assistir
        </Botao>
      )}
      <Botao tamanho="pequeno" onClick={foco.sairCinema}>
        Sair (Esc)
      </Botao>
    </div>
  )
}
