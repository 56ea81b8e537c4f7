import { registerHooks } from 'node:module'
import { atender } from './controle.ts'

atender(() => import('./index.ts'))

// `node --import` this file: the built app then finds the stand-ins wherever it asks for Electron or a native part.
const LUGARES: [RegExp, string][] = [
  [/^electron(\/main)?$/, './index.ts'],
  [/\bmurel-audio\.node$/, './murel-audio.ts'],
]

registerHooks({
  resolve(nome, contexto, seguinte) {
    const [, arquivo] = LUGARES.find(([pedido]) => pedido.test(nome)) ?? []
    return arquivo ? { url: new URL(arquivo, import.meta.url).href, shortCircuit: true } : seguinte(nome, contexto)
  },
})
