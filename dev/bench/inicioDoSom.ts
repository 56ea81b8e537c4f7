import type { Page } from 'playwright-core'
import type { Morador } from '../servico/exemplo/morador.ts'
import { pausa } from './app.ts'
import { relogioDe } from './relogio.ts'

export const SALA = 'musica'

/** Runs in the page: tells when sounds start, and how much decoded sound is still alive. */
function espiar() {
  const buffers: WeakRef<AudioBuffer>[] = []
  let inicio = Promise.withResolvers<number>()
  AudioBufferSourceNode.prototype.start = new Proxy(AudioBufferSourceNode.prototype.start, {
    apply(original, fonte: AudioBufferSourceNode, args) {
      Reflect.apply(original, fonte, args)
      inicio.resolve(performance.now())
      if (fonte.buffer) buffers.push(new WeakRef(fonte.buffer))
    },
  })
  return {
    armar() {
      inicio = Promise.withResolvers()
    },
    inicio: () => inicio.promise,
    mebibytes: () =>
      [...new Set(buffers.map((buffer) => buffer.deref()))].reduce(
        (soma, buffer) => soma + (buffer ? buffer.length * buffer.numberOfChannels * 4 : 0) / 2 ** 20,
        0,
      ),
  }
}

/** Somebody in SALA. `cronometrar` has the service send them a packet, and answers the ms until a sound starts. */
export async function ouvinte(pagina: Page, { id, servico }: Morador) {
  const espia = await pagina.evaluateHandle(espiar)
  const agora = await relogioDe(pagina)
  async function cronometrar(topico: string, pacote: object) {
    await espia.evaluate((e) => e.armar())
    const inicio = espia.evaluate((e) => e.inicio())
    await pausa(60)
    const partida = agora()
    await servico.pecas.midia.avisar(SALA, topico, { ...pacote, room: SALA, id: crypto.randomUUID() }, [id])
    return (await inicio) - partida
  }
  return { espia, cronometrar }
}

/** Takes the app into SALA, muted. */
export async function entrarNaSala(pagina: Page): Promise<void> {
  await pagina.getByRole('button', { name: /^Mutar \(/ }).click()
  await pagina.locator(`[data-voice-channel="${SALA}"] button`).first().click()
  await pagina.locator('.controles').waitFor()
}
