import { useTracker } from '../../../../lib/jogos/lol/useTracker.ts'
import { avisar } from '../../../base/estados/avisar.ts'

/** Opens a stored analysis, or says that it didn't come. */
export function useAbrirAnalise() {
  const abrirAnalise = useTracker((t) => t.abrirAnalise)
  return async (id: string) => {
    if (!(await abrirAnalise(id))) avisar('Não consegui abrir essa análise agora.', 'erro')
  }
}
