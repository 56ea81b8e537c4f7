/*
 * Times a stored sound from its packet to its start, in the app and in a bare client whose sound
 * is ready, then weighs the decoded sound the app holds after many different files. The app and a
 * bare page sit in the same room, and each has a listener that sends the message and times the
 * answer. One untimed play has to come before the timed ones, and the many files come last so that
 * they cannot disturb them.
 */
import { soundboardSelection, TOPICO_DO_SOUNDBOARD } from '#comum/soundboard.ts'
import { figurantesNa } from '../midia/ensaio/figurantes.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { memoriaViva } from './custo.ts'
import { comFora } from './fora.ts'
import { entrarNaSala, ouvinte, SALA } from './inicioDoSom.ts'
import { intercalar, type Medida } from './medida.ts'

const SONS = 50

/**
 * The constant pair is a tuple, so it can be spread into the arguments of cronometrar.
 */
function efeito(file = 'boing.mp3') {
  const sound = soundboardSelection({ id: 'som', name: 'Som', file })
  return [TOPICO_DO_SOUNDBOARD, { t: 'soundboard:play', by: 'alguém', sound }] as const
}

export const medir = (): Promise<Medida[]> =>
  comFora(({ pessoas: { ana, bia } }) =>
    comPaginaVazia((nua) =>
      comApp({ como: ana, config: { tema: 'light' } }, async ({ pagina }) => {
        const doApp = await pagina()
        await entrarNaSala(doApp)
        const { sala } = await (await figurantesNa(nua)).entrar(bia, SALA)
        // The least a client can do: one second of silence is made beforehand, and any message
        // with a sound starts it. A source node can be started only once, hence a new one for each
        // packet.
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
        const [app, base] = [await ouvinte(doApp, ana), await ouvinte(nua, bia)]
        await pausa(2000)
        // Its time is dropped: this play gets the file in, so that the timed ones find it stored.
        await app.cronometrar(...efeito())
        const tempos = await intercalar(
          41,
          () => app.cronometrar(...efeito()),
          () => base.cronometrar(...efeito()),
        )

        // Each name is new, as in "tom-12 1.mp3" and "tom-25 2.mp3", so no play can be served by
        // an earlier name.
        for (let i = 1; i <= SONS; i++) await app.cronometrar(...efeito(`tom-${i % 2 ? 12 : 25} ${i}.mp3`))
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
