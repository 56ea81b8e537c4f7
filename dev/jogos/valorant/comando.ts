/*
 * Plays Valorant for the signed-in account: settles its Riot ID, opens the game under it, and lets
 * Enter toggle an outage until the signal ends it.
 */
import { createInterface } from 'node:readline'
import { criarJogos } from '../../servico/jogos/registros.ts'
import { ateOFim, type Jogar, nomeNaMesa } from '../mesa.ts'
import { abrirValorant } from './index.ts'

const ATE_O_MENU_S = 60

/** Links a Riot ID, unless the account has one; the rank is the app's to bring. */
export const jogar: Jogar = async (mesa) => {
  const { dados, conta, banco, velocidade, fim } = mesa
  const nome = nomeNaMesa(mesa)
  if (!nome) return console.log('[valorant] entre numa conta do app primeiro.')
  const jogos = criarJogos(banco)
  const { valorant } = jogos.ler(conta)
  const riotId = valorant?.riotId ?? `${nome}#BR1`
  // Spreads the old record first, so whatever else it holds survives.
  jogos.guardar(conta, { valorant: { ...valorant, riotId } })
  const jogo = await abrirValorant(dados, riotId)
  // At a speed of 10 the menu comes after 6 seconds.
  const menu = setTimeout(jogo.chegarAoMenu, (ATE_O_MENU_S * 1000) / velocidade)
  console.log('[valorant] Enter derruba a Riot, e a levanta de novo.')
  let caida = false
  createInterface({ input: process.stdin }).on('line', () => {
    caida = !caida
    jogo.derrubarRiot(caida)
    console.log(`[valorant] a Riot ${caida ? 'caiu' : 'voltou'}`)
  })
  await ateOFim('valorant', fim)
  // Stopped early, the game must not reach its menu after closing.
  clearTimeout(menu)
  await jogo.fechar()
}
