import { writeFileSync } from 'node:fs'
import { join } from 'node:path'

const AMOSTRAS_POR_S = 48_000
const CABECA_BYTES = 44

/** One second of a sine as a WAV file; with a whole number of hertz it loops without a click. */
function gravarTom(hz: number, amplitude: number): Buffer {
  const wav = Buffer.alloc(CABECA_BYTES + AMOSTRAS_POR_S * 2)
  wav.write('RIFF....WAVEfmt ')
  wav.writeUInt32LE(wav.length - 8, 4)
  wav.writeUInt32LE(16, 16)
  wav.writeUInt16LE(1, 20) // PCM
  wav.writeUInt16LE(1, 22) // mono
  wav.writeUInt32LE(AMOSTRAS_POR_S, 24)
  wav.writeUInt32LE(AMOSTRAS_POR_S * 2, 28)
  wav.writeUInt16LE(2, 32)
  wav.writeUInt16LE(16, 34)
  wav.write('data', 36)
  wav.writeUInt32LE(AMOSTRAS_POR_S * 2, 40)
  for (let i = 0; i < AMOSTRAS_POR_S; i++) {
    const amostra = amplitude * Math.sin((2 * Math.PI * hz * i) / AMOSTRAS_POR_S)
    wav.writeInt16LE(Math.round(amostra * 0x7fff), CABECA_BYTES + i * 2)
  }
  return wav
}

/** The environment of an app whose microphone plays a WAV file over and over. */
export const microfoneCom = (wav: string) => ({ MUREL_CHROMIUM_OPCOES: `--use-file-for-fake-audio-capture=${wav}` })

/** The environment of an app whose microphone hums one tone; its file is written into `pasta`. */
export function microfoneComTom(pasta: string, hz: number, amplitude = 0.25) {
  const wav = join(pasta, `tom-${hz}.wav`)
  writeFileSync(wav, gravarTom(hz, amplitude))
  return microfoneCom(wav)
}
