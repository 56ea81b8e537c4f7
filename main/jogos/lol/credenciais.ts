import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { perguntarAoWindows } from '../../sistema/powershell.ts'

/** The password goes to the client itself and nowhere else: no log, no page, no file. */
export interface Credenciais {
  porta: number
  senha: string
}

const RAIZES = ['C:', 'D:', 'E:', 'F:', 'G:'].flatMap((disco) => [
  `${disco}\\Riot Games\\League of Legends`,
  `${disco}\\Riot Games\\League of Legends\\League of Legends`,
  `${disco}\\Program Files\\Riot Games\\League of Legends`,
  `${disco}\\Program Files (x86)\\Riot Games\\League of Legends`,
])

const LINHA_DE_COMANDO = `(Get-CimInstance Win32_Process -Filter "Name='LeagueClientUx.exe'" | Select-Object -First 1).CommandLine`
const PRAZO_DA_VARREDURA_MS = 6000

const credenciaisDe = (porta: string | undefined, senha: string | undefined): Credenciais | null =>
  Number(porta) > 0 && senha ? { porta: Number(porta), senha } : null

export async function lerLockfile(pastaExtra?: string): Promise<Credenciais | null> {
  const extras = pastaExtra ? [pastaExtra, join(pastaExtra, 'League of Legends')] : []
  for (const pasta of [...extras, ...RAIZES]) {
    const [, , porta, senha] = (await readFile(join(pasta, 'lockfile'), 'utf8').catch(() => '')).split(':')
    const achadas = credenciaisDe(porta, senha)
    if (achadas) return achadas
  }
  return null
}

/** For a client installed in an unusual place. It starts a PowerShell, so it is dear. */
export async function acharPeloProcesso(): Promise<Credenciais | null> {
  const linha = await perguntarAoWindows(LINHA_DE_COMANDO, PRAZO_DA_VARREDURA_MS)
  return credenciaisDe(linha.match(/--app-port=(\d+)/)?.[1], linha.match(/--remoting-auth-token=([\w-]+)/)?.[1])
}
