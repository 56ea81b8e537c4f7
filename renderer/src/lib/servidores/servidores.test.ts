import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { Catalogo, Servidor } from '#comum/tipos/servidores.ts'
import { escopoDeTeste } from '../../teste/tela.tsx'
import type { Api } from '../api/index.ts'
import { useCentro } from '../centro.ts'
import { useTorneios } from '../eventos/useTorneios.ts'
import { retirarAvisoVencido, useFaixas } from '../navegacao/useFaixas.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { acompanharServidores } from './acompanhar.ts'
import { codigoDoConvite } from './convite.ts'
import { useAtividadeServidores } from './useAtividadeServidores.ts'
import { useCommunity } from './useCommunity.ts'
import { useSalasDeVoz } from './useSalasDeVoz.ts'
import { useServidores } from './useServidores.ts'
import { vigiarGestao } from './vigiarGestao.ts'

beforeEach(() => localStorage.clear())

const servidor = (id: string): Servidor => ({ id, nome: id, oficial: id === 'murel', souDono: false })

const catalogoDe = (server = 'murel'): Catalogo => ({
  channels: [
    { id: `${server}-texto`, kind: 'text', name: 'geral' },
    { id: `${server}-voz`, kind: 'voice', name: 'sala' },
    { id: `${server}-tv`, kind: 'voice', name: 'filme', sala: 'youtube' },
  ],
  permissions: ['voice.lock'],
})

function abrir(api: Partial<Api> = {}) {
  const servico = { ids: ['murel', 'clube'], avisar() {} }
  const escopo = escopoDeTeste({
    servidores: async () => ({ servidores: servico.ids.map(servidor), equipe: false }),
    channelCatalog: async (server) => catalogoDe(server),
    subscribeChannels(ouvir) {
      servico.avisar = () => ouvir({ t: 'catalog:changed' })
      return () => {}
    },
    ...api,
  })
  acompanharServidores(escopo)
  const pronto = () => expect.poll(() => escopo.ler(useCommunity).ready).toBe(true)
  return { ...escopo, servico, pronto }
}

test.each([
  [' https://qualquer.exemplo/a/convite/AbC23dEf45/ ', 'AbC23dEf45'],
  ['murel.exemplo/convites/meu-cla', 'meu-cla'],
  ['/convite/-abc', '-abc'],
  ['AbC01dEf45', 'AbC01dEf45'],
  ['-abc', null],
  ['ab', null],
  ['a'.repeat(25), null],
  ['meu cla', null],
  ['/convite/../servers', null],
  ['/convite/abc?x=1', null],
  ['', null],
])('the invite code of "%s" is %s', (texto, codigo) => {
  expect(codigoDoConvite(texto)).toBe(codigo)
})

test('a server never shows another one’s channels, and its voice rooms are known after it', async () => {
  const { ler, pronto } = abrir()
  expect(ler(useCommunity)).toMatchObject({ text: ['geral', 'jogos', 'papo'], ready: false, permissions: [] })
  ler(useSalasDeVoz)
  await pronto()
  ler(useNavegacao).abrirServidor('clube')
  expect(ler(useCommunity)).toMatchObject({ server: 'clube', text: [], ready: false, permissions: [] })
  await pronto()
  expect(ler(useCommunity)).toMatchObject({ voice: ['clube-voz'], tv: [{ id: 'clube-tv', label: 'filme' }] })
  expect(ler(useNavegacao).textChannel).toBe('clube-texto')
  expect(ler(useSalasDeVoz).salas).toMatchObject({ 'murel-voz': { server: 'murel' }, 'clube-voz': { server: 'clube' } })
})

test('back in a server, what it had is there before its answers', async () => {
  const { ler, pronto } = abrir()
  await pronto()
  ler(useNavegacao).abrirServidor('clube')
  await pronto()
  ler(useNavegacao).abrirServidor('murel')
  ler(useNavegacao).abrirServidor('clube')
  const { ready, voice, textNames } = ler(useCommunity)
  expect([ready, voice, textNames[ler(useNavegacao).textChannel]]).toEqual([false, ['clube-voz'], 'geral'])
  // It may have got this channel meanwhile.
  ler(useNavegacao).abrirTexto('novo')
  expect(ler(useNavegacao).textChannel).toBe('novo')
})

test('signals during a load cause one more, and an equal answer replaces nothing', async () => {
  const channelCatalog = vi.fn(async () => catalogoDe())
  const { ler, servico, pronto } = abrir({ channelCatalog })
  await pronto()
  const { text } = ler(useCommunity)
  channelCatalog.mockClear()
  for (let i = 0; i < 4; i++) servico.avisar()
  await expect.poll(() => channelCatalog.mock.settledResults.length).toBe(2)
  expect(ler(useCommunity).versao).toBe(4)
  expect(ler(useCommunity).text).toBe(text)
})

test('a list of the open server that failed comes by itself', async () => {
  const torneios = vi.fn(async () => ({ torneios: [], podeCriar: true }))
  torneios.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  const { ler, pronto } = abrir({ torneios })
  await pronto()
  expect(ler(useTorneios).podeCriar).toBe(false)
  await expect.poll(() => ler(useTorneios).podeCriar, { timeout: 10_000 }).toBe(true)
})

test('one stream serves every server, and only a reconnection loads again', async () => {
  const subscribeChannels = vi.fn<Api['subscribeChannels']>(() => () => {})
  const channelCatalog = vi.fn(async (server?: string) => catalogoDe(server))
  const { ler, pronto } = abrir({ subscribeChannels, channelCatalog })
  await pronto()
  ler(useNavegacao).abrirServidor('clube')
  await pronto()
  expect(subscribeChannels).toHaveBeenCalledTimes(1)

  const [ouvir, mudarEstado] = subscribeChannels.mock.calls[0] ?? []
  ouvir?.({ t: 'ready' })
  expect(channelCatalog.mock.calls).toEqual([['murel'], ['clube']])
  mudarEstado?.('reconnecting')
  ouvir?.({ t: 'ready' })
  expect(channelCatalog.mock.calls).toEqual([['murel'], ['clube'], ['clube']])
})

test.each([
  ['the official one for its members', ['clube', 'murel'], { servidorAtual: 'murel', textChannel: 'geral' }],
  ['the first of the list for others', ['clube'], { servidorAtual: 'clube', textChannel: '' }],
])('a start opens no server unseen; the next one opens %s', async (_, ids, onde) => {
  const servidores = async () => ({ servidores: ids.map(servidor), equipe: false })
  const antes = abrir({ servidores })
  expect(antes.ler(useCentro).activeText).toBeNull()
  await antes.pronto()
  antes.encerrar()
  expect(abrir({ servidores }).ler(useNavegacao)).toMatchObject(onde)
})

test.each([
  ['isn’t in the official server', '', ['clube']],
  ['can’t have the list either', 'Não existe.', null],
])('of a catalog that fails at the start, one who %s hears "%s"', async (_, erro, ids) => {
  const channelCatalog = async (server = '') => {
    if (server === 'murel') throw new Error('Não existe.')
    return catalogoDe(server)
  }
  const servidores = async () => {
    await new Promise((depois) => setTimeout(depois))
    if (!ids) throw new Error('Fora do ar.')
    return { servidores: ids.map(servidor), equipe: false }
  }
  const { ler, store } = abrir({ channelCatalog, servidores })
  const erros = new Set<string>()
  store(useCommunity).subscribe(({ error }) => erros.add(error))
  await expect.poll(() => ler(useCommunity)).toMatchObject(ids ? { server: 'clube', ready: true } : { error: erro })
  expect([...erros].join('')).toBe(erro)
})

test('an open server that vanishes takes its dialogs along; after the last one Descobrir shows', async () => {
  const { ler, servico, pronto } = abrir()
  ler(useNavegacao).abrirServidor('clube')
  await pronto()
  ler(useNavegacao).mudar({ servidorDialog: 'sair', rolesOpen: true })
  servico.ids = ['outro']
  servico.avisar()
  await expect
    .poll(() => ler(useNavegacao))
    .toMatchObject({ servidorAtual: 'outro', textChannel: 'outro-texto', servidorDialog: null, rolesOpen: false })

  servico.ids = []
  await ler(useServidores).recarregar()
  expect(ler(useCentro).tela).toBe('descobrir')
  expect(await ler(useCommunity).refresh()).toBeNull()
})

test('the loss of a server is told, but neither one’s own leaving nor a list that can’t be had', async () => {
  const servidores = vi.fn(async () => ({ servidores: ['murel', 'clube', 'taverna'].map(servidor), equipe: false }))
  const escopo = abrir({ servidores })
  const { ler, pronto } = escopo
  retirarAvisoVencido(escopo)
  await pronto()
  const { recarregar, deixar } = ler(useServidores)
  const aviso = () => ler(useFaixas).voiceNotice
  async function ficarCom(...ids: string[]) {
    servidores.mockResolvedValue({ servidores: ids.map(servidor), equipe: false })
    await recarregar()
  }

  // The service's notice may come ahead of its answer.
  await deixar('taverna', () => ficarCom('murel', 'clube'))
  servidores.mockRejectedValueOnce(new Error('Fora do ar.'))
  await recarregar()
  expect(aviso()).toBe('')
  await ficarCom('murel')
  expect(aviso()).toBe('Você não está mais em clube.')
  await ficarCom('murel', 'clube')
  expect(aviso()).toBe('')

  // The list may lose it late; whoever comes back may lose it anew.
  await ficarCom('murel', 'clube', 'taverna')
  await deixar('taverna', async () => {})
  await ficarCom('murel', 'clube')
  expect(aviso()).toBe('')
  await ficarCom('murel', 'clube', 'taverna')
  await ficarCom('murel', 'clube')
  expect(aviso()).toBe('Você não está mais em taverna.')
})

test.each([
  ['another server', 'abrirServidor'],
  ['direct messages', 'abrirPrivado'],
] as const)('that rights changed is told until the user goes to %s', async (_, sair) => {
  const permissions: Catalogo['permissions'] = ['roles.manage']
  const escopo = abrir({ channelCatalog: async (server) => ({ ...catalogoDe(server), permissions: [...permissions] }) })
  const { ler, servico, pronto } = escopo
  vigiarGestao(escopo)
  retirarAvisoVencido(escopo)
  await pronto()
  ler(useNavegacao).mudar({ rolesOpen: true })
  permissions.pop()
  servico.avisar()
  await expect.poll(() => ler(useFaixas).voiceNotice).toBe('Suas permissões neste servidor mudaram.')
  ler(useNavegacao)[sair]('clube')
  expect(ler(useFaixas).voiceNotice).toBe('')
})

test('a server is marked for what came after the user last saw it, by the service’s clock', async () => {
  localStorage.setItem('murel.servidoresVistos.ana', '{"clube":100,"taverna":100,"velho":100,"novo":"?"}')
  const atividade = {
    murel: { ultima: 900, mencao: 900 },
    clube: { ultima: 200, mencao: 50 },
    taverna: { ultima: 300, mencao: 200 },
    velho: { ultima: 100, mencao: 0 },
    novo: { ultima: 900, mencao: 900 },
  }
  const { ler } = abrir({ atividadeServidores: async () => ({ atividade, agora: 1000 }) })
  const marcas = () => ler(useAtividadeServidores).marcas
  await expect.poll(marcas).toEqual({ clube: 'naoLida', taverna: 'mencao' })

  ler(useNavegacao).abrirServidor('clube')
  expect(marcas()).toEqual({ taverna: 'mencao' })
  atividade.clube.ultima = 10_000_000
  ler(useNavegacao).abrirAmigos()
  await expect.poll(marcas).toEqual({ clube: 'naoLida', taverna: 'mencao' })
})

test.each([
  ['in view', false, {}],
  ['behind another window', true, { clube: 'naoLida' }],
])('what came to a server %s, just before the user went elsewhere', async (_, atras, marcas) => {
  const foco = vi.spyOn(document, 'hasFocus').mockReturnValue(true)
  vi.useFakeTimers({ toFake: ['Date'], now: 1000 })
  onTestFinished(() => {
    vi.useRealTimers()
    foco.mockRestore()
  })
  const clube = { ultima: 0, mencao: 0 }
  const atividadeServidores = vi.fn(async () => ({ atividade: { clube }, agora: Date.now() }))
  const { ler } = abrir({ atividadeServidores })
  ler(useNavegacao).abrirServidor('clube')
  ler(useAtividadeServidores)
  await expect.poll(() => atividadeServidores).toHaveResolved()

  vi.setSystemTime(2000)
  if (atras) window.dispatchEvent(new Event('blur'))
  clube.ultima = 3000
  vi.setSystemTime(4000)
  ler(useNavegacao).abrirServidor('murel')
  await expect.poll(() => atividadeServidores).toHaveResolvedTimes(2)
  expect(ler(useAtividadeServidores).marcas).toEqual(marcas)
})

test('a server that was opened during an outage keeps its mark', async () => {
  localStorage.setItem('murel.servidoresVistos.ana', '{"clube":100}')
  const atividade = { clube: { ultima: 200, mencao: 0 } }
  const atividadeServidores = vi.fn(async () => ({ atividade, agora: 1000 }))
  const { ler } = abrir({ atividadeServidores })
  const marcas = () => ler(useAtividadeServidores).marcas
  await expect.poll(marcas).toEqual({ clube: 'naoLida' })
  atividadeServidores.mockRejectedValueOnce(new Error('Fora do ar.'))
  ler(useNavegacao).abrirServidor('clube')
  await expect.poll(() => atividadeServidores.mock.settledResults.at(-1)?.type).toBe('rejected')
  await new Promise((depois) => setTimeout(depois))
  ler(useNavegacao).abrirServidor('murel')
  expect(marcas()).toEqual({ clube: 'naoLida' })
})

test('what comes to the open server behind another window is marked at the next start', async () => {
  const foco = vi.spyOn(document, 'hasFocus').mockReturnValue(false)
  onTestFinished(() => foco.mockRestore())
  const agora = Date.now()
  const clube = { ultima: agora, mencao: 0 }
  const atividadeServidores = vi.fn(async () => ({ atividade: { clube }, agora: agora + 60_000 }))
  localStorage.setItem('murel.servidoresVistos.ana', `{"clube":${agora}}`)
  const antes = abrir({ atividadeServidores })
  antes.ler(useNavegacao).abrirServidor('clube')
  antes.ler(useAtividadeServidores)
  clube.ultima += 30_000
  await expect.poll(() => atividadeServidores).toHaveResolved()
  antes.encerrar()

  const { ler } = abrir({ atividadeServidores })
  await expect.poll(() => ler(useAtividadeServidores).marcas).toEqual({ clube: 'naoLida' })
})
