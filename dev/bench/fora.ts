import { abrirFora } from '../fora/index.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import type { Mundo } from '../servico/exemplo/mundo.ts'

/** The example world, with the outside sites played for every app that is opened meanwhile. */
export async function comFora<T>(medir: (mundo: Mundo) => Promise<T>): Promise<T> {
  const [fora, mundo] = await Promise.all([abrirFora(), abrirExemplo()])
  process.env['MUREL_FORA'] = fora.endereco
  try {
    return await medir(mundo)
  } finally {
    delete process.env['MUREL_FORA']
    fora.fechar()
    await mundo.servico.fechar()
  }
}
