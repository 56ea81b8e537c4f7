import { autorizacoes, sites } from '../../comum/enderecos.ts'
import { app, motor } from './app.ts'

/** Links that the app handed to the system's browser, oldest first. */
export const abertosNoNavegador: string[] = []

/** The pages that the local service plays for outside sign-ins and links. */
const PROVEDORES = [...Object.values(autorizacoes).map(({ origem }) => `${origem}/`), `${sites.steam}/`]
const LOCAL = /^http:\/\/127\.0\.0\.1[:/]/

function onde(url: string): string | undefined {
  const servico = process.env['MUREL_SERVICO'] ?? 'http://127.0.0.1:47700'
  if (PROVEDORES.some((provedor) => url.startsWith(provedor))) return `${servico}/provedor${new URL(url).search}`
  return LOCAL.test(url) ? url : undefined
}

/** The user's browser: a window of its own for what this machine can show, a line in the log for the rest. */
export async function abrirNoNavegador(url: string): Promise<void> {
  abertosNoNavegador.push(url)
  const endereco = onde(url)
  console.log('[casca] para o navegador:', endereco ?? url)
  if (!endereco || !motor.chromium) return
  await motor.chromium.navegador.send('Target.createTarget', { url: endereco, newWindow: true })
}

/** New pages wait for whoever watches them: these are nobody's, so they begin at once. */
app.once('ready', () => {
  const { chromium } = motor
  chromium.navegador.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
    if (!targetInfo.openerId)
      chromium
        .sessao(sessionId)
        .send('Runtime.runIfWaitingForDebugger')
        .catch(() => {})
  })
})
