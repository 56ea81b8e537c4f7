import type { RegistroRobrun } from '#comum/robrun/contadores.ts'
import { murelApp } from '../../../ponte.ts'
import type { Escopo } from '../../estado/escopo.ts'
import { atualizarPresenca } from '../../presenca/useMembros.ts'
import { criarCorridas } from './corridas.ts'

/** The service has new counters, which are the event's detail. */
export const ROBRUN_ATUALIZADO = 'murel:robrun-atualizado'

declare global {
  interface WindowEventMap {
    [ROBRUN_ATUALIZADO]: CustomEvent<RegistroRobrun | null>
  }
}

/** Takes the runs that are counted and the panel's clicks to the service, and its counters back to the panel. */
export function repassarRobrun({ api, aoFim, fim }: Escopo): void {
  const { dados, onAcao } = murelApp.painelRobrun
  const corridas = criarCorridas({ api, fim })

  async function carregar() {
    const { robrun } = await api.jogosMinhas()
    if (robrun && !fim.aborted) dados(robrun)
  }

  async function repassar(enviar: () => Promise<RegistroRobrun>) {
    if (fim.aborted) return
    // It may have counted although nobody answered.
    const registro = await enviar().catch(() => api.robrunPainel())
    if (fim.aborted) return
    dados(registro)
    window.dispatchEvent(new CustomEvent(ROBRUN_ATUALIZADO, { detail: registro }))
    atualizarPresenca()
  }

  // One after the other, so that the panel never ends on an older answer.
  let fila = carregar().catch(() => {})
  function enfileirar(enviar: () => Promise<RegistroRobrun>) {
    fila = fila.then(() => repassar(enviar)).catch(() => {})
  }
  corridas.deAntes.forEach(enfileirar)
  aoFim(
    onAcao((acao) => enfileirar(acao.tipo === 'partida' ? corridas.guardar(acao) : () => api.robrunContador(acao))),
    // The panel outlives the sign-in, and the next person's totals are others.
    () => dados({}),
  )
}
