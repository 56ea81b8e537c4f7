import { readFile, stat } from 'node:fs/promises'
import { join } from 'node:path'
import { perguntarAoWindows } from '../../sistema/programas.ts'

const PRAZO_DO_REGISTRO_MS = 5000
const CONSULTA = ['query', 'HKCU\\Software\\Valve\\Steam', '/v', 'SteamPath']
const PASTAS_DE_SEMPRE = ['C:\\Program Files (x86)\\Steam', 'C:\\Program Files\\Steam']
const CFG_NA_BIBLIOTECA = join('steamapps', 'common', 'Counter-Strike Global Offensive', 'game', 'csgo', 'cfg')

async function primeiraQueExiste(pastas: string[]): Promise<string | null> {
  for (const pasta of pastas) {
    if ((await stat(pasta).catch(() => null))?.isDirectory()) return pasta
  }
  return null
}

export async function pastaDaSteam(): Promise<string | null> {
  if (process.platform !== 'win32') return null
  const registro = await perguntarAoWindows('reg', CONSULTA, PRAZO_DO_REGISTRO_MS)
  const registrada = registro.match(/SteamPath\s+REG_SZ\s+(.+)/)?.[1]?.trim()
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
