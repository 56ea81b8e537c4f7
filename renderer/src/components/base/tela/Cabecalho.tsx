import type { ReactNode } from 'react'
import { IconX } from '../../icons/index.ts'
import { BotaoIcone } from '../controles/Botao.tsx'
import './Cabecalho.css'

interface Props {
  icone?: ReactNode
  titulo: string
  /** A few quiet words after the title; gone as a whole where they don’t fit. */
  detalhe?: ReactNode
  onFechar?: () => void
  /** What stands at its right end: tabs, a search, buttons. */
  children?: ReactNode
}

/** Closes a centre screen. The keyboard goes back to the screen's row in the channel column. */
export function FecharTela({ className, onFechar }: { className?: string; onFechar: () => void }) {
  function fechar() {
    document.querySelector<HTMLElement>('.linha-botao[aria-current="page"]')?.focus({ preventScroll: true })
    onFechar()
  }
  return (
    <BotaoIcone rotulo="Fechar" className={className} onClick={fechar}>
      <IconX size={18} />
    </BotaoIcone>
  )
}

/** The head of a centre screen, level with the head of the channel column. */
export function Cabecalho({ icone, titulo, detalhe, onFechar, children }: Props) {
  return (
    <header className="cabecalho">
      {icone}
      <h1 title={titulo}>{titulo}</h1>
      {detalhe && (
        <p>
          <span>{detalhe}</span>
        </p>
      )}
      <div className="cabecalho-acoes" data-deixa-escrever>
        {children}
        {onFechar && <FecharTela onFechar={onFechar} />}
      </div>
    </header>
  )
}
