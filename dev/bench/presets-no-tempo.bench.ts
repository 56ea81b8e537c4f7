// What the card effects cost when they are frozen, left playing, and opened again and again.
import { memoriaViva } from './custo.ts'
import type { Medida } from './medida.ts'
import { type Custos, comEfeitos } from './presets/pagina.ts'
import { contarRestos } from './restos.ts'

declare const custos: Custos

const ABERTURAS = 50

export const medir = (): Promise<Medida[]> =>
  comEfeitos(async (efeitos, pagina) => {
    const congelar = (id: string, pintando: boolean) =>
      pagina.evaluate(([id, pintando]) => custos.congelar(id, pintando), [id, pintando] as const)
    // Totals over all the effects, so an effect that is slow to freeze weighs more than a quick
    // one.
    const parados = { valor: 0, base: 0 }
    for (const { id } of efeitos) {
      // The first time also paints the sprites that both ways share.
      await congelar(id, false)
      parados.valor += await congelar(id, false)
      parados.base += await congelar(id, true)
    }

    async function memoriaAos(segundos: number) {
      await pagina.evaluate((ate) => custos.envelhecer(ate), segundos)
      return memoriaViva(pagina)
    }
    // Begins at a ratio of 0, so the first effect with any memory takes its place. If `EFEITOS`
    // leaves no 2D effect, these starting values are what gets reported.
    let pior = { nome: '', valor: 0, base: 1 }
    for (const { id, nome } of efeitos.filter(({ linha }) => linha === '2d')) {
      await pagina.evaluate((id) => custos.abrirNoCartao(id), id)
      // The elements run in order, which matters because the same open card is taken to 60 seconds
      // and then on to 600.
      const [base, valor] = [await memoriaAos(60), await memoriaAos(600)]
      // Compares growth and not size: 30 MB after 20 (1.5) is worse than 110 MB after 100 (1.1).
      if (valor / base > pior.valor / pior.base) pior = { nome, valor, base }
    }

    async function restosDepoisDe(vezes: number) {
      for (const { id } of efeitos.filter(({ linha }) => linha !== '2d')) {
        await pagina.evaluate(([id, vezes]) => custos.reabrir(id, vezes), [id, vezes] as const)
      }
      return contarRestos(pagina)
    }
    // `base` is counted before `valor` runs. One opening and then 49 more make 50 in all, so
    // anything that each opening leaves behind shows as a higher second count.
    const restos = { base: await restosDepoisDe(1), valor: await restosDepoisDe(ABERTURAS - 1) }

    return [
      {
        id: 'presets.congelar',
        nome: `congelar ${efeitos.length} miniaturas`,
        unidade: 'ms',
        ...parados,
        baseNome: 'pintando cada passo',
        meta: 0.5,
      },
      {
        ...pior,
        id: 'presets.memoria',
        nome: `memória aos dez minutos, no pior efeito 2D (${pior.nome})`,
        unidade: 'MB',
        baseNome: 'ao primeiro minuto',
        meta: 1.1,
      },
      {
        id: 'presets.restos',
        nome: `contextos, observadores e ouvintes depois de ${ABERTURAS} aberturas de cada efeito de GPU`,
        unidade: '',
        ...restos,
        baseNome: 'depois de uma',
        meta: 1,
      },
    ]
  })
