/*
 * Draws the form for one step of a contact change and reports typing, submission and cancelling to
 * its parent. It holds no typed values: each field reads from `digitado` and sends back only its
 * own key through `onMudar`. The current `step` picks the fields, the heading and the label of the
 * submit button. Step one asks for the new contact, and the later two ask for a code.
 */
import { type FormEventHandler, useRef } from 'react'
import type { Conta } from '#comum/tipos/sessao.ts'
import { codigoDigitado } from '../../../lib/entrada/codigoDigitado.ts'
import { useFocoNoPasso } from '../../../lib/pagina/foco.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { CampoDeTexto } from '../../base/controles/Campo.tsx'
import type { Digitado, Mudanca } from './mudanca.ts'

interface Props {
  flow: Mudanca
  account: Conta
  /**
   * Comes from the parent and outlives each step, which is how step three can still name the
   * address typed in step one.
   */
  digitado: Digitado
  busy: boolean
  /**
   * Takes only the fields that changed; the parent merges them into the rest.
   */
  onMudar: (campos: Partial<Digitado>) => void
  onSubmit: FormEventHandler
  onCancelar: () => void
}

/**
 * One label per step, in order, read with `etapa - 1`: step 2 shows "Autorizar e enviar novo
 * código". A change in the number of steps has to be matched here.
 */
const ENVIOS = ['Enviar código ao e-mail atual', 'Autorizar e enviar novo código', 'Confirmar contato']

/** The form of a contact change at the step where it stands. */
export function FormularioDeContato({ flow, account, digitado, busy, onMudar, onSubmit, onCancelar }: Props) {
  const { kind, channel, step } = flow
  const { email, phoneVerified, mfaEnabled, hasPassword } = account
  const formulario = useRef<HTMLFormElement>(null)
  useFocoNoPasso(formulario, step, busy)

  const porEmail = kind === 'email'
  // Any step other than `start` and `contact-authorize` counts as the third. This mirrors the last
  // branch of `enviar` in ContactSettings, so a step added to one must be added to the other.
  const etapa = step === 'start' ? 1 : step === 'contact-authorize' ? 2 : 3
  const titulo = porEmail ? 'Trocar e-mail' : phoneVerified ? 'Trocar celular' : 'Adicionar celular'
  // Tells where the last code was sent. For a phone, every channel other than `whatsapp`,
  // including none, reads as SMS.
  const aoNovo = porEmail ? 'ao novo e-mail' : channel === 'whatsapp' ? 'pelo WhatsApp' : 'por SMS'

  // The password is asked for only when the account has one; otherwise a hint says how recent the
  // login must be. The confirmation code is reduced to at most eight digits while typing, so a
  // pasted "1234-5678" becomes "12345678" and fits the pattern. The authenticator field appears in
  // step two only, and accepts up to 64 characters because a recovery code is also valid there.
  return (
    <form className="seg-form" ref={formulario} onSubmit={onSubmit}>
      <h4>
        {titulo} · etapa {etapa} de 3
      </h4>
      {etapa === 1 ? (
        <>
          <p>
            Primeiro vamos confirmar seu e-mail atual{mfaEnabled && ' e seu autenticador'}. Depois, enviaremos um código
            ao novo {porEmail ? 'e-mail' : 'celular'}. O contato atual continua valendo até concluir.
          </p>
          <CampoDeTexto
            rotulo={porEmail ? 'Novo e-mail' : 'Celular com código do país'}
            type={porEmail ? 'email' : 'tel'}
            value={digitado.target}
            required
            maxLength={porEmail ? 254 : 32}
            placeholder={porEmail ? 'voce@exemplo.com' : '+55 11 91234-5678'}
            disabled={busy}
            onMudar={(texto) => onMudar({ target: texto })}
          />
          {hasPassword ? (
            <CampoDeTexto
              rotulo="Senha atual"
              type="password"
              value={digitado.password}
              required
              maxLength={256}
              autoComplete="current-password"
              disabled={busy}
              onMudar={(texto) => onMudar({ password: texto })}
            />
          ) : (
            <p className="cfg-dica">Para continuar, seu login deve ter sido feito nos últimos cinco minutos.</p>
          )}
        </>
      ) : (
        <>
          <p>
            {etapa === 2
              ? `Digite o código enviado ao e-mail atual: ${email}.`
              : `Digite o código enviado ${aoNovo}: ${digitado.target}.`}{' '}
            Expira em 10 minutos; até cinco tentativas. Para reenviar, cancele e reinicie a alteração.
          </p>
          <CampoDeTexto
            rotulo="Código de confirmação"
            value={digitado.code}
            required
            pattern="\d{8}"
            title="O código tem 8 dígitos."
            inputMode="numeric"
            autoComplete="one-time-code"
            disabled={busy}
            onMudar={(texto) => onMudar({ code: texto.replace(/\D/g, '').slice(0, 8) })}
          />
          {etapa === 2 && mfaEnabled && (
            <CampoDeTexto
              rotulo="Código do autenticador ou de recuperação"
              value={digitado.mfaCode}
              required
              maxLength={64}
              autoComplete="off"
              disabled={busy}
              onMudar={(texto) => onMudar({ mfaCode: codigoDigitado(texto) })}
            />
          )}
        </>
      )}
      <div className="seg-fila">
        <Botao type="submit" estilo="cheio" disabled={busy}>
          {busy ? 'Aguarde…' : ENVIOS[etapa - 1]}
        </Botao>
        <Botao disabled={busy} onClick={onCancelar}>
          Cancelar alteração
        </Botao>
      </div>
    </form>
  )
}
