import { type LocalTrackPublication, Room } from 'livekit-client'
import { beforeEach, expect, test, vi } from 'vitest'
import { murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste } from '../../../teste/tela.tsx'
import { useFaixas } from '../../navegacao/useFaixas.ts'
import { useChamada } from '../../sala/estado.ts'
import { criarAudioDaTela } from './somDaTela.ts'
import { acompanharTela, useTela } from './useTela.ts'

vi.mock('./somDaTela.ts')
beforeEach(() => void vi.restoreAllMocks())

const novoFluxo = () => document.createElement('canvas').captureStream()

/** Ana in a call whose wire the test plays: each publication waits for `espera`. */
function naChamada() {
  const escopo = escopoDeTeste()
  const room = new Room()
  const fio = { espera: (_nome?: string): Promise<unknown> => Promise.resolve() }
  const publicadas = new Map<unknown, string | undefined>()
  const capturadas: MediaStreamTrack[] = []
  vi.spyOn(room.localParticipant, 'publishTrack').mockImplementation(async (track, opcoes) => {
    await fio.espera(opcoes?.name)
    publicadas.set(track, opcoes?.name)
    return {} as LocalTrackPublication
  })
  vi.spyOn(room.localParticipant, 'unpublishTrack').mockImplementation(async (track) => void publicadas.delete(track))
  const pedir = vi.spyOn(navigator.mediaDevices, 'getDisplayMedia').mockImplementation(async () => {
    const fluxo = novoFluxo()
    capturadas.push(...fluxo.getTracks())
    return fluxo
  })
  const som = { track: novoFluxo().getTracks()[0] as MediaStreamTrack, cleanup: vi.fn() }
  vi.mocked(criarAudioDaTela).mockResolvedValue(som)
  murelApp.selectScreen.mockResolvedValue(true)
  murelApp.prioridadeGpuTela.mockResolvedValue(null)
  escopo.store(useChamada).setState({ room })
  acompanharTela(escopo)

  const estado = () => ({
    previa: escopo.ler(useTela).preview !== null,
    sharing: escopo.ler(useChamada).sharing,
    publicadas: [...publicadas.values()],
    vivas: capturadas.filter(({ readyState }) => readyState === 'live').length,
    prioridade: murelApp.prioridadeGpuTela.mock.lastCall?.[0],
    error: escopo.ler(useFaixas).error,
  })
  return { ...escopo.ler(useTela), escopo, fio, pedir, som, capturadas, estado }
}

type Cena = ReturnType<typeof naChamada>

const PARADO = { previa: false, sharing: false, publicadas: [], vivas: 0, prioridade: false, error: null }
const NO_AR = { ...PARADO, sharing: true, publicadas: ['screen'], vivas: 1, prioridade: true }

const FINS: [string, (cena: Cena) => void][] = [
  ['the window closes', ({ capturadas }) => capturadas[0]?.dispatchEvent(new Event('ended'))],
  ['the call is left', ({ escopo }) => escopo.store(useChamada).setState({ room: null })],
  ['the user is moved', ({ escopo }) => escopo.store(useChamada).setState({ room: new Room() })],
  ['the user signs out', ({ escopo }) => escopo.encerrar()],
]

test('going live twice publishes once, the picture and then the sound, and stopping takes both back', async () => {
  const { startShare, goLive, stopShare, som, estado } = naChamada()
  await startShare('screen:0:0', true)
  expect(estado()).toEqual({ ...PARADO, previa: true, vivas: 1, prioridade: true })
  await Promise.all([goLive(), goLive()])
  expect(estado()).toEqual({ ...NO_AR, publicadas: ['screen', 'screen-audio'] })
  stopShare()
  expect(estado()).toEqual(PARADO)
  await expect.poll(() => som.cleanup).toHaveBeenCalled()
  expect(murelApp.diagnosticoTela.mock.calls.map(([{ t: _, ...linha }]) => linha)).toEqual(
    [false, true, false].map((ligada) => ({ tipo: 'prioridadeGpu', ligada, indisponivel: true })),
  )
})

test.each(FINS)('a preview ends when %s', async (_, acabar) => {
  const cena = naChamada()
  await cena.startShare('window:2:0')
  acabar(cena)
  expect(cena.estado()).toEqual(PARADO)
})

test.each(FINS.flatMap(([quando, acabar]) => ['screen', 'screen-audio'].map((faixa) => ({ quando, acabar, faixa }))))(
  'nothing stays when $quando while $faixa is being published',
  async ({ acabar, faixa }) => {
    const cena = naChamada()
    cena.fio.espera = async (nome) => nome === faixa && acabar(cena)
    await cena.startShare('window:2:0', true)
    await cena.goLive()
    expect(cena.estado()).toEqual(PARADO)
    await expect.poll(() => cena.som.cleanup).toHaveBeenCalled()
  },
)

test('a sound that is ready only after the share was stopped is never published', async () => {
  const { startShare, goLive, stopShare, som, estado } = naChamada()
  const demora = Promise.withResolvers<typeof som>()
  vi.mocked(criarAudioDaTela).mockReturnValue(demora.promise)
  await startShare('screen:0:0', true)
  const indo = goLive()
  await expect.poll(estado).toEqual(NO_AR)
  stopShare()
  demora.resolve(som)
  await indo
  expect(estado()).toEqual(PARADO)
  expect(som.cleanup).toHaveBeenCalled()
})

test('of two picks at once one capture remains', async () => {
  const { startShare, estado } = naChamada()
  await Promise.all([startShare('window:2:0'), startShare('window:3:0')])
  expect(estado()).toEqual({ ...PARADO, previa: true, vivas: 1, prioridade: true })
})

test('whoever is moved into a watch-together room while picking shares nothing there', async () => {
  const { startShare, goLive, escopo, pedir, estado } = naChamada()
  const inicio = startShare('screen:0:0')
  escopo.store(useChamada).setState({ channel: 'youtube' })
  await inicio
  await goLive()
  await startShare('screen:0:0')
  expect(estado()).toEqual(PARADO)
  expect(pedir).toHaveBeenCalledOnce()
})

test('a capture that arrives after signing out is stopped', async () => {
  const { startShare, escopo, estado } = naChamada()
  const inicio = startShare('screen:0:0')
  escopo.encerrar()
  await inicio
  expect(estado()).toEqual(PARADO)
})

const recusar = (faixa: string) => (cena: Cena) => {
  cena.fio.espera = async (nome) => nome === faixa && Promise.reject(new Error('engine closed'))
}
const SEM_SOM = { ...NO_AR, error: 'Som do computador indisponível neste PC — compartilhando só o vídeo.' }

test.each<[string, (cena: Cena) => unknown, object]>([
  [
    'the capture is blocked',
    ({ pedir }) => pedir.mockRejectedValue(new DOMException('Permission denied', 'NotAllowedError')),
    { ...PARADO, error: 'Compartilhamento cancelado (ou o Windows bloqueou a captura).' },
  ],
  [
    'no source is handed over',
    ({ pedir }) => pedir.mockRejectedValue(new DOMException('Error starting capture', 'AbortError')),
    { ...PARADO, error: 'Compartilhamento cancelado (ou o Windows bloqueou a captura).' },
  ],
  [
    'the source is gone',
    ({ pedir }) => pedir.mockRejectedValue(new DOMException('Could not start video source', 'NotReadableError')),
    { ...PARADO, error: 'Não deu pra compartilhar a tela: O que você escolheu não está mais aberto.' },
  ],
  [
    'the picture is refused',
    recusar('screen'),
    { ...PARADO, error: 'Não deu pra compartilhar a tela: Algo deu errado no Murel. Tente de novo.' },
  ],
  ['the sound is refused', recusar('screen-audio'), SEM_SOM],
  ['there is no sound', () => vi.mocked(criarAudioDaTela).mockRejectedValue(new Error('não iniciou')), SEM_SOM],
])('the user is told when %s', async (_, estragar, esperado) => {
  for (const nivel of ['warn', 'error'] as const) vi.spyOn(console, nivel).mockReturnValue()
  const cena = naChamada()
  // As the privileged process does.
  murelApp.selectScreen.mockImplementation(() => murelApp.prioridadeGpuTela(true).then(() => true))
  estragar(cena)
  await cena.startShare('screen:0:0', true)
  await cena.goLive()
  expect(cena.estado()).toEqual(esperado)
})
