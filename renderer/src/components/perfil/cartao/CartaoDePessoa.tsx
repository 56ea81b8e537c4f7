import { lazy, Suspense } from 'react'
import { useAmizade } from '../../../lib/amigos/useAmizade.ts'
import type { Popup } from '../../../lib/navegacao/navegacao.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useDenunciar } from '../popup/useDenunciar.ts'
import { usePessoaDoPopup } from '../popup/usePessoaDoPopup.ts'
import { UserCard } from './UserCard.tsx'

const PainelAtividade = lazy(() => import('../atividade/PainelAtividade.tsx'))

/** The main screen's card: it follows the person while it is open, and gives the card its actions. */
export function CartaoDePessoa({ popup: { nome, x, y, completo } }: { popup: Popup }) {
  const user = usePessoaDoPopup(nome)
  const amizade = useAmizade(nome)
  const mudar = useNavegacao((n) => n.mudar)
  const abrirAjustes = useNavegacao((n) => n.abrirAjustes)
  const denunciar = useDenunciar(user)
  if (!user) return null

  const fechar = () => mudar({ popup: null })
  function editar() {
    fechar()
    abrirAjustes()
  }
  return (
    <UserCard
      user={user}
      x={x}
      y={y}
      inicioCompleto={completo}
      atividade={
        user.me && (
          <Suspense>
            <PainelAtividade />
          </Suspense>
        )
      }
      onEditar={editar}
      onDenunciar={denunciar}
      onClose={fechar}
      {...amizade}
    />
  )
}
