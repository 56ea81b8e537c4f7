import { useEffect, useId, useRef, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { Botao } from '../controles/Botao.tsx'
import { Modal } from './Modal.tsx'

interface Props {
  titulo?: string
  texto?: string
  /** What the two buttons say. */
  acao?: string
  voltar?: string
  perigo?: boolean
  /** Runs while the question waits; the text of its failure is shown in place. */
  onConfirmar: () => Promise<unknown>
  /** Asks the caller to take the question away. */
  onFechar: () => void
}

/** The app's one yes-or-no question. */
export function Confirmar({
  titulo = 'Tem certeza?',
  texto,
  acao = 'Confirmar',
  voltar = 'Voltar',
  perigo = true,
  onConfirmar,
  onFechar,
}: Props) {
  const [busy, setBusy] = useState(false)
  const [erro, setErro] = useState('')
  const id = useId()
  const botao = useRef<HTMLButtonElement>(null)

  // The button lost the focus while it was disabled.
  useEffect(() => {
    if (erro) botao.current?.focus()
  }, [erro])

  async function confirmar() {
    setBusy(true)
    setErro('')
    try {
      await onConfirmar()
    } catch (falha) {
      setErro(textoDaFalha(falha) || 'Não deu certo. Tente de novo.')
      setBusy(false)
      return
    }
    onFechar()
  }

  return (
    <Modal
      papel="alertdialog"
      titulo={id}
      texto={texto && `${id}-texto`}
      ocupado={busy}
      onFechar={onFechar}
      largura={440}
    >
      <div className="confirmar">
        <h2 id={id}>{titulo}</h2>
        {texto && <p id={`${id}-texto`}>{texto}</p>}
        {erro && <p role="alert">{erro}</p>}
        <div className="acoes">
          <Botao disabled={busy} onClick={onFechar}>
            {voltar}
          </Botao>
          <Botao ref={botao} estilo={perigo ? 'perigo' : 'cheio'} ocupado={busy} onClick={confirmar}>
            {busy ? 'Aguarde…' : acao}
          </Botao>
        </div>
      </div>
    </Modal>
  )
}
