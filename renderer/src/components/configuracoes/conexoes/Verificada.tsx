/*
 * Draws the small badge shown beside an account proven to be the user's.
 */
import { IconCheck } from '../../icons/index.ts'

export const Verificada = () => (
  <span className="conexao-verificada" title="Conta provada">
    <IconCheck size={12} /> verificada
  </span>
)
