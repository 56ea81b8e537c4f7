/**
 * Puts a recording speech engine into the page, where a machine without voices would fail every utterance. It needs nothing
 * from outside itself, so it can be sent into an app's page too.
 */
export function gravarFalas() {
  const gravador = { falas: [] as object[], cancelamentos: 0, vozes: [] as { name: string; lang: string }[] }
  const value = {
    getVoices: () => gravador.vozes,
    cancel: () => gravador.cancelamentos++,
    speak: ({ text, lang, volume, pitch, rate }: SpeechSynthesisUtterance) =>
      gravador.falas.push({ text, lang, volume, pitch, rate }),
  }
  Object.defineProperty(window, 'speechSynthesis', { value, configurable: true })
  return gravador
}

/** So many seconds of silence, as a WAV file of 8,000 one-byte samples a second. */
export function clipeDeTeste(segundos: number): ArrayBuffer {
  const amostras = 8000 * segundos
  const bytes = new Uint8Array(44 + amostras).fill(128)
  bytes.set(new TextEncoder().encode('RIFF....WAVEfmt ....................data'))
  const campos = { 4: 36 + amostras, 16: 16, 20: 0x1_0001, 24: 8000, 28: 8000, 32: 0x8_0001, 40: amostras }
  for (const [onde, valor] of Object.entries(campos)) new DataView(bytes.buffer).setUint32(Number(onde), valor, true)
  return bytes.buffer
}
