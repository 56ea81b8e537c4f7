import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Configuracao } from '#comum/tipos/configuracao.ts'
import type { Morador } from '../servico/exemplo/morador.ts'

/** The module that an app loads before its own to start signed in. */
export const GUARDAR_SESSAO = join(import.meta.dirname, 'guardar.ts')

/** Points a user data folder at a service; answers the environment that opens the app there, signed in. */
export function prepararSessao(dados: string, base: string, refreshToken: string, config: Configuracao = {}) {
  const arquivo = join(dados, 'murel-config.json')
  const antes = existsSync(arquivo) ? JSON.parse(readFileSync(arquivo, 'utf8')) : { prefsVersion: 4 }
  mkdirSync(dados, { recursive: true })
  writeFileSync(arquivo, JSON.stringify({ ...antes, ...config, tokenUrl: base }))
  return { MUREL_DADOS: dados, MUREL_SERVICO: base, MUREL_SESSAO: JSON.stringify({ base, refreshToken }) }
}

/** The same for somebody of an example world, whose place the app takes. */
export async function prepararComo(morador: Morador, dados: string, config?: Configuracao) {
  const { endereco, pecas } = morador.servico
  await morador.cederLugar()
  return prepararSessao(dados, endereco, pecas.sessoes.abrir(morador.id).refreshToken, config)
}
