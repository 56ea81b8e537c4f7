import { mkdirSync } from 'node:fs'
import { resolve } from 'node:path'
import { app } from 'electron'

const escolhida = process.env['MUREL_DADOS']
if (escolhida) {
  const pasta = resolve(escolhida)
  mkdirSync(pasta, { recursive: true })
  app.setPath('userData', pasta)
}

/** The user data folder. Imported before anything asks the platform for it: the single-instance lock lies there too. */
export const pastaDeDados = app.getPath('userData')
