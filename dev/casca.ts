import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { raiz } from './construir.ts'
import { GUARDAR_SESSAO } from './dentro/index.ts'

export interface Comando {
  programa: string
  args: string[]
}

/** How to run the built app: on Electron, where its binary is there, else on the stand-in. */
export function comandoDoApp(): Comando {
  const electron = join(raiz, 'node_modules', 'electron')
  if (!existsSync(join(electron, 'path.txt'))) return comandoDaCasca()
  return {
    programa: join(electron, 'dist', readFileSync(join(electron, 'path.txt'), 'utf8')),
    args: ['--require', GUARDAR_SESSAO, raiz],
  }
}

/** The built app on the stand-in, whatever is installed. */
export const comandoDaCasca = (): Comando => ({
  programa: process.execPath,
  args: [
    '--import',
    join(raiz, 'dev/electron/registrar.ts'),
    '--import',
    GUARDAR_SESSAO,
    join(raiz, 'dist/main/index.js'),
  ],
})
