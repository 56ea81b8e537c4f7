/*
 * Answers the questions on open games that come over the bridge, and reads and writes the Roblox
 * sharing preference. All detectors read one remembered process list, so questions that come close
 * together cost a single `tasklist`. A detection also tells `robrun` whether its game was the one
 * found, and for Roblox adds the server.
 */
import { ponte } from '#comum/ponte/index.ts'
import type { DeteccaoDeJogo, PrefsJogos } from '#comum/tipos/jogos.ts'
import { ajustes } from '../../dados/ajustes.ts'
import { handleTrusted } from '../../ponte/portao.ts'
import { statusDoGsi } from '../cs2/aoVivo.ts'
import { roblox } from '../roblox/pedidos.ts'
import { avisarRobrun } from '../robrun/pedidos.ts'
import { criarJogoAberto, criarJogosDetectados, criarProcessos, PROCESSO_VALORANT } from './index.ts'

const processos = criarProcessos()
const jogoAberto = criarJogoAberto({ gsi: statusDoGsi, processos })
const valorantAberto = criarJogoAberto({ processo: PROCESSO_VALORANT, processos })
const jogosDetectados = criarJogosDetectados({ processos })

const prefsJogos = (): PrefsJogos => ({ robloxCompartilhar: ajustes.robloxCompartilhar.ler() })

function gravarPrefs(mudanca: Partial<PrefsJogos> | undefined): PrefsJogos {
  ajustes.robloxCompartilhar.mudar(mudanca?.robloxCompartilhar)
  return prefsJogos()
}

async function detectar(): Promise<DeteccaoDeJogo | null> {
  const jogo = await jogosDetectados.atual()
  avisarRobrun(jogo?.id === 'robrun')
  if (jogo?.id !== 'roblox') return jogo
  // A failed lookup counts as no server, so the game itself is still reported.
  const servidor = await roblox.atual().catch(() => null)
  if (!servidor) return jogo
  // With sharing off, the page gets a copy without `jobId` and marked private; the object from
  // `roblox` isn't changed.
  return { ...jogo, roblox: prefsJogos().robloxCompartilhar ? servidor : { ...servidor, jobId: null, privado: true } }
}

export function registrarDeteccao(): void {
  handleTrusted(ponte.cs2Aberto, jogoAberto.cs2)
  handleTrusted(ponte.valorantAberto, valorantAberto.cs2)
  handleTrusted(ponte.jogoDetectado, detectar)
  handleTrusted(ponte.lerPrefsJogos, prefsJogos)
  handleTrusted(ponte.gravarPrefsJogos, gravarPrefs)
}
