// The real media client, pipeline and stores; only the wire to the media server is played.
import {
  DisconnectReason,
  LocalAudioTrack,
  LocalParticipant,
  type LocalTrack,
  LocalTrackPublication,
  Room,
} from 'livekit-client'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Canal } from '#comum/tipos/servidores.ts'
import { empurrar, murelApp } from '../../teste/ponte.ts'
import { escopoDeTeste } from '../../teste/tela.tsx'
import type { Api } from '../api/index.ts'
import { useFaixas } from '../navegacao/useFaixas.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { onAtalhos } from '../preferencias/atalhos.ts'
import type { ConfiguracaoDaPagina } from '../preferencias/carga.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { useChamada } from '../sala/estado.ts'
import { useCommunity } from '../servidores/useCommunity.ts'
import { useServidores } from '../servidores/useServidores.ts'
import { useControles } from './controles.ts'
import { criarSala } from './sessao/cliente.ts'

const TOKEN = { url: 'ws://midia', token: 'entrada', murelToken: 'app' }
const publicadas = new Set<LocalTrack>()
const fio = {
  connect: vi.fn(async function (this: Room) {
    queueMicrotask(() => this.emit('signalConnected'))
  }),
  disconnect: vi.fn(async () => publicadas.clear()),
}
vi.mock('./sessao/cliente.ts', { spy: true })
const abrirMicrofone = () => vi.mocked(navigator.mediaDevices.getUserMedia)

function aUnica(): LocalTrack {
  const [track, ...outras] = publicadas
  if (!track || outras.length) throw new Error(`${publicadas.size} faixas publicadas`)
  return track
}
const soando = () => aUnica().mediaStreamTrack.enabled

/** How many microphones were open each time that one took another's place: the first speaks until then. */
const trocas: number[] = []
const replaceTrack = async () => void trocas.push(abertos().length)

beforeEach(() => {
  publicadas.clear()
  trocas.length = 0
  vi.spyOn(AudioContext.prototype, 'createMediaStreamSource')
  vi.mocked(criarSala).mockImplementation(() => Object.assign(new Room(), fio))
  vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  for (const falso of Object.values(fio)) falso.mockReset()
  vi.spyOn(LocalParticipant.prototype, 'setMetadata').mockResolvedValue()
  vi.spyOn(LocalParticipant.prototype, 'publishTrack').mockImplementation(async function (this: LocalParticipant, t) {
    const track = t as LocalTrack
    if (track.kind === 'audio') track.sender = { replaceTrack } as unknown as RTCRtpSender
    const publicacao = new LocalTrackPublication(track.kind, { sid: track.id } as never, track)
    this.audioTrackPublications.set(track.id, publicacao)
    publicadas.add(track)
    return publicacao
  })
  vi.spyOn(LocalParticipant.prototype, 'unpublishTrack').mockImplementation(async (t) => {
    publicadas.delete(t as LocalTrack)
    return undefined
  })
})
afterEach(() => vi.restoreAllMocks())

function abrir(api: Partial<Api> = {}, config: ConfiguracaoDaPagina = {}) {
  const roomToken = vi.fn(api.roomToken ?? (async () => TOKEN))
  const escopo = escopoDeTeste({ ...api, roomToken }, { audio: { noise: 'off' }, ...config })
  return {
    ...escopo.ler(useControles),
    escopo,
    roomToken,
    estado: () => escopo.ler(useChamada),
    faixas: () => escopo.ler(useFaixas),
  }
}

test('one join at a time, and the current room is not joined again', async () => {
  const { join, roomToken, estado } = abrir()
  const [primeira, segunda] = await Promise.all([join('geral'), join('jogos')])
  expect(segunda).toBeNull()
  expect(await join('geral')).toBe(primeira)
  expect(roomToken).toHaveBeenCalledOnce()
  expect(estado()).toMatchObject({ channel: 'geral', connectingTo: null, murelToken: 'app' })
  expect(soando()).toBe(true)
})

test('the page that follows one that crashed in a call says so, and so does the next until it was read', async () => {
  await abrir().join('geral')
  const paginas = [abrir(), abrir()]
  const avisos = paginas.map(({ faixas }) => faixas().voiceNotice)
  expect(avisos).toEqual(Array(2).fill('O Murel travou e recomeçou. Você saiu da chamada.'))
  paginas[1]?.faixas().setVoiceNotice('')
  expect(abrir().faixas().voiceNotice).toBe('')
})

test('a refused switch leaves no call, and says why', async () => {
  const { join, roomToken, estado, faixas } = abrir()
  await join('geral')
  const voz = aUnica().mediaStreamTrack
  roomToken.mockRejectedValue(new Error('A sala está trancada.'))
  expect(await join('jogos')).toBeNull()
  expect(estado()).toMatchObject({ room: null, channel: null, connectingTo: null, mixer: null })
  expect(faixas().error).toBe('A sala está trancada.')
  expect(voz.readyState).toBe('ended')
})

test('a room that takes no connection is the failure, not the microphone', async () => {
  const conexao = Promise.withResolvers<void>()
  fio.connect.mockImplementation(function (this: Room) {
    queueMicrotask(() => this.emit('signalConnected'))
    return conexao.promise
  })
  const publicar = vi.mocked(LocalParticipant.prototype.publishTrack).mockRejectedValue(new Error('sem negociação'))
  const { join, estado, faixas } = abrir()
  const entrada = join('geral')
  await expect.poll(() => publicar).toHaveBeenCalled()
  conexao.reject(new Error('sem conexão'))
  expect([await entrada, faixas().error, estado().micOn]).toEqual([null, 'sem conexão', true])
})

test.each(['toggleMic', 'toggleDeafen'] as const)('%s while joining holds', async (acao) => {
  const chamada = abrir()
  const entrada = chamada.join('geral')
  chamada[acao]()
  await entrada
  expect([chamada.estado().micOn, aUnica().isMuted, soando()]).toEqual([false, true, false])
})

test('a microphone that opened before its room did closes when the room fails, and obeys a mute meanwhile', async () => {
  const conexao = Promise.withResolvers<void>()
  fio.connect.mockImplementation(function (this: Room) {
    queueMicrotask(() => this.emit('signalConnected'))
    return conexao.promise
  })
  const { join, toggleMic } = abrir()
  const entrada = join('geral')
  await expect.poll(() => publicadas.size).toBe(1)
  toggleMic()
  expect(soando()).toBe(false)
  conexao.reject(new Error('sem conexão'))
  await entrada
  expect(abrirMicrofone().mock.settledResults[0]?.value.active).toBe(false)
})

test.each(['leaving', 'signing out'])('%s ends a join that still runs, without a word', async (como) => {
  const conexao = Promise.withResolvers<void>()
  fio.connect.mockReturnValue(conexao.promise)
  const { join, disconnect, escopo, estado, faixas } = abrir()
  const entrada = join('geral')
  await expect.poll(() => abrirMicrofone()).toHaveResolved()
  if (como === 'leaving') disconnect()
  else escopo.encerrar()
  conexao.resolve()
  expect(await entrada).toBeNull()
  expect([estado().room, estado().connectingTo, faixas().error]).toEqual([null, null, null])
  expect(fio.disconnect).toHaveBeenCalled()
  expect([abrirMicrofone().mock.settledResults[0]?.value.active, publicadas.size]).toEqual([false, 0])
})

test.each([
  [DisconnectReason.PARTICIPANT_REMOVED, /outro aparelho/],
  [DisconnectReason.DUPLICATE_IDENTITY, /outro aparelho/],
  [DisconnectReason.ROOM_DELETED, /foi excluída/],
  [undefined, /caiu e não voltou/],
  [DisconnectReason.SIGNAL_CLOSE, /^$/],
])('a room that ends for reason %s ends the call', async (motivo, aviso) => {
  const { entrarTv, estado, faixas } = abrir()
  await entrarTv('cinema')
  expect(estado().tvRoom).toBe('cinema')
  estado().room?.emit('disconnected', motivo)
  expect(estado()).toMatchObject({ room: null, channel: null, tvRoom: null })
  expect(faixas().voiceNotice).toMatch(aviso)
  await entrarTv('cinema')
  expect(faixas().voiceNotice).toBe('')
})

test.each([DisconnectReason.PARTICIPANT_REMOVED, DisconnectReason.ROOM_DELETED])(
  'a room that ends with its server for reason %s leaves the notice of that loss alone',
  async (motivo) => {
    const { join, escopo, estado, faixas } = abrir({ servidores: async () => ({ servidores: [], equipe: false }) })
    await join('geral')
    await escopo.ler(useServidores).recarregar()
    faixas().setVoiceNotice('Você não está mais em Clube.')
    estado().room?.emit('disconnected', motivo)
    expect([estado().channel, faixas().voiceNotice]).toEqual([null, 'Você não está mais em Clube.'])
  },
)

test('a watch-together room opens in the centre, and one that the user is moved to stays in the corner', async () => {
  const { entrarTv, irPara, escopo, estado } = abrir()
  const noCanto = () => escopo.ler(useNavegacao).tvMinimizada
  escopo.ler(useNavegacao).mudar({ tvMinimizada: true })
  await entrarTv('cinema')
  expect(noCanto()).toBe(false)
  escopo.ler(useNavegacao).mudar({ tvMinimizada: true })
  await irPara('youtube')
  expect([estado().tvRoom, noCanto()]).toEqual(['youtube', true])
})

test('the call belongs to the server of its room, and ends when that one drops the room', async () => {
  const { join, escopo, estado, faixas } = abrir()
  const mostrar = (server: string, ...salas: Canal['id'][]) =>
    escopo
      .store(useCommunity)
      .setState({ server, ready: true, voiceNames: Object.fromEntries(salas.map((id) => [id, id])) })
  mostrar('clube', 'resenha')
  await join('resenha')
  mostrar('taverna', 'mesa')
  expect(estado()).toMatchObject({ channel: 'resenha', servidorDaChamada: 'clube' })
  await join('mesa')
  expect(estado()).toMatchObject({ channel: 'mesa', servidorDaChamada: 'taverna' })
  mostrar('taverna')
  expect([estado().channel, faixas().voiceNotice]).toEqual([null, 'Esta sala foi excluída. Você saiu da chamada.'])
  await join('youtube')
  expect(estado().servidorDaChamada).toBe('murel')
})

test.each([
  [['toggleDeafen', 'toggleDeafen'], true],
  [['toggleMic', 'toggleDeafen', 'toggleDeafen'], false],
  [['toggleDeafen', 'toggleMic'], true],
  [['toggleMic', 'toggleDeafen', 'toggleMic'], true],
] as const)('%j leaves the microphone on: %s', async (acoes, ligado) => {
  const chamada = abrir()
  await chamada.join('geral')
  for (const acao of acoes) chamada[acao]()
  await expect.poll(() => aUnica().isMuted).toBe(!ligado)
  expect([chamada.estado().micOn, chamada.estado().deafened, soando()]).toEqual([ligado, false, ligado])
  expect(abrirMicrofone()).toHaveBeenCalledOnce()
})

test('a mute that fails still silences the voice', async () => {
  const { join, toggleMic } = abrir()
  await join('geral')
  vi.spyOn(LocalAudioTrack.prototype, 'mute').mockRejectedValueOnce(new Error('sem rede'))
  toggleMic()
  expect(soando()).toBe(false)
})

test('somebody else can turn the microphone off, but not on', async () => {
  const { join, toggleMic, estado } = abrir()
  await join('geral')
  await aUnica().mute()
  expect(estado().micOn).toBe(false)
  await aUnica().unmute()
  expect(soando()).toBe(false)
  await toggleMic()
  await expect.poll(() => [aUnica().isMuted, soando()]).toEqual([false, true])
})

/** Every microphone that the voice came from. */
const capturas = (): MediaStreamTrack[] =>
  vi.mocked(AudioContext.prototype.createMediaStreamSource).mock.calls.flatMap(([fonte]) => fonte.getAudioTracks())
/** How each device that is open treats the voice. */
const abertos = () => capturas().flatMap((track) => (track.readyState === 'live' ? track.getSettings() : []))

test('another output and another threshold leave the microphone alone', async () => {
  const { join, onAudioChange } = abrir({}, { audio: { noise: 'off', gate: true } })
  await join('geral')
  await onAudioChange({ outputId: 'fone' })
  await onAudioChange({ gateThreshold: -30 })
  expect(abrirMicrofone()).toHaveBeenCalledOnce()
})

test('quick changes leave one microphone, built from the last, and the others see none of it', async () => {
  const { join, onAudioChange, toggleMic } = abrir()
  await join('geral')
  const faixa = aUnica()
  toggleMic()
  await Promise.all([onAudioChange({ echo: false }), onAudioChange({ gain: false })])
  expect(abertos()).toMatchObject([{ echoCancellation: false, autoGainControl: false }])
  expect([aUnica(), faixa.isMuted, soando()]).toEqual([faixa, true, false])
  await toggleMic()
  trocas.length = 0
  // In one frame, Chromium would leave a device that is still open as it was.
  await onAudioChange({ echo: true })
  expect(abertos()).toMatchObject([{ echoCancellation: true, autoGainControl: false }])
  await onAudioChange({ noise: 'standard' })
  expect(abertos()).toMatchObject([{ echoCancellation: true, noiseSuppression: true }])
  expect(document.querySelectorAll('iframe')).toHaveLength(1)
  expect([aUnica(), soando(), faixa.mediaStreamTrack.readyState, trocas]).toEqual([faixa, true, 'live', [2, 2]])
  expect(LocalParticipant.prototype.publishTrack).toHaveBeenCalledOnce()
})

test('the old microphone speaks until the new one is open, and on if that fails', async () => {
  const { join, onAudioChange, estado, faixas } = abrir()
  await join('geral')
  const antes = aUnica().mediaStreamTrack
  const abertura = Promise.withResolvers<MediaStream>()
  abrirMicrofone().mockReturnValueOnce(abertura.promise)
  const mudanca = onAudioChange({ noise: 'strong' })
  await expect.poll(() => abrirMicrofone()).toHaveBeenCalledTimes(2)
  expect([soando(), antes.readyState]).toEqual([true, 'live'])
  abertura.reject(new Error('Permission denied'))
  await mudanca
  expect(faixas().error).toBe('Falha ao abrir o microfone: Permission denied')
  expect([estado().micOn, aUnica().mediaStreamTrack, antes.readyState]).toEqual([true, antes, 'live'])
})

test('a microphone that closes for another treatment and doesn’t open again is told, and tried again', async () => {
  const { join, onAudioChange, setMic, estado, faixas } = abrir({}, { audio: { noise: 'off', echo: false } })
  await join('geral')
  // What Chromium gives for a device that is open without echo cancellation.
  const igual = new MediaStream(capturas().map((track) => track.clone()))
  abrirMicrofone().mockResolvedValueOnce(igual).mockRejectedValueOnce(new Error('Permission denied'))
  const semMicrofone = { navigator: {} } as Window
  vi.spyOn(HTMLIFrameElement.prototype, 'contentWindow', 'get').mockReturnValueOnce(semMicrofone)
  await onAudioChange({ echo: true })
  expect(faixas().error).toMatch(/foi interrompido. Ative o microfone novamente.$/)
  expect([estado().micOn, publicadas.size]).toEqual([false, 0])
  await setMic(true)
  expect(soando()).toBe(true)
})

test('leaving while a new microphone opens closes both', async () => {
  const { join, onAudioChange, disconnect } = abrir()
  await join('geral')
  const mudanca = onAudioChange({ noise: 'strong' })
  await expect.poll(() => abrirMicrofone()).toHaveResolvedTimes(2)
  await disconnect()
  await mudanca
  expect([abertos(), publicadas.size]).toEqual([[], 0])
})

test('a microphone unplugged while another opens is missed by nobody', async () => {
  const { join, onAudioChange, estado, faixas } = abrir()
  await join('geral')
  const [antes] = capturas()
  const mudanca = onAudioChange({ noise: 'strong' })
  antes?.dispatchEvent(new Event('ended'))
  await mudanca
  expect([estado().micOn, faixas().error, soando(), aUnica().mediaStreamTrack.readyState]).toEqual([
    true,
    null,
    true,
    'live',
  ])
})

test('a microphone that is gone is forgotten; one that is refused leaves the call going', async () => {
  const { join, setMic, estado, faixas } = abrir({}, { audio: { noise: 'off', inputId: 'sumiu' } })
  await join('geral')
  expect(faixas().error).toMatch(/^O microfone escolhido não está disponível. Usando Fake/)
  expect(useConfig.getState().audio?.inputId).toBe('')

  abrirMicrofone().mockRejectedValueOnce(new Error('Permission denied'))
  await join('jogos')
  expect(faixas().error).toBe('Falha ao abrir o microfone: Permission denied')
  expect([estado().channel, estado().micOn, publicadas.size]).toEqual(['jogos', false, 0])
  await setMic(true)
  expect([soando(), faixas().error]).toEqual([true, null])
})

test('a microphone that works again leaves what the banner has said since', async () => {
  const { join, setMic, faixas } = abrir()
  abrirMicrofone().mockRejectedValueOnce(new Error('Permission denied'))
  await join('geral')
  faixas().setError('Outra coisa deu errado.')
  await setMic(true)
  expect([soando(), faixas().error]).toEqual([true, 'Outra coisa deu errado.'])
})

test('push-to-talk opens at the press and closes 200 ms after the last release', async () => {
  murelApp.teclas.definir.mockResolvedValue({ ativo: true })
  const { join, disconnect } = abrir({}, { atalhos: { modo: 'ptt', ptt: [86] } })
  await join('geral')
  expect(soando()).toBe(false)

  vi.useFakeTimers()
  for (const espera of [150, 199]) {
    empurrar(murelApp.teclas.onEvento, { tipo: 'apertou', id: 'ptt' })
    expect(soando()).toBe(true)
    empurrar(murelApp.teclas.onEvento, { tipo: 'soltou', id: 'ptt' })
    await vi.advanceTimersByTimeAsync(espera)
    expect(soando()).toBe(true)
  }
  vi.advanceTimersByTime(1)
  vi.useRealTimers()
  expect(soando()).toBe(false)

  onAtalhos({ modo: 'voz' })
  expect(soando()).toBe(true)
  await disconnect()
  expect(murelApp.teclas.definir).toHaveBeenLastCalledWith({})
})

test('somebody silenced while their key is up stays silent at the next press, until they lift it', async () => {
  murelApp.teclas.definir.mockResolvedValue({ ativo: true })
  const { join, toggleMic, estado } = abrir({}, { atalhos: { modo: 'ptt', ptt: [86] } })
  await join('geral')
  await aUnica().mute()
  empurrar(murelApp.teclas.onEvento, { tipo: 'apertou', id: 'ptt' })
  expect([estado().micOn, soando()]).toEqual([false, false])
  toggleMic()
  expect(soando()).toBe(true)
})

test('a key pressed again before the voice closed holds it, until the call ends; the next one is silent', async () => {
  murelApp.teclas.definir.mockResolvedValue({ ativo: true })
  const { join, disconnect } = abrir({}, { atalhos: { modo: 'ptt', ptt: [86] } })
  await join('geral')
  vi.useFakeTimers()
  for (const tipo of ['apertou', 'soltou', 'apertou'] as const) {
    empurrar(murelApp.teclas.onEvento, { tipo, id: 'ptt' })
  }
  await vi.advanceTimersByTimeAsync(1000)
  vi.useRealTimers()
  expect(soando()).toBe(true)

  await disconnect()
  await join('jogos')
  expect(soando()).toBe(false)
})

test.each([
  ['geral', false],
  ['dm_ana_bia', true],
])('the camera of somebody under age, in %s: %s', async (sala, ligada) => {
  const { join, toggleCam, disconnect, estado } = abrir({}, { account: { id: 'ana', displayName: '', faixa: 'menor' } })
  await join(sala)
  await toggleCam()
  expect([estado().camOn, [...publicadas].some(({ kind }) => kind === 'video')]).toEqual([ligada, ligada])
  await disconnect()
  expect(estado().camOn).toBe(false)
})

test.each(['disconnect', 'toggleCam'] as const)('a camera that opens after %s closes unpublished', async (acao) => {
  const chamada = abrir()
  await chamada.join('geral')
  const camera = await navigator.mediaDevices.getUserMedia({ video: true })
  const abertura = Promise.withResolvers<MediaStream>()
  const pedir = abrirMicrofone().mockClear().mockReturnValueOnce(abertura.promise)
  const ligando = chamada.toggleCam()
  await expect.poll(() => pedir).toHaveBeenCalled()
  chamada[acao]()
  abertura.resolve(camera)
  await ligando
  expect([camera.active, chamada.estado().camOn, chamada.faixas().error]).toEqual([false, false, null])
  expect(LocalParticipant.prototype.publishTrack).toHaveBeenCalledOnce()
})
