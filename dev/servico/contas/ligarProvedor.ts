import type { Banco } from '../banco.ts'
import { NA_STEAM } from '../conexoes/jogadores.ts'
import { criarJogos } from '../jogos/registros.ts'

/** Gives an account one more way to sign in. Steam's is also who they are in their games. */
export function ligarProvedor(
  banco: Banco,
  conta: string,
  { provedor, sujeito }: { provedor: string; sujeito: string },
) {
  banco.fazer('INSERT OR IGNORE INTO provedor VALUES (?, ?, ?)', provedor, sujeito, conta)
  if (provedor !== 'steam') return
  const steamName = NA_STEAM.find(({ steamId }) => steamId === sujeito)?.steamName ?? `jogador${sujeito.slice(-4)}`
  criarJogos(banco).guardar(conta, { steamId: sujeito, steamName })
}
