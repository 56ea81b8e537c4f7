// The file that tells the game where to post, and with which key. The game reads it only when it starts.
import { access, mkdir, readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { InstalacaoCs2 } from '#comum/cs2/aoVivo.ts'

export const PORTA_PADRAO = 37651
export const VERSAO_CFG = 2
const ARQUIVO = 'gamestate_integration_murel.cfg'

export const conteudoDoCfg = ({ porta, token }: { porta: number; token: string }): string => `"Murel v${VERSAO_CFG}"
{
  "uri"       "http://127.0.0.1:${porta}"
  "timeout"   "5.0"
  "buffer"    "0.1"
  "throttle"  "0.5"
  "heartbeat" "10.0"
  "auth"
  {
    "token" "${token}"
  }
  "data"
  {
    "provider"            "1"
    "map"                 "1"
    "round"               "1"
    "player_id"           "1"
    "player_state"        "1"
    "player_weapons"      "1"
    "player_match_stats"  "1"
    "bomb"                "1"
    "phase_countdowns"    "1"
    "map_round_wins"      "1"
  }
}
`

/** The game's `cfg` folder; null where the game wasn't found. */
type Pasta = string | null

const ler = async (pasta: Pasta) => pasta && readFile(join(pasta, ARQUIVO), 'utf8').catch(() => null)

export const cfgInstalado = async (pasta: Pasta): Promise<boolean> =>
  pasta !== null &&
  access(join(pasta, ARQUIVO)).then(
    () => true,
    () => false,
  )

export async function versaoDoCfg(pasta: Pasta): Promise<number | null> {
  const texto = await ler(pasta)
  return texto === null ? null : Number(texto.match(/^"Murel v(\d+)"/m)?.[1] ?? 1)
}

export const tokenDoCfg = async (pasta: Pasta): Promise<string | null> =>
  (await ler(pasta))?.match(/"token"\s+"([^"]+)"/)?.[1] ?? null

interface Pedido {
  porta?: number
  token: string
  pasta: Pasta
}

export async function instalarCfg({ porta = PORTA_PADRAO, token, pasta }: Pedido): Promise<InstalacaoCs2> {
  if (!token) return { ok: false, motivo: 'sem-token' }
  if (!pasta) return { ok: false, motivo: 'cs2-nao-encontrado' }
  const arquivo = join(pasta, ARQUIVO)
  try {
    await mkdir(pasta, { recursive: true })
    await writeFile(arquivo, conteudoDoCfg({ porta, token }))
    return { ok: true, arquivo }
  } catch (erro) {
    return { ok: false, motivo: 'sem-permissao', erro: (erro as Error).message }
  }
}
