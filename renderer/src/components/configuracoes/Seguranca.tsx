import { sairDaConta, useConfig } from '../../lib/preferencias/configuracao.ts'
import { AccountSecurity } from './seguranca/AccountSecurity.tsx'

export default function Seguranca() {
  const base = useConfig((c) => c.tokenUrl ?? '')
  return <AccountSecurity base={base} onLogout={sairDaConta} embedded />
}
