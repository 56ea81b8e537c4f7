// The live match and its pictures, from the stand-ins to the models that pages get.
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { RAIZ } from '#comum/lol/enderecos.ts'
import { type JogoCru, montarPartida } from '../../../main/jogos/lol/aoVivo.ts'
import type { Buscar } from '../../../main/jogos/lol/dragao.ts'
import { baixarTabelas, traduzir } from '../../../main/jogos/lol/traducao.ts'
import { criarCatalogo } from '../../../main/painelLol/catalogo.ts'
import { montarPainel } from '../../../main/painelLol/modelo.ts'
import { abrirFora } from '../../fora/index.ts'
import { dadosDoJogo } from './jogo.ts'
import { inventarPartida } from './partida.ts'

/**
 * Seed 0: the user plays Ahri on the blue side. The default length is at least 1500 seconds, so
 * every timed objective, the last at 1440, falls within it.
 */
const PARTIDA = inventarPartida({ riotId: 'Ana#BR1' })
/**
 * The round trip through JSON gives what the app would receive over HTTP, without undefined keys,
 * and a fresh copy each time, so a test may change or reverse it.
 */
const cru = (): Required<JogoCru> => JSON.parse(JSON.stringify(dadosDoJogo(PARTIDA, PARTIDA.duracaoS)))

function painelDe(dados: JogoCru) {
  const partida = montarPartida(dados)
  return partida && montarPainel(partida, null)
}

/**
 * Both hosts are served by one local server, and the cache lives in a folder of the test. The
 * warnings are silenced because the tests take hosts down on purpose.
 */
async function abrirSites() {
  const fora = await abrirFora()
  const pasta = mkdtempSync(join(tmpdir(), 'murel-'))
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  onTestFinished(() => {
    fora.fechar()
    rmSync(pasta, { recursive: true })
  })
  const buscar: Buscar = (url, opcoes) => fetch(url.replace('https:/', fora.endereco), opcoes)
  // A new catalogue on the same folder each time, so what one call leaves for the next is the
  // cache file and not memory.
  async function catalogo() {
    const novo = criarCatalogo(pasta, buscar)
    await novo.garantir()
    return novo.atual()
  }
  return { fora, pasta, buscar, catalogo, cache: join(pasta, 'lol-painel-catalogo.json') }
}

test('objectives count under the names that the game gives structures and players today', () => {
  const { nos, eles } = painelDe(cru())?.times ?? {}
  // Seats 0 to 4 are blue. The expected counts come from the match itself, because the seed
  // decides which side takes each objective.
  const nossos = PARTIDA.lances.filter(({ quem }) => quem < 5).map(({ tipo }) => tipo)
  expect(nos?.torres).toBe(nossos.filter((tipo) => tipo === 'torre').length)
  expect(nos?.dragoes).toHaveLength(nossos.filter((tipo) => tipo === 'dragao').length)
  // The timetable has four towers and one inhibitor. The sums catch a structure whose name was not
  // understood, which would count for neither side.
  expect((nos?.torres ?? 0) + (eles?.torres ?? 0)).toBe(4)
  expect((nos?.inibidores ?? 0) + (eles?.inibidores ?? 0)).toBe(1)
})

test('a mode without lanes has no lane opponent', () => {
  const dados = cru()
  // Every player needs it: the panel must find no lane at all, and still recognise the user.
  for (const jogador of dados.allPlayers) jogador.position = 'NONE'
  expect(painelDe(dados)).toMatchObject({ eu: { campeao: 'Ahri' }, oponente: null, rota: null, rotas: [] })
})

test('a spectator is nobody in the match, whose id is the same in any order', () => {
  const { allPlayers, gameData } = cru()
  const assistida = montarPartida({
    gameData,
    allPlayers: allPlayers.reverse(),
    activePlayer: JSON.parse('{"error":"Spectator mode"}'),
  })
  expect(assistida?.jogadores.filter(({ eu }) => eu)).toEqual([])
  expect(assistida).toMatchObject({
    id: montarPartida(cru())?.id,
    meuTime: 'ORDER',
    eu: { nivel: null, penetracaoMagicaPct: 0 },
  })
  expect(montarPartida({ allPlayers: [] })).toBeNull()
})

test('pictures that Data Dragon has are fetched from it', async () => {
  const tabelas = await baixarTabelas((await abrirSites()).buscar)
  // Pairs of a CommunityDragon path and its Data Dragon counterpart, undefined where there is
  // none. They cover query strings, letter case, other extensions and names that need the tables,
  // as with 62 and MonkeyKing.
  for (const [caminho, alvo] of [
    ['v1/champion-icons/62.png?x=1', '16.24.1/img/champion/MonkeyKing.png'],
    ['v1/champion-icons/9999.png', undefined],
    ['ASSETS/Items/Icons2D/3031_Marksman_T3.png', '16.24.1/img/item/3031.png'],
    ['assets/items/icons2d/3031x.png', undefined],
    ['assets/characters/ahri/skins/base/ahriloadscreen_0.jpg', 'img/champion/loading/Ahri_0.jpg'],
    ['assets/characters/constructor/skins/base/loadscreen.jpg', undefined],
    ['v1/perk-images/statmods/statmodsarmoricon.png', 'img/perk-images/StatMods/StatModsArmorIcon.png'],
    ['data/spells/icons2d/summoner_ignite.png', '16.24.1/img/spell/SummonerDot.png'],
    ['v1/profile-icons/7.jpg', '16.24.1/img/profileicon/7.png'],
  ]) {
    // Only what follows `/cdn/` is compared. The path is passed as the message, so a failure tells
    // which pair broke.
    expect(traduzir(`${RAIZ}/default/${caminho}`, tabelas)?.split('/cdn/')[1], caminho).toBe(alvo)
  }
})

test('the catalogue comes from its cache, else from either host, else not at all', async () => {
  const { fora, catalogo, cache } = await abrirSites()
  const primeiro = await catalogo()
  expect(primeiro?.itens[3031]).toMatchObject({
    completo: true,
    icone: expect.stringContaining(`${RAIZ}/default/assets/`),
  })
  expect(primeiro?.itens[3020]).toMatchObject({ completo: false, preco: 1100 })
  // The first call left a cache, so with this host down the same catalogue must come back, icons
  // included.
  fora.caidos.add('raw.communitydragon.org')
  expect(await catalogo()).toEqual(primeiro)

  // JSON cut short has to count as no cache. With the first host still down, the icon's address
  // shows that Data Dragon answered.
  writeFileSync(cache, '{"em":1')
  expect((await catalogo())?.campeoes['wukong']?.icone).toMatch(/\/cdn\/.*MonkeyKing\.png$/)

  // Four days is too old to be used, even when neither host can replace it.
  writeFileSync(cache, JSON.stringify({ em: Date.now() - 4 * 24 * 3_600_000, catalogo: primeiro }))
  fora.caidos.add('ddragon.leagueoflegends.com')
  expect(await catalogo()).toBeNull()
})

test('without both hosts the catalogue is asked for at each read, told of once, and had when one is back', async () => {
  const { fora, buscar, pasta } = await abrirSites()
  const catalogo = criarCatalogo(pasta, buscar)
  fora.caidos.add('raw.communitydragon.org').add('ddragon.leagueoflegends.com')
  await catalogo.garantir()
  // Forgets the warnings of the first attempt, so the check below is about the second alone.
  vi.mocked(console.warn).mockClear()
  await catalogo.garantir()
  expect(console.warn).not.toHaveBeenCalled()

  fora.caidos.clear()
  // The same instance as before, so this also proves that a failure isn't kept as an answer.
  await catalogo.garantir()
  expect(catalogo.atual()?.itens[3031]).toBeDefined()
})
