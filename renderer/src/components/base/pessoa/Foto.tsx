import { useShallow } from 'zustand/shallow'
import { useMembros } from '../../../lib/presenca/useMembros.ts'
import { Avatar } from './Avatar.tsx'

export interface PropsDaFoto {
  conta: string | undefined
  /** The shown name, for the initials. */
  nome: string
  size: number
}

/** The avatar of an account, with the picture and the colour that presence knows of it. */
export function Foto({ conta = '', nome, size }: PropsDaFoto) {
  const [avatar, cor] = useMembros(
    useShallow(({ porConta }) => [porConta.get(conta)?.avatar ?? undefined, porConta.get(conta)?.cor]),
  )
  return <Avatar name={nome} src={avatar} cor={cor} size={size} />
}
