/*
 * Plays Roblox from the terminal: joins a public server at once, then changes servers at each line
 * typed, until the signal ends it.
 */
import { createInterface } from 'node:readline'
import { EXPERIENCIAS } from '../../fora/roblox.ts'
import { ateOFim, type Jogar } from '../mesa.ts'
import { abrirRoblox } from './index.ts'

export const jogar: Jogar = async ({ dados, fim }) => {
  const roblox = abrirRoblox(dados)
  const [publica, privada] = EXPERIENCIAS
  let vez = 0
  function trocar() {
    roblox.sair()
    // Tests the count before raising it: 0 is public, 1 private, 2 public again.
    if (vez++ % 2) console.log(`[roblox] servidor privado ${roblox.entrarNoPrivado(privada)}`)
    else console.log(`[roblox] servidor público ${roblox.entrar(publica)}; Enter troca de servidor.`)
  }
  trocar()
  createInterface({ input: process.stdin }).on('line', trocar)
  await ateOFim('roblox', fim)
  roblox.sair()
  roblox.fechar()
}
