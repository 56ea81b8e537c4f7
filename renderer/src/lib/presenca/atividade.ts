import { criarLeituraTolerante } from '#comum/lol/leituraTolerante.ts'
import type { ServidorRoblox } from '#comum/tipos/jogos.ts'
import type { PerfilValorant } from '#comum/tipos/valorant.ts'
import { murelApp } from '../../ponte.ts'

/** The game that the user plays now. */
export interface Atividade {
  jogo: string | null
  jogoId: string | null
  roblox: ServidorRoblox | null
}

export const SEM_JOGO: Atividade = { jogo: null, jogoId: null, roblox: null }

const ENTRE_SINCRONIAS_MS = 10 * 60_000

/** Looks for the running game, the likeliest first. Never fails: a reader that does counts as no game. */
export function criarDetector(valorantSincronizar: (perfil: PerfilValorant) => Promise<unknown>) {
  let ultimaSincronia = 0
  let ultima = SEM_JOGO
  /** League's client is often too busy to answer in mid-match; one silent beat doesn't take the match from friends. */
  const leituraDoLol = criarLeituraTolerante<Atividade>({ tolerancia: 2 })

  async function sincronizar() {
    if (ultimaSincronia && Date.now() - ultimaSincronia <= ENTRE_SINCRONIAS_MS) return
    ultimaSincronia = Date.now()
    const local = await murelApp.valorantLocal()
    if (local.disponivel) await valorantSincronizar(local.perfil)
  }

  async function procurar(): Promise<Atividade> {
    const status = await murelApp.lolStatus().catch(() => 'falhou' as const)
    // Nothing else was asked, so nothing says that the user has left their Roblox server.
    if (status === 'falhou') return { ...SEM_JOGO, roblox: ultima.roblox }
    const lol = leituraDoLol.registrar(status?.texto ? { jogo: status.texto, jogoId: 'lol', roblox: null } : null)
    // Its client may stand forgotten in a lobby, or at the end of a match, while something else is played.
    if (lol.partida && lol.fresca && !status?.semPartida) return lol.partida
    if (await murelApp.cs2Aberto()) return { jogo: 'Jogando Counter-Strike 2', jogoId: 'cs2', roblox: null }
    if (await murelApp.valorantAberto()) {
      sincronizar().catch(() => {})
      return { jogo: 'Jogando VALORANT', jogoId: 'valorant', roblox: null }
    }
    const achado = await murelApp.jogoDetectado().catch(() => null)
    if (!achado) return lol.partida ?? SEM_JOGO
    const { id, nome, roblox = null } = achado
    return { jogo: roblox?.nome ? `Jogando ${roblox.nome} no Roblox` : `Jogando ${nome}`, jogoId: id, roblox }
  }

  return async (): Promise<Atividade> => {
    ultima = await procurar().catch(() => SEM_JOGO)
    return ultima
  }
}
