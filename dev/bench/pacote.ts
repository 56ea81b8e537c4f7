import { join } from 'node:path'
import { build } from 'vite'
import { raiz } from '../construir.ts'

/** A module of the pages with all that it needs: one script that leaves its exports in `name`, and its style sheets. */
export async function empacotarComEstilo(modulo: string, name: string) {
  const [pacote] = [
    await build({
      configFile: false,
      logLevel: 'warn',
      define: { 'process.env.NODE_ENV': '"production"' },
      build: { write: false, lib: { entry: join(raiz, 'renderer/src', modulo), formats: ['iife'], name } },
    }),
  ].flat()
  if (!pacote || !('output' in pacote)) throw new Error('Nada foi empacotado.')
  const folhas = pacote.output.flatMap((saida) =>
    saida.type === 'asset' && saida.fileName.endsWith('.css') ? [saida.source] : [],
  )
  // A worklet is always a file of its own, and no server has it here.
  let script = pacote.output[0].code
  for (const saida of pacote.output) {
    if (saida.type !== 'asset' || !saida.fileName.endsWith('.js')) continue
    const embutido = `data:text/javascript;base64,${Buffer.from(saida.source).toString('base64')}`
    script = script.replaceAll(`/${saida.fileName}`, embutido)
  }
  return { script, estilo: folhas.join('') }
}

/** The script alone. */
export const empacotar = async (modulo: string, name: string): Promise<string> =>
  (await empacotarComEstilo(modulo, name)).script
