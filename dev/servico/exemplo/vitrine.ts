/*
 * Fills the discovery list with verified servers that have neither Ana nor Bia as a member, and
 * gives the official server its description. Each entry of the table becomes a whole server
 * through `criarServidor`.
 */
import { OFICIAL } from '#comum/tipos/servidores.ts'
import type { Mundo } from './mundo.ts'
import { criarServidor } from './servidor.ts'

const A_DESCOBRIR = [
  ['Spike Plantada', 0, 'VALORANT sem tilt: treino de mira às terças, ranqueada em grupo todo dia depois das oito.'],
  ['Ilha dos Construtores', 95, 'Fortnite e Roblox com calma. Mapas da comunidade, desafios semanais e muita obra.'],
  ['Jantar de Frango', 35, 'Squads de PUBG a qualquer hora. Caímos juntos, saqueamos juntos, corremos da zona juntos.'],
  ['Sessão Coruja', 265, 'Filmes, finais de campeonato e speedruns para assistir junto, de madrugada.'],
] as const

/** Verified servers for Ana and Bia to find. */
export async function vitrine({ pessoas: { caio, enzo, fe, gui, helo, igor, ju } }: Mundo) {
  await helo.fazer(`PATCH /servers/${OFICIAL}/perfil`, {
    descricao: 'A casa de todo mundo: novidades do app, ajuda e gente para jogar a qualquer hora.',
  })
  const gente = [enzo, fe, gui, igor, ju]
  for (const [n, [nome, matiz, descricao]] of A_DESCOBRIR.entries()) {
    // Helô owns the even entries and Caio the odd ones, both already enabled as owners by
    // `fundar`. Membership shrinks from five to two; the last entry keeps only Igor and Ju, just
    // the two that verification takes.
    await criarServidor(n % 2 ? caio : helo, nome, { matiz, descricao, membros: gente.slice(n) })
  }
}
