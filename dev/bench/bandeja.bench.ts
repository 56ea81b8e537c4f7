// What the app costs in the tray, signed in and in no call.
import type { Page } from 'playwright-core'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { type Aberto, comApp, JANELA_VAZIA, pausa, tirarFoco } from './app.ts'
import type { Medida } from './medida.ts'
import { pedirComo } from './periodicos.ts'
import { NO_LINUX, tempoDoPrograma } from './programa.ts'

const MINUTO_MS = 60_000
/** A browser that has just started tidies up for a while, and the sound's device is kept open for the next one. */
const ASSENTAR_MS = 25_000
const PARAR_MS = 2000
const OLHAR_S = 5

/** From a trace that the shell takes itself. */
const quadros = ({ main }: Aberto) =>
  main(async ({ janelaCom }, ms) => {
    const cdp = janelaCom()?.webContents.cdp
    if (!cdp) throw new Error('A janela sumiu.')
    const trechos: { name: string }[] = []
    cdp.on('Tracing.dataCollected', ({ value }) => trechos.push(...value))
    await cdp.send('Tracing.start', { categories: '-*,disabled-by-default-devtools.timeline.frame' })
    await new Promise((pronto) => setTimeout(pronto, ms))
    await new Promise((entregue) => cdp.once('Tracing.tracingComplete', entregue).send('Tracing.end'))
    cdp.removeAllListeners('Tracing.dataCollected')
    return trechos.filter(({ name }) => name === 'DrawFrame').length
  }, OLHAR_S * 1000)

/** Writes a message, which sounds a tone, and looks at the screen with the most that moves. */
async function usar(pagina: Page) {
  const caixa = pagina.getByPlaceholder('Conversar em #geral')
  await caixa.fill('fui jogar')
  await caixa.press('Enter')
  await pagina.getByRole('button', { name: 'Conquistas' }).click()
  await pagina.locator('.cq-cartao').first().waitFor()
  await pagina.mouse.move(-1, -1)
}

async function comparar(app: Aberto, nu: Aberto): Promise<Medida[]> {
  const pagina = await app.pagina()
  await usar(pagina)
  const naFrente = { unidade: '', base: await quadros(app), baseNome: 'com a janela na frente' }
  await tirarFoco(pagina)
  await pausa(PARAR_MS)
  const semFoco = await quadros(app)

  await pagina.getByRole('button', { name: 'geral' }).first().click()
  await Promise.all([app.navegador.close(), nu.navegador.close()])
  await app.main(({ janelaCom }) => janelaCom()?.close())
  await nu.main(({ BrowserWindow }) => BrowserWindow.getAllWindows()[0]?.hide())
  await pausa(ASSENTAR_MS)
  const gasto = (aberto: Aberto) => tempoDoPrograma(aberto, () => pausa(MINUTO_MS))
  const [valor, base] = await Promise.all([gasto(app), gasto(nu)])
  return [
    {
      id: 'bandeja.processador',
      nome: 'processador na bandeja, por minuto',
      valor,
      unidade: 'ms',
      base,
      baseNome: 'uma página escondida que só faz os mesmos pedidos',
      meta: 1.5,
      porque: 'metade dos pedidos do app busca antes um token no processo privilegiado',
    },
    {
      id: 'bandeja.quadros',
      nome: `quadros desenhados na bandeja em ${OLHAR_S} s`,
      valor: await quadros(app),
      ...naFrente,
      meta: 0,
    },
    // The stand-in draws no hidden window, but the real shell may: whatever moves must stop with the focus.
    {
      id: 'bandeja.quadros-sem-foco',
      nome: `quadros desenhados à vista e sem foco em ${OLHAR_S} s`,
      valor: semFoco,
      ...naFrente,
      // A clock that turns, or somebody who arrives.
      meta: 0.02,
    },
  ]
}

export async function medir(): Promise<Medida[]> {
  if (!NO_LINUX) return []
  const { servico, pessoas } = await abrirExemplo()
  // A live theme, which has the most to stop.
  const config = { tema: 'aurora' }
  return comApp({ principal: JANELA_VAZIA }, (nu) =>
    comApp({ como: pessoas.ana, config }, async (app) => {
      await pedirComo(pessoas.ana, await nu.pagina())
      return comparar(app, nu)
    }),
  ).finally(servico.fechar)
}
