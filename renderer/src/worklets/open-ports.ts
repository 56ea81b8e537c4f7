// Runs on the audio thread, before the noise suppressors. They listen for "destroy" on a port that they never start:
// without this it never arrives, and each one keeps its model and its closed context in memory for good.
const escopo = globalThis as unknown as { AudioWorkletProcessor: new () => { readonly port: MessagePort } }

escopo.AudioWorkletProcessor = class extends escopo.AudioWorkletProcessor {
  constructor() {
    super()
    this.port.start()
  }
}
