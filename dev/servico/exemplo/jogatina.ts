/*
 * Gives Ana thirty days of voice and game time, with Bia and Caio beside her in voice, and stores
 * game accounts for her and Gui. The stretches go straight into the database, because they lie in
 * the past.
 */
import { sorteio } from '../../jogos/cs2/partida.ts'
import { biblioteca, contaFortnite, contaPubg } from '../jogos/amostras.ts'
import { relogio } from '../relogio.ts'
import type { Mundo } from './mundo.ts'

const MINUTO_MS = 60_000
const DIA_MS = 86_400_000
const JOGOS = ['CS2', 'CS2', 'PUBG', 'VALORANT', 'Fortnite']
const SALAS = ['jogos', 'jogos', 'papo', 'musica']

/** Ana has a month of evenings behind her, a library, and accounts in PUBG and Fortnite; Gui still owes his proof. */
export async function jogatina({ servico, pessoas: { ana, bia, caio, gui } }: Mundo) {
  const { banco, jogos } = servico.pecas
  jogos.guardar(ana.id, {
    biblioteca: biblioteca(),
    pubg: contaPubg('AnaDePaina'),
    fortnite: contaFortnite('ana.ribeiro'),
  })
  jogos.guardar(gui.id, { pubg: { apelido: 'GuizaoBR', desafio: { expira: relogio.agora() + DIA_MS } } })

  // Works backwards from the end, in whole minutes.
  function passou(conta: string, tipo: 'voz' | 'jogo', valor: string | undefined, ate: number, minutos: number) {
    const em = ate - Math.round(minutos) * MINUTO_MS
    banco.fazer('INSERT INTO trecho VALUES (NULL, ?, ?, ?, ?, ?, 0)', conta, tipo, valor ?? '', em, ate)
  }
  const sortear = sorteio(7)
  for (let haDias = 0; haDias < 30; haDias++) {
    // Today is never skipped: `haDias` 0 ends the test before a number is drawn.
    if (haDias && sortear() < 0.2) continue
    // An evening ends ten minutes before the present time of day. If it lasts 100 minutes, Ana
    // plays for 70, Bia stays 80 and Caio 30, all ending together.
    const [ate, minutos] = [relogio.agora() - haDias * DIA_MS - 10 * MINUTO_MS, 40 + sortear() * 170]
    const sala = SALAS[haDias % SALAS.length]
    passou(ana.id, 'voz', sala, ate, minutos)
    passou(ana.id, 'jogo', JOGOS[haDias % JOGOS.length], ate, minutos * 0.7)
    passou(bia.id, 'voz', sala, ate, minutos * 0.8)
    passou(caio.id, 'voz', sala, ate, minutos * 0.3)
  }
}
