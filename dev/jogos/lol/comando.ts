/*
 * Walks the client through one match by setting its phase and waiting, with the waits divided by
 * `velocidade`. The game opens after the loading phase and runs on a clock that starts then;
 * closing it stores the match as finished, and only the last step publishes the result. An abort
 * rejects the wait in progress, and the cleanup in `finally` still runs.
 */
import { createInterface } from 'node:readline'
import { setTimeout } from 'node:timers/promises'
import { lerConfig, pastaDoLol } from '../../dentro/lugar.ts'
import { criarPessoas } from '../../servico/pessoas.ts'
import type { Jogar } from '../mesa.ts'
import { abrirLol, vincularRiot } from './index.ts'

const dizer = (texto: string) => console.log(`[lol] ${texto}`)

/** A busy machine keeps the client from answering; long enough for the app to notice, so it doesn't speed up. */
const DEMORA_DO_CLIENTE_MS = 12_000

/** One match, from the lobby to its result. */
export const jogar: Jogar = async ({ dados, conta, banco, velocidade, fim }) => {
  if (!banco.um('SELECT 1 FROM conta WHERE id = ?', conta)) return dizer('entre numa conta do app primeiro.')
  // `abrirLol` puts the client's lockfile in `pastaDoLol(dados)`; an app configured for another
  // folder would not look there.
  if (lerConfig(dados).lolPath !== pastaDoLol(dados))
    return dizer('tire o lolPath da configuração e abra com npm start.')
  const riotId = vincularRiot(banco, conta, `${criarPessoas(banco).nome(conta)}#BR1`)
  const lol = await abrirLol({ dados, banco, riotId, semente: Date.now() % 12 })
  const { estado } = lol.cliente
  const passar = (segundos: number) => setTimeout((segundos * 1000) / velocidade, undefined, { signal: fim })
  const entrarEm = (fase: string, segundos: number) => {
    dizer(fase)
    estado.fase = fase
    return passar(segundos)
  }

  try {
    await entrarEm('Lobby', 60)
    await entrarEm('Matchmaking', 30)
    await entrarEm('ReadyCheck', 30)
    await entrarEm('ChampSelect', 30)
    for (; estado.travados < 10; estado.travados++) await passar(30)
    await passar(120)

    // The game loads, and Riot has no roster yet.
    await entrarEm('GameStart', 120)
    const inicio = Date.now()
    await lol.comecar(() => ((Date.now() - inicio) / 1000) * velocidade)
    dizer('Enter segura e solta o Tab (com o app aberto com MUREL_COMO_WINDOWS=1).')
    let toques = 0
    createInterface({ input: process.stdin }).on('line', () => (toques++ % 2 ? lol.soltarTab() : lol.segurarTab()))
    await entrarEm('InProgress', lol.partida.duracaoS / 2)
    dizer('o cliente demora a responder')
    estado.pendurado = true
    // Real time, while the match clock goes on at its own speed: at 10, twelve seconds here are
    // 120 in the game.
    await setTimeout(DEMORA_DO_CLIENTE_MS, undefined, { signal: fim })
    estado.pendurado = false
    await passar(lol.partida.duracaoS / 2)

    await lol.acabar()
    await entrarEm('EndOfGame', 90)
    lol.publicar()
  } finally {
    lol.soltarTab()
    await lol.fechar()
  }
}
