// Runs in the privileged process before the app does: keeps a session where the app keeps its own.
import { app, safeStorage } from 'electron'
import { criarCofre } from '../../main/contas/cofre.ts'

const { MUREL_SESSAO, MUREL_DADOS } = process.env
if (MUREL_SESSAO && MUREL_DADOS) {
  const { base, refreshToken } = JSON.parse(MUREL_SESSAO)
  app.once('ready', () => criarCofre(MUREL_DADOS, safeStorage).guardar(base, refreshToken))
}
