import type { Page } from 'playwright-core'
import type { abrirFigurantes } from '../midia/ensaio/figurantes.ts'
import type { Pessoa } from '../servico/pessoa.ts'
import { pausa } from './app.ts'
import { intercalar } from './medida.ts'

/** Begins a join, and answers what leaves again. */
type Entrar = () => Promise<() => Promise<unknown>>

interface Cena {
  sala: string
  /** In the room already, and subscribing to whatever comes. */
  ouvinte: Awaited<ReturnType<Awaited<ReturnType<typeof abrirFigurantes>>['entrar']>>
  /** The bare client: a page with the media client in it, and who it joins as. */
  nua: Page
  pessoa: Pick<Pessoa, 'pedir'>
  /** Brings the app to where one click joins; not counted. */
  preparar?: () => Promise<unknown>
  peloApp: Entrar
}

/** From the click that joins a room to the first packet of voice on the other side, beside a bare client's join. */
export function tempoDeEntrada({ sala, ouvinte, nua, pessoa, preparar, peloApp }: Cena) {
  async function ateOuvir(entrar: Entrar): Promise<number> {
    await pausa(300)
    const chegada = ouvinte.sala.evaluate(async (room) => {
      const { receiver } = await new Promise<{ receiver?: RTCRtpReceiver | undefined }>((r) =>
        room.once('trackSubscribed', r),
      )
      while (!receiver?.getSynchronizationSources().length) await new Promise((r) => setTimeout(r, 2))
      return Date.now()
    })
    const inicio = Date.now()
    const sair = await entrar()
    const fim = await chegada
    await sair()
    return fim - inicio
  }

  async function peloClienteNu() {
    const dela = await nua.evaluateHandle(
      async ({ url, token }) => {
        const room = new window.LivekitClient.Room({ singlePeerConnection: false })
        await room.connect(url, token, { autoSubscribe: false })
        await room.localParticipant.setMicrophoneEnabled(true)
        return room
      },
      await pessoa.pedir('POST /token', { room: sala }),
    )
    return () => dela.evaluate((room) => room.disconnect())
  }

  return intercalar(
    5,
    async () => {
      await preparar?.()
      return ateOuvir(peloApp)
    },
    () => ateOuvir(peloClienteNu),
  )
}
