import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { denunciarConta } from '../../denuncias/abrirDenuncia.ts'

/** Closes the popup and reports its person; nothing for the user's own and for a bot. */
export function useDenunciar(user: Membro | null | undefined): (() => void) | undefined {
  const mudar = useNavegacao((n) => n.mudar)
  if (!user || user.me || user.bot) return undefined
  return () => {
    mudar({ popup: null })
    denunciarConta(user.name, user.exibicao)
  }
}
