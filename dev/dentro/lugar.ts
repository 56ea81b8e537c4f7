import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Configuracao } from '#comum/tipos/configuracao.ts'
import { raiz } from '../construir.ts'
import { app } from '../electron/app.ts'

export interface Lugar {
  /** The app's user data folder. */
  dados: string
  /** The local service's file. */
  banco: string
}

/** Where `npm start` keeps things under these switches, and so where `npm run jogo` finds them. */
export function lugarDe({ exemplo, pessoa }: { exemplo?: boolean; pessoa?: string | undefined }): Lugar {
  const locais = join(raiz, '.dados')
  const nome = exemplo ? `exemplo-${pessoa ?? 'ana'}` : pessoa
  const dados = nome ? join(locais, nome) : process.env['MUREL_DADOS'] || app.getPath('userData')
  for (const pasta of [locais, dados]) mkdirSync(pasta, { recursive: true })
  return { dados, banco: join(locais, exemplo ? 'exemplo.db' : 'servico.db') }
}

const arquivoDe = (dados: string) => join(dados, 'murel-config.json')

export const lerConfig = (dados: string): Configuracao =>
  existsSync(arquivoDe(dados)) ? JSON.parse(readFileSync(arquivoDe(dados), 'utf8')) : {}

/** The folder of the League client that `npm run jogo` plays. */
export const pastaDoLol = (dados: string): string => join(dados, 'League of Legends')

/** Has the app look there too, unless its user named a folder. Before it opens: an open app writes over the file. */
export function apontarLol(dados: string): void {
  try {
    const config = lerConfig(dados)
    if (!config.lolPath) writeFileSync(arquivoDe(dados), JSON.stringify({ ...config, lolPath: pastaDoLol(dados) }))
  } catch {
    // A file that can't be read is the app's to set aside.
  }
}
