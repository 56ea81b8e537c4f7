import { Component, type ErrorInfo, type ReactNode } from 'react'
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
    const { onFechar } = this.props
    if (erro === undefined) return this.props.children
    return (
      <div className="estado falha" role="alert">
        <strong>{this.props.nome ?? 'Esta parte'} teve um problema</strong>
        <code>{(erro as Error).message || String(erro)}</code>
        <div className="falha-botoes">
          {onFechar && (
            <Botao tamanho="pequeno" onClick={onFechar}>
              Fechar
            </Botao>
          )}
          <Botao tamanho="pequeno" onClick={this.tentar}>
            Tentar de novo
          </Botao>
        </div>
      </div>
    )
  }
}
