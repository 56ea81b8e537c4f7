// Builds the app: `npm run build`; the other commands do it by themselves.
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { createBuilder } from 'vite'

export const raiz = resolve(import.meta.dirname, '..')
const FONTES = ['comum', 'main', 'bridge', 'renderer', 'vite.config.ts', 'package.json']

const mudou = (caminho: string): number => statSync(join(raiz, caminho)).mtimeMs

function ultimaMudanca(): number {
  const arquivos = FONTES.flatMap((fonte) =>
    statSync(join(raiz, fonte)).isDirectory()
      ? [fonte, ...readdirSync(join(raiz, fonte), { recursive: true, encoding: 'utf8' }).map((a) => join(fonte, a))]
      : [fonte],
  )
  return Math.max(...arquivos.map(mudou))
}

/** The settings that end up inside the build. */
const ajustes = () => JSON.stringify([process.env['MUREL_SERVICO'], process.env['MUREL_SITE']])
const selo = join(raiz, 'dist', 'ajustes.json')
const mesmosAjustes = () => existsSync(selo) && readFileSync(selo, 'utf8') === ajustes()

/** Builds pages, main process and preload into `dist`, unless nothing has changed since. */
export async function construir(): Promise<void> {
  const pronto = join('dist', 'preload', 'preload.cjs') // written last
  if (existsSync(join(raiz, pronto)) && mudou(pronto) > ultimaMudanca() && mesmosAjustes()) return
  const construtor = await createBuilder({
    root: join(raiz, 'renderer'),
    configFile: join(raiz, 'vite.config.ts'),
    logLevel: 'warn',
  })
  await construtor.buildApp()
  writeFileSync(selo, ajustes())
}

if (import.meta.main) await construir()
