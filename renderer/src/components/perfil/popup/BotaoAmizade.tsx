import { IconUserPlus } from '../../icons/index.ts'

export const ROTULO_AMIZADE = {
  nada: 'Adicionar amigo',
  enviado: 'Pedido enviado',
  recebido: 'Aceitar pedido',
  amigo: 'Amigos',
}

export type Amizade = keyof typeof ROTULO_AMIZADE | 'bloqueado'

interface Props {
  amizade?: Amizade | null | undefined
  onAmizade?: (() => void) | undefined
  className?: string
}

/** Where the user stands with somebody, and the next step when there is one to take. */
export function BotaoAmizade({ amizade, onAmizade, className }: Props) {
  if (!amizade || amizade === 'bloqueado' || !onAmizade) return null
  return (
    <button
      type="button"
      className={className}
      data-amizade={amizade}
      disabled={amizade !== 'nada' && amizade !== 'recebido'}
      onClick={onAmizade}
    >
      <IconUserPlus />
      {ROTULO_AMIZADE[amizade]}
    </button>
  )
}
