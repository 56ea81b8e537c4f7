/*
 * Finds the port and password of the running League client. The cheap way reads a `lockfile` from
 * the likely folders; the dear one takes both values from the command line of the client's
 * process. The caller decides when to go from the first to the second.
 */
import { join } from 'node:path'
import { POWERSHELL } from '../../sistema/powershell.ts'
import { perguntarAoWindows } from '../../sistema/programas.ts'
import { type Credenciais, credenciaisDe, lockfileEm } from '../local.ts'

const RAIZES = ['C:', 'D:', 'E:', 'F:', 'G:'].flatMap((disco) => [
  `${disco}\\Riot Games\\League of Legends`,
  `${disco}\\Riot Games\\League of Legends\\League of Legends`,
  `${disco}\\Program Files\\Riot Games\\League of Legends`,
  `${disco}\\Program Files (x86)\\Riot Games\\League of Legends`,
])

const LINHA_DE_COMANDO = `(Get-CimInstance Win32_Process -Filter "Name='LeagueClientUx.exe'" | Select-Object -First 1).CommandLine`
const PRAZO_DA_VARREDURA_MS = 6000

export async function lerLockfile(pastaExtra?: string): Promise<Credenciais | null> {
  // The given folder may be League's own or the one above it, so both are tried, before the usual
  // places.
  const extras = pastaExtra ? [pastaExtra, join(pastaExtra, 'League of Legends')] : []
  for (const pasta of [...extras, ...RAIZES]) {
    const achadas = await lockfileEm(pasta)
    if (achadas) return achadas
  }
  return null
}

/** For a client installed in an unusual place. It starts a PowerShell, so it is dear. */
export async function acharPeloProcesso(): Promise<Credenciais | null> {
  const linha = await perguntarAoWindows(
    POWERSHELL,
    ['-NoProfile', '-Command', LINHA_DE_COMANDO],
    PRAZO_DA_VARREDURA_MS,
  )
  // If either argument is missing from the line, `credenciaisDe` turns the pair into null.
  return credenciaisDe(linha.match(/--app-port=(\d+)/)?.[1], linha.match(/--remoting-auth-token=([\w-]+)/)?.[1])
}
