/*
 * Exercises the reading of a Valorant profile against a fake game client and a fake outside world.
 * `jogar` opens both on a test folder, points the environment and `fetch` at them, and undoes this
 * when the test ends. A test then breaks something through `caidos`, `calados` or the client's own
 * files, and reads again with `lerPerfil`, which turns a refusal into an error. The rules for the
 * shard and for the rank are checked through their own functions.
 */
import { writeFileSync } from 'node:fs'
import { expect, onTestFinished, test, vi } from 'vitest'
import { lerDadosValorantLocal } from '../../../main/jogos/valorant/index.ts'
import { descobrirShardPeloLog } from '../../../main/jogos/valorant/maquina.ts'
import { ranqueDe } from '../../../main/jogos/valorant/resumo.ts'
import { abrirFora } from '../../fora/index.ts'
import { NOVATO } from '../../fora/valorant/riot.ts'
import { abrirServico } from '../../servico/index.ts'
import { criarPessoa } from '../../servico/pessoa.ts'
import { localAppDataDe } from '../../windows/maquina.mjs'
import { pastaDeTeste } from '../pasta.ts'
import { abrirValorant } from './index.ts'

const CHAT = '/chat/v1/session'
const USUARIO = '/riot-client-auth/v1/userinfo'

async function jogar(riotId = 'Ana Rô#BR1') {
  const dados = pastaDeTeste()
  const [fora, jogo] = await Promise.all([abrirFora(), abrirValorant(dados, riotId)])
  // Held before the stub goes in, or the stub would call itself.
  const direto = fetch
  vi.stubEnv('LOCALAPPDATA', localAppDataDe(dados))
  vi.stubGlobal('fetch', (url: string, opcoes?: RequestInit) => direto(url.replace('https:/', fora.endereco), opcoes))
  onTestFinished(async () => {
    // The clock goes back as well, since one test moves it.
    vi.unstubAllEnvs().unstubAllGlobals().useRealTimers()
    fora.fechar()
    await jogo.fechar()
  })
  return { fora, jogo }
}

async function lerPerfil() {
  const lido = await lerDadosValorantLocal()
  if (!lido.disponivel) throw new Error(lido.motivo)
  return lido.perfil
}

// First: a catalogue that was fetched stays with the process.
test('without the catalogue matches have plain names, and an old one serves while the site is down', async () => {
  const { fora } = await jogar()
  fora.caidos.add('valorant-api.com')
  expect((await lerPerfil()).partidas[0]).toMatchObject({ agente: 'Agente', mapa: 'Mapa', agenteIcone: null })
  fora.caidos.clear()
  // Read only to fetch the catalogue that the last step falls back on.
  await lerPerfil()
  fora.caidos.add('valorant-api.com')
  // Two hours on and with the site down, the name Sage can only come from the catalogue fetched
  // above.
  vi.setSystemTime(Date.now() + 2 * 3_600_000)
  expect((await lerPerfil()).partidas[0]).toMatchObject({ agente: 'Sage' })
})

test('the profile is read with the player’s own numbers, and the service keeps it for the linked Riot ID alone', async () => {
  const { fora } = await jogar()
  const perfil = await lerPerfil()
  expect(perfil).toMatchObject({
    riotId: 'Ana Rô#BR1',
    regiao: 'br',
    nivel: 134,
    numero: 16,
    rr: 47,
    pico: { numero: 18 },
  })
  expect(perfil.partidas[0]).toMatchObject({
    ...{ fila: 'Competitivo', agente: 'Sage', funcao: 'Sentinela', mapa: 'Ascent', vitoria: true, placar: '13–11' },
    ...{ abates: 21, acs: 238, adr: 140, hs: 19, rrMudanca: 18 },
  })
  expect(perfil.partidas.map(({ empate }) => empate)).toEqual([false, false, false, true, false])
  expect(fora.pedidos.join()).not.toContain('name-service')

  const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  onTestFinished(servico.fechar)
  const ana = criarPessoa(servico, 'Ana')
  const sincronizar = () => ana.pedir('POST /riot/valorant/sincronizar', { perfil })
  const vincular = (riotId: string) => servico.pecas.jogos.guardar(ana.id, { valorant: { riotId } })
  // The same profile is sent three times: with no account linked it isn't kept, with another one
  // it is a conflict, and with the right one in lower case it is accepted.
  expect(await sincronizar()).toMatchObject({ linked: false, valorant: null })
  vincular('Outra#BR1')
  expect(await sincronizar()).toMatchObject({ status: 409 })
  vincular('ana rô#br1')
  // Number 16 turns into Platinum 2 and the peak, 18, into Diamond 1. The draw counts as neither
  // win nor loss: 5 matches, 3 won, 1 lost.
  expect((await sincronizar())['valorant']).toMatchObject({
    ...{ tier: 'PLATINUM', divisao: 2, pico: { tier: 'DIAMOND', divisao: 1 } },
    estatisticas: { partidas: 5, vitorias: 3, derrotas: 1, kd: 1.26 },
  })
})

test('the Riot ID comes from the chat, else the user info, else Riot', async () => {
  const { fora, jogo } = await jogar()
  // The silence adds up: the first round leaves the user info to answer, the second only Riot.
  for (const calado of [CHAT, USUARIO]) {
    jogo.calados.add(calado)
    expect((await lerPerfil()).riotId).toBe('Ana Rô#BR1')
  }
  fora.caidos.add('pd.na.a.pvp.net')
  await expect(lerPerfil()).rejects.toThrow('Riot ID ainda não disponível no cliente')
  jogo.calados.add('/entitlements/v1/token')
  await expect(lerPerfil()).rejects.toThrow('Sessão da Riot não iniciada')
})

test.each(['/mmr/', 'competitiveupdates', 'match-history', 'match-details'])(
  'without an answer from %s there is no profile, which would replace the stored one',
  async (caminho) => {
    const { fora } = await jogar()
    fora.caidos.add(caminho)
    await expect(lerPerfil()).rejects.toThrow('A Riot não respondeu')
  },
)

test('a profile does without a match or two, not without most of them', async () => {
  const { fora } = await jogar()
  // Two of five missing leaves three, which is enough; a third leaves two, and the read fails.
  for (const calada of ['partida-1', 'partida-2']) fora.caidos.add(calada)
  expect((await lerPerfil()).partidas).toHaveLength(3)
  fora.caidos.add('partida-4')
  await expect(lerPerfil()).rejects.toThrow('A Riot não respondeu')
})

test('an outage gives no profile, and somebody who never played a ranked match an empty one', async () => {
  const { jogo } = await jogar(NOVATO)
  expect(await lerPerfil()).toMatchObject({ riotId: NOVATO, numero: null, pico: null, partidas: [] })
  jogo.derrubarRiot(true)
  await expect(lerPerfil()).rejects.toThrow('A Riot não respondeu')
})

// In turn: an empty file, a missing password, port 0, and a password that is there but empty.
test.each(['', 'Riot Client:1:5000', 'Riot Client:1:0:senha', 'Riot Client:1:5000::https'])(
  'the lockfile "%s" is that of no client',
  async (linha) => {
    writeFileSync((await jogar()).jogo.lockfile, linha)
    await expect(lerPerfil()).rejects.toThrow('Riot Client fechado')
  },
)

// A `glz` host decides over an earlier `pd` one, in capitals too, and gives region and shard
// apart. Over plain http it doesn't count, so `pd.eu` serves for both. Hosts that merely begin
// like Riot's leave the default, `br` on `na`.
test.each([
  ['https://pd.eu.a.pvp.net/x HTTPS://GLZ-LATAM-1.NA.A.PVP.NET/y', { regiao: 'latam', shard: 'na' }],
  ['http://glz-kr-1.kr.a.pvp.net https://pd.eu.a.pvp.net.', { regiao: 'eu', shard: 'eu' }],
  ['https://pd.eu.a.pvp.net.exemplo.com https://glz-ap-1.ap.a.pvp.network', { regiao: 'br', shard: 'na' }],
])('the log "%s" names %j', async (log, onde) => {
  writeFileSync((await jogar()).jogo.log, log)
  expect(await descobrirShardPeloLog()).toEqual(onde)
})

// Each number serves as both tier and rating, so `rr` shows which entry was picked. Zeros are
// passed over: of 0, 12 and 15 the rank is 12 and the peak 15.
test.each([
  ['the first season with a tier, without updates', [], [0, 12, 15], { numero: 12, rr: 12, pico: { numero: 15 } }],
  ['an update, which is no peak', [0, 20], [12], { numero: 20, rr: 20, pico: { numero: 12 } }],
  ['nothing below Iron', [], [2], { numero: null, rr: 2, pico: null }],
])('the rank is %s', (_, atualizacoes, temporadas, ranque) => {
  expect(
    ranqueDe(
      atualizacoes.map((n) => ({ TierAfterUpdate: n, RankedRatingAfterUpdate: n })),
      temporadas.map((n) => ({ CompetitiveTier: n, RankedRating: n })),
    ),
  ).toEqual(ranque)
})
