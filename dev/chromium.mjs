import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

const noWindows = process.platform === 'win32'

const NOMES = noWindows
  ? ['chrome.exe', 'msedge.exe']
  : ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']

const PASTAS_DO_WINDOWS = ['PROGRAMFILES', 'PROGRAMFILES(X86)', 'LOCALAPPDATA'].flatMap((nome) =>
  ['Google/Chrome/Application', 'Chromium/Application', 'Microsoft/Edge/Application'].map((pasta) =>
    join(process.env[nome] ?? '', pasta),
  ),
)

/** @param {string} arquivo */
function executavel(arquivo) {
  try {
    accessSync(arquivo, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/**
 * The Chromium to use: `MUREL_CHROMIUM`, else the first one found on this machine.
 * @returns {string | undefined}
 */
export function acharChromium() {
  if (process.env['MUREL_CHROMIUM']) return process.env['MUREL_CHROMIUM']
  const pastas = (process.env['PATH'] ?? '').split(delimiter)
  if (noWindows) pastas.push(...PASTAS_DO_WINDOWS)
  return NOMES.flatMap((nome) => pastas.map((pasta) => join(pasta, nome))).find(executavel)
}
