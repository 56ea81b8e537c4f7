import { existsSync, readFileSync, renameSync } from 'node:fs'
import { join } from 'node:path'
import { ehRegistro, type Registro } from '#comum/json.ts'
import type { Configuracao } from '#comum/tipos/configuracao.ts'
import { gravarInteiro, insistir } from './gravar.ts'
import { pastaDeDados } from './pasta.ts'

const SEGREDOS = ['secret', 'account', 'accessToken', 'refreshToken', 'password']

/** The configuration file: read once, then served from memory; every save writes the whole record. */
export function criarConfig(arquivo: string) {
  let configCache: Configuracao | undefined
  /** What lies on disk couldn't be read, so nothing may be written over it. */
  let ilegivel = false

  function ler(): Registro {
    let texto: string
    try {
      texto = insistir(() => readFileSync(arquivo, 'utf8'))
    } catch (erro) {
      ilegivel = (erro as NodeJS.ErrnoException).code !== 'ENOENT'
      return {}
    }
    try {
      const registro: unknown = JSON.parse(texto.replace(/^\uFEFF/, ''))
      ilegivel = !ehRegistro(registro)
      return ilegivel ? {} : (registro as Registro)
    } catch {
      ilegivel = true
      return {}
    }
  }

  /** The current record, as a copy. Never fails. */
  function loadConfig(): Configuracao & Registro {
    if (configCache) return { ...configCache }
    const { account: _, ...registro } = ler()
    configCache = registro
    if ('secret' in registro) {
      delete registro['secret']
      try {
        saveConfig(registro)
      } catch (erro) {
        console.warn('[murel] configuração não regravada:', (erro as Error).message)
      }
    }
    return { ...registro }
  }

  /** A record that is no JSON changes nothing. When only the file can't be written, the program goes on with the new one. */
  function saveConfig(cfg: Configuracao | null | undefined): true {
    if (!configCache) loadConfig()
    const registro: Registro = { ...cfg }
    for (const chave of SEGREDOS) delete registro[chave]
    const texto = JSON.stringify(registro, null, 2)
    configCache = registro
    if (ilegivel) guardarIlegivel()
    gravarInteiro(arquivo, texto)
    return true
  }

  function guardarIlegivel() {
    const guardado = arquivo.replace(/\.json$/, `.ilegivel-${Date.now()}.json`)
    if (existsSync(arquivo)) {
      insistir(() => renameSync(arquivo, guardado))
      console.warn('[murel] configuração ilegível guardada em', guardado)
    }
    ilegivel = false
  }

  return { loadConfig, saveConfig }
}

export const { loadConfig, saveConfig } = criarConfig(join(pastaDeDados, 'murel-config.json'))
