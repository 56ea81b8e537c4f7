/*
 * Checks search and audio, then the page parser, then the cache on its own. The first group shares
 * what abrirFora starts and reads its list of requests to tell a real fetch from a cached answer.
 * Tests that count requests therefore empty that list first. Each cache starts fresh, through novo
 * or montar, so no kept result passes from one test to another.
 */
import { session } from 'electron'
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import { abrirFora } from '../../../dev/fora/index.ts'
import { criarCache } from './cache.ts'
import { createMyinstants } from './index.ts'
import { parseMyinstants } from './pagina.ts'

const som = (file: string) => ({ id: 'a', name: 'A', file })
const novo = () => createMyinstants((url, opcoes) => session.defaultSession.fetch(url, opcoes))

describe('the site', () => {
  let fora: Awaited<ReturnType<typeof abrirFora>>
  beforeAll(async () => {
    fora = await abrirFora()
    // The address is known only once abrirFora has answered, so this must come second.
    vi.stubEnv('MUREL_FORA', fora.endereco)
  })
  afterAll(() => fora.fechar())

  test('is searched page by page, each page once', async () => {
    const { search } = novo()
    fora.pedidos.length = 0
    // Both texts trim to the same address. The second call finds the first one's load still under
    // way and waits for it, so only one request goes out.
    const [primeira, outraVez] = await Promise.all([search(' Risada ', 1), search('Risada', 1)])
    expect(primeira).toEqual(outraVez)
    expect(primeira).toMatchObject({ hasMore: true, query: 'Risada', page: 1 })
    expect(primeira.sounds).toHaveLength(36)
    expect(primeira.sounds[0]).toEqual({
      id: 'risada-1',
      name: 'Risada 1',
      file: 'risada 1.mp3',
      sourceUrl: 'https://www.myinstants.com/en/instant/risada-1/',
    })
    // The first page held sounds 1 to 36, so the second begins at 37.
    expect((await search('Risada', 2)).sounds.map(({ id }) => id)).toEqual([37, 38, 39, 40].map((n) => `risada-${n}`))
    expect(await search('Risada', 3)).toEqual({ sounds: [], hasMore: false, query: 'Risada', page: 3 })
    // Four searches made three requests, and the first page's address carries no page number.
    expect(fora.pedidos).toEqual([1, 2, 3].map((n) => `/en/search/?name=Risada${n > 1 ? `&page=${n}` : ''}`))
  })

  test('tells what is popular when nothing is searched for', async () => {
    expect((await novo().search('  ')).sounds[0]?.name).toBe('Em alta 1')
    expect(fora.pedidos.at(-1)).toBe('/en/index/br/')
  })

  // The rows lie just outside the rules: 81 characters, page 0, page 10,001, a fraction, and a
  // query that is no string.
  test.each([
    ['a'.repeat(81), 1],
    ['a', 0],
    ['a', 10_001],
    ['a', 1.5],
    [7 as never, 1],
  ])('is not asked for %j, page %d', async (busca, pagina) => {
    await expect(novo().search(busca, pagina)).rejects.toThrow('Busca inválida. Use até 80 caracteres.')
  })

  test('gives a sound’s bytes, a copy each time', async () => {
    const { audio } = novo()
    const bytes = await audio(som('boing.mp3'))
    expect(bytes.length).toBeGreaterThan(1000)
    // Wipes the caller's bytes. The next call is answered from the cache and would give only zeros
    // if both shared memory.
    bytes.fill(0)
    expect((await audio(som('boing.mp3'))).some(Boolean)).toBe(true)
    // Exactly 4 MiB is still accepted, since only a larger total is refused.
    expect(await audio(som('no-limite.mp3'))).toHaveLength(4_194_304)
  })

  test.each([
    ['mudou.mp3', 'O Myinstants não disponibilizou esse áudio. Escolha outro ou tente novamente.'],
    ['apagado.mp3', 'O Myinstants não disponibilizou esse áudio. Escolha outro ou tente novamente.'],
    ['vazio.mp3', 'O Myinstants devolveu um conteúdo vazio.'],
    ['100-mb.mp3', 'Esse conteúdo do Myinstants é grande demais.'],
    ['sem-fim.mp3', 'Esse conteúdo do Myinstants é grande demais.'],
    ['../x.mp3', 'Efeito do Myinstants inválido.'],
  ])('the sound %s fails in plain words', async (file, mensagem) => {
    await expect(novo().audio(som(file))).rejects.toThrow(mensagem)
  })

  test('a page without results fails, and is asked for again', async () => {
    const { search } = novo()
    fora.pedidos.length = 0
    // A failed load is never stored and leaves the list of loads under way, so the second search
    // has to ask again.
    for (let i = 0; i < 2; i++) await expect(search('manutenção')).rejects.toThrow(/não disponibilizou a busca agora/)
    expect(fora.pedidos).toHaveLength(2)
  })
})

// Setting a key that a Map already holds replaces the value but keeps its position: a, b, a gives
// the third box's name first and then b.
test('a page keeps the last of two sounds with one id, in the first one’s place', () => {
  const caixa = (id: string, nome: string) =>
    `<p class="x instant"><a class="instant-link" href="/pt/instant/${id}/"><b>${nome}</b> &amp; cia</a>
    <button class="small-button" onclick='play( "/media/sounds/${nome}.mp3" , 1)'></button></p>`
  const html = `<i id="instants_container">${caixa('a', 'um')}${caixa('b', 'dois')}${caixa('a', 'três')}</i>`
  expect(parseMyinstants(html).sounds.map(({ id, name }) => [id, name])).toEqual([
    ['a', 'três & cia'],
    ['b', 'dois & cia'],
  ])
})

// The walk over the elements keeps its own list of what is left to visit, so these 20,000 unclosed
// tags cannot exhaust the call stack. No box has a link or a button, so each one read is dropped.
test('a page nested deeper than any stack is read like any other', () => {
  const html = `<i id="instants_container">${'<div class=instant><p>'.repeat(10_000)}`
  expect(parseMyinstants(html)).toEqual({ sounds: [], hasMore: false })
})

describe('the cache', () => {
  const MIB = 1024 * 1024
  // Time stands still at 0 until passar moves it, and pedidas records only the keys that were
  // really loaded.
  function montar() {
    let agora = 0
    const cached = criarCache(() => agora)
    const pedidas: string[] = []
    const pedir = (chave: string, tamanho = 1) =>
      cached(chave, {
        vida: 1000,
        carregar: async () => {
          pedidas.push(chave)
          return chave
        },
        medir: () => tamanho,
      })
    return { cached, pedidas, pedir, passar: (ms: number) => (agora += ms) }
  }

  test('lets the least recently used entry go when the 101st comes', async () => {
    const { pedidas, pedir } = montar()
    for (let i = 0; i < 100; i++) await pedir(`${i}`)
    // Reading "0" again makes it the most recent, so "1" is now the oldest and goes when "100"
    // arrives.
    await pedir('0')
    await pedir('100')
    pedidas.length = 0
    await pedir('0')
    await pedir('1')
    expect(pedidas).toEqual(['1'])
  })

  test('holds 24 MiB, and nothing past its time', async () => {
    const { pedidas, pedir, passar } = montar()
    // Three entries of 8 MiB fill the cache exactly, so the single byte of "d" pushes out "a".
    // Reading "b" leaves the order c, d, b, and loading "a" again then drops only "c".
    for (const chave of ['a', 'b', 'c']) await pedir(chave, 8 * MIB)
    await pedir('d')
    await pedir('b')
    await pedir('a', 8 * MIB)
    expect(pedidas).toEqual(['a', 'b', 'c', 'd', 'a'])
    // The second "a" was stored at time 0 with a life of 1000. An entry must expire later than now
    // to count, so at exactly 1000 it is loaded anew.
    passar(1000)
    await pedir('a')
    expect(pedidas).toHaveLength(6)
  })

  test('refuses a fifth load at once, until one ends', async () => {
    const { cached, pedir } = montar()
    const fins: (() => void)[] = []
    // These loads end only when their function in fins is called, which keeps all four places
    // taken.
    const lenta = (chave: string) =>
      cached(chave, { vida: 1, carregar: () => new Promise<void>((fim) => fins.push(fim)), medir: () => 1 })
    const lentas = ['a', 'b', 'c', 'd'].map(lenta)
    await expect(pedir('e')).rejects.toThrow('Aguarde os efeitos terminarem de carregar.')
    fins[0]?.()
    // The place is freed before this promise settles, so waiting for it ensures that "e" finds
    // room.
    await lentas[0]
    expect(await pedir('e')).toBe('e')
  })
})
