import type { PropsDaAba } from './abas.ts'
import { AccountSecurity } from './seguranca/AccountSecurity.tsx'

export default function Seguranca({ config, onLogout }: PropsDaAba) {
  return <AccountSecurity base={config.tokenUrl ?? ''} onLogout={onLogout} embedded />
}
