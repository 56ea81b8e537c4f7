/*
 * Shows the loading, empty, failed and skeleton states side by side, along with an ErrorBoundary
 * whose child really breaks, so its fallback is seen as it would be in use.
 */
import { Botao } from '../../../renderer/src/components/base/controles/Botao.tsx'
import { ErrorBoundary } from '../../../renderer/src/components/base/estados/ErrorBoundary.tsx'
import { Carregando, Esqueleto, Falha, Vazio } from '../../../renderer/src/components/base/estados/Estado.tsx'
import { IconUsers } from '../../../renderer/src/components/icons/index.ts'

export const titulo = 'Estados'

/**
 * Throws during render because that is what an error boundary catches; an error thrown in a click
 * handler wouldn't reach it.
 */
function Quebrada(): never {
  throw new Error('Cannot read properties of undefined')
}

export default function Estados() {
  return (
    <div className="grade">
      <Carregando />
      <Vazio icone={<IconUsers size={24} />} titulo="Ninguém por aqui" texto="Chame um amigo para começar.">
        <Botao estilo="cheio">Convidar</Botao>
      </Vazio>
      <Falha texto="Não consegui ler a lista." onTentar={() => {}} />
      <ErrorBoundary nome="A Loja">
        <Quebrada />
      </ErrorBoundary>
      <Esqueleto linhas={5} />
    </div>
  )
}
