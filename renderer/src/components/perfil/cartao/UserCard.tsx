import { type ReactNode, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { useFocoEmprestado, useFocoRetomado } from '../../../lib/pagina/foco.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { Botao, BotaoIcone } from '../../base/controles/Botao.tsx'
import { IconChat, IconFlag, IconX } from '../../icons/index.ts'
import { type Amizade, BotaoAmizade } from '../popup/BotaoAmizade.tsx'
import { useAnchored } from '../popup/useAnchored.ts'
import { useDismiss } from '../popup/useDismiss.ts'
import { ConteudoDoCartao, RaizDoCartao } from './ConteudoDoCartao.tsx'
import './UserCard.css'

/** What can be done about somebody else; an action that isn't given has no button. */
interface Acoes {
  onMessage?: (() => void) | undefined
  amizade?: Amizade | undefined
  onAmizade?: (() => void) | undefined
  onDenunciar?: (() => void) | undefined
}

interface Props extends Acoes {
  user: Membro
  /** Where the compact card is anchored. */
  x?: number | undefined
  y?: number | undefined
  inicioCompleto?: boolean | undefined
  /** Stands beside the full profile. */
  atividade?: ReactNode
  onEditar?: (() => void) | undefined
  onClose: () => void
}

const AcoesComAlguem = ({ onMessage, amizade, onAmizade, onDenunciar }: Acoes) => (
  <>
    {onMessage && (
      <Botao estilo="cheio" icone={<IconChat />} onClick={onMessage}>
        Enviar mensagem
      </Botao>
    )}
    <BotaoAmizade amizade={amizade} onAmizade={onAmizade} className="botao uc-amizade" />
    {onDenunciar && (
      <Botao estilo="nu" icone={<IconFlag />} onClick={onDenunciar}>
        Denunciar
      </Botao>
    )}
  </>
)

/** Leaves the full profile; it has the focus from the moment that opens. */
function Sair({ fecha, onClick }: { fecha: boolean; onClick: () => void }) {
  const botao = useRef<HTMLButtonElement>(null)
  useFocoEmprestado(botao)
  return (
    <BotaoIcone
      ref={botao}
      className="uc-fechar"
      rotulo={fecha ? 'Fechar perfil' : 'Voltar ao perfil compacto'}
      {...(fecha && { title: 'Fechar' })}
      onClick={onClick}
    >
      <IconX />
    </BotaoIcone>
  )
}

/** Somebody's profile: compact at the place of the click, or full in the middle of the window. */
export function UserCard({
  user,
  x = 0,
  y = 0,
  inicioCompleto = false,
  atividade,
  onEditar,
  onClose,
  ...acoes
}: Props) {
  const [completo, setCompleto] = useState(inicioCompleto)
  const janela = useRef<HTMLDivElement>(null)
  const caixa = useRef<HTMLDivElement>(null)
  const { left, top, ready } = useAnchored(x, y, caixa)
  useDismiss(janela, onClose, 'preso')
  useFocoEmprestado(caixa, (ela) => (inicioCompleto ? undefined : ela))
  useFocoRetomado(janela)

  function expandir() {
    caixa.current?.scrollTo(0, 0)
    setCompleto(true)
  }
  function voltar() {
    // The button that opened the full profile is gone, and so can't have the focus back.
    caixa.current?.focus()
    setCompleto(false)
  }

  const comPainel = completo && Boolean(atividade)
  const dialogo = { role: 'dialog', 'aria-label': `Perfil de ${user.exibicao}`, 'aria-modal': completo }
  const sair = completo && <Sair fecha={inicioCompleto} onClick={inicioCompleto ? onClose : voltar} />

  // The card is one element in every mode, so that its chosen tab and its effect carry on.
  return createPortal(
    <>
      {completo && <div className="uc-fundo" />}
      <div ref={janela} className="uc-janela" {...(comPainel && dialogo)}>
        {comPainel && sair}
        <div
          ref={caixa}
          className="user-card uc-popup moldura-de-cartao"
          data-completo={completo || undefined}
          style={completo ? undefined : { left, top, opacity: ready ? undefined : 0 }}
          tabIndex={-1}
          {...(!comPainel && dialogo)}
        >
          {!comPainel && sair}
          <RaizDoCartao efeito={user.efeito}>
            <ConteudoDoCartao user={user} onExpandir={completo ? undefined : expandir} onMessage={acoes.onMessage} />
            <div className="direct-profile-action">
              {!completo && (
                <Botao onClick={expandir}>
                  Ver perfil completo <span aria-hidden="true">↗</span>
                </Botao>
              )}
              {user.me && completo && onEditar && <Botao onClick={onEditar}>Editar perfil</Botao>}
              {!user.me && <AcoesComAlguem {...acoes} />}
            </div>
          </RaizDoCartao>
        </div>
        {comPainel && <div className="uc-painel moldura-de-cartao">{atividade}</div>}
      </div>
    </>,
    document.body,
  )
}
