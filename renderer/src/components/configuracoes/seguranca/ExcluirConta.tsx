/*
 * Asks for account deletion in two stages: a button opens a form, and the form submits only after
 * the confirming word has been typed. The request itself is the parent's `onExcluir`;
 * administrators get a notice in place of the button.
 */
import { useState } from 'react'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { trazer } from '../../../lib/pagina/trazer.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Bloco } from '../Bloco.tsx'

interface Props {
  admin: boolean
  busy: boolean
  onExcluir: () => void
}

export function ExcluirConta({ admin, busy, onExcluir }: Props) {
  const [excluindo, setExcluindo] = useState(false)
  const [texto, setTexto] = useState('')
  // Case and surrounding spaces are forgiven: " confirmar " passes, "confirma" does not. This only
  // unlocks the form, as `onExcluir` takes no argument and the typed text is not passed on.
  const vale = texto.trim().toUpperCase() === 'CONFIRMAR'

  // Clears the text too, so that opening the form again starts with an empty field and a locked
  // button.
  function desistir() {
    setExcluindo(false)
    setTexto('')
  }

  function acao() {
    // Tested first, so an administrator never gets to the button or the form.
    if (admin) return <p className="cfg-dica">Administradores não excluem a conta por aqui. Fale com a equipe.</p>
    if (!excluindo) {
      return (
        <Botao estilo="perigo" disabled={busy} onClick={() => setExcluindo(true)}>
          Excluir minha conta
        </Botao>
      )
    }
    // `vale` guards the submit handler as well as the button. Submitting does not reset the form,
    // so after a failure the word is still there and the user can try again.
    return (
      <form ref={trazer} className="seg-form" onSubmit={aoEnviar(() => vale && onExcluir())}>
        <label className="campo">
          <span>
            Para ter certeza, digite <b>CONFIRMAR</b>
          </span>
          <input
            // biome-ignore lint/a11y/noAutofocus: the form opened because its button was pressed
            autoFocus
            value={texto}
            placeholder="CONFIRMAR"
            maxLength={20}
            autoComplete="off"
            spellCheck={false}
            disabled={busy}
            onChange={(e) => setTexto(e.target.value)}
          />
        </label>
        <div className="seg-fila">
          <Botao type="submit" estilo="perigo" disabled={busy || !vale}>
            Excluir minha conta
          </Botao>
          <Botao disabled={busy} onClick={desistir}>
            Cancelar
          </Botao>
        </div>
      </form>
    )
  }

  return (
    <Bloco
      titulo="Excluir conta"
      descricao={
        <>
          Apaga a sua conta, o perfil, os amigos, as conversas e as contas de jogo conectadas. As mensagens que você
          mandou para outras pessoas continuam lá, mas sem o seu perfil: aparecem como “Conta excluída”. Você tem{' '}
          <b>14 dias para desistir</b>: é só entrar de novo.
        </>
      }
    >
      {acao()}
    </Bloco>
  )
}
