import { type ReactNode, useRef } from 'react'
import { flushSync } from 'react-dom'
import { comUmaLinha } from '../../../lib/mascote/rascunho.ts'
import { Botao, BotaoIcone } from '../../base/controles/Botao.tsx'
import { IconX } from '../../icons/index.ts'

interface Props<L> {
  linhas: L[]
  vazia: L
  /** How many it takes. */
  limite: number
  /** The words of its buttons; `remover` gets the row's number after it. */
  nova: string
  remover: string
  onMudar: (linhas: L[]) => void
  children: (linha: L, mudar: (mudanca: Partial<L>) => void, indice: number) => ReactNode
}

/** Rows of fields that come and go. One always stays, and the focus stays among them. */
export function Linhas<L>({ linhas, vazia, limite, nova, remover, onMudar, children }: Props<L>) {
  const lista = useRef<HTMLUListElement>(null)

  function trocar(novas: L[], foco: number) {
    flushSync(() => onMudar(novas))
    lista.current?.children[Math.min(foco, novas.length - 1)]?.querySelector('input')?.focus()
  }

  return (
    <>
      <ul ref={lista} className="mascote-linhas">
        {linhas.map((linha, i) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a row has no identity but its place, and no state of its own
          <li key={i}>
            {children(linha, (mudanca) => onMudar(linhas.with(i, { ...linha, ...mudanca })), i)}
            <BotaoIcone
              rotulo={`${remover} ${i + 1}`}
              onClick={() => trocar(comUmaLinha(linhas.toSpliced(i, 1), vazia), i)}
            >
              <IconX size={16} />
            </BotaoIcone>
          </li>
        ))}
      </ul>
      {linhas.length < limite && (
        <Botao tamanho="pequeno" onClick={() => trocar([...linhas, vazia], linhas.length)}>
          {nova}
        </Botao>
      )}
    </>
  )
}
