/// <reference types="youtube" />
import type { Frame, Page } from 'playwright-core'
import { sites } from '#comum/enderecos.ts'
import { LER_VIDEO, type Video } from '../fora/youtube/index.ts'
import type { Morador } from '../servico/exemplo/morador.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { comFora } from './fora.ts'
import { intercalar, type Medida } from './medida.ts'

const videoId = 'abcdefghijk'
/**
 * A room apart from the apps' own, so a pause in one pair does not reach the other.
 */
const SALA_NUA = 'jogos'
/** Longer than the echo guard and a buffering. */
const FOLGA_MS = 700

/** Runs in the page: a player, a socket, and nothing but pause and play between them. */
function assistirNu({ endereco, videoId }: { endereco: string; videoId: string }) {
  // The address already carries the ticket and the room, so nothing has to be sent to join.
  const socket = new WebSocket(endereco)
  const player = new YT.Player(document.body.appendChild(document.createElement('div')), {
    videoId,
    events: {
      // The handler is set here because the player takes commands only once it is ready.
      onReady() {
        socket.onmessage = ({ data }) => {
          const { t, playing } = JSON.parse(data)
          if (t === 'state') player[playing ? 'playVideo' : 'pauseVideo']()
        }
      },
      // Only a pause is sent on. Playing is started from the service by pausar, so a player that
      // obeys it has nothing to report.
      onStateChange({ data }) {
        if (data === YT.PlayerState.PAUSED)
          socket.send(JSON.stringify({ t: 'pause', position: player.getCurrentTime() }))
      },
    },
  })
}

/**
 * The button inside the embedded page shows that the player has been built. Only then is the frame
 * looked up by its address, as its document is needed for evaluate.
 */
async function quadroDe(pagina: Page): Promise<Frame> {
  await pagina.frameLocator('iframe').getByRole('button').waitFor()
  const quadro = pagina.frame({ url: /\/embed\// })
  if (!quadro) throw new Error('O player não abriu.')
  return quadro
}

export const medir = (): Promise<Medida[]> =>
  comFora(({ servico, pessoas }) => {
    // Writes straight to the service's state, without a client in between. The spread keeps what
    // the room already has, and only the mode, the video and playing are set.
    const por = (room: string, playing: boolean) =>
      servico.pecas.tv.definir(room, { ...servico.pecas.tv.ler(room), mode: 'youtube', videoId, playing })

    type Medir = (quadro: Frame) => Promise<Medida[]>
    const noApp = (como: Morador, seguir: Medir) =>
      comApp({ como, config: { tema: 'light' } }, async (app) => {
        const pagina = await app.pagina()
        await pagina.getByRole('button', { name: /^Mutar \(/ }).click()
        await pagina.locator('[data-voice-channel=youtube] button').first().click()
        // The room gets its video paused, so that each measurement starts the playing itself.
        por('youtube', false)
        return seguir(await quadroDe(pagina))
      })
    const naNua = (quem: Morador, seguir: Medir) =>
      comPaginaVazia(async (pagina) => {
        const { ticket } = await quem.pedir('POST /auth/socket-ticket', { path: '/watch', room: SALA_NUA })
        await pagina.addScriptTag({ url: `${sites.youtube}/iframe_api` })
        await pagina.waitForFunction('window.YT')
        // Replacing only the first "http" serves both schemes: http becomes ws, and https becomes
        // wss.
        const endereco = `${servico.endereco.replace('http', 'ws')}/watch?room=${SALA_NUA}&t=${ticket}`
        await pagina.evaluate(assistirNu, { endereco, videoId })
        return seguir(await quadroDe(pagina))
      })

    // Answers how much later the second player paused than the first. Both times are read from the
    // players afterwards, so the fixed waits are not in the result: pauses at 1000 and 1120 give
    // 120 ms. The two pages must therefore count from the same origin.
    async function pausar(room: string, de: Frame, para: Frame): Promise<number> {
      por(room, true)
      await pausa(FOLGA_MS)
      await de.evaluate(() => document.querySelector('button')?.click())
      // Also the limit for a pause to arrive: one still on its way after 350 ms ends in the error
      // below.
      await pausa(FOLGA_MS / 2)
      const [um, outro] = [await de.evaluate<Video>(LER_VIDEO), await para.evaluate<Video>(LER_VIDEO)]
      if (um.tocando || outro.tocando) throw new Error('A pausa não chegou.')
      return outro.desde - um.desde
    }

    const comparar = async (ana: Frame, bia: Frame, caio: Frame, duda: Frame): Promise<Medida[]> => [
      {
        id: 'tv.pausa',
        nome: 'Da pausa de um à pausa do outro',
        unidade: 'ms',
        ...(await intercalar(
          15,
          () => pausar('youtube', ana, bia),
          () => pausar(SALA_NUA, caio, duda),
        )),
        baseNome: 'duas páginas nuas com player e socket',
        meta: 1.5,
      },
    ]
    // Nested so that all four players stay open through the whole comparison, as each page lives
    // only as long as its callback.
    return naNua(pessoas.caio, (caio) =>
      naNua(pessoas.duda, (duda) =>
        noApp(pessoas.ana, (ana) => noApp(pessoas.bia, (bia) => comparar(ana, bia, caio, duda))),
      ),
    )
  })
