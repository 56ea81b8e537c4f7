import { join } from 'node:path'
import { build } from 'vite'
import { expect, test } from 'vitest'
import { raiz } from '../dev/construir.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

/** By the sources that they are built from. The effects' catalogue is text, and the cards need it from the start. */
const NO_PRIMEIRO_USO = {
  effects: /lib\/fx\/(motor\/|kit|vfx\/|presets\/\w+\/(?!fichas))|node_modules\/(three|postprocessing|animejs)/,
  physics: /lib\/fx\/fisica|node_modules\/planck/,
  games: /components\/jogos\/\w+\//,
  shop: /(components|lib)\/loja\//,
  settings: /components\/configuracoes\/(?!novidades\/AvisoNovidades)/,
  'noise models': /web-noise-suppressor/,
  'media client': /livekit-client/,
}

/** The sources of each file of the pages. Names are hashes of the contents, so they are those of the app's own build. */
async function fontesDosArquivos(): Promise<Map<string, string[]>> {
  const [pacote] = [
    await build({ configFile: join(raiz, 'vite.config.ts'), logLevel: 'warn', build: { write: false } }),
  ].flat()
  if (!pacote || !('output' in pacote)) throw new Error('Nada foi empacotado.')
  return new Map(
    pacote.output.map((saida) => [
      `/${saida.fileName}`,
      saida.type === 'chunk' ? saida.moduleIds : saida.originalFileNames,
    ]),
  )
}

const pesadosEm = (fontes: string[]) =>
  Object.entries(NO_PRIMEIRO_USO).flatMap(([nome, padrao]) => (fontes.some((f) => padrao.test(f)) ? nome : []))

test('the main screen opens without the heavy parts, and one of them comes when it is first used', async () => {
  const fontes = await fontesDosArquivos()
  expect(pesadosEm([...fontes.values()].flat())).toEqual(Object.keys(NO_PRIMEIRO_USO))

  const { pessoas } = await mundoDeExemplo()
  const { pagina } = await abrirComo(pessoas.ana, { config: { tema: 'light' } })
  async function carregados() {
    const enderecos = await pagina.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name))
    return pesadosEm(enderecos.flatMap((endereco) => fontes.get(new URL(endereco).pathname) ?? []))
  }
  await pagina.locator('.mp-row').first().waitFor()
  expect(await carregados()).toEqual([])

  await pagina.getByRole('button', { name: 'Configurações' }).first().click()
  await expect.poll(carregados).toContain('settings')
})
