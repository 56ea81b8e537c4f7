import { criarJogos } from '../../servico/jogos/registros.ts'
import { ateOFim, type Jogar, nomeNaMesa } from '../mesa.ts'
import { abrirValorant } from './index.ts'

/** Links a Riot ID, unless the account has one; the rank is the app's to bring. */
export const jogar: Jogar = async (mesa) => {
  const { dados, conta = '', banco, fim } = mesa
  const nome = nomeNaMesa(mesa)
  if (!nome) return console.log('[valorant] entre numa conta do app primeiro.')
  const jogos = criarJogos(banco)
  const { valorant } = jogos.ler(conta)
  const riotId = valorant?.riotId ?? `${nome}#BR1`
  jogos.guardar(conta, { valorant: { ...valorant, riotId } })
  const jogo = await abrirValorant(dados, riotId)
  await ateOFim('valorant', fim)
  await jogo.fechar()
}
