import { globSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { abrirServico } from '../dev/servico/index.ts'
import { criarPessoa } from '../dev/servico/pessoa.ts'
import type { Api } from '../renderer/src/lib/api/index.ts'

// Files travel by a request that Node hasn't got.
vi.mock('../renderer/src/lib/api/moverArquivo.ts', () => ({
  moverArquivo: (url: string, opcoes: RequestInit) => fetch(url, opcoes),
}))

const PAGINAS = join(import.meta.dirname, '../renderer/src')
const SEM_ROTA = 501

/** What asks nothing of the service. */
const LOCAIS: (keyof Api)[] = [
  'name',
  'tokenUrl',
  'setToken',
  'setRoom',
  'aCaminho',
  'onSpotifyChange',
  'soundboardSounds',
  'soundboardAudio',
]

/** Offered by the client and called by no screen, so the local service needn't play them. */
const SEM_TELA: (keyof Api)[] = [
  'youtubePlaylists',
  'youtubePlaylist',
  'youtubeNovidades',
  'buscarMusica',
  'steamLoginUrl',
  'resolveSteam',
  'valorantLoginUrl',
  'jogosStatus',
]

const ARQUIVO = new File(['x'], 'x.png', { type: 'image/png' })
const CANAL = { kind: 'text', id: 'x' }
const nada = () => {}

/** Any text will do for the other arguments: a refusal proves a route as well as a success. */
const TEXTOS = ['x', 'x', 'x', 'x']
const ARGUMENTOS: { [nome in keyof Api]?: unknown[][] } = {
  history: [['x']],
  upload: [['x', ARQUIVO]],
  renameChannel: [[CANAL, 'x']],
  deleteChannel: [[CANAL]],
  saveRole: [
    [undefined, {}],
    ['x', {}],
  ],
  enviarImagemServidor: [['x', 'icone', ARQUIVO]],
  imagemServidor: [['x', 'icone']],
  removerImagemServidor: [['x', 'icone']],
  vincularJogo: [['pubg', 'x']],
  desvincularJogo: [['pubg'], ['fortnite']],
  lolRotas: [[[1]]],
  subscribeChat: [['x', nada]],
  subscribeChannels: [[nada]],
  subscribePrivado: [[nada]],
  subscribeVoiceMoves: [['x', 'x', nada]],
}

/** The page's own client of a new service, and the status of each answer that it gets from there. */
async function abrirCliente() {
  const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  onTestFinished(() => servico.fechar())
  const { id } = criarPessoa(servico, 'Ana')
  const sessao = servico.pecas.sessoes.abrir(id)
  const murelApp = { authAccess: async () => sessao, chatCredential: async () => 'a'.repeat(64) }

  const status: number[] = []
  const enviar = fetch
  vi.stubGlobal('window', Object.assign(new EventTarget(), { murelApp }))
  vi.stubGlobal('fetch', async (url: string, opcoes: RequestInit) => {
    if (!url.startsWith(servico.endereco)) throw new Error('Fora do serviço.')
    const resposta = await enviar(url, opcoes)
    status.push(resposta.status)
    return resposta
  })
  onTestFinished(() => void vi.unstubAllGlobals())

  const { createApi } = await import('../renderer/src/lib/api/index.ts')
  return { api: createApi({ tokenUrl: servico.endereco, name: id }), status }
}

test('every operation that a screen calls has a route in the local service', async () => {
  const { api, status } = await abrirCliente()
  const semRota: string[] = []

  for (const nome of Object.keys(api) as (keyof Api)[]) {
    if (LOCAIS.includes(nome)) continue
    for (const args of ARGUMENTOS[nome] ?? [TEXTOS]) {
      status.length = 0
      const resultado = await Promise.resolve(Reflect.apply(api[nome] as () => unknown, api, args)).catch(nada)
      await expect.poll(() => status, { message: `${nome} asked nothing` }).not.toEqual([])
      // An event stream answers its own stop.
      if (typeof resultado === 'function') resultado()
      if (status.includes(SEM_ROTA)) semRota.push(nome)
    }
  }
  expect(semRota).toEqual(SEM_TELA)

  const telas = globSync('**/*.{ts,tsx}', { cwd: PAGINAS, exclude: ['lib/api/**', 'teste/**', '**/*.test.*'] })
    .map((arquivo) => readFileSync(join(PAGINAS, arquivo), 'utf8'))
    .join('\n')
  expect(SEM_TELA.filter((nome) => telas.includes(nome))).toEqual([])
})
