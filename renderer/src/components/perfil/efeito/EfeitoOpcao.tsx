import { type CSSProperties, type ReactNode, useEffect, useRef, useState } from 'react'
import type { Ficha } from '../../../lib/fx/ficha.ts'
import { EfeitoPerfil } from './EfeitoPerfil.tsx'
import { pedirQuadro } from './filaDeQuadros.ts'
import { Miniatura } from './Miniatura.tsx'
import { Raridade } from './Raridade.tsx'
import './EfeitoOpcao.css'

interface Escolha {
  ativo: boolean
  /** At every click, also on the chosen tile. */
  onEscolher: () => void
}

interface Props extends Escolha {
  efeito: Ficha
  /** A small mark in the picture's corner. */
  selo?: ReactNode
  className?: string
}

/** An effect to choose, on a miniature card: a still frame, which plays from its start under the pointer. */
export function EfeitoOpcao({ efeito, ativo, onEscolher, selo, className = '' }: Props) {
  const caixa = useRef<HTMLSpanElement>(null)
  const [naVez, setNaVez] = useState(false)
  const [entradas, setEntradas] = useState(0)
  const [sobre, setSobre] = useState(false)

  useEffect(() => {
    if (!caixa.current) return
    return pedirQuadro(caixa.current, async () => {
      // The player itself warns of an effect that doesn't come.
      await efeito.carregar?.().catch(() => {})
      setNaVez(true)
    })
  }, [efeito])

  return (
    <button
      type="button"
      className={`efeito-opcao ${className}`}
      style={{ '--efeito': efeito.cor } as CSSProperties}
      aria-pressed={ativo}
      onClick={onEscolher}
      onPointerEnter={() => {
        setEntradas(entradas + 1)
        setSobre(true)
      }}
      onPointerLeave={() => setSobre(false)}
    >
      <span ref={caixa} className="efeito-opcao-palco">
        <Miniatura>
          {(naVez || entradas > 0) && (
            <EfeitoPerfil efeito={efeito.id} chave={entradas} contexto="vitrine" foco={sobre} pausado={!sobre} />
          )}
        </Miniatura>
        {selo && <span className="efeito-opcao-selo">{selo}</span>}
      </span>
      <strong>
        {efeito.nome} <Raridade raridade={efeito.raridade} />
      </strong>
      <small title={efeito.descricao}>{efeito.descricao}</small>
    </button>
  )
}

/** The tile that takes the effect off. */
export const SemEfeito = ({ ativo, onEscolher }: Escolha) => (
  <button type="button" className="efeito-opcao" aria-pressed={ativo} onClick={onEscolher}>
    <span className="efeito-opcao-palco">
      <span className="efeito-opcao-vazio">Sem efeito</span>
    </span>
    <strong>Nenhum</strong>
    <small>Só o cartão, sem animação.</small>
  </button>
)
