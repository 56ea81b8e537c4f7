// Which game runs, by the process list: no game's process is ever touched. League's client answers for itself.
import type { JogoDetectado } from '#comum/tipos/jogos.ts'
import { EM_CSV, type Executar, executarNoSistema, nomesDosProcessos } from '../../sistema/programas.ts'
import { criarLembranca } from './lembranca.ts'

const PRAZO_MS = 5000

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

/** The names of the running programs, none on other systems. One list answers all who ask at about the same time. */
export function criarProcessos({
  plataforma = process.platform,
  executar = executarNoSistema,
  agora = Date.now,
}: Maquina = {}) {
  const consultar = async () =>
    plataforma === 'win32' ? nomesDosProcessos(await executar('tasklist', EM_CSV, PRAZO_MS)) : new Set<string>()
  return criarLembranca<ReadonlySet<string>>(consultar, new Set(), agora)
}

interface Deteccao extends Maquina {
  /** Shared with others who ask; otherwise a list of its own. */
  processos?: ReturnType<typeof criarProcessos>
}

interface UmJogo extends Deteccao {
  /** The image name to look for. */
  processo?: string
  /** Counter-Strike's receiver: a game that posts is open, without asking Windows. */
  gsi?: () => { aoVivo: boolean } | null
}

/** Whether one program runs. */
export function criarJogoAberto({ processo = 'cs2.exe', gsi, processos: comuns, ...maquina }: UmJogo = {}) {
  const processos = comuns ?? criarProcessos(maquina)
  const imagem = processo.toLowerCase()
  return {
    async cs2(): Promise<boolean> {
      // The page's `lib/presenca/atividade.ts` looks for no other game once it has found this one, so the list needs no
      // more than it.
      if (gsi?.()?.aoVivo) processos.guardar(new Set([imagem]))
      return (await processos.ler()).has(imagem)
    },
  }
}

/** Which of the detectable games runs. */
export function criarJogosDetectados({ processos: comuns, ...maquina }: Deteccao = {}) {
  const processos = comuns ?? criarProcessos(maquina)
  return { atual: async (): Promise<JogoDetectado | null> => jogoNosProcessos(await processos.ler()) }
}
