import type { CSSProperties } from 'react'
import { TEMAS, type TemaDoApp } from '../../../lib/tema/index.ts'
import { Opcao } from './Opcao.tsx'
import './TemaEscolha.css'

interface Props {
  tema: string
  onTema: (id: string) => void
}

const ESPECIAIS = Object.entries(TEMAS).filter(([, { modo }]) => !modo)
const GRUPOS = [
  { titulo: 'Escuros', temas: ESPECIAIS.filter(([, { claro }]) => !claro) },
  { titulo: 'Claros', temas: ESPECIAIS.filter(([, { claro }]) => claro) },
]

/** The themes with a character of their own. */
export function TemaEscolha({ tema, onTema }: Props) {
  return (
    <>
      {GRUPOS.map(({ titulo, temas }) => (
        <section key={titulo} className="temas" aria-label={titulo}>
          <h4>{titulo}</h4>
          <div className="temas-grade">
            {temas.map(([id, este]) => (
              <Opcao
                key={id}
                nome={este.nome}
                descricao={este.descricao}
                escolhida={id === tema}
                onClick={() => onTema(id)}
              >
                <Amostra {...este} />
              </Opcao>
            ))}
          </div>
        </section>
      ))}
      <p className="cfg-dica">
        Verde, amarelo e vermelho de aviso não mudam de propósito: se mudassem, um alerta ficaria da cor do resto da
        tela. Os temas animados param sozinhos quando o Murel sai da frente (no jogo) e enquanto você transmite a tela.
      </p>
    </>
  )
}

function Amostra({ vars, fundo }: TemaDoApp) {
  const luzes = fundo && { '--luz-1': fundo.cores[0], '--luz-2': fundo.cores[1] }
  return (
    <span
      className="opcao-amostra temas-amostra"
      data-viva={fundo && ''}
      style={{ ...vars, ...luzes } as CSSProperties}
    >
      {fundo && <em>animado</em>}
      <i />
      <i />
      <i />
    </span>
  )
}
