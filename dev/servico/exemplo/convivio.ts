/*
 * Gives the example's residents their roles, friendships and presence. The three functions are
 * separate steps over the same world. Roles and friendships go through the requests people would
 * make, while Ana's profile is written straight to the database, since appearing would make her
 * online.
 */
import { relogio } from '../relogio.ts'
import type { Mundo } from './mundo.ts'
import { retrato } from './pintura.ts'

const HORA_MS = 3_600_000

/**
 * Each role has a name, a colour, its permissions and the people who hold it. Caio gets two in the
 * club.
 */
export async function cargos({ pessoas: { bia, caio, duda, enzo, helo }, servidores: { clube, taverna } }: Mundo) {
  await clube.criarCargo(
    'Moderação',
    '#f59e5b',
    ['channels.manage', 'voice.lock', 'voice.move', 'voice.moderate', 'invites.create', 'members.kick'],
    [caio],
  )
  await clube.criarCargo('Titulares', '#5bc8f5', ['invites.create'], [bia, caio, duda, enzo])
  await taverna.criarCargo('Mestres', '#4ade9b', ['channels.create_text', 'voice.lock'], [caio, helo])
}

/** Ana has five friends, and Lia's request waits for her. */
export async function amizades({ pessoas: { ana, bia, caio, duda, gui, igor, lia } }: Mundo) {
  // Each friendship takes two requests: Ana asks, then the friend accepts by her id. The one after
  // the loop is never accepted, so it stays pending.
  for (const amigo of [bia, caio, duda, gui, igor]) {
    await ana.fazer('POST /amigos/pedido', { conta: amigo.id })
    await amigo.fazer(`POST /amigos/pedido/${ana.id}/aceitar`, {})
  }
  await lia.fazer('POST /amigos/pedido', { conta: ana.id })
}

/** Igor, Kauê and Lia are offline, and so is Ana until her app opens. */
export async function presencas({ servico, pessoas, servidores: { clube, taverna } }: Mundo) {
  const { ana, bia, caio, duda, enzo, fe, gui, helo, ju } = pessoas
  // The call for a squad runs out three hours after the world is filled.
  const squad = { jogo: 'valorant', recado: 'duo rank, falta 1', ate: relogio.agora() + 3 * HORA_MS }
  const noCs = { jogo: 'Jogando Counter-Strike 2', jogoId: 'cs2' }
  // As an earlier evening left it: a heartbeat would put her online.
  servico.pecas.banco.fazer('INSERT INTO perfil VALUES (?, ?)', ana.id, JSON.stringify({ avatar: retrato(265) }))
  // These don't depend on one another, so they go out together and their order isn't fixed.
  await Promise.all([
    bia.aparecer({ avatar: retrato(322), status: 'só mais uma e eu durmo', bio: 'Suporte de coração.' }),
    caio.aparecer({ avatar: retrato(200), voice: clube.voz('Competitivo'), ...noCs }),
    duda.aparecer({ cor: '#c2557f', voice: clube.voz('Competitivo'), ...noCs }),
    enzo.aparecer({ avatar: retrato(24), voice: 'jogos', efeito: 'gatos-goticos' }),
    fe.aparecer({ presenca: 'ausente', status: 'fui jantar', voice: 'jogos', efeito: 'sakura-fubuki' }),
    gui.aparecer({ avatar: retrato(140), squad, efeito: 'tempestade-oni' }),
    helo.aparecer({ avatar: retrato(255), presenca: 'ocupado', voice: taverna.voz('Mesa principal') }),
    ju.aparecer({ presenca: 'dormindo' }),
  ])
}
