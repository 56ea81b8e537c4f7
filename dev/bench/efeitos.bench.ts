/*
 * Measures the effect layers in a blank page: processor time per frame, then memory and leftovers
 * after many openings. The frame cost is set against a loop that only clears the same canvases.
 * The other two compare the page after 20 openings with the same page after 200, so growth shows
 * as a ratio above 1.
 */
import { comPaginaVazia } from './app.ts'
import { memoriaViva, tempoDeProcessador } from './custo.ts'
import { intercalar, type Medida } from './medida.ts'
import { empacotar } from './pacote.ts'
import { contarRestos } from './restos.ts'

/** The exports of `galeria/efeitos/medidas.tsx`. */
declare const efeitos: {
  abrirVazio(pausado: boolean): Promise<void>
  tocar(quadros: number): Promise<void>
  limpar(quadros: number): Promise<void>
  quadros(): number
  fechar(): void
  reabrir(vezes: number): Promise<void>
}

const QUADROS = 90
const POUCAS = 20
const MUITAS = 200

export const medir = (): Promise<Medida[]> =>
  comPaginaVazia(async (pagina, { navegador }) => {
    // The bundle's global name has to match the `efeitos` declared above, through which the calls
    // below reach it.
    await pagina.addScriptTag({ content: await empacotar('../../dev/galeria/efeitos/medidas.tsx', 'efeitos') })

    // The clearing loop opens the layers paused, so that their own drawing doesn't add to the
    // base.
    const porQuadro = (quem: 'tocar' | 'limpar') => async () => {
      await pagina.evaluate((pausado) => efeitos.abrirVazio(pausado), quem === 'limpar')
      const contar = () => pagina.evaluate(() => efeitos.quadros())
      let quadros = 0
      // The cost is divided by the frames counted during the action, not by the 90 asked for, so a
      // run that draws a few more or fewer still gives a true cost per frame.
      const ms = await tempoDeProcessador(navegador, async () => {
        const antes = await contar()
        await pagina.evaluate(([quem, n]) => efeitos[quem](n), [quem, QUADROS] as const)
        quadros = (await contar()) - antes
      })
      // Each run closes what it opened, outside the timed part, so the next starts from nothing.
      await pagina.evaluate(() => efeitos.fechar())
      return ms / quadros
    }
    const quadro = await intercalar(5, porQuadro('tocar'), porQuadro('limpar'))

    async function depoisDe(vezes: number) {
      await pagina.evaluate((vezes) => efeitos.reabrir(vezes), vezes)
      return { restos: await contarRestos(pagina), memoria: await memoriaViva(pagina) }
    }
    const poucas = await depoisDe(POUCAS)
    // Openings add up in the one page: 20 are done already, so 180 more make 200.
    const muitas = await depoisDe(MUITAS - POUCAS)
    const baseNome = `depois de ${POUCAS}`

    return [
      {
        id: 'efeitos.quadro',
        nome: 'um quadro de quatro camadas vazias',
        unidade: 'ms',
        ...quadro,
        baseNome: 'um laço que limpa as mesmas telas',
        meta: 1.3,
      },
      {
        id: 'efeitos.memoria',
        nome: `memória depois de ${MUITAS} aberturas`,
        unidade: 'MB',
        valor: muitas.memoria,
        base: poucas.memoria,
        baseNome,
        meta: 1.1,
      },
      {
        id: 'efeitos.restos',
        nome: `contextos, observadores e ouvintes depois de ${MUITAS} aberturas`,
        unidade: '',
        valor: muitas.restos,
        base: poucas.restos,
        baseNome,
        meta: 1,
      },
    ]
  })
