// Which game runs, by the process list: no game's process is ever touched. League's client answers for itself.
import type { JogoDetectado } from '#comum/tipos/jogos.ts'
import { EM_CSV, type Executar, executarNoSistema, nomesDosProcessos } from '../../sistema/programas.ts'
import { criarLembranca } from './lembranca.ts'

const PRAZO_DE_UM_MS = 4000
const PRAZO_DA_LISTA_MS = 5000

export const PROCESSO_VALORANT = 'VALORANT-Win64-Shipping.exe'

/** When several run at once, the first one counts. */
export const JOGOS_DETECTAVEIS = [
  { id: 'fortnite', nome: 'Fortnite', imagens: ['FortniteClient-Win64-Shipping.exe'] },
  { id: 'roblox', nome: 'Roblox', imagens: ['RobloxPlayerBeta.exe'] },
  // Black Ops 6, Black Ops 7 and Warzone share it.
  { id: 'cod', nome: 'Call of Duty', imagens: ['cod.exe'] },
  { id: 'bf6', nome: 'Battlefield 6', imagens: ['bf6.exe'] },
  { id: 'pubg', nome: 'PUBG: Battlegrounds', imagens: ['TslGame.exe'] },
  { id: 'robrun', nome: 'ROB RUN', imagens: ['RobRun.exe', 'ROB RUN.exe', 'RobRun-Win64-Shipping.exe'] },
]

export function jogoNosProcessos(nomes: ReadonlySet<string>): JogoDetectado | null {
  const jogo = JOGOS_DETECTAVEIS.find(({ imagens }) => imagens.some((imagem) => nomes.has(imagem.toLowerCase())))
  return jogo ? { id: jogo.id, nome: jogo.nome } : null
}

interface Maquina {
  plataforma?: NodeJS.Platform
  executar?: Executar
  agora?: () => number
}

interface UmJogo extends Maquina {
  /** The image name to look for. */
  processo?: string
  /** Counter-Strike's receiver: a game that posts is open, without asking Windows. */
  gsi?: () => { aoVivo: boolean } | null
}

/** Whether one program runs. */
export function criarJogoAberto({
  processo = 'cs2.exe',
  plataforma = process.platform,
  executar = executarNoSistema,
  agora = Date.now,
  gsi,
}: UmJogo = {}) {
  async function consultar() {
    const saida = await executar('tasklist', ['/FI', `IMAGENAME eq ${processo}`, ...EM_CSV], PRAZO_DE_UM_MS)
    return nomesDosProcessos(saida).has(processo.toLowerCase())
  }
  const aberto = criarLembranca(consultar, false, agora)

  return {
    async cs2(): Promise<boolean> {
      if (gsi?.()?.aoVivo) return aberto.guardar(true)
      return plataforma === 'win32' && aberto.ler()
    },
  }
}

/** Which of the detectable games runs. */
export function criarJogosDetectados({
  plataforma = process.platform,
  executar = executarNoSistema,
  agora = Date.now,
}: Maquina = {}) {
  const consultar = async () =>
    jogoNosProcessos(nomesDosProcessos(await executar('tasklist', EM_CSV, PRAZO_DA_LISTA_MS)))
  const jogo = criarLembranca(consultar, null, agora)

  return { atual: async (): Promise<JogoDetectado | null> => (plataforma === 'win32' ? jogo.ler() : null) }
}
