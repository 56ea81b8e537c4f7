import { randomUUID } from 'node:crypto'
import type { Page } from 'playwright-core'
import { soundboardSelection, TOPICO_DO_SOUNDBOARD } from '../../comum/soundboard.ts'
import { figurantesNa } from '../midia/ensaio/figurantes.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { memoriaViva } from './custo.ts'
import { comFora } from './fora.ts'
import { intercalar, type Medida } from './medida.ts'

const SALA = 'musica'
const SONS = 50

/** Runs in the page: tells when sounds start, and how much decoded sound is still alive. */
function espiar() {
  const buffers: WeakRef<AudioBuffer>[] = []
  let inicio = Promise.withResolvers<number>()
  AudioBufferSourceNode.prototype.start = new Proxy(AudioBufferSourceNode.prototype.start, {
    apply(original, fonte: AudioBufferSourceNode, args) {
      Reflect.apply(original, fonte, args)
      inicio.resolve(performance.timeOrigin + performance.now())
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

export const medir = (): Promise<Medida[]> =>
  comFora(({ servico, pessoas: { ana, bia } }) =>
    comPaginaVazia((nua) =>
      comApp({ como: ana, config: { tema: 'light' } }, async ({ pagina }) => {
        async function ouvinte(pagina: Page, conta: string) {
          const espia = await pagina.evaluateHandle(espiar)
          async function tocar(file = 'boing.mp3') {
            await espia.evaluate((e) => e.armar())
            const inicio = espia.evaluate((e) => e.inicio())
            await pausa(60)
            const sound = soundboardSelection({ id: 'som', name: 'Som', file })
            const pacote = { t: 'soundboard:play', room: SALA, id: randomUUID(), by: conta, sound }
            const partida = performance.timeOrigin + performance.now()
            await servico.pecas.midia.avisar(SALA, TOPICO_DO_SOUNDBOARD, pacote, [conta])
            return (await inicio) - partida
          }
          return { espia, tocar }
        }

        const doApp = await pagina()
        await doApp.getByRole('button', { name: /^Mutar \(/ }).click()
        await doApp.locator(`[data-voice-channel="${SALA}"] button`).first().click()
        await doApp.locator('.controles').waitFor()
        const { sala } = await (await figurantesNa(nua)).entrar(bia, SALA)
        await sala.evaluate((room) => {
          const context = new AudioContext()
          const buffer = context.createBuffer(1, context.sampleRate, context.sampleRate)
          room.on('dataReceived', (bytes) => {
            if (!JSON.parse(new TextDecoder().decode(bytes)).sound) return
            const fonte = new AudioBufferSourceNode(context, { buffer })
            fonte.connect(context.destination)
            fonte.start()
          })
        })
        const [app, base] = [await ouvinte(doApp, ana.id), await ouvinte(nua, bia.id)]
        await pausa(2000)
        await app.tocar()
        const tempos = await intercalar(41, app.tocar, base.tocar)

        for (let i = 1; i <= SONS; i++) await app.tocar(`tom-${i % 2 ? 12 : 25} ${i}.mp3`)
        // A source is let go only after the audio thread is done with it.
        await pausa(500)
        await memoriaViva(doApp)
        return [
          {
            id: 'soundboard.inicio',
            nome: 'Do pacote ao início de um som guardado',
            unidade: 'ms',
            ...tempos,
            baseNome: 'cliente nu com o som pronto',
            meta: 1.5,
          },
          {
            id: 'soundboard.memoria',
            nome: `Som decodificado depois de ${SONS} sons`,
            unidade: 'MiB',
            valor: await app.espia.evaluate((e) => e.mebibytes()),
            base: 16,
            baseNome: 'limite',
            meta: 1,
          },
        ]
      }),
    ),
  )
