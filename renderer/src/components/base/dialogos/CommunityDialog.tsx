import { type ReactNode, useId } from 'react'
import { IconX } from '../../icons/index.ts'
import { BotaoIcone } from '../controles/Botao.tsx'
import { Modal } from './Modal.tsx'

interface Props {
  title: string
  /** Something of the caller's runs: the dialog can't be closed. */
  busy: boolean
  /** Asks the caller to take the dialog away. */
  onClose: () => void
  wide?: boolean
  extraLargo?: boolean
  /** In pixels, where none of the usual widths fits. */
  largura?: number
  children: ReactNode
}

/** The frame of the app's dialogs. `data-initial-focus` marks where the focus begins. */
export function CommunityDialog({ title, busy, onClose, wide = false, extraLargo = false, largura, children }: Props) {
  const titulo = useId()
  const usual = extraLargo ? 1080 : wide ? 720 : 460
  return (
    <Modal papel="dialog" titulo={titulo} ocupado={busy} onFechar={onClose} largura={largura ?? usual}>
      <header>
        <h2 id={titulo}>{title}</h2>
        <BotaoIcone rotulo="Fechar" disabled={busy} onClick={onClose}>
          <IconX size={18} />
        </BotaoIcone>
      </header>
      {children}
    </Modal>
  )
}
