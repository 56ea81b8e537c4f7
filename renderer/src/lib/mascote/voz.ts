// The pet's one voice, which the call and the editor share: whatever it begins to say ends what it was saying.
import { VOZES, type Voz, vozOuPadrao } from '#comum/mascote/vozes.ts'
import type { Mixer } from '../sala/estado.ts'
import { contexto, rosnar } from './rosnado.ts'

const MAIOR_GRAVACAO_S = 30

const HOMENS = /daniel|antonio|donato|fabio/i
const MULHERES = /maria|francisca|thalita/i

/** Speech that waits for its growl. */
let espera: ReturnType<typeof setTimeout> | undefined
let gravado: AudioBufferSourceNode | undefined
let ultimaFala = 0

/** The engine is the system's, and a pet that stays silent is no failure to show. */
function semQueixa(passo: () => unknown): void {
  try {
    passo()
  } catch {}
}

export const sintese = (): SpeechSynthesis | null => window.speechSynthesis ?? null

/** Engines fill their list of voices some time after it is first asked for. */
export const aquecerVoz = (): void => semQueixa(() => sintese()?.getVoices())

export function vozPtBr(homem: boolean): SpeechSynthesisVoice | null {
  const todas = sintese()?.getVoices() ?? []
  const daqui = todas.filter(({ lang }) => /^pt[-_]br$/i.test(lang))
  const preferida = daqui.find(({ name }) => (homem ? HOMENS : MULHERES).test(name))
  return preferida ?? daqui[0] ?? todas.find(({ lang }) => /^pt/i.test(lang)) ?? null
}

/** Numbers an utterance that has to wait for its sound. The answer tells whether nothing silenced or overtook it. */
export function tomarAVez(): () => boolean {
  const esta = ++ultimaFala
  return () => esta === ultimaFala
}

function pararOQueSoa(): void {
  clearTimeout(espera)
  semQueixa(() => gravado?.stop())
  gravado = undefined
  semQueixa(() => sintese()?.cancel())
}

/** Stops all that the pet is saying or about to say. A growl runs out by itself. */
export function calarMascote(): void {
  ultimaFala++
  pararOQueSoa()
}

function dizer(texto: string, volume: number, { miau, homem, pitch, rate }: Voz): void {
  const fala = new SpeechSynthesisUtterance(miau && !/^\s*miau/i.test(texto) ? `Miau! ${texto}` : texto)
  const voice = vozPtBr(homem)
  sintese()?.speak(Object.assign(fala, { lang: 'pt-BR', volume: Math.min(1, volume), pitch, rate }, voice && { voice }))
}

/** Speaks with the system's voice, which no mixer can take in: only the growl goes to `mixer`. */
export function falarBaixinho(
  texto: string,
  volume: number,
  { voz, mixer }: { voz?: string; mixer?: Mixer | null } = {},
): void {
  if (!sintese() || !texto || !(volume > 0)) return
  const jeito = VOZES[vozOuPadrao(voz)]
  calarMascote()
  const falar = () => semQueixa(() => dizer(texto, volume, jeito))
  const atrasoMs = jeito.rosna ? rosnar({ ...mixer, volume }) : 0
  if (atrasoMs) espera = setTimeout(falar, atrasoMs)
  else falar()
}

/**
 * Plays a clip; done once it has started or was dropped. Bytes that are no sound fail, and stop nothing. Whoever had to
 * fetch them passes the turn that they took before.
 */
export async function tocarGravado(
  bytes: ArrayBuffer,
  volume: number,
  mixer?: Mixer | null,
  temAVez = tomarAVez(),
): Promise<void> {
  const context = mixer?.context ?? contexto()
  // Decoding takes the bytes away from their owner.
  const buffer = await context.decodeAudioData(bytes.slice(0)).catch((cause) => {
    throw new Error('Não consegui carregar a voz do mascote.', { cause })
  })
  if (!temAVez()) return
  pararOQueSoa()
  if (context.state === 'suspended') await context.resume().catch(() => {})
  if (!temAVez()) return

  const ganho = new GainNode(context, { gain: Math.min(1, volume) })
  const fonte = new AudioBufferSourceNode(context, { buffer })
  fonte.connect(ganho).connect(mixer?.destination ?? context.destination)
  fonte.onended = () => {
    ganho.disconnect()
    if (gravado === fonte) gravado = undefined
  }
  fonte.start(0, 0, Math.min(buffer.duration, MAIOR_GRAVACAO_S))
  gravado = fonte
}
