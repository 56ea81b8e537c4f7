/*
 * Loads the account, its login providers and its sessions, and lays out the security sections
 * around them. Sections that act through `runEm` share one operation, so a single error is kept
 * along with the section that caused it. `flow` follows the setup of the second factor from the
 * first answer to the recovery codes, which take over the whole panel while they are shown.
 * ContactSettings and MetodosDeLogin run their own operations but receive the same `ocupacao`, and
 * call `recarregar` when something has changed.
 */
import { useCallback, useState } from 'react'
import type { Conta, Provedor } from '#comum/tipos/sessao.ts'
import { deixarAviso } from '../../../lib/entrada/aviso.ts'
import { usePrenderConfiguracoes } from '../../../lib/navegacao/presas.ts'
import { useCarga } from '../../../lib/pagina/useCarga.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { murelApp } from '../../../ponte.ts'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Carregando, Falha } from '../../base/estados/Estado.tsx'
import { RecoveryCodes } from '../../entrada/Mfa.tsx'
import { Bloco } from '../Bloco.tsx'
import { useSaida } from '../useSaida.tsx'
import { ContactSettings } from './ContactSettings.tsx'
import { DuasEtapas, type Preparo } from './DuasEtapas.tsx'
import { ExcluirConta } from './ExcluirConta.tsx'
import { MetodosDeLogin } from './MetodosDeLogin.tsx'
import { Nascimento } from './Nascimento.tsx'
import type { Run } from './operacoes.ts'
import { type Sessao, Sessoes } from './Sessoes.tsx'
import './seguranca.css'

interface Dados {
  account: Conta
  providers: Provedor[]
  sessions: Sessao[]
}

type Secao = 'nascimento' | 'etapas' | 'sessoes' | 'excluir'

interface Props {
  base: string
  onLogout: () => Promise<void>
  /** The panel's frame has the heading. */
  embedded?: boolean
}

/** Where a signed-in user looks after the account. */
export function AccountSecurity({ base, onLogout, embedded = false }: Props) {
  const {
    dado: data,
    falha,
    recarregar,
  } = useCarga(
    useCallback(async () => {
      // Both answers are merged into one object, so the panel appears only when both have arrived;
      // if either request fails, the whole load fails. `useCallback` keeps the loader the same
      // function until `base` changes.
      const partes = await Promise.all([murelApp.authAction(base, 'me'), murelApp.authAction(base, 'sessions')])
      return Object.assign({}, ...partes) as Dados
    }, [base]),
  )
  // Holds the pending authenticator, then the recovery codes, then `guardou` alone. `enviado`
  // records that the confirming code was sent, which still matters if the answer never arrives.
  const [flow, setFlow] = useState<Preparo & { enviado?: boolean; recoveryCodes?: string[]; guardou?: boolean }>()
  const ocupacao = useState(false)
  const [ultimaSecao, setUltimaSecao] = useState<Secao>()
  const operacao = useOperacao(ocupacao)
  const busy = operacao.ocupado
  // Logging out, turning off the second factor and ending the current session or all of them pass
  // through `aoSair`. Ending another session and deleting the account call `runEm` directly.
  const { aoSair, pergunta } = useSaida()

  // The codes come once, with the answer. After a refusal, what is busy may be a login in the browser.
  usePrenderConfiguracoes(Boolean(flow?.recoveryCodes || (busy && flow?.enviado && !operacao.erro)))

  const runEm =
    (secao: Secao): Run =>
    (caminho, corpo, depois = (resposta) => resposta) =>
      operacao.fazer(async () => {
        // Set before the request, so that `erroEm` already points at the right section if it
        // fails.
        setUltimaSecao(secao)
        // Marked before the request goes out: the server may turn the factor on and the answer
        // still get lost. The merge keeps `uri` and `ticket`, so the form survives a refused code
        // and can be sent again.
        if (caminho === 'mfa/finish') setFlow((preparo) => ({ ...preparo, enviado: true }))
        // `depois` may return undefined, as `sair` does, and the empty object lets the next line
        // read its fields.
        const resposta = depois((await murelApp.authAction(base, caminho, corpo)) as object) ?? {}
        // The answer replaces `flow` entirely, which also drops `enviado`. Answers with neither
        // field, such as that of ending a session, leave `flow` alone.
        if (resposta.step || resposta.recoveryCodes) setFlow(resposta as Preparo)
      }, recarregar)

  /** A failure is told right below the section that asked. */
  const erroEm = (secao: Secao) => secao === ultimaSecao && operacao.erro && <Alerta aVista>{operacao.erro}</Alerta>

  // Does not wait for the logout. Its undefined result tells `runEm` that there is no next step.
  const sair = (): undefined => {
    onLogout()
  }

  // A failure takes over the panel only while there is no data to show.
  if (falha && !data) return <Falha texto={falha} onTentar={recarregar} />
  if (!data) return <Carregando texto="Carregando sua conta…" />
  // Comes before the normal panel because leaving this view discards the codes: `onDone` replaces
  // `flow` with `guardou` alone.
  if (flow?.recoveryCodes) {
    return (
      <Bloco titulo="Verificação em duas etapas">
        <RecoveryCodes codes={flow.recoveryCodes} onDone={() => setFlow({ guardou: true })} />
      </Bloco>
    )
  }

  const { account, providers, sessions } = data
  const admin = account.role === 'admin'
  /** It was turned on from here, but nothing has come of it. */
  const semCodigos = Boolean(flow?.enviado && account.mfaEnabled)
  return (
    <>
      {!embedded && <h2>Segurança da conta</h2>}
      <p className="seg-conta">
        {account.email} <span className="seg-papel">{admin ? 'Administrador' : 'Membro'}</span>
      </p>
      <ContactSettings base={base} account={account} ocupacao={ocupacao} onComplete={recarregar} />
      <Nascimento account={account} busy={busy} run={runEm('nascimento')} />
      {erroEm('nascimento')}
      <DuasEtapas
        account={account}
        busy={busy}
        preparo={flow}
        guardou={semCodigos || Boolean(flow?.guardou)}
        run={runEm('etapas')}
        onDesativar={(code) =>
          aoSair(() => {
            // Clears `enviado` as well. Otherwise `semCodigos` could stay true, and its alert
            // would take the place of a refusal to turn the factor off.
            setFlow(undefined)
            return runEm('etapas')('mfa/disable', { code }, sair)
          })
        }
      />
      {semCodigos ? (
        <Alerta aVista>
          A verificação foi ativada, mas os códigos de recuperação se perderam no caminho. Para ter novos,{' '}
          {admin ? 'fale com a equipe' : 'desative e ative de novo'}.
        </Alerta>
      ) : (
        erroEm('etapas')
      )}
      <MetodosDeLogin
        base={base}
        providers={providers}
        ocupacao={ocupacao}
        onLogout={() => aoSair(onLogout)}
        onComplete={recarregar}
      />
      <Sessoes
        sessions={sessions}
        busy={busy}
        onEncerrar={({ id, current }) =>
          current ? aoSair(() => runEm('sessoes')('logout', { id }, sair)) : runEm('sessoes')('logout', { id })
        }
        onEncerrarTodas={() => aoSair(() => runEm('sessoes')('logout', { all: true }, sair))}
      />
      {erroEm('sessoes')}
      <ExcluirConta
        admin={admin}
        busy={busy}
        onExcluir={() =>
          runEm('excluir')('account/delete', { confirmar: 'CONFIRMAR' }, (resposta) => {
            // `apagaEm` is a timestamp from the answer, shown as day and month, for example "5 de
            // março". The notice is left before `sair`, while this panel still exists.
            const dia = new Date((resposta as { apagaEm: number }).apagaEm)
            const quando = dia.toLocaleDateString('pt-BR', { day: 'numeric', month: 'long' })
            deixarAviso(
              `Pedido de exclusão feito. A conta será apagada em ${quando}. Mudou de ideia? É só entrar de novo até lá.`,
            )
            return sair()
          })
        }
      />
      {erroEm('excluir')}
      {pergunta}
    </>
  )
}
