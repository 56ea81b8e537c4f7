/*
 * Gives five residents different Steam and match histories, written directly through the service's
 * storage functions. Invented matches stand in for played ones, dated back from the present clock.
 */
import { inventarPartida } from '../../jogos/cs2/partida.ts'
import { guardarPartida, vincularSteam } from '../cs2/guardadas.ts'
import { relogio } from '../relogio.ts'
import type { Mundo } from './mundo.ts'

const HORA_MS = 3_600_000
const MAPAS = ['de_mirage', 'de_inferno', 'de_nuke', 'de_dust2', 'de_ancient']

/** Ana plays often. On Leetify Caio is private, Duda has been away for months, and Bia has no matches; it doesn't know Gui. */
export async function leetify({ servico, pessoas: { ana, bia, caio, duda, gui } }: Mundo) {
  const { banco, jogos } = servico.pecas
  // The gaps widen with the square of `i`. From 2 hours ago, Ana's matches ended 2, 9, 30 and 65
  // hours ago, and the twelfth 849 hours ago, about 35 days. Only the third match of each person
  // is marked `temBanido`.
  function jogou(conta: string, partidas: number, haHoras: number, colegas: string[] = []) {
    for (let i = 0; i < partidas; i++) {
      guardarPartida(banco, conta, inventarPartida(i + 20, MAPAS[i % MAPAS.length]), {
        fim: relogio.agora() - (haHoras + 7 * i * i) * HORA_MS,
        colegas,
        mudancas: { temBanido: i === 2 },
      })
    }
  }
  vincularSteam(banco, ana.id)
  jogou(ana.id, 12, 2, [caio.id, duda.id])
  vincularSteam(banco, caio.id, { privacidade: 'private', semChave: true })
  jogou(caio.id, 3, 5)
  vincularSteam(banco, duda.id, {
    atrasado: true,
    bans: [{ platform: 'faceit', banned_since: '2023-03-14T12:00:00Z' }],
  })
  // The latest is 95 days old.
  jogou(duda.id, 3, 24 * 95)
  vincularSteam(banco, bia.id)
  jogos.guardar(gui.id, { steamName: 'guizao' })
}
