import { type ReactNode, useId, useRef, useState } from 'react'
import { FecharDialogo } from '../../../lib/pagina/fecharDialogo.ts'
import { IconX } from '../../icons/index.ts'
import { BotaoIcone } from '../controles/Botao.tsx'
import { Confirmar } from './Confirmar.tsx'
import { Modal } from './Modal.tsx'

interface Props {
  title: string
  /** Something of the caller's runs: the dialog can't be closed. */
  busy: boolean
  /** Asks the caller to take the dialog away. */
  onClose: () => void
  /**
   * Whether closing would lose something, so that it asks first. A dialog that doesn't say it asks while a long text
   * that was typed still stands there.
   */
  porSalvar?: boolean | undefined
  wide?: boolean
  extraLargo?: boolean
  /** In pixels, where none of the usual widths fits. */
  largura?: number
  children: ReactNode
}

/** The frame of the app's dialogs. `data-initial-focus` marks where the focus begins. */
export function CommunityDialog(props: Props) {
  const { title, busy, onClose, porSalvar, wide = false, extraLargo = false, largura, children } = props
  const titulo = useId()
  const escrito = useRef<HTMLTextAreaElement>(null)
  const [perguntando, setPerguntando] = useState(false)

  function fechar() {
    const { isConnected, value = '' } = escrito.current ?? {}
    if (porSalvar ?? (isConnected && value.trim())) setPerguntando(true)
    else onClose()
  }

  const usual = extraLargo ? 1080 : wide ? 720 : 460
  return (
    <Modal
      papel="dialog"
      titulo={titulo}
      ocupado={busy}
      onFechar={fechar}
      onDigitar={(campo) => {
        if (campo instanceof HTMLTextAreaElement) escrito.current = campo
      }}
      largura={largura ?? usual}
    >
      <header>
        <h2 id={titulo}>{title}</h2>
        <BotaoIcone rotulo="Fechar" disabled={busy} onClick={fechar}>
          <IconX size={18} />
        </BotaoIcone>
      </header>
      <FecharDialogo value={fechar}>{children}</FecharDialogo>
      {perguntando && (
        <Confirmar
          titulo="Fechar agora?"
          texto="O que você escreveu ou mudou aqui ainda não foi salvo. Se você fechar agora, isso se perde."
          acao="Fechar"
          onConfirmar={async () => onClose()}
          onFechar={() => setPerguntando(false)}
        />
      )}
    </Modal>
  )
}
