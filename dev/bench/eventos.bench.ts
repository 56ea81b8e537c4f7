import { once } from 'node:events'
import { createServer, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { JSHandle, Page } from 'playwright-core'
import { abrirServico, type Servico } from '../servico/index.ts'
import { entrarNaPagina } from '../servico/pessoa.ts'
import { comApp } from './app.ts'
import { intercalar, type Medida, mediana } from './medida.ts'
import { empacotar } from './pacote.ts'

type Cliente = typeof import('../../renderer/src/lib/api/index.ts')

/** How a page speaks and hears, whatever lies between. */
interface Fala {
  dizer(sala: string): Promise<unknown>
  /** Ready once the stream is open. */
  ouvir(sala: string, ouviu: () => void): Promise<void>
}

const RODADAS = 21
const VEZES = 15

/** Each call times some messages: half of the way there and back, so the two pages' clocks needn't agree. */
async function cronometrar(ana: JSHandle<Fala>, bia: JSHandle<Fala>) {
  await bia.evaluate(({ dizer, ouvir }) => ouvir('jogos', () => dizer('papo')))
  const irEVoltar = await ana.evaluateHandle(async ({ dizer, ouvir }) => {
    let volta = Promise.withResolvers<void>()
    await ouvir('papo', () => volta.resolve())
    return async (vezes: number) => {
      const tempos: number[] = []
      for (let i = 0; i < vezes; i++) {
        volta = Promise.withResolvers()
        const inicio = performance.now()
        dizer('jogos')
        await volta.promise
        tempos.push(performance.now() - inicio)
      }
      return tempos
    }
  })
  return async () => mediana(await irEVoltar.evaluate((ir, vezes) => ir(vezes), VEZES)) / 2
}

/** Signs the page in to the local service, where it speaks and hears through the app's own client. */
async function falarPeloMurel(pagina: Page, servico: Servico, nome: string) {
  const name = await entrarNaPagina(pagina, servico, nome)
  // As an expression: the page's policy lets no foreign script in.
  await pagina.evaluate(`${await empacotar('lib/api/index.ts', 'cliente')}; window.cliente = cliente`)
  return pagina.evaluateHandle(
    (entrada): Fala => {
      const api = (window as unknown as { cliente: Cliente }).cliente.createApi(entrada)
      return {
        dizer: (sala) => api.sendMessage(sala, 'oi', crypto.randomUUID()),
        ouvir: (sala, ouviu) =>
          new Promise((pronto) => {
            // The first notice says that the stream is there.
            let avisar: () => void = () => {
              avisar = ouviu
              pronto()
            }
            api.subscribeChat(sala, () => avisar())
          }),
      }
    },
    { tokenUrl: servico.endereco, name },
  )
}

/** Hands a text to whoever listens at its path, and does nothing else. */
async function abrirEco() {
  const ouvintes = new Map<string | undefined, ServerResponse>()
  const eco = createServer((pedido, resposta) => {
    resposta.setHeader('access-control-allow-origin', '*')
    if (pedido.method === 'GET') {
      resposta.writeHead(200, { 'content-type': 'text/event-stream' }).flushHeaders()
      ouvintes.set(pedido.url, resposta)
      return
    }
    pedido.on('data', (texto) => ouvintes.get(pedido.url)?.write(`data:${texto}\n\n`)).on('end', () => resposta.end())
  }).listen(0, '127.0.0.1')
  await once(eco, 'listening')
  return {
    endereco: `http://127.0.0.1:${(eco.address() as AddressInfo).port}`,
    fechar() {
      eco.close()
      eco.closeAllConnections()
    },
  }
}

const falarPeloEco = (pagina: Page, endereco: string) =>
  pagina.evaluateHandle(
    (endereco): Fala => ({
      dizer: (sala) => fetch(`${endereco}/${sala}`, { method: 'POST', body: 'oi' }),
      ouvir: (sala, ouviu) =>
        new Promise((pronto) => {
          const fluxo = new EventSource(`${endereco}/${sala}`)
          fluxo.onopen = () => pronto()
          fluxo.onmessage = ouviu
        }),
    }),
    endereco,
  )

/** Out of sight, the windows draw nothing that would take time from the messages. */
const OCULTO = { args: ['--oculto'] }

export const medir = (): Promise<Medida[]> =>
  comApp(OCULTO, (deAna) =>
    comApp(OCULTO, async (deBia) => {
      const [ana, bia] = [await deAna.pagina(), await deBia.pagina()]
      const [servico, eco] = [await abrirServico({ arquivo: ':memory:', porta: 0 }), await abrirEco()]
      const tempos = await intercalar(
        RODADAS,
        await cronometrar(await falarPeloMurel(ana, servico, 'ana'), await falarPeloMurel(bia, servico, 'bia')),
        await cronometrar(await falarPeloEco(ana, eco.endereco), await falarPeloEco(bia, eco.endereco)),
      )
      eco.fechar()
      await servico.fechar()
      return [
        {
          id: 'eventos.mensagem',
          // The service also checks who writes, and keeps the message.
          meta: 2.5,
          nome: 'mensagem de um app ao outro',
          ...tempos,
          unidade: 'ms',
          baseNome: 'só um EventSource',
        },
      ]
    }),
  )
