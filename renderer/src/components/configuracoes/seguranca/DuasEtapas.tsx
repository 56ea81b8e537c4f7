/*
 * Draws the two-step verification section, choosing what to offer from the account and from the
 * setup in progress. Without the factor, a button runs `mfa/start`; the answer reaches this
 * component as `preparo` and opens the form that sends `mfa/finish`. With it on, a member can type
 * a code to turn it off, which goes through `onDesativar`. The requests and the setup state belong
 * to the parent, and only the typed code is kept here.
 */
import { type ReactNode, useRef, useState } from 'react'
import type { Conta } from '#comum/tipos/sessao.ts'
import { codigoDigitado } from '../../../lib/entrada/codigoDigitado.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { useFocoNoPasso } from '../../../lib/pagina/foco.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { CampoDeTexto } from '../../base/controles/Campo.tsx'
import { MfaSetup } from '../../entrada/Mfa.tsx'
import { Bloco } from '../Bloco.tsx'
import type { Run } from './operacoes.ts'

/** An authenticator being set up. */
export interface Preparo {
  /**
   * The fields are optional because the parent also uses this shape for states that have no
   * authenticator pending.
   */
  uri?: string
  ticket?: string
  step?: string
}

interface Props {
  account: Conta
  busy: boolean
  preparo: Preparo | undefined
  /** The user has just put the recovery codes away. */
  guardou: boolean
  run: Run
  onDesativar: (code: string) => unknown
}

export function DuasEtapas({ account: { mfaEnabled, role }, busy, preparo, guardou, run, onDesativar }: Props) {
  const [code, setCode] = useState('')
  const ativacao = useRef<HTMLFormElement>(null)
  useFocoNoPasso(ativacao, preparo?.step ?? '', busy)

  // Wraps either form's submit. The code is cleared only after the operation's promise resolves;
  // if it rejects, the text stays.
  const enviar = (operacao: () => unknown) =>
    aoEnviar(async () => {
      await operacao()
      setCode('')
    })
  // Both forms use this field and the same `code` state, which works because `acao` returns at
  // most one of them.
  const campo = (rotulo: string, exemplo?: string) => (
    <CampoDeTexto
      rotulo={rotulo}
      value={code}
      required
      placeholder={exemplo}
      autoComplete="one-time-code"
      disabled={busy}
      aria-busy={busy || undefined}
      onMudar={(texto) => setCode(codigoDigitado(texto))}
    />
  )

  function acao(): ReactNode {
    // `mfaEnabled` is tested too because `preparo` may still say `mfa-setup` after the factor was
    // turned on, when the answer with the codes was lost. The section then moves on to the enabled
    // state instead of asking for the code again.
    if (preparo?.step === 'mfa-setup' && preparo.uri && !mfaEnabled) {
      return (
        <form
          className="seg-form"
          ref={ativacao}
          onSubmit={enviar(() => run('mfa/finish', { ticket: preparo.ticket, code }))}
        >
          <MfaSetup uri={preparo.uri} />
          {campo('Código do autenticador')}
          <Botao type="submit" estilo="cheio" ocupado={busy}>
            Confirmar ativação
          </Botao>
        </form>
      )
    }
    if (!mfaEnabled) {
      return (
        <Botao disabled={busy} onClick={() => run('mfa/start', {})}>
          Ativar autenticador
        </Botao>
      )
    }
    // Reached only with the factor on. An administrator without it gets the activation button
    // above, like everyone else, but no way to turn it off here.
    if (role === 'admin') return <p className="cfg-dica">Obrigatório para administradores.</p>
    return (
      <form className="seg-form" onSubmit={enviar(() => onDesativar(code))}>
        {campo('Código para desativar o segundo fator', 'Código do autenticador')}
        <Botao type="submit" data-perigo disabled={busy}>
          Desativar e sair
        </Botao>
      </form>
    )
  }

  return (
    <Bloco
      titulo="Verificação em duas etapas"
      focado={guardou}
      descricao={
        mfaEnabled
          ? 'Ativada. Use seu autenticador ou um código de recuperação ao entrar.'
          : 'Adicione uma segunda proteção ao seu login.'
      }
    >
      {acao()}
    </Bloco>
  )
}
