import { registerHooks } from 'node:module'
import './controle.ts'

// `node --import` this file: the built app then finds the stand-in wherever it asks for Electron.
const CASCA = new URL('./index.ts', import.meta.url).href

registerHooks({
  resolve: (nome, contexto, seguinte) =>
    nome === 'electron' || nome === 'electron/main' ? { url: CASCA, shortCircuit: true } : seguinte(nome, contexto),
})
