/*
 * Shows the account's e-mail and phone and drives the change of either one. `begin` opens a change
 * at step `start`; each submit of FormularioDeContato calls `enviar`, which makes the request for
 * the current step and stores the step and ticket that come back. What was typed lives here rather
 * than in the form, because the new address is needed again in the last step. A finished change
 * refreshes presence and then runs `onComplete` so that the account is read again.
 */
import { useCallback, useState } from 'react'
import { CONFIRA } from '#comum/ponte/falha.ts'
import type { Conta } from '#comum/tipos/sessao.ts'
import { operarConta } from '../../../lib/entrada/operarConta.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { useCarga } from '../../../lib/pagina/useCarga.ts'
import { type Ocupacao, useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { atualizarPresenca } from '../../../lib/presenca/useMembros.ts'
import { murelApp } from '../../../ponte.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { VerifiedBadge } from '../../NomeFx/VerifiedBadge.tsx'
import { Bloco } from '../Bloco.tsx'
import { FormularioDeContato } from './FormularioDeContato.tsx'
import type { Canal, Digitado, Mudanca } from './mudanca.ts'

/**
 * Which changes the server offers. A field that is absent counts as not offered, so the buttons
 * stay disabled until this has loaded.
 */
interface Oferta {
  email?: boolean
  phone?: boolean
  phoneChannels?: Partial<Record<Canal, boolean>>
}

/**
 * Shared starting value. It is not altered, because `mudar` spreads into a new object each time.
 */
const VAZIO: Digitado = { target: '', password: '', code: '', mfaCode: '' }

interface Props {
  base: string
  account: Conta
  /** Shared with the rest of the panel, so that one thing happens at a time. */
  ocupacao: Ocupacao
  /** Runs after a change has succeeded. */
  onComplete: () => Promise<unknown>
}

const contatoDe = ({ email, emailVerified, phoneMasked, phoneVerified }: Conta, kind: Mudanca['kind']) =>
  kind === 'email' ? `${email} ${emailVerified}` : `${phoneMasked} ${phoneVerified}`

/** The account's e-mail and phone, and the change of either in three steps. */
export function ContactSettings({ base, account, ocupacao, onComplete }: Props) {
  const { dado: available, falha } = useCarga(
    useCallback(() => murelApp.authAction(base, 'contacts/config') as Promise<Oferta>, [base]),
  )
  const [flow, setFlow] = useState<Mudanca>()
  const [digitado, setDigitado] = useState(VAZIO)
  const { ocupado: busy, erro, setErro, fazer } = useOperacao(ocupacao)
  const [message, setMessage] = useState('')
  const { verified, email, emailVerified, phoneMasked, phoneVerified, mfaEnabled } = account

  const mudar = (campos: Partial<Digitado>) => setDigitado((antes) => ({ ...antes, ...campos }))

  // Wipes what an earlier attempt left behind, including its message and error. The new flow has
  // no ticket yet; the answer to `start` brings the first one.
  function begin(kind: Mudanca['kind'], channel?: Canal) {
    setDigitado(VAZIO)
    setMessage('')
    setErro('')
    setFlow({ kind, channel, step: 'start' })
  }

  const pedir = (caminho: string, corpo: object) =>
    murelApp.authAction(base, `contacts/${caminho}`, corpo) as Promise<{
      step: string
      ticket: string
      message?: string
    }>

  const enviar = (mudanca: Mudanca) =>
    fazer(async () => {
      // Read before the password is cleared just below. These constants keep the typed values, so
      // the request still carries the password while the field is already empty; after a refusal
      // it has to be typed again.
      const { kind, channel, step, ticket } = mudanca
      const { target, password, code, mfaCode } = digitado
      mudar({ password: '' })
      setMessage('')
      if (step === 'start') {
        // This `step` and `ticket` shadow the outer ones and belong to the next step. `kind` and
        // `channel` are carried over by hand because the new object replaces the old flow.
        const { step, ticket } = await pedir('start', { kind, channel, target, password })
        setFlow({ kind, channel, step, ticket })
      } else if (step === 'contact-authorize') {
        // `mfaCode` goes out empty when the account has no second factor, as the form does not ask
        // for it then.
        const resposta = await pedir('approve', { ticket, code, mfaCode: mfaEnabled ? mfaCode : '' })
        setFlow({ kind, channel, step: resposta.step, ticket: resposta.ticket })
      } else {
        // The callback compares the account it is given with the one in the props. The same
        // contact yields undefined; a different one yields a success message, to stand for the
        // result.
        const resposta = await operarConta<{ message?: string }>(base, 'contacts/finish', { ticket, code }, (agora) =>
          contatoDe(agora, kind) === contatoDe(account, kind)
            ? undefined
            : { message: kind === 'email' ? 'E-mail confirmado.' : 'Celular confirmado.' },
        )
        // The form closes before the reload, and the target is dropped only now because the last
        // step still displayed it. `onComplete` is awaited inside `fazer`, so the reload is part
        // of the same operation.
        setFlow(undefined)
        mudar({ target: '' })
        setMessage(resposta.message ?? '')
        atualizarPresenca()
        await onComplete()
      }
      // Runs after every step that succeeds, since the next one asks for a different code. A
      // request that throws skips it, leaving the step and the typed codes in place.
      mudar({ code: '', mfaCode: '' })
    })

  const cancel = () =>
    fazer(async () => {
      // The server is told first. If that fails, the form stays open with its ticket and
      // cancelling can be tried again.
      await pedir('cancel', {})
      setFlow(undefined)
      setDigitado(VAZIO)
    })

  // An open change also disables the buttons that start one, so it must be finished or cancelled
  // first.
  const parado = busy || Boolean(flow)
  // Two buttons are drawn only when both channels are on. Otherwise a single button uses WhatsApp
  // if it is offered and SMS if not, and depends on `available.phone`.
  const { sms, whatsapp } = available?.phoneChannels ?? {}
  return (
    <Bloco
      titulo={
        verified ? (
          <>
            Conta verificada <VerifiedBadge verified />
          </>
        ) : (
          'Verifique sua conta'
        )
      }
      descricao={
        verified
          ? 'Seu e-mail e celular estão confirmados. O selo azul aparece ao lado do seu nome.'
          : 'Confirme seu e-mail e celular para ganhar o selo azul ao lado do nome. O selo indica a confirmação desses contatos.'
      }
    >
      <ul className="seg-lista">
        <li>
          <div>
            <strong>E-mail</strong>
            <span>{email}</span>
            <small>{emailVerified ? 'Confirmado' : 'Pendente'}</small>
          </div>
          <Botao tamanho="pequeno" disabled={parado || !available?.email} onClick={() => begin('email')}>
            Trocar e-mail
          </Botao>
        </li>
        <li>
          <div>
            <strong>Celular</strong>
            <span>{phoneMasked || 'Nenhum celular confirmado'}</span>
            <small>{phoneVerified ? 'Confirmado · número privado' : 'Receba um código por SMS ou WhatsApp'}</small>
          </div>
          {sms && whatsapp ? (
            <div className="seg-fila">
              <Botao tamanho="pequeno" disabled={parado} onClick={() => begin('phone', 'sms')}>
                {phoneVerified ? 'Trocar por SMS' : 'Verificar por SMS'}
              </Botao>
              <Botao tamanho="pequeno" disabled={parado} onClick={() => begin('phone', 'whatsapp')}>
                {phoneVerified ? 'Trocar por WhatsApp' : 'Verificar por WhatsApp'}
              </Botao>
            </div>
          ) : (
            <Botao
              tamanho="pequeno"
              disabled={parado || !available?.phone}
              onClick={() => begin('phone', whatsapp ? 'whatsapp' : 'sms')}
            >
              {phoneVerified ? 'Trocar celular' : 'Adicionar celular'}
            </Botao>
          )}
        </li>
      </ul>
      {available && !available.phone && (
        <p className="cfg-dica">Verificação por celular ainda indisponível neste servidor.</p>
      )}
      {falha && <Alerta>Não foi possível carregar a alteração de contatos. Reabra as configurações.</Alerta>}
      {erro && (
        <Alerta aVista>
          {flow?.step === 'contact-authorize'
            ? erro.replace(CONFIRA, 'Se o próximo código chegou, cancele a alteração e comece de novo.')
            : erro}
        </Alerta>
      )}
      {message && (
        <p className="seg-nota" role="status">
          {message}
        </p>
      )}
      {flow && (
        <FormularioDeContato
          flow={flow}
          account={account}
          digitado={digitado}
          busy={busy}
          onMudar={mudar}
          onSubmit={aoEnviar(() => enviar(flow))}
          onCancelar={cancel}
        />
      )}
    </Bloco>
  )
}
