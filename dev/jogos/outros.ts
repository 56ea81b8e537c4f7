// The games of which the app sees only a process, and the accounts that the service would read from elsewhere.
import { vincularSteam } from '../servico/cs2/guardadas.ts'
import { biblioteca, contaFortnite, contaPubg } from '../servico/jogos/amostras.ts'
import { criarJogos, type RegistrosDeJogo } from '../servico/jogos/registros.ts'
import { abrirProcesso } from '../windows/maquina.mjs'
import { ateOFim, type Jogar, nomeNaMesa } from './mesa.ts'

/**
 * Makes a game out of a process name: the process stays open until the signal, then is closed.
 */
const soProcesso =
  (imagem: string, registros?: (nome: string) => RegistrosDeJogo): Jogar =>
  async (mesa) => {
    const nome = nomeNaMesa(mesa)
    // An account that the service doesn't know gets no records, but the process opens all the
    // same.
    if (nome && registros) criarJogos(mesa.banco).guardar(mesa.conta, registros(nome))
    const fechar = abrirProcesso(mesa.dados, imagem)
    await ateOFim(imagem, mesa.fim)
    fechar()
  }

/**
 * The records are built on each run, because they carry the name of the account that plays.
 */
export const fortnite = soProcesso('FortniteClient-Win64-Shipping.exe', (nome) => ({ fortnite: contaFortnite(nome) }))
export const pubg = soProcesso('TslGame.exe', (nome) => ({ pubg: contaPubg(nome) }))
export const cod = soProcesso('cod.exe')
export const bf6 = soProcesso('bf6.exe')

/**
 * Opens no process: it links the account, stores the library and ends without waiting for Ctrl+C.
 */
export const steam: Jogar = async (mesa) => {
  if (!nomeNaMesa(mesa)) return console.log('[steam] entre numa conta do app primeiro.')
  vincularSteam(mesa.banco, mesa.conta)
  criarJogos(mesa.banco).guardar(mesa.conta, { biblioteca: biblioteca() })
  console.log('[steam] a biblioteca está em "Sua atividade".')
}
