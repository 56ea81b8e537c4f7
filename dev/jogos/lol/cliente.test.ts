// The privileged process against the client that is played here.
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { conjuntoDoCliente } from '#comum/lol/cliente.ts'
import { escrever } from '../../windows/maquina.mjs'
import { abrirCliente, type EstadoDoCliente } from './cliente.ts'
import { inventarPartida } from './partida.ts'

/**
 * With no seed given it is seed 0, so the user sits in seat 2 with Ahri. The tests share this
 * match and only read it; what they change is the state, which each client gets fresh.
 */
const PARTIDA = inventarPartida({ riotId: 'Ana#BR1' })
const PAGINA = {
  name: 'Murel · Ahri',
  primaryStyleId: 8100,
  subStyleId: 8200,
  selectedPerkIds: [1, 2, 3, 4, 5, 6, 7, 8, 9],
}

/** A client of its own, and modules that have never seen one. */
async function abrir(estado: Partial<EstadoDoCliente> = {}) {
  // The imports below then load new instances, so nothing the app's modules remember from one
  // test, such as when a lookup was last made, reaches the next.
  vi.resetModules()
  const pasta = mkdtempSync(join(tmpdir(), 'murel-'))
  // The client goes one level below `pasta`, yet the tests hand the app `pasta` itself. That
  // leaves room for a second lockfile in the parent folder.
  const cliente = await abrirCliente(join(pasta, 'League of Legends'), PARTIDA)
  // The routes hold this same object and read it on each request, so a later assignment to
  // `estado` shows in the next answer.
  Object.assign(cliente.estado, estado)
  onTestFinished(async () => {
    await cliente.fechar()
    rmSync(pasta, { recursive: true })
  })
  return {
    ...{ pasta, cliente },
    estado: cliente.estado,
    // Read anew on each call, since adding or deleting a page replaces the array. Riot's own page
    // can't be deleted and is left out.
    paginas: () => cliente.estado.paginas.filter(({ isDeletable }) => isDeletable).map(({ name }) => name),
    ...(await import('../../../main/jogos/lol/selecao.ts')),
    ...(await import('../../../main/jogos/lol/importar.ts')),
    ...(await import('../../../main/jogos/lol/aceite.ts')),
  }
}

test('friends read where the user is in the client', async () => {
  const { pasta, estado, statusDoLol } = await abrir()
  // The user picks fifth, so with four locked Ahri is only hovered and goes unnamed; with five she
  // is locked and named.
  for (const [fase, travados, texto, semPartida] of [
    ['None', 0, undefined],
    ['Lobby', 0, 'No lobby do LoL', true],
    ['ChampSelect', 4, 'Escolhendo campeão no LoL'],
    ['ChampSelect', 5, 'Escolhendo campeão no LoL — Ahri'],
    ['GameStart', 10, 'Entrando na partida de LoL — Ahri'],
    ['InProgress', 10, 'Jogando de Ahri — Ranqueada Solo/Duo'],
    ['Reconnect', 10, 'Reconectando no LoL'],
    ['PreEndOfGame', 10, 'Terminando a partida de LoL', true],
  ] as const) {
    Object.assign(estado, { fase, travados })
    // `toEqual` takes an undefined key for a missing one, so rows without the fourth value also
    // match answers that have no `semPartida`.
    expect(await statusDoLol(pasta)).toEqual(texto ? { texto, semPartida } : null)
  }
})

test('champion select tells hovers from picks and leaves out hidden enemies; outside it only the game is told', async () => {
  const { pasta, estado, selecaoDeCampeoes } = await abrir({ fase: 'ChampSelect', travados: 4 })
  const selecao = await selecaoDeCampeoes(pasta)
  // Seats 0, 5, 6 and 1 have locked. Seat 2 is next, so its champion comes from the pick intent
  // while `championId` is still 0.
  expect(selecao?.time[2]).toMatchObject({ eu: true, campeao: 'Ahri', travado: false, posicao: 'Meio', rota: 'middle' })
  // Seat 4 is the ally whose id is hidden, and its turn is ninth: the empty id and the champion 0
  // must both come out as null.
  expect(selecao?.time[4]).toMatchObject({ puuid: null, championId: null, campeao: null })
  // Seats 5 and 6 have locked. The other three enemies still have champion 0, and must not show up
  // as entries without a name.
  expect(selecao?.inimigos.map(({ campeao }) => campeao)).toEqual(['Darius', 'Viego'])
  // From here the champion select route answers 404, and the game's id comes from the gameflow
  // session, which gives 0 until the game starts.
  estado.fase = 'InProgress'
  expect(await selecaoDeCampeoes(pasta)).toEqual({ fase: 'InProgress', gameId: PARTIDA.id, time: [], inimigos: [] })
})

test('half a lockfile is passed over, a client that hangs is given up, and one on another port is found', async () => {
  const { pasta, cliente, statusDoLol } = await abrir()
  // Cut off in the middle of the port, with neither password nor protocol. The whole lockfile in
  // the folder below has to be used instead.
  writeFileSync(join(pasta, 'lockfile'), 'LeagueClient:12:50')
  expect(await statusDoLol(pasta)).toMatchObject({ texto: 'No lobby do LoL' })
  cliente.estado.pendurado = true
  // This one writes its lockfile into `pasta` itself, over the half one, and has a state of its
  // own. The first read below still ends in null because of the hung client; the second must reach
  // the new port.
  const outro = await abrirCliente(pasta, PARTIDA)
  onTestFinished(async () => void (await outro.matar()))
  outro.estado.fase = 'Matchmaking'
  expect(await statusDoLol(pasta)).toBeNull()
  expect(await statusDoLol(pasta)).toMatchObject({ texto: 'Procurando partida no LoL' })
})

test('without a lockfile the command line is asked for, but not twice in half a minute', async () => {
  const { pasta, cliente, statusDoLol } = await abrir()
  const { platform } = process
  Object.defineProperty(process, 'platform', { value: 'win32' })
  // Programs looked up under the system folder now come from dev/windows, and `MUREL_DADOS` names
  // the folder where `escrever` leaves the process list below.
  vi.stubEnv('SystemRoot', join(import.meta.dirname, '../../windows')).stubEnv('MUREL_DADOS', pasta)
  // Only the date is faked: requests need real timers to finish. The clock then stands still
  // between reads, which makes the half minute exact.
  vi.useFakeTimers({ toFake: ['Date'] })
  onTestFinished(() => {
    Object.defineProperty(process, 'platform', { value: platform })
    vi.unstubAllEnvs().useRealTimers()
  })
  mkdirSync(join(pasta, 'vazia'))
  expect(await statusDoLol(join(pasta, 'vazia'))).toBeNull()
  // The line appears only after a lookup that found nothing, so the null that follows shows that
  // the failed lookup is remembered. The line also holds a `--riotclient-app-port`, which must not
  // be taken for the client's port.
  escrever(pasta, 'processos', cliente.linhaDeComando)
  expect(await statusDoLol()).toBeNull()
  vi.setSystemTime(Date.now() + 30_000)
  expect(await statusDoLol()).toMatchObject({ texto: 'No lobby do LoL' })
})

test('runes: full pages are left alone until the user says so, and then only the app’s own is replaced', async () => {
  const { pasta: pastaExtra, paginas, importarRunas } = await abrir()
  // The state starts with two deletable pages and two bought, so there is no room, and without
  // consent nothing may change.
  expect(await importarRunas(PAGINA, { pastaExtra })).toEqual({ ok: false, motivo: 'cheio' })
  // With consent it is the current page, "Minha página", that gives way. The next import needs no
  // consent, because the app's own page is there to replace.
  expect(await importarRunas(PAGINA, { pastaExtra, substituirAtual: true })).toEqual({ ok: true })
  expect(await importarRunas({ ...PAGINA, name: 'Murel · Lux' }, { pastaExtra })).toEqual({ ok: true })
  expect(paginas()).toEqual(['Para a selva', 'Murel · Lux'])
})

test('runes: a page that gave way comes back when the new one is refused', async () => {
  const { pasta: pastaExtra, estado, cliente, importarRunas } = await abrir({ recusas: 1 })
  // The id is dropped from the comparison because a page that is put back gets a new one: the
  // refused page uses up 101 and the restored one gets 102.
  const { id: _, ...minha } = estado.paginas[1] ?? { id: 0 }
  expect(await importarRunas(PAGINA, { pastaExtra, substituirAtual: true })).toEqual({ ok: false, motivo: 'cliente' })
  expect(estado.paginas.at(-1)).toMatchObject(minha)
  // The lockfile stays behind and points at a port where nobody answers; that must read as a
  // closed client, not as a refusal.
  await cliente.matar()
  expect(await importarRunas(PAGINA, { pastaExtra })).toEqual({ ok: false, motivo: 'fechado' })
})

test('items: a set replaces the app’s earlier one for that champion, and nothing else', async () => {
  const { pasta: pastaExtra, estado, importarItens } = await abrir()
  // The user's own set is for champion 103 too, so the third import must replace "Murel 1" and
  // spare both "Meu conjunto" and the set for 99.
  for (const [titulo, campeao] of [
    ['Murel 1', 103],
    ['Murel 2', 99],
    ['Murel 3', 103],
  ] as const) {
    const conjunto = conjuntoDoCliente(titulo, campeao, [{ type: 'Botas', items: [{ id: '3020', count: 1 }] }])
    expect(await importarItens(conjunto, { pastaExtra })).toEqual({ ok: true })
  }
  expect(estado.conjuntos.itemSets.map(({ title }) => title)).toEqual(['Meu conjunto', 'Murel 2', 'Murel 3'])
  // The client's PUT overwrites the whole object, so the account id survives only if the app sends
  // back what it had read.
  expect(estado.conjuntos.accountId).toBe(77)
})

test('a found match waits for the user to be there, and is announced once while the others answer', async () => {
  const { pasta, estado, vigiarFila } = await abrir({ fase: 'ReadyCheck' })
  // Absent on the first question and present from then on: one check is ignored first and accepted
  // afterwards.
  const [presente, aoAceitar, aoIgnorar] = [vi.fn(() => true).mockReturnValueOnce(false), vi.fn(), vi.fn()]
  const dito = vi.spyOn(console, 'log')
  onTestFinished(vigiarFila({ pasta, presente, aoAceitar, aoIgnorar }))
  // More than one accept proves that the watcher went on polling the same open check, so the
  // callbacks counted afterwards had the chance to fire twice.
  const aceitarDeNovo = () => vi.waitFor(() => expect(estado.aceites).toBeGreaterThan(1), 60_000)
  await aceitarDeNovo()
  expect(aoIgnorar).toHaveBeenCalledOnce()
  expect(aoAceitar).toHaveBeenCalledOnce()

  // Somebody declined, and the next match is another one.
  estado.fase = 'Matchmaking'
  // The watcher has to see the phase in between. If `ReadyCheck` came back before its next look,
  // the second match would pass for the first.
  await vi.waitFor(() => expect(dito).toHaveBeenCalledWith('[lol] fase: Matchmaking'), 60_000)
  Object.assign(estado, { fase: 'ReadyCheck', aceites: 0 })
  await aceitarDeNovo()
  expect(aoAceitar).toHaveBeenCalledTimes(2)
})
