// What the main screen costs while nobody touches it.
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { tempoDeScript } from './custo.ts'
import type { Medida } from './medida.ts'
import { pedirComo } from './periodicos.ts'

const MINUTO_MS = 60_000
const ASSENTAR_MS = 3000
/** Beside the requests themselves: a third of a per cent of one core. */
const FOLGA_MS = 200

export async function medir(): Promise<Medida[]> {
  const { servico, pessoas } = await abrirExemplo()
  try {
    const [tela = 0, pedidos = 0] = await comPaginaVazia((vazia) =>
      comApp({ como: pessoas.ana, config: { tema: 'dark' } }, async (app) => {
        const pagina = await app.pagina()
        await pagina.locator('.trilho-lista').waitFor()
        await pedirComo(pessoas.ana, vazia)
        await pausa(ASSENTAR_MS)
        return Promise.all([pagina, vazia].map((cada) => tempoDeScript(cada, () => pausa(MINUTO_MS))))
      }),
    )
    return [
      {
        id: 'ocio.script',
        nome: 'script da tela principal parada, por minuto, além do de uma página que só faz os mesmos pedidos',
        valor: Math.max(0, tela - pedidos),
        unidade: 'ms',
        base: FOLGA_MS,
        baseNome: 'folga',
        meta: 1,
      },
    ]
  } finally {
    await servico.fechar()
  }
}
