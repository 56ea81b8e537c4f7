import { readFile, stat } from 'node:fs/promises'
import { join } from 'node:path'
import { POWERSHELL } from '../../sistema/powershell.ts'
import { perguntarAoWindows } from '../../sistema/programas.ts'

const PRAZO_DO_REGISTRO_MS = 5000
const CONSULTA = ['query', 'HKCU\\Software\\Valve\\Steam', '/v', 'SteamPath']
const EM_UTF8 =
  '[Console]::OutputEncoding = [Text.Encoding]::UTF8; (Get-ItemProperty HKCU:\\Software\\Valve\\Steam).SteamPath'
const ILEGIVEL = '\ufffd'
const PASTAS_DE_SEMPRE = ['C:\\Program Files (x86)\\Steam', 'C:\\Program Files\\Steam']
const CFG_NA_BIBLIOTECA = join('steamapps', 'common', 'Counter-Strike Global Offensive', 'game', 'csgo', 'cfg')

async function primeiraQueExiste(pastas: string[]): Promise<string | null> {
  for (const pasta of pastas) {
    if ((await stat(pasta).catch(() => null))?.isDirectory()) return pasta
  }
  return null
}

async function pastaRegistrada(): Promise<string | undefined> {
  const registro = await perguntarAoWindows('reg', CONSULTA, PRAZO_DO_REGISTRO_MS)
  const pasta = registro.match(/SteamPath\s+REG_SZ\s+(.+)/)?.[1]
  // `reg` writes accents in the console's code page. PowerShell can do better, but starts slowly.
  const legivel = pasta?.includes(ILEGIVEL)
    ? await perguntarAoWindows(POWERSHELL, ['-NoProfile', '-Command', EM_UTF8], PRAZO_DO_REGISTRO_MS)
    : pasta
  return legivel?.trim()
}

export async function pastaDaSteam(): Promise<string | null> {
  if (process.platform !== 'win32') return null
  const registrada = await pastaRegistrada()
  return primeiraQueExiste(registrada ? [registrada, ...PASTAS_DE_SEMPRE] : PASTAS_DE_SEMPRE)
}

/** The game's `cfg` folder, in whichever of Steam's libraries it lies. Starts a process: ask once and pass it on. */
export async function pastaDeConfigDoCs2(): Promise<string | null> {
  const steam = await pastaDaSteam()
  if (!steam) return null
  const lista = await readFile(join(steam, 'steamapps', 'libraryfolders.vdf'), 'utf8').catch(() => '')
  const outras = [...lista.matchAll(/"path"\s+"([^"]+)"/g)].map(([, pasta = '']) => pasta.replaceAll('\\\\', '\\'))
  return primeiraQueExiste([steam, ...outras].map((biblioteca) => join(biblioteca, CFG_NA_BIBLIOTECA)))
}
