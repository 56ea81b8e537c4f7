/*
 * Checks how the app learns the current Roblox server from the player's log, and the link it makes
 * to join one. The first cases give lines straight to the log parser. The later ones have the
 * played game write a real log, which `atual` reads, with the web answered by a local server or by
 * a fixed reply. State lives in the log between calls, so the order of joins, file times and
 * outages within a test matters.
 */
import { appendFileSync, utimesSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { criarRoblox, linkParaEntrar } from '../../../main/jogos/roblox/index.ts'
import { servidorNoLog } from '../../../main/jogos/roblox/log.ts'
import { abrirFora } from '../../fora/index.ts'
import { EXPERIENCIAS, iconeDe } from '../../fora/roblox.ts'
import { pastaDeTeste } from '../pasta.ts'
import { abrirRoblox } from './index.ts'

const [TORRE, VULCAO] = EXPERIENCIAS
const ID = '0f8fad5b-d9cb-469f-a165-70867728950e'
const entrou = (lugar: string) => `! Joining game '${ID}' place ${lugar} at 10.0.0.1`
const carregou = (lugar: string) => `Report game_join_loadtime: placeid:${lugar}, x:1, universeid:77,`
const RESERVADO = 'GameJoinUtil::initiateTeleportToReservedServer'
const SAIU = 'Time to disconnect replication data'

// A marker outlives a leave and counts for one join: the join after that is public again. A report
// counts only if its place is the one joined.
test.each([
  [
    'a join and its report',
    [entrou('1'), carregou('1')],
    { placeId: '1', jobId: ID, universeId: '77', privado: false },
  ],
  ['a report of another place', [entrou('1'), carregou('2')], { universeId: null }],
  ['a marker, a leave and a join', [entrou('1'), RESERVADO, SAIU, entrou('2')], { placeId: '2', privado: true }],
  ['a join after a private one', [RESERVADO, entrou('1'), entrou('2')], { privado: false }],
  ['a leave', [entrou('1'), SAIU], null],
])('the log tells of %s', (_, linhas, servidor) => {
  // Wrapped in an object because `toMatchObject` can't take the bare null of the last case.
  expect({ servidor: servidorNoLog(linhas.join('\r\n')) }).toMatchObject({ servidor })
})

async function jogar() {
  const fora = await abrirFora()
  onTestFinished(fora.fechar)
  const jogo = abrirRoblox(pastaDeTeste())
  const buscarJson = async (url: string) => (await fetch(url.replace('https:/', fora.endereco))).json()
  return { fora, jogo, ...criarRoblox({ pasta: dirname(jogo.log), buscarJson }) }
}

test('the server follows the newest player log, and a private one keeps its id', async () => {
  const { jogo, atual } = await jogar()
  const jobId = jogo.entrar(TORRE)
  const antigo = join(dirname(jogo.log), 'a_PLAYER_1.LOG')
  writeFileSync(antigo, entrou('1'))
  // Written after the game's log, so it needs an old time to lose; by name it would sort later.
  utimesSync(antigo, 1, 1)
  // The newest of the three, yet not a player's log, so it must be passed over.
  writeFileSync(join(dirname(jogo.log), 'z_Studio_1.log'), entrou('2'))
  const { placeId } = TORRE
  expect(await atual()).toEqual({ placeId, jobId, privado: false, nome: 'Torre das Nuvens', icone: iconeDe(TORRE) })
  jogo.entrarNoPrivado(VULCAO)
  // The log does hold an id for this join, but a private server's id is not given out.
  expect(await atual()).toMatchObject({ jobId: null, privado: true, nome: 'Fuga do Vulcão' })

  // Both sides of six hours, or 360 minutes, since the log was last written.
  for (const [haMinutos, lido] of [
    [359, true],
    [361, false],
  ] as const) {
    const quando = new Date(Date.now() - haMinutos * 60_000)
    utimesSync(jogo.log, quando, quando)
    expect(Boolean(await atual())).toBe(lido)
  }
})

test('only the end of a long log is read', async () => {
  const { jogo, atual } = await jogar()
  jogo.entrar(TORRE)
  // Each line is 8 bytes in UTF-8, as ç and ã take two each, so 2.4 MB now follow the join and
  // push it out of the part that is read.
  appendFileSync(jogo.log, 'ação\r\n'.repeat(300_000))
  expect(await atual()).toBeNull()
  jogo.entrar(VULCAO)
  expect(await atual()).toMatchObject({ placeId: VULCAO.placeId })
})

test('a failed look-up of the place is tried again; a failed picture is not', async () => {
  const { fora, jogo, atual } = await jogar()
  // A join without its load report, so the log doesn't name the universe.
  appendFileSync(jogo.log, entrou(TORRE.placeId))
  fora.caidos.add('apis.roblox.com').add('thumbnails.roblox.com')
  expect(await atual()).toMatchObject({ jobId: ID, nome: null })
  fora.caidos.delete('apis.roblox.com')
  // The name's host is back while the picture's is still down: this call settles both, the name as
  // found and the icon as missing.
  await atual()
  fora.caidos.clear()
  expect(await atual()).toMatchObject({ nome: 'Torre das Nuvens', icone: null })
})

test('a look-alike of the image host gives no icon', async () => {
  const jogo = abrirRoblox(pastaDeTeste())
  jogo.entrar(TORRE)
  // The address starts like the real image host but belongs to another domain, so comparing
  // beginnings would let it through. The name loses its last space and keeps its tag.
  const data = [{ name: '[UMA ETIQUETA LONGA] Jogo ', imageUrl: 'https://tr.rbxcdn.com.exemplo.net/a.png' }]
  const { atual } = criarRoblox({ pasta: dirname(jogo.log), buscarJson: async () => ({ data }) })
  expect(await atual()).toMatchObject({ nome: '[UMA ETIQUETA LONGA] Jogo', icone: null })
})

// A bad server id is dropped and the link still leads to the place; a bad place gives no link at
// all.
test.each([
  ['12', ID, `roblox://experiences/start?placeId=12&gameInstanceId=${ID}`],
  ['12', `${ID}&launchData=x`, 'roblox://experiences/start?placeId=12'],
  ['12&accessCode=1', ID, null],
  ['https://exemplo.net/12', null, null],
])('the link to place %s and server %s', (placeId, jobId, link) => {
  expect(linkParaEntrar({ placeId, jobId })).toBe(link)
})
