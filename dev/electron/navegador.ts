import { app, motor } from './app.ts'
import { paginaLocalDe } from './fora.ts'

/** Links that the app handed to the system's browser, oldest first. */
export const abertosNoNavegador: string[] = []

/** The user's browser: a window of its own for what this machine can show, a line in the log for the rest. */
export async function abrirNoNavegador(url: string): Promise<void> {
  abertosNoNavegador.push(url)
  const endereco = paginaLocalDe(url)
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
