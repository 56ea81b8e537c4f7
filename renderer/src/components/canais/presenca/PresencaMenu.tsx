import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useCamada } from '../../../lib/pagina/camadas.ts'
import { useFocoEmprestado } from '../../../lib/pagina/foco.ts'
import { andarPor } from '../../../lib/pagina/setas.ts'
import { onConfigChange, useConfig } from '../../../lib/preferencias/configuracao.ts'
import { PRESENCAS, presencaMostrada } from '../../../lib/presenca/presencas.ts'
import { Presenca } from '../../base/pessoa/Presenca.tsx'
import { IconGear } from '../../icons/index.ts'
import { SquadNoMenu } from './SquadNoMenu.tsx'
import './PresencaMenu.css'

const MARGEM_PX = 8

const andar = andarPor('button, select, input')
const marcada = (menu: HTMLElement) => menu.querySelector<HTMLElement>('[aria-checked="true"]') ?? menu

interface Props {
  /** The button that it opens above. */
  ancora: HTMLElement
  onFechar: () => void
}

export function PresencaMenu({ ancora, onFechar }: Props) {
  const menu = useRef<HTMLDivElement>(null)
  const atual = useConfig((c) => presencaMostrada(c.presenca))
  const abrirAjustes = useNavegacao((n) => n.abrirAjustes)
  const fechar = useEffectEvent(onFechar)
  useFocoEmprestado(menu, marcada)
  useCamada(menu, onFechar, { tab: 'preso' })

  useLayoutEffect(() => {
    const caixa = menu.current
    if (!caixa) return
    const vida = new AbortController()
    function colocar(el: HTMLElement) {
      const { left, top } = ancora.getBoundingClientRect()
      el.style.left = `${Math.max(MARGEM_PX, Math.min(left, innerWidth - el.offsetWidth - MARGEM_PX))}px`
      el.style.setProperty('--topo', `${top - el.offsetHeight - MARGEM_PX}px`)
    }
    colocar(caixa)
    window.addEventListener('resize', () => colocar(caixa), { signal: vida.signal })
    return () => vida.abort()
  }, [ancora])

  useEffect(() => {
    // A press on the anchor is the anchor's, which closes the menu by itself.
    function aperto(e: MouseEvent) {
      if (!e.composedPath().some((alvo) => alvo === ancora || alvo === menu.current)) fechar()
    }
    window.addEventListener('mousedown', aperto, true)
    return () => window.removeEventListener('mousedown', aperto, true)
  }, [ancora])

  return createPortal(
    <div ref={menu} className="presenca-menu" role="dialog" aria-label="Sua presença" tabIndex={-1} onKeyDown={andar}>
      <div role="menu" aria-label="Sua presença">
        <button
          type="button"
          role="menuitem"
          onClick={() => {
            onFechar()
            abrirAjustes()
          }}
        >
          <IconGear />
          Perfil e configurações
        </button>
        <hr />
        {PRESENCAS.map(({ id, nome, descricao }) => (
          <button
            key={id}
            type="button"
            role="menuitemradio"
            aria-checked={id === atual}
            onClick={() => {
              onConfigChange({ presenca: id })
              onFechar()
            }}
          >
            <span aria-hidden="true">
              <Presenca presenca={id} titulo={false} />
            </span>
            <span>
              <strong>{nome}</strong>
              <small>{descricao}</small>
            </span>
          </button>
        ))}
      </div>
      <hr />
      <SquadNoMenu onFechar={onFechar} />
    </div>,
    document.body,
  )
}
