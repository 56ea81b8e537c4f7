/*
 * Runs the achievements through a real service with its database in memory, mostly by the requests
 * that the app would send. The tests share that service and one clock, which they push forward and
 * do not turn back, so each makes its own people and reads only what has passed since. Unlocking
 * happens when something measures the account: a heartbeat or a look at the collection.
 */
import { afterAll, expect, test } from 'vitest'
import type { Conquista } from '#comum/tipos/conquistas.ts'
import { abrirServico } from '../index.ts'
import { criarPessoa, type Pessoa } from '../pessoa.ts'
import { relogio } from '../relogio.ts'

const HORA_MS = 3_600_000

const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
const { jogos, conquistas } = servico.pecas
afterAll(servico.fechar)

const bater = (quem: Pick<Pessoa, 'pedir'>, jogoId: string | null = null) =>
  quem.pedir('POST /presence', { jogoId, roblox: null, squad: null })
/**
 * GET /conquistas measures before it answers, so looking can itself unlock what has just been
 * reached.
 */
const ver = async (quem: Pessoa, id: string): Promise<Conquista> =>
  (await quem.pedir('GET /conquistas')).conquistas.find((c: Conquista) => c.id === id)

test('hours come from heartbeats: two devices count once, and silence not at all', async () => {
  const ana = criarPessoa(servico, 'Ana')
  const notebook = ana.entrar()
  await bater(ana, 'cs2')
  relogio.adiantar(5 * HORA_MS)
  // The first heartbeat has nothing to count from, and five hours are longer than the silence
  // allowed, so neither adds time and nothing is unlocked.
  expect((await bater(ana, 'cs2')).conquistas).toBe(0)
  // 80 rounds of 45 seconds make 3600 seconds, just the hour that murel_1 asks for. The second
  // heartbeat of a round finds almost no time left to count, which keeps two devices from making
  // two hours.
  for (let i = 0; i < 80; i++) {
    relogio.adiantar(45_000)
    await bater(notebook)
    await bater(ana, 'cs2')
  }
  const { horas, novas } = await ana.pedir('GET /conquistas')
  expect(horas).toEqual({ murel: expect.closeTo(1, 1), cs2: expect.closeTo(1, 1), lol: 0, valorant: 0, robrun: 0 })
  expect(novas).toEqual(['cs2_1', 'murel_1'])
  await ana.pedir('POST /conquistas/vistas', { ids: ['cs2_1'] })
  expect((await bater(ana)).conquistas).toBe(1)
})

test('a rank must be held without a break, and what it unlocked stays with its date', async () => {
  const bia = criarPessoa(servico, 'Bia')
  // The heartbeat comes before the clock moves, so that the rank is noted at the start of the
  // days; ver then measures at their end.
  async function passar(dias: number, tier: string) {
    jogos.guardar(bia.id, { elo: { soloq: { tier } } })
    await bater(bia)
    relogio.adiantar(dias * 24 * HORA_MS)
    return ver(bia, 'lol_5')
  }
  await passar(6, 'MASTER')
  await passar(1, 'DIAMOND')
  // The day at DIAMOND removed the start date, so this reads 6 and not 12. One more day reaches
  // the 7 that lol_5 asks for.
  expect((await passar(6, 'MASTER')).progresso?.partes).toMatchObject([{ ok: true }, { chave: 'manter', atual: 6 }])
  const { em } = await passar(1, 'MASTER')
  expect(await passar(1, 'IRON')).toMatchObject({ desbloqueada: true, em, quantos: 1 })
})

test('a secret achievement tells nothing until it is unlocked', async () => {
  const caio = criarPessoa(servico, 'Caio')
  // One hour short of the 1000 that cs2_6 needs. Time is added directly, without heartbeats.
  conquistas.somarTempo(caio.id, 'cs2', 999 * HORA_MS)
  expect(await ver(caio, 'cs2_6')).toMatchObject({ nome: 'Conquista secreta', progresso: { pct: 0, partes: [] } })
  conquistas.somarTempo(caio.id, 'cs2', HORA_MS)
  expect(await ver(caio, 'cs2_6')).toMatchObject({ nome: 'Defuse Ninja', desbloqueada: true })
})

test('highlights are the greatest of each game until some are chosen, and only what one holds can be', async () => {
  const duda = criarPessoa(servico, 'Duda')
  // Level 20 meets gc_1 to gc_5, but gc_6 also wants a place in the top 100. Level 8 meets
  // faceit_1 to faceit_3.
  jogos.guardar(duda.id, { gc: { nivel: 20 }, faceit: { nivel: 8 } })
  await bater(duda)
  const destacar = (...ids: string[]) => duda.pedir('POST /conquistas/destaque', { ids })
  const naPresenca = () =>
    servico.pecas.presenca
      .lista(duda.id)
      .find(({ name }) => name === duda.id)
      ?.tags?.map(({ id }) => id)

  expect(naPresenca()).toEqual(['gc_5', 'faceit_3'])
  await destacar('faceit_1', 'gc_2')
  // One not held, one that is not in the catalogue, and four that are all held, so that only their
  // number can be refused. The earlier choice must survive all three.
  for (const ids of [['gc_6'], ['xadrez_1'], ['gc_1', 'gc_2', 'gc_3', 'gc_4']]) {
    expect((await destacar(...ids)).status).toBeGreaterThanOrEqual(400)
  }
  expect(naPresenca()).toEqual(['faceit_1', 'gc_2'])
  expect((await destacar()).destaques).toEqual(['gc_5', 'faceit_3'])
})

test('game records are shown only to those who know their owner', async () => {
  const [enzo, fe] = [criarPessoa(servico, 'Enzo'), criarPessoa(servico, 'Fê')]
  jogos.guardar(enzo.id, { elo: { semRanqueada: true }, robrun: { saques: 1 } })
  expect(await fe.pedir(`GET /jogos/perfil/${enzo.id}`)).toMatchObject({ robrun: { saques: 1 } })
  expect((await fe.pedir('GET /riot/elos')).elos).toHaveProperty(enzo.id)
  await fe.pedir('DELETE /servers/murel/membros/eu')
  expect(await fe.pedir(`GET /jogos/perfil/${enzo.id}`)).toMatchObject({ status: 404 })
  expect((await fe.pedir('GET /riot/elos')).elos).toEqual({})
})
