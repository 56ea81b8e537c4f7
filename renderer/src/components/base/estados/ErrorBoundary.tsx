import { Component, type ErrorInfo, type ReactNode } from 'react'
import { Botao } from '../controles/Botao.tsx'
import './Estado.css'

interface Props {
  /** The guarded part, as the sentence begins: "A Loja". */
  nome?: string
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

  override render() {
    const { erro } = this.state
    if (erro === undefined) return this.props.children
    return (
      <div className="estado falha" role="alert">
        <strong>{this.props.nome ?? 'Esta parte'} teve um problema</strong>
        <code>{(erro as Error).message || String(erro)}</code>
        <Botao tamanho="pequeno" onClick={() => this.setState({ erro: undefined })}>
          Tentar de novo
        </Botao>
      </div>
    )
  }
}
