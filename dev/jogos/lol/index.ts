// League on this machine: its client, its game, and what Riot hears of both.
import { pastaDoLol } from '../../dentro/lugar.ts'
import type { Banco } from '../../servico/banco.ts'
import { criarJogos } from '../../servico/jogos/registros.ts'
import { eloPeloNome } from '../../servico/lol/jogadores.ts'
import { criarRiot } from '../../servico/lol/riot.ts'
import { escrever } from '../../windows/maquina.mjs'
import { abrirCliente } from './cliente.ts'
import { abrirJogo } from './jogo.ts'
import { type Encomenda, inventarPartida } from './partida.ts'

const PARTIDAS_PASSADAS = 9
const ENTRE_PARTIDAS_MS = 14 * 3_600_000
const TECLA_TAB = '9'

/** Links a Riot account, unless the account has one, and gives it a past if it has none. Answers its Riot ID. */
export function vincularRiot(banco: Banco, conta: string, novo: string, dupla?: string): string {
  const [jogos, riot] = [criarJogos(banco), criarRiot(banco)]
  const riotId = jogos.ler(conta).riotId ?? novo
  jogos.guardar(conta, { riotId, elo: jogos.ler(conta).elo ?? eloPeloNome(riotId) })
  if (riot.partidasDe(riotId).length) return riotId
  for (let semente = 1; semente <= PARTIDAS_PASSADAS; semente++) {
    const inicio = Date.now() - semente * ENTRE_PARTIDAS_MS
    riot.guardar(inventarPartida({ riotId, semente, inicio, dupla: semente % 2 ? dupla : undefined }), 'publicada')
  }
  return riotId
}

/** The client, open in the lobby, beside the app whose user data folder is `dados`. */
export async function abrirLol({ dados, banco, ...encomenda }: Encomenda & { dados: string; banco: Banco }) {
  const riot = criarRiot(banco)
  const partida = inventarPartida(encomenda)
  const pasta = pastaDoLol(dados)
  const cliente = await abrirCliente(pasta, partida)
  let jogo: Awaited<ReturnType<typeof abrirJogo>> | undefined

  async function fecharJogo() {
    if (!jogo) return
    escrever(dados, 'frente', '')
    riot.guardar(partida, 'acabada')
    await jogo.fechar()
    jogo = undefined
  }

  return {
    /** For the app's `lolPath`. */
    pasta,
    partida,
    cliente,
    /** `tempo` tells the game's second whenever it is asked. */
    async comecar(tempo: () => number) {
      riot.guardar(partida, 'emJogo')
      jogo = await abrirJogo(partida, tempo)
      escrever(dados, 'frente', 'League of Legends (TM) Client\n0 0 1920 1080')
      cliente.estado.fase = 'InProgress'
    },
    segurarTab: () => escrever(dados, 'teclado', TECLA_TAB),
    soltarTab: () => escrever(dados, 'teclado', ''),
    async acabar() {
      await fecharJogo()
      cliente.estado.fase = 'EndOfGame'
    },
    /** Riot has the result. */
    publicar: () => riot.guardar(partida, 'publicada'),
    fechar: () => Promise.all([fecharJogo(), cliente.fechar()]),
  }
}
