import { murelApp } from '../../../ponte.ts'
import { anotar } from '../diagnostico/anotar.ts'

export const restaurarPrioridade = (): void => void murelApp.prioridadeGpuTela(false).catch(() => {})

/** Raises or restores the app's priority on the graphics card and records how it went; answers what undoes a raise. */
export function pedirPrioridade(ligada: boolean): (() => void) | undefined {
  murelApp
    .prioridadeGpuTela(ligada)
    .then((resposta) => anotar({ tipo: 'prioridadeGpu', ligada, ...(resposta ?? { indisponivel: true }) }))
    .catch(() => {})
  return ligada ? restaurarPrioridade : undefined
}
