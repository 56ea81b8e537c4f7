import { type ComponentProps, type ReactNode, useId } from 'react'
import { useValidade } from '../../../lib/pagina/useValidade.ts'
import './Campo.css'

interface Ligacao {
  id: string
  'aria-describedby'?: string
  'aria-invalid'?: true
}

interface Props {
  rotulo: string
  /** A word of help, until there is something wrong to say. */
  dica?: ReactNode
  erro?: string | undefined
  /** Draws the control with what ties it to its label, hint and error. */
  children: (ligacao: Ligacao) => ReactNode
}

/** A labelled field: `<Campo rotulo="Apelido">{(ligacao) => <input {...ligacao} />}</Campo>`. */
export function Campo({ rotulo, dica, erro: recusa, children }: Props) {
  const id = useId()
  const { falta, ouvintes } = useValidade()
  const erro = falta || recusa
  const nota = erro || dica
  const ligacao: Ligacao = { id }
  if (nota) ligacao['aria-describedby'] = `${id}-nota`
  if (erro) ligacao['aria-invalid'] = true
  return (
    <div className="campo" {...ouvintes}>
      <label htmlFor={id}>{rotulo}</label>
      {children(ligacao)}
      {nota && (
        <p id={`${id}-nota`} className="campo-nota" role={erro ? 'alert' : undefined}>
          {nota}
        </p>
      )}
    </div>
  )
}

/** Controls that have no label above them, over the line that says what is wrong with them. */
export function SemRotulo({ children }: { children: ReactNode }) {
  const { falta, ouvintes } = useValidade()
  return (
    <div className="campo" {...ouvintes}>
      {children}
      {falta && (
        <p className="campo-nota" role="alert">
          {falta}
        </p>
      )}
    </div>
  )
}

interface Rotulado {
  rotulo: string
  dica?: string | undefined
  onMudar: (texto: string) => void
}

/** A labelled line of text; everything else is the input's own. */
export function CampoDeTexto({ rotulo, dica, onMudar, ...resto }: Rotulado & ComponentProps<'input'>) {
  return (
    <Campo rotulo={rotulo} dica={dica}>
      {(ligacao) => <input {...resto} {...ligacao} onChange={(e) => onMudar(e.target.value)} />}
    </Campo>
  )
}

/** The same in three lines, which grow with the text. */
export function CampoLongo({ rotulo, dica, onMudar, ...resto }: Rotulado & ComponentProps<'textarea'>) {
  return (
    <Campo rotulo={rotulo} dica={dica}>
      {(ligacao) => <textarea rows={3} {...resto} {...ligacao} onChange={(e) => onMudar(e.target.value)} />}
    </Campo>
  )
}

export interface Escolha<V> {
  rotulo: string
  valor: V
  opcoes: readonly (readonly [valor: V, texto: string])[]
  onMudar: (valor: V) => void
}

/** A labelled list to choose from; a number comes back as a number. */
export function CampoDeEscolha<V extends string | number>({ rotulo, valor, opcoes, onMudar }: Escolha<V>) {
  return (
    <Campo rotulo={rotulo}>
      {(ligacao) => (
        <select {...ligacao} value={valor} onChange={(e) => onMudar(opcoes[e.target.selectedIndex]?.[0] ?? valor)}>
          {opcoes.map(([opcao, texto]) => (
            <option key={opcao} value={opcao}>
              {texto}
            </option>
          ))}
        </select>
      )}
    </Campo>
  )
}

interface PropsDoInterruptor {
  rotulo: string
  /** What is said aloud, where the label alone wouldn't tell it from another switch. */
  nome?: string
  explicacao?: string
  ligado: boolean
  disabled?: boolean
  onMudar: (ligado: boolean) => void
}

/** An option of a list: what it is, what it means, and its switch. The whole row answers the mouse. */
export function Interruptor({ rotulo, nome, explicacao, ligado, disabled = false, onMudar }: PropsDoInterruptor) {
  const id = useId()
  return (
    <label className="interruptor" data-parado={disabled || undefined}>
      <span className="interruptor-texto">
        <span id={id}>{rotulo}</span>
        {explicacao && <small id={`${id}-nota`}>{explicacao}</small>}
      </span>
      <input
        type="checkbox"
        role="switch"
        checked={ligado}
        aria-checked={ligado}
        disabled={disabled}
        aria-label={nome}
        aria-labelledby={nome ? undefined : id}
        aria-describedby={explicacao && `${id}-nota`}
        onChange={(e) => onMudar(e.target.checked)}
      />
    </label>
  )
}
