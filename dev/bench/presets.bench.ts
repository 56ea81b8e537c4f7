// What a frame of each card effect costs, drawn in software.
import { tempoDeProcessador } from './custo.ts'
import { intercalar, type Medida } from './medida.ts'
import { type Custos, comEfeitos } from './presets/pagina.ts'

declare const custos: Custos

/** Particles move 30 times a second at any level. */
const LINHAS = {
  '2d': { quadros: 60, dt: 1 / 60, meta: 3, baseNome: 'as mesmas telas com 200 brilhos' },
  material: { quadros: 12, dt: 1 / 60, meta: 4, baseNome: 'um fbm sobre o cartão' },
  horror: { quadros: 8, dt: 1 / 30, meta: 2.5, baseNome: 'uma cena vazia com o mesmo bloom' },
}

export const medir = (): Promise<Medida[]> =>
  comEfeitos(async (efeitos, pagina, navegador) => {
    const medidas: Medida[] = []
    for (const { id, nome, linha } of efeitos) {
      // The frame count and step drive the run, while the rest, the target and the name of the
      // baseline, goes into the measure as it is.
      const { quadros, dt, ...alvo } = LINHAS[linha]
      const porQuadro = (qual: 'amostra' | 'base') => async () => {
        // The scene is opened anew for each reading and before the clock starts, so its setup is
        // not counted.
        await pagina.evaluate(([id, qual]) => custos.abrirFalando(id, qual), [id, qual] as const)
        const tocar = () => pagina.evaluate(([quadros, dt]) => custos.tocar(quadros, dt), [quadros, dt] as const)
        // The time covers the whole run and is shared out per frame: 90 ms over the 12 frames of a
        // 'material' effect give 7.5 ms.
        return (await tempoDeProcessador(navegador, tocar)) / quadros
      }
      const tempos = await intercalar(1, porQuadro('amostra'), porQuadro('base'))
      medidas.push({ id: `presets.${id}`, nome: `um quadro de ${nome}`, unidade: 'ms', ...tempos, ...alvo })
    }
    return medidas
  })
