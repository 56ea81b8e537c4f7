/*
 * Measures two things in the app beside a bare page: the delay from answering a call to the first
 * voice packet heard by the other side, and the scripting time of a sync with many friends and
 * conversations. Both use the same example world, app page and bare page, and the call comes
 * first, before the long lists are filled. The bare page does just the necessary work, so the
 * ratio shows what the app adds.
 */
import type { Page } from 'playwright-core'
import { abrirFigurantes, figurantesNa } from '../midia/ensaio/figurantes.ts'
import { escrever } from '../servico/exemplo/conversa.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { criarMorador } from '../servico/exemplo/morador.ts'
import type { Mundo } from '../servico/exemplo/mundo.ts'
import { abrirDm } from '../servico/exemplo/privado.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { tempoDeScript } from './custo.ts'
import { tempoDeEntrada } from './entrada.ts'
import { intercalar, type Medida } from './medida.ts'

const AMIGOS = 300
const CONVERSAS = 200
const RODADAS = 15
const AQUECER = 8
/** Long enough for a sync to be drawn, short enough to miss most heartbeats. */
const SINCRONIA_MS = 350

async function atender({ pessoas: { ana, bia, caio } }: Mundo, doApp: Page, nua: Page): Promise<Medida> {
  const sala = (await ana.fazer('POST /conversas/grupo', { membros: [bia.id, caio.id] }))['conversa'].id
  const figurantes = await abrirFigurantes()
  try {
    await figurantesNa(nua)
    const tempos = await tempoDeEntrada({
      sala,
      ouvinte: await figurantes.entrar(bia, sala, { assiste: true }),
      nua,
      pessoa: caio,
      // The app must be away from the conversation before Bia rings; the run goes on once the
      // answer button is there, so ringing is not part of the answer.
      async preparar() {
        await doApp.locator('[aria-label="Servidor oficial do Murel"]').click()
        await bia.fazer(`POST /conversas/${sala}/ligar`, {})
        await doApp.getByTitle('Atender').waitFor()
      },
      async peloApp() {
        // Clicks from inside the page, without the checks and waits that a Playwright click makes
        // first. The function returned hangs up.
        await doApp.evaluate(() => document.querySelector<HTMLElement>('[title="Atender"]')?.click())
        return () => doApp.getByRole('button', { name: 'Sair do canal' }).click()
      },
    })
    return {
      id: 'amigos.atender',
      nome: 'De "Atender" ao primeiro pacote de voz no outro lado',
      unidade: 'ms',
      ...tempos,
      baseNome: 'cliente nu, microfone cru',
      meta: 1.2,
    }
  } finally {
    await figurantes.fechar()
  }
}

async function sincronia({ servico, pessoas: { ana } }: Mundo, doApp: Page, nua: Page): Promise<Medida> {
  const { lacos, sessoes } = servico.pecas
  const amigos = Array.from({ length: AMIGOS }, (_, i) => criarMorador(servico, `Pessoa ${i + 1}`))
  for (const { id } of amigos) lacos.unir(ana.id, id)
  const conversas = []
  // Opened one after another, so the order of `conversas`, and of the queue drawn from it, is that
  // of their creation.
  for (const quem of amigos.slice(0, CONVERSAS)) conversas.push({ quem, sala: await abrirDm(quem, ana) })
  // Shared by warm-up and timed rounds, so each message comes from a conversation not yet used.
  // Eight of the 200 go to the warm-up; an empty queue would leave `noApp` with just its pause.
  const fila = conversas.values()

  await doApp.getByRole('button', { name: 'Mensagens diretas' }).click()
  await doApp.locator('.diretas .linha-botao').first().click()
  await doApp.getByRole('tab', { name: 'Todos' }).click()
  await doApp
    .locator('.amigos-linha')
    .nth(AMIGOS - 1)
    .waitFor()

  // Any key makes the bare page fetch and parse both lists together. The title then holds the
  // number of conversations, as a sign to the test that the reading worked.
  await nua.evaluate(
    ([base, token]) => {
      const ler = async (caminho: string) =>
        (await fetch(base + caminho, { headers: { authorization: `Bearer ${token}` }, cache: 'no-store' })).json()
      addEventListener('keydown', async () => {
        const [, { conversas }] = await Promise.all([ler('/amigos'), ler('/conversas')])
        document.title = conversas.length
      })
    },
    [servico.endereco, sessoes.abrir(ana.id).accessToken] as const,
  )

  /** A message raises one conversation to the top, with its count. */
  async function noApp() {
    const { quem, sala } = fila.next().value ?? {}
    if (quem && sala) await escrever(quem, sala, 'oi')
    await pausa(SINCRONIA_MS)
  }
  async function naNua() {
    await nua.keyboard.press('Space')
    await pausa(SINCRONIA_MS)
  }
  for (let i = 0; i < AQUECER; i++) await Promise.all([noApp(), naNua()])
  // An unset title or a failed read gives less than 200, or the listener never finished; either
  // way the base would be too cheap to compare with.
  if (Number(await nua.title()) < CONVERSAS) throw new Error('A página nua não leu as conversas.')

  return {
    id: 'amigos.sincronia',
    nome: `Sincronizar ${AMIGOS} amigos e ${CONVERSAS} conversas, uma mudada: scripts`,
    unidade: 'ms',
    ...(await intercalar(
      RODADAS,
      () => tempoDeScript(doApp, noApp),
      () => tempoDeScript(nua, naNua),
    )),
    baseNome: 'buscar e ler as duas respostas',
    meta: 3,
    porque: 'quando a última conversa sobe ao topo, o React muda todas as outras linhas de lugar',
  }
}

export async function medir(): Promise<Medida[]> {
  const mundo = await abrirExemplo()
  try {
    return await comPaginaVazia((nua) =>
      comApp({ como: mundo.pessoas.ana, config: { tema: 'light' } }, async ({ pagina }) => {
        const doApp = await pagina()
        // The order matters: `sincronia` leaves 300 friends and 200 conversations in the world,
        // which would weigh on the call.
        return [await atender(mundo, doApp, nua), await sincronia(mundo, doApp, nua)]
      }),
    )
  } finally {
    await mundo.servico.fechar()
  }
}
