import type { ChildProcess } from 'node:child_process'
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

/** Whether there is no Electron, so that the stand-in takes its place. */
export const abreNaCasca = (): boolean => comandoDoApp().programa === process.execPath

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

/** The built app for tests: on the real Electron that `MUREL_REAL` names, else on the stand-in. */
export function comandoDeTeste(env: Record<string, string>): Comando {
  const programa = process.env['MUREL_REAL']
  if (!programa) return comandoDaCasca()
  return {
    programa,
    args: [
      // Chromium refuses its sandbox to root.
      ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
      '--remote-debugging-port=0',
      '--use-fake-device-for-media-stream',
      '--allow-loopback-in-peer-connection',
      ...(env['MUREL_CHROMIUM_OPCOES']?.split(' ') ?? []),
      '--require',
      join(raiz, 'dev/electron/real.ts'),
      '--require',
      GUARDAR_SESSAO,
      raiz,
    ],
  }
}

type Casca = typeof import('./electron/index.ts')

/** Runs functions inside the privileged process of an app under test, with the shell as their first argument. */
export function porDentro(processo: ChildProcess) {
  let ultimo = 0
  return <A extends unknown[], R>(f: (casca: Casca, ...args: A) => R, ...valores: A): Promise<Awaited<R>> =>
    new Promise((pronto, falhou) => {
      const id = ++ultimo
      const receber = (resposta: { id: number; valor: Awaited<R>; erro?: string }) => {
        if (resposta.id !== id) return
        processo.off('message', receber)
        processo.off('disconnect', acabou)
        if (resposta.erro) falhou(new Error(resposta.erro))
        else pronto(resposta.valor)
      }
      const acabou = () => falhou(new Error(`O app acabou sem responder a ${f}`))
      processo.on('message', receber)
      processo.once('disconnect', acabou)
      processo.send({ id, fonte: String(f), args: valores }, (erro) => erro && acabou())
    })
}
