import { join } from 'node:path'
import type { App } from 'electron'
import { casaDe, localAppDataDe } from '../windows/maquina.mjs'

/** Shows here what the app does on Windows: its own title strip, for one. Called once the shell itself has started. */
export function fingirWindows(app: Pick<App, 'getPath' | 'setPath'>): void {
  if (!process.env['MUREL_COMO_WINDOWS']) return
  Object.defineProperty(process, 'platform', { value: 'win32' })
  process.env['SystemRoot'] ??= join(import.meta.dirname, '../windows')
  // Where the programs in `dev/windows` find the machine that they play.
  process.env['MUREL_DADOS'] ??= app.getPath('userData')
  // Where the games in `dev/jogos` write.
  app.setPath('home', casaDe(process.env['MUREL_DADOS']))
  process.env['LOCALAPPDATA'] ??= localAppDataDe(process.env['MUREL_DADOS'])
}
