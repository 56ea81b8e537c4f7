import { Component, type ErrorInfo, type ReactNode, useRef } from 'react'
import { useCamada } from '../../../lib/pagina/camadas.ts'
import { focaveis, useFocoEmprestado } from '../../../lib/pagina/foco.ts'
import { Botao } from '../controles/Botao.tsx'
import './Estado.css'

interface Props {
  /** The guarded part, as the sentence begins: "A Loja". */
  nome?: string
  /** What the part shows; something else is another try. */
  de?: unknown
  /** Takes the failed part away, if it can go. */
  onFechar?: (() => void) | undefined
  children: ReactNode
}

interface PropsDoProblema extends Pick<Props, 'nome' | 'onFechar'> {
  erro: unknown
  onTentar: () => void
}

function Problema({ nome = 'Esta parte', erro, onTentar, onFechar }: PropsDoProblema) {
  const caixa = useRef<HTMLDivElement>(null)
  useCamada(caixa, () => onFechar?.(), { ativa: Boolean(onFechar) })
  // What can be closed had the keyboard, and gives it back.
  useFocoEmprestado(caixa, (dentro) => (onFechar ? focaveis(dentro)[0] : undefined))
  return (
    <div ref={caixa} className="estado falha" role="alert">
      <strong>{nome} teve um problema</strong>
      <code>{(erro as Error).message || String(erro)}</code>
      <div className="falha-botoes">
        {onFechar && (
          <Botao tamanho="pequeno" onClick={onFechar}>
            Fechar
          </Botao>
        )}
        <Botao tamanho="pequeno" onClick={onTentar}>
          Tentar de novo
        </Botao>
      </div>
    </div>
  )
}

/** Keeps a screen that fails to draw from taking the whole page with it. */
export class ErrorBoundary extends Component<Props, { erro?: unknown }> {
  override state: { erro?: unknown } = {}

  static getDerivedStateFromError(erro: unknown) {
    return { erro: erro ?? String(erro) }
  }

  override componentDidCatch(erro: unknown, { componentStack }: ErrorInfo) {
    console.error('[murel] erro em', this.props.nome ?? 'componente', erro, componentStack)
  }

  override componentDidUpdate({ de }: Props) {
    if (de !== this.props.de) this.tentar()
  }

  tentar = () => this.setState({ erro: undefined })

  override render() {
    const { erro } = this.state
    const { nome, onFechar, children } = this.props
    if (erro === undefined) return children
    return <Problema {...(nome && { nome })} erro={erro} onTentar={this.tentar} onFechar={onFechar} />
  }
}
