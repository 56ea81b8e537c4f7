import { type CSSProperties, useId } from 'react'
import { TEMAS, type TemaDoApp } from '../../../lib/tema/index.ts'
import './Opcao.css'
import './ModoEscolha.css'

interface Props {
  tema: string
  onTema: (id: string) => void
}

const MODOS = Object.entries(TEMAS).filter(([, { modo }]) => modo)

/** The two plain modes, each with a small picture of the app in it. */
export function ModoEscolha({ tema, onTema }: Props) {
  const grupo = useId()
  return (
    <div className="modos" role="radiogroup" aria-label="Modo de exibição">
      {MODOS.map(([id, modo]) => (
        <label key={id} className="opcao">
          <input
            type="radio"
            name={grupo}
            className="so-leitor"
            checked={id === tema}
            readOnly
            onClick={() => onTema(id)}
          />
          <Miniatura {...modo} />
          <span className="modos-nome">
            {modo.claro ? <Sol /> : <Lua />}
            <span>
              <strong>{modo.nome}</strong>
              <small>{modo.descricao}</small>
            </span>
            {id === tema && <em>Ativo</em>}
          </span>
        </label>
      ))}
    </div>
  )
}

/** The main window in a theme's own colours, whatever the page wears: servers, channels, chat. */
function Miniatura({ vars, claro }: TemaDoApp) {
  const linha = `rgb(var(--linha-rgb) / ${claro ? 0.16 : 0.14})`
  return (
    <svg className="opcao-amostra" viewBox="0 0 320 150" style={vars as CSSProperties} aria-hidden="true">
      <rect width="320" height="150" fill="var(--bg-0)" />
      <rect width="118" height="150" fill="var(--bg-1)" />
      <path d="M36.5 0v150M118.5 0v150" stroke={linha} />
      {[12, 37, 62].map((y, i) => (
        <rect key={y} x="9" y={y} width="18" height="18" rx="6" fill={i ? 'var(--bg-3)' : 'var(--accent)'} />
      ))}
      <rect x="44" y="32" width="67" height="18" rx="5" fill="var(--accent)" opacity="0.2" />
      <rect x="50" y="38" width="42" height="6" rx="3" fill="var(--accent)" />
      <g fill="var(--text)" opacity="0.24">
        <rect x="50" y="17" width="34" height="6" rx="3" />
        <rect x="50" y="59" width="46" height="6" rx="3" />
        <rect x="50" y="79" width="38" height="6" rx="3" />
      </g>
      <circle cx="146" cy="28" r="10" fill="var(--accent)" />
      <circle cx="146" cy="68" r="10" fill="var(--text-3)" />
      <g fill="var(--text)">
        <rect x="166" y="18" width="58" height="7" rx="3.5" opacity="0.5" />
        <rect x="166" y="32" width="124" height="6" rx="3" opacity="0.2" />
        <rect x="166" y="58" width="42" height="7" rx="3.5" opacity="0.5" />
        <rect x="166" y="72" width="88" height="6" rx="3" opacity="0.2" />
      </g>
      <rect x="132.5" y="117.5" width="174" height="20" rx="7" fill="var(--bg-2)" stroke={linha} />
    </svg>
  )
}

const Sol = () => (
  <svg viewBox="0 0 24 24" aria-hidden="true">
    <circle cx="12" cy="12" r="4.2" />
    <path d="M12 2.5v2.2M12 19.3v2.2M2.5 12h2.2M19.3 12h2.2M5.3 5.3l1.5 1.5M17.2 17.2l1.5 1.5M5.3 18.7l1.5-1.5M17.2 6.8l1.5-1.5" />
  </svg>
)

const Lua = () => (
  <svg viewBox="0 0 24 24" aria-hidden="true">
    <path d="M20.2 14.3A8.6 8.6 0 0 1 9.7 3.8a8.6 8.6 0 1 0 10.5 10.5Z" />
  </svg>
)
