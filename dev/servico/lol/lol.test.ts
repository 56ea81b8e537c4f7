/*
 * Runs the whole dev service on an in-memory database and exercises it through real requests and
 * sockets. `abrir` gives each test its own service and the helpers to create people, get tickets
 * and read the match lists they are sent. The tests cover who sees a live match, what a socket
 * ticket is good for, and how a match's published state decides whether it can be analysed.
 */
import { on, once } from 'node:events'
import { expect, onTestFinished, test } from 'vitest'
import { WebSocket } from 'ws'
import { vincularRiot } from '../../jogos/lol/index.ts'
import { inventarPartida } from '../../jogos/lol/partida.ts'
import { abrirServico } from '../index.ts'
import { criarPessoa, type Pessoa } from '../pessoa.ts'

async function abrir() {
  const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  // Registered right after opening, so the service closes even when the test fails.
  onTestFinished(servico.fechar)
  const socket = (ticket: string) => new WebSocket(`${servico.endereco.replace('http', 'ws')}/partidas?t=${ticket}`)
  const ticketDe = async (pessoa: Pessoa, path = '/partidas'): Promise<string> =>
    (await pessoa.pedir('POST /auth/socket-ticket', { path, room: '' }))['ticket']
  async function ligar(pessoa: Pessoa) {
    const aberto = socket(await ticketDe(pessoa))
    // `on` queues messages from this moment, so a list that arrives before anyone awaits it isn't
    // lost.
    const quadros = on(aberto, 'message')
    const lista = async () => JSON.parse(String((await quadros.next()).value?.[0])).partidas
    // A new connection is sent a list at once. Taking it here means the next `lista()` returns the
    // first change after connecting.
    await lista()
    return { aberto, lista }
  }
  return { ...servico.pecas, socket, ticketDe, ligar, pessoa: (nome: string) => criarPessoa(servico, nome) }
}

test('a live match reaches those who know its player, and goes with its socket', async () => {
  const { banco, pessoa, ligar } = await abrir()
  const [ana, bia, caio] = [pessoa('Ana'), pessoa('Bia'), pessoa('Caio')]
  // Caio loses his memberships while Ana and Bia share a server, which is the difference the
  // expectations below rest on.
  banco.fazer('DELETE FROM membro WHERE conta = ?', caio.id)
  for (const { id } of [ana, bia]) banco.fazer(`INSERT OR IGNORE INTO membro (servidor, conta) VALUES ('murel', ?)`, id)
  const [deAna, deBia, deCaio] = [await ligar(ana), await ligar(bia), await ligar(caio)]
  deAna.aberto.send(JSON.stringify({ t: 'estado', id: 'p', estado: { tempo: 5 } }))
  expect(await deBia.lista()).toEqual([{ id: 'p', dono: 'Ana', estado: { tempo: 5 } }])
  // Every connection is sent a list after a change, so this resolves with an empty one instead of
  // hanging.
  expect(await deCaio.lista()).toEqual([])
  // `terminate` drops the connection without a closing handshake, as a crash would, and the match
  // must still disappear.
  deAna.aberto.terminate()
  expect(await deBia.lista()).toEqual([])
})

test('a ticket opens one socket, on its own path', async () => {
  const { pessoa, socket, ticketDe } = await abrir()
  const ana = pessoa('Ana')
  const ticket = await ticketDe(ana)
  await once(socket(ticket), 'open')
  // The first ticket has already been used; the second is fresh but was issued for another path.
  for (const errado of [ticket, await ticketDe(ana, '/watch')]) {
    // `ws` emits an error when the upgrade is refused, and `once` turns that into a rejection
    // carrying the status.
    await expect(once(socket(errado), 'open')).rejects.toThrow('401')
  }
})

test('an analysis waits for Riot, then joins the history; a remake does not', async () => {
  const { banco, riot, pessoa } = await abrir()
  const ana = pessoa('Ana')
  const analisar = async (id: number) =>
    (
      await ana.ir('POST /lol/analise', {
        body: JSON.stringify({ gameId: String(id) }),
        headers: { 'content-type': 'application/json' },
      })
    ).json()
  expect(await analisar(1)).toEqual({ status: 'nao-vinculado' })

  const riotId = vincularRiot(banco, ana.id, 'Ana#BR1')
  const partida = inventarPartida({ riotId })
  const refeita = inventarPartida({ riotId, duracaoS: 200, inicio: Date.now() - 3_600_000 })
  riot.guardar(partida, 'acabada')
  expect(await analisar(partida.id)).toEqual({ status: 'aguardando' })
  // `guardar` replaces the row with the same id, so the finished match moves to published instead
  // of being stored twice.
  for (const uma of [partida, refeita]) riot.guardar(uma, 'publicada')
  expect((await analisar(partida.id)).analise).toMatchObject({ remake: false, oponente: { campeao: 'Syndra' } })
  expect((await analisar(refeita.id)).analise.remake).toBe(true)
  // The remake could be analysed by id just above, yet the history route filters it out before
  // counting.
  expect((await ana.pedir('GET /lol/historico'))['historico'].partidas).toBe(10)

  // Set under the route's exact path, this makes the shared handler refuse before the goals are
  // worked out.
  riot.imprevistos.set('/lol/metas', 429)
  expect((await ana.pedir('GET /lol/metas')).status).toBe(429)
})
