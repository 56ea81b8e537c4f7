/*
 * Checks the badges through the service's own HTTP routes: what presence shows before and after a
 * choice, what is refused, and what happens once a game account is unlinked. The tests share one
 * in-memory service, and each makes its own player with a rating and a Faceit level but no LoL
 * rank.
 */
import { afterAll, expect, test } from 'vitest'
import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import { darCarreira } from '../exemplo/perfis.ts'
import { abrirServico } from '../index.ts'
import { criarPessoa } from '../pessoa.ts'

const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
afterAll(servico.fechar)

const NADA = { conquista: null, lol: false, rating: false, faceit: false, gc: false }

async function jogadora() {
  const ana = criarPessoa(servico, 'Ana')
  darCarreira({ id: ana.id, servico }, { murel: 200 }, { rating: 14_320, faceit: { nivel: 8 } })
  await ana.pedir('POST /presence', { roblox: null, squad: null })
  const mostrados = async () => {
    // Reads the badges as presence publishes them, not as the badge routes answer.
    const users: PresenceUser[] = (await ana.pedir('GET /presence')).users
    return users.find(({ name }) => name === ana.id)?.selos?.map(({ tipo }) => tipo)
  }
  return { ana, mostrados }
}

test('every rank shows until its owner chooses, and presence carries the choice', async () => {
  const { ana, mostrados } = await jogadora()
  expect(await mostrados()).toEqual(['rating', 'faceit'])
  const { opcoes } = await ana.pedir('GET /selos')
  // Rating is held but switched off here, so it must vanish from presence.
  await ana.pedir('PUT /selos', { ...NADA, conquista: opcoes.conquistas[0].id, faceit: true })
  expect(await mostrados()).toEqual(['conquista', 'faceit'])
})

test.each([
  ['an achievement', { conquista: 'de-outra-pessoa' }],
  ['a rank', { lol: true }],
])('%s that the account does not hold is refused', async (_, escolha) => {
  const { ana } = await jogadora()
  expect((await ana.pedir('PUT /selos', { ...NADA, ...escolha })).status).toBe(403)
})

test('the switch of an unlinked account may stay on, and shows nothing', async () => {
  const { ana, mostrados } = await jogadora()
  await ana.pedir('PUT /selos', { ...NADA, faceit: true })
  servico.pecas.jogos.guardar(ana.id, { faceit: undefined })
  // Faceit was already on, so it passes without a linked account; rating is newly switched on, but
  // held.
  expect((await ana.pedir('PUT /selos', { ...NADA, faceit: true, rating: true })).status).toBe(200)
  expect(await mostrados()).toEqual(['rating'])
})
