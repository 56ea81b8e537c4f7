import { create } from 'zustand'
import { murelApp } from '../../ponte.ts'
import { deixarAviso } from '../entrada/aviso.ts'
import { type ConfiguracaoDaPagina, carregar, salvar } from './carga.ts'

type Mudanca = Partial<ConfiguracaoDaPagina>

/** The page's one copy of the configuration. Only this module writes it. */
export const useConfig = create<ConfiguracaoDaPagina>(() => ({}))

/** The one way to change the configuration. A change that builds on a value is a function of the current record. */
export function onConfigChange(mudanca: Mudanca | ((atual: ConfiguracaoDaPagina) => Mudanca)): void {
  const atual = useConfig.getState()
  const registro = { ...atual, ...(typeof mudanca === 'function' ? mudanca(atual) : mudanca) }
  if (registro.account) registro.name = registro.account.id
  salvar(registro)
  useConfig.setState(registro, true)
}

export const carregarConfig = async (): Promise<void> => useConfig.setState(await carregar(), true)

/** Signs the page out when its session ends, and says why unless the user ended it; answers what stops listening. */
export const ouvirFimDaSessao = () =>
  murelApp.onAuthExpired((base, recusada) => {
    // At the start the session may end before the record is here.
    const { tokenUrl = base } = useConfig.getState()
    if (tokenUrl !== base) return
    if (recusada) deixarAviso('Sua sessão foi encerrada. Entre de novo.')
    useConfig.setState({ account: null })
  })

export function sairDaConta(): void {
  murelApp.authLogout(useConfig.getState().tokenUrl ?? '').catch(() => {})
  onConfigChange({ account: null })
}

/** The user's shown name. */
export const meuNome = ({ apelido, account, name = '' }: ConfiguracaoDaPagina): string =>
  apelido?.trim() || account?.displayName || name

/** The same where it is shown to the user alone, who never reads their account's id. */
export const nomeMostrado = ({ apelido, account }: ConfiguracaoDaPagina): string =>
  apelido?.trim() || account?.displayName || 'Você'

/** The key of what the record keeps for each account. */
export const notificationScope = ({ tokenUrl = '', name }: ConfiguracaoDaPagina): string =>
  `${tokenUrl.replace(/\/$/, '')}|${name}`
