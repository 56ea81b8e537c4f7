import { type Candidato, TODOS } from '#comum/mencoes.ts'
import { Foto } from '../../base/pessoa/Foto.tsx'
import { IconUsers } from '../../icons/index.ts'
import { useSala } from '../sala.ts'

const Rosto = ({ id, label }: Candidato) =>
  id === TODOS.id ? <IconUsers size={22} /> : <Foto conta={id} nome={label} size={22} />

const mostrarInteira = (opcao: HTMLElement | null) => void opcao?.scrollIntoView({ block: 'nearest' })

interface Props {
  /** The list's id; an option's is this and its index. */
  id: string
  sugestoes: readonly Candidato[]
  ativa: number
  onEscolher: (candidato: Candidato) => void
}

/** The mention picker. The focus stays in the text box, which points at the active option. */
export function Sugestoes({ id, sugestoes, ativa, onEscolher }: Props) {
  const todos = useSala().privateChat ? 'Todos nesta conversa' : 'Todos neste canal'
  return (
    <div className="composer-painel composer-mencoes">
      <p>Mencionar · ↑ ↓ para escolher · Tab ou Enter para inserir</p>
      <div id={id} role="listbox" aria-label="Mencionar">
        {sugestoes.map((candidato, i) => (
          <button
            key={candidato.id}
            ref={i === ativa ? mostrarInteira : undefined}
            id={`${id}-${i}`}
            type="button"
            role="option"
            tabIndex={-1}
            aria-selected={i === ativa}
            onMouseDown={(e) => e.preventDefault()}
            onClick={() => onEscolher(candidato)}
          >
            <Rosto {...candidato} />
            <b>@{candidato.label}</b>
            <small>{candidato.id === TODOS.id ? todos : 'Mencionar usuário'}</small>
          </button>
        ))}
      </div>
    </div>
  )
}
