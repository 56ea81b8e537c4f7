// A media server that speaks the LiveKit protocol on loopback, for development and tests.
import { randomBytes } from 'node:crypto'
import { once } from 'node:events'
import { Worker } from 'node:worker_threads'
import type { ServidorDeMidia } from './passe.ts'

/** It runs in a thread of its own, so that sound doesn't wait for whoever started it. */
export function criarMidiaLocal() {
  const chaves = { chave: 'local', segredo: randomBytes(32).toString('hex') }
  let porta = 0
  let ligada: { linha: Worker; pronta: Promise<ServidorDeMidia> } | undefined

  function abrir() {
    const linha = new Worker(new URL('./servidor.ts', import.meta.url), { workerData: { chaves, porta }, execArgv: [] })
    const pronta = once(linha, 'message').then(([{ port }]) => {
      porta = port
      return { ...chaves, url: `ws://127.0.0.1:${porta}` }
    })
    return { linha, pronta }
  }

  return {
    /** Starts it unless it runs; after `desligar` it comes back on the same address. */
    ligar(): Promise<ServidorDeMidia> {
      ligada ??= abrir()
      return ligada.pronta
    },
    /** Ends it as a crash would: nobody is told. */
    async desligar(): Promise<void> {
      const linha = ligada?.linha
      ligada = undefined
      await linha?.terminate()
    },
  }
}
