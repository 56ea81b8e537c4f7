import { ganhoDoVolume, liberado, type OpcoesDeSom, SONS_PADRAO } from './ajustes.ts'
import type { RegistroDeSons, Som } from './registro.ts'
import { escolherSaida } from './saida.ts'

const FADE_CORTE_S = 0.02
const DESLIZE_S = 0.015
const SUSPENDER_APOS_MS = 20_000

export interface Relogios {
  setTimeout(fazer: () => void, ms: number): number
  clearTimeout(relogio: number | undefined): void
}

type Barramento = Som['categoria'] | 'previa'

export interface EntradasDaMesa {
  registro: RegistroDeSons
  /** Called once, when a sound is first needed. */
  criarContexto: () => AudioContext
  carregar: (url: string) => Promise<ArrayBuffer>
  timers: Relogios
}

/** One sounding of a sound, now or still to come. */
export interface Copia {
  /** Fades it out too quickly to be heard fading, and too slowly to click. */
  cortar(): void
}

const nada = () => {}

/** The audio side of the engine: one context, a bus for each volume, and the decoded sounds. */
export function criarMesa({ registro, criarContexto, carregar, timers }: EntradasDaMesa) {
  let opcoes: OpcoesDeSom = { ...SONS_PADRAO, ensurdecido: false, silencioso: false, dispositivo: '' }
  let aberta: { contexto: AudioContext; barramentos: Record<Barramento, GainNode> } | undefined
  let suspensao: number | undefined
  const cargas = new Map<string, Promise<AudioBuffer>>()
  const soando = new Set<Copia>()

  const ganhos = () => ({
    avisos: ganhoDoVolume(opcoes.volumeAvisos),
    chamadas: liberado(opcoes, 'chamadas') ? ganhoDoVolume(opcoes.volumeChamadas) : 0,
  })

  function abrir() {
    if (aberta) return aberta
    const contexto = criarContexto()
    const barramento = (ganho: number) => {
      const no = contexto.createGain()
      no.gain.value = ganho
      no.connect(contexto.destination)
      return no
    }
    const { avisos, chamadas } = ganhos()
    aberta = {
      contexto,
      barramentos: { avisos: barramento(avisos), chamadas: barramento(chamadas), previa: barramento(1) },
    }
    if (opcoes.dispositivo) trocarSaida(opcoes.dispositivo)
    return aberta
  }

  function aplicarVolumes() {
    if (!aberta) return
    const { contexto, barramentos } = aberta
    const { avisos, chamadas } = ganhos()
    barramentos.avisos.gain.setTargetAtTime(avisos, contexto.currentTime, DESLIZE_S)
    barramentos.chamadas.gain.setTargetAtTime(chamadas, contexto.currentTime, DESLIZE_S)
  }

  async function trocarSaida(id: string) {
    if (!aberta) return
    const { contexto } = aberta
    await escolherSaida(contexto, id)
    // An output that went away under a ring has suspended it.
    if (soando.size) contexto.resume().catch(nada)
  }

  async function decodificar(id: string) {
    const som = registro[id]
    if (!som) throw new Error(`Som desconhecido: ${id}`)
    return abrir().contexto.decodeAudioData(await carregar(som.url))
  }

  function carregarSom(id: string): Promise<AudioBuffer> {
    const carga = cargas.get(id) ?? decodificar(id)
    cargas.set(id, carga)
    carga.catch(() => cargas.delete(id))
    return carga
  }

  /** A running context keeps the audio device open. */
  function talvezSuspender() {
    timers.clearTimeout(suspensao)
    suspensao = timers.setTimeout(() => {
      if (!soando.size && aberta?.contexto.state === 'running') aberta.contexto.suspend().catch(nada)
    }, SUSPENDER_APOS_MS)
  }

  async function acordar() {
    // Armed anew rather than cancelled: the sound that wakes it may yet be dropped.
    talvezSuspender()
    const { contexto } = abrir()
    if (contexto.state !== 'running') await contexto.resume().catch(nada)
  }

  function tocar(buffer: AudioBuffer, barramento: Barramento, ganho = 1, daquiS = 0): Copia {
    const { contexto, barramentos } = abrir()
    const fonte = contexto.createBufferSource()
    const volume = contexto.createGain()
    fonte.buffer = buffer
    volume.gain.value = ganho
    fonte.connect(volume).connect(barramentos[barramento])
    const acabou = () => soando.delete(copia) && talvezSuspender()
    const copia = {
      cortar() {
        if (!soando.has(copia)) return
        volume.gain.setTargetAtTime(0, contexto.currentTime, FADE_CORTE_S / 3)
        fonte.stop(contexto.currentTime + FADE_CORTE_S)
        acabou()
      },
    }
    fonte.onended = acabou
    fonte.start(contexto.currentTime + daquiS)
    soando.add(copia)
    return copia
  }

  return {
    opcoes: () => opcoes,
    tocar,
    /** The decoded sound, once the context is awake to play it. */
    async preparar(id: string): Promise<AudioBuffer> {
      const buffer = await carregarSom(id)
      await acordar()
      return buffer
    },
    preload: (ids = Object.keys(registro)) => Promise.allSettled(ids.map(carregarSom)).finally(talvezSuspender),
    configure(novas: Partial<OpcoesDeSom> = {}): void {
      const antes = opcoes.dispositivo
      opcoes = { ...opcoes, ...novas }
      if (opcoes.dispositivo !== antes) trocarSaida(opcoes.dispositivo)
      aplicarVolumes()
    },
    /** The chosen output is left while it is unplugged, and taken up again when it is back. */
    dispositivosMudaram(ids: readonly string[]): void {
      const { dispositivo } = opcoes
      if (dispositivo) trocarSaida(ids.includes(dispositivo) ? dispositivo : '')
    },
  }
}

export type Mesa = ReturnType<typeof criarMesa>
