import { app, safeStorage, shell } from 'electron'
import { ponte } from '#comum/ponte/index.ts'
import { pastaDeDados } from '../dados/pasta.ts'
import { pararAoSair, pararComAPagina } from '../paradas.ts'
import { empurrar, handleTrusted } from '../ponte/portao.ts'
import { chatCredential } from './chave.ts'
import { createAuthClient } from './sessoes.ts'

let accounts: ReturnType<typeof createAuthClient> | undefined

/** Made by the first request that needs it, then kept. */
function contas() {
  accounts ??= createAuthClient({
    pasta: pastaDeDados,
    protecao: safeStorage,
    abrirNavegador: (url) => shell.openExternal(url),
    desenvolvimento: !app.isPackaged,
    onExpired: (...fim) => empurrar(ponte.onAuthExpired, ...fim),
  })
  return accounts
}

export function registrarContas(): void {
  handleTrusted(ponte.authRestore, (base) => contas().restore(base))
  handleTrusted(ponte.authAccess, (base, forcar) => contas().access(base, forcar === true))
  handleTrusted(ponte.authAction, (base, caminho, corpo) => contas().action(base, caminho, corpo))
  handleTrusted(ponte.authProvider, (base, provedor, vincular) => contas().provider(base, provedor, vincular === true))
  handleTrusted(ponte.authProviderCancel, () => contas().cancelProvider())
  handleTrusted(ponte.authLogout, (base) => contas().logout(base))
  handleTrusted(ponte.chatCredential, (endereco) => chatCredential(pastaDeDados, endereco))
  pararComAPagina(() => accounts?.cancelProvider())
  pararAoSair(() => accounts?.regravar())
}
