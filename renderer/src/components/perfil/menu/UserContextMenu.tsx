import { type KeyboardEvent, useRef } from 'react'
import { createPortal } from 'react-dom'
import { useAmizade } from '../../../lib/amigos/useAmizade.ts'
import type { Popup } from '../../../lib/navegacao/navegacao.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { focaveis, useFocoEmprestado, useFocoRetomado } from '../../../lib/pagina/foco.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { Avatar } from '../../base/pessoa/Avatar.tsx'
import { IconChat, IconEye, IconFlag } from '../../icons/index.ts'
import { VerifiedBadge } from '../../NomeFx/VerifiedBadge.tsx'
import { BotaoAmizade } from '../popup/BotaoAmizade.tsx'
import { useAnchored } from '../popup/useAnchored.ts'
import { useDenunciar } from '../popup/useDenunciar.ts'
import { useDismiss } from '../popup/useDismiss.ts'
import { usePessoaDoPopup } from '../popup/usePessoaDoPopup.ts'
import { NesteServidor } from './NesteServidor.tsx'
import { OuvirJunto } from './OuvirJunto.tsx'
import { ParaMim } from './ParaMim.tsx'
import { ParaTodos } from './ParaTodos.tsx'
import { Grupo, Item } from './pecas.tsx'
import './UserContextMenu.css'

/** Up and down walk round the menu, past its sliders too: left and right move those. */
function andar(e: KeyboardEvent<HTMLElement>) {
  const passo = { ArrowDown: 1, ArrowUp: -1 }[e.key]
  if (!passo) return
  e.preventDefault()
  const todos = focaveis(e.currentTarget)
  const atual = todos.indexOf(e.target as HTMLElement)
  todos.at(Math.max(-1, atual + passo) % todos.length)?.focus()
}

function Menu({ user, x, y }: { user: Membro; x: number; y: number }) {
  const { name: conta, exibicao, me } = user
  const mudar = useNavegacao((n) => n.mudar)
  const abrirUsuario = useNavegacao((n) => n.abrirUsuario)
  const noServidor = useNavegacao((n) => !n.privado)
  const denunciar = useDenunciar(user)
  const { onMessage, ...amizade } = useAmizade(conta)
  const caixa = useRef<HTMLDivElement>(null)
  const { left, top, ready } = useAnchored(x, y, caixa)
  useDismiss(caixa, () => mudar({ popup: null }), 'passo')
  useFocoEmprestado(caixa)
  useFocoRetomado(caixa)

  return createPortal(
    // A dialog to assistive technology: a menu may hold no sliders.
    <div
      ref={caixa}
      role="dialog"
      aria-label={`Opções de ${exibicao}`}
      tabIndex={-1}
      className="ucm"
      style={{ left, top, opacity: ready ? 1 : 0 }}
      onContextMenu={(e) => e.preventDefault()}
      onKeyDown={andar}
    >
      <div className="ucm-quem">
        <Avatar name={exibicao} src={user.avatar ?? undefined} cor={user.cor} size={32} />
        <div>
          <h2>
            <span>{exibicao}</span>
            <VerifiedBadge verified={user.verified} />
          </h2>
          <small>{user.atividade || user.status || (user.online ? 'Online' : 'Offline')}</small>
        </div>
      </div>
      <Grupo>
        <Item icone={<IconEye />} onClick={() => abrirUsuario('card', conta, x, y)}>
          Ver perfil
        </Item>
        {onMessage && (
          <Item icone={<IconChat />} onClick={onMessage}>
            Enviar mensagem
          </Item>
        )}
        {!me && <BotaoAmizade {...amizade} className="ucm-item" />}
        {!me && user.spotify && <OuvirJunto conta={conta} musica={user.spotify} />}
      </Grupo>
      {!me && <ParaMim conta={conta} />}
      {!me && noServidor && <ParaTodos conta={conta} />}
      {!me && noServidor && <NesteServidor conta={conta} />}
      {denunciar && (
        <Grupo>
          <Item icone={<IconFlag />} perigo onClick={denunciar}>
            Denunciar
          </Item>
        </Grupo>
      )}
    </div>,
    document.body,
  )
}

/** What the user can do about somebody, at the place of a right-click. Each group knows by itself what it may offer. */
export default function UserContextMenu({ popup: { nome, x = 0, y = 0 } }: { popup: Popup }) {
  const user = usePessoaDoPopup(nome)
  return user && <Menu key={`${x} ${y}`} user={user} x={x} y={y} />
}
