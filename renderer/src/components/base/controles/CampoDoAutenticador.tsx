import type { StepUp } from '../../../lib/pagina/useStepUp.ts'
import { CampoDeTexto } from './Campo.tsx'

/** The field for the code of `useStepUp`, from the moment that the service asks for one. */
export function CampoDoAutenticador({ stepUp, disabled }: { stepUp: StepUp; disabled: boolean }) {
  if (!stepUp.pedido) return null
  return (
    <CampoDeTexto
      rotulo="Código do autenticador"
      data-initial-focus
      autoFocus
      required
      autoComplete="one-time-code"
      maxLength={32}
      disabled={disabled}
      value={stepUp.codigo}
      onMudar={stepUp.setCodigo}
    />
  )
}
