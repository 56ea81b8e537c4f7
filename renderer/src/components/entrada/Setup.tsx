import { type FormEvent, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react'
import { SERVICO_PADRAO } from '#comum/enderecos.ts'
import { CONFIRA } from '#comum/ponte/falha.ts'
import type { Conta, Provedor } from '#comum/tipos/sessao.ts'
import { insistir } from '../../lib/api/insistir.ts'
import { receberAviso } from '../../lib/entrada/aviso.ts'
import { codigoDigitado } from '../../lib/entrada/codigoDigitado.ts'
import { useFocoNoPasso } from '../../lib/pagina/foco.ts'
import { useCarga } from '../../lib/pagina/useCarga.ts'
import { useOperacao } from '../../lib/pagina/useOperacao.ts'
import { useVersao } from '../../lib/pagina/useVersao.ts'
import type { ConfiguracaoDaPagina } from '../../lib/preferencias/carga.ts'
import { murelApp } from '../../ponte.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { CampoDeTexto } from '../base/controles/Campo.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import { CampoNascimento } from './CampoNascimento.tsx'
import { Cenario } from './Cenario.tsx'
import { MfaSetup, RecoveryCodes } from './Mfa.tsx'
import { passoDe } from './passos.ts'

/** Where the sign-in stands, in the service's words: each answer is the next record, or the account itself. */
interface Flow {
  step: string
  ticket?: string
  message?: string
  uri?: string
  recoveryCodes?: string[]
  account?: Conta
}

interface Options {
  google?: boolean
  steam?: boolean
}

const VAZIO = {
  email: '',
  password: '',
  displayName: '',
  birthDate: '',
  declaracao: false,
  code: '',
  mfaCode: '',
}

const ESPERA_DA_OFERTA_MS = 400

interface Props {
  /** Where to sign in: the service of the last time, or the one that this version offers. */
  initial: Pick<ConfiguracaoDaPagina, 'tokenUrl'>
  onSave: (entrada: Partial<Pick<ConfiguracaoDaPagina, 'tokenUrl' | 'name' | 'account' | 'apelido'>>) => void
}

/** Signing in, signing up and everything on the way: a wizard whose next step the service names. */
export function Setup({ initial, onSave }: Props) {
  const base = (initial.tokenUrl || SERVICO_PADRAO).trim().replace(/\/+$/, '')
  const [flow, setFlow] = useState<Flow>({ step: 'login' })
  const [form, setForm] = useState(VAZIO)
  const [noNavegador, setNoNavegador] = useState(false)
  const { ocupado, erro, setErro, fazer } = useOperacao()
  const options = useOptions(base)
  const versao = useVersao()
  const passo = passoDe(flow.step)
  const formulario = useRef<HTMLFormElement>(null)

  useFocoNoPasso(formulario, flow.step, ocupado)

  useEffect(
    () => receberAviso((message) => setFlow((antes) => (antes.step === 'login' ? { step: 'login', message } : antes))),
    [],
  )

  // The start may have missed a session only because the network or the service was down. It is resumed unseen, but never
  // under somebody who has begun something here: from then on the form is another object.
  const intocado = form === VAZIO && !ocupado
  const retomar = useEffectEvent((account: Conta) => onSave({ account }))
  useEffect(() => {
    if (!initial.tokenUrl || !intocado) return
    const fim = new AbortController()
    const pedir = async () => {
      const sessao = await murelApp.authRestore(base)
      if (!sessao) throw new Error('Ainda sem sessão.')
      if (!fim.signal.aborted) retomar(sessao.account)
    }
    insistir(pedir, fim.signal).catch(() => {})
    return () => fim.abort()
  }, [initial.tokenUrl, base, intocado])

  const mudar = (campos: Partial<typeof VAZIO>) => setForm((antes) => ({ ...antes, ...campos }))

  function finish(account: Conta) {
    // The privileged process names a service by its origin; the record holds the same text.
    const tokenUrl = new URL(base).origin
    onSave({ tokenUrl, name: account.id, account, apelido: account.displayName })
  }

  function receive(resposta: Flow) {
    mudar({ password: '', code: '', mfaCode: '' })
    if (resposta.account && !resposta.recoveryCodes) finish(resposta.account)
    else setFlow(resposta)
  }

  const run = (operacao: () => Promise<unknown>) => fazer(async () => receive((await operacao()) as Flow))

  function enviar(e: FormEvent) {
    e.preventDefault()
    if (!passo.caminho) return setErro('Operação inválida.')
    run(() => murelApp.authAction(base, passo.caminho, { ...form, ...(flow.ticket && { ticket: flow.ticket }) }))
  }

  async function entrarCom(provedor: Provedor) {
    setNoNavegador(true)
    await run(() => murelApp.authProvider(base, provedor))
    setNoNavegador(false)
  }

  function change(step: string) {
    setFlow({ step })
    setErro('')
    mudar({ password: '', code: '' })
  }

  const { recoveryCodes, account } = flow
  if (recoveryCodes && account) {
    return (
      <Cenario>
        <RecoveryCodes codes={recoveryCodes} onDone={() => finish(account)} />
      </Cenario>
    )
  }

  const mostra = (campo: (typeof passo.campos)[number]) => passo.campos.includes(campo)
  const noLogin = flow.step === 'login'
  const subtitulo =
    flow.message ||
    (flow.step === 'register'
      ? 'Cadastro aberto. Confirme seu e-mail para entrar.'
      : 'Sua comunidade, com a sua conta.')

  return (
    <Cenario titulo={passo.titulo} rodape={`MUREL ${versao && `· v${versao}`}`}>
      <p className="entrada-sub">{subtitulo}</p>
      {mostra('provedores') && (
        <div className="entrada-provedores">
          <Botao disabled={ocupado || !options?.google} onClick={() => entrarCom('google')}>
            Entrar com Google
          </Botao>
          <Botao disabled={ocupado || !options?.steam} onClick={() => entrarCom('steam')}>
            Entrar com Steam
          </Botao>
          {noNavegador && (
            <Botao estilo="nu" onClick={() => murelApp.authProviderCancel().catch(() => {})}>
              Cancelar login
            </Botao>
          )}
          {!options && <p className="entrada-conectando">Conectando ao serviço de contas…</p>}
        </div>
      )}
      <form key={flow.step} ref={formulario} onSubmit={enviar}>
        {mostra('mfa') && flow.uri && <MfaSetup uri={flow.uri} />}
        {mostra('nome') && (
          <CampoDeTexto
            rotulo="Seu nome"
            value={form.displayName}
            required
            maxLength={32}
            autoComplete="nickname"
            disabled={ocupado}
            onMudar={(texto) => mudar({ displayName: texto })}
          />
        )}
        {mostra('nascimento') && (
          <CampoNascimento
            value={form.birthDate}
            onChange={(birthDate) => mudar({ birthDate })}
            declarou={form.declaracao}
            onDeclarar={(declaracao) => mudar({ declaracao })}
            disabled={ocupado}
          />
        )}
        {mostra('email') && (
          <CampoDeTexto
            rotulo="E-mail"
            type="email"
            value={form.email}
            required
            maxLength={254}
            autoComplete="username"
            disabled={ocupado}
            onMudar={(texto) => mudar({ email: texto })}
          />
        )}
        {mostra('senha') && (
          <CampoDeTexto
            rotulo={flow.step === 'reset-password' ? 'Nova senha' : 'Senha'}
            dica={noLogin ? undefined : 'Pelo menos 15 caracteres. Você pode colar uma senha do seu gerenciador.'}
            type="password"
            value={form.password}
            required
            minLength={noLogin ? 1 : 15}
            maxLength={256}
            autoComplete={noLogin ? 'current-password' : 'new-password'}
            disabled={ocupado}
            onMudar={(texto) => mudar({ password: texto })}
          />
        )}
        {mostra('codigo') && (
          <CampoDeTexto
            rotulo={passo.codigo ?? ''}
            value={form.code}
            required
            maxLength={32}
            autoComplete="one-time-code"
            disabled={ocupado}
            onMudar={(texto) => mudar({ code: codigoDigitado(texto) })}
          />
        )}
        {mostra('mfaCode') && (
          <CampoDeTexto
            rotulo="Segundo fator, se estiver ativado"
            value={form.mfaCode}
            maxLength={32}
            autoComplete="off"
            placeholder="Código do autenticador ou de recuperação"
            disabled={ocupado}
            onMudar={(texto) => mudar({ mfaCode: codigoDigitado(texto) })}
          />
        )}
        {erro && <Alerta aVista>{erro.replace(CONFIRA, passo.confira ?? '')}</Alerta>}
        <Botao type="submit" estilo="cheio" ocupado={ocupado}>
          {ocupado ? 'AGUARDANDO…' : (passo.enviar ?? 'CONTINUAR')}
        </Botao>
      </form>
      <nav className="entrada-saidas">
        {noLogin ? (
          <>
            <Botao estilo="nu" disabled={ocupado} onClick={() => change('register')}>
              Criar conta
            </Botao>
            <Botao estilo="nu" disabled={ocupado} onClick={() => change('forgot')}>
              Esqueci minha senha
            </Botao>
          </>
        ) : (
          <Botao estilo="nu" disabled={ocupado} onClick={() => change('login')}>
            {flow.step === 'exclusao-agendada' ? 'Manter a exclusão' : 'Voltar ao login'}
          </Botao>
        )}
      </nav>
    </Cenario>
  )
}

/** Which providers the service offers; nothing until it has answered. */
function useOptions(base: string): Options | undefined {
  const perguntar = useCallback(async () => {
    await new Promise((pronto) => setTimeout(pronto, ESPERA_DA_OFERTA_MS))
    return (await murelApp.authAction(base, 'config')) as Options
  }, [base])
  return useCarga(perguntar).dado
}
