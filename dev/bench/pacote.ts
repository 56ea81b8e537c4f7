import { join } from 'node:path'
import { build } from 'vite'
import { raiz } from '../construir.ts'

/** A module of the pages with all that it needs, as one script that leaves its exports in `name`. */
export async function empacotar(modulo: string, name: string): Promise<string> {
  const [pacote] = [
    await build({
      configFile: false,
      logLevel: 'warn',
      define: { 'process.env.NODE_ENV': '"production"' },
      build: { write: false, lib: { entry: join(raiz, 'renderer/src', modulo), formats: ['iife'], name } },
    }),
  ].flat()
  if (!pacote || !('output' in pacote)) throw new Error('Nada foi empacotado.')
  return pacote.output[0].code
}
