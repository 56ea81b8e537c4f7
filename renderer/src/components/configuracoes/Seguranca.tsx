import { useConversas } from '../../lib/amigos/useConversas.ts'
import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { AccountSecurity } from './seguranca/AccountSecurity.tsx'

export default function Seguranca() {
  const base = useConfig((c) => c.tokenUrl ?? '')
  const desligarESair = useConversas((c) => c.desligarESair)
  return <AccountSecurity base={base} onLogout={desligarESair} embedded />
}
