import { existsSync, readFileSync, renameSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as pausa } from 'node:timers/promises'
import { ehRegistro, type Registro } from '#comum/json.ts'
import type { Configuracao } from '#comum/tipos/configuracao.ts'
import { gravarInteiro, insistir } from './gravar.ts'
import { pastaDeDados } from './pasta.ts'

const SEGREDOS = ['secret', 'account', 'accessToken', 'refreshToken', 'password']

const CALMA_MS = 200
/** A record that never rests is written all the same, after this many waits. */
const MAIS_ESPERAS = 5

/** The configuration file: read once, then served from memory; every save writes the whole record. */
export function criarConfig(arquivo: string) {
  let configCache: Configuracao | undefined
  /** The record that the disk hasn't taken yet. */
  let devido: string | undefined
  let calma: Promise<true> | undefined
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

  /** A record that is no JSON changes nothing. */
  function lembrar(cfg: Configuracao | null | undefined): void {
    if (!configCache) loadConfig()
    const registro: Registro = { ...cfg }
    for (const chave of SEGREDOS) delete registro[chave]
    devido = JSON.stringify(registro, null, 2)
    configCache = registro
  }

  /** Writes at once what the disk hasn't taken yet. */
  function gravarDevido(): void {
    if (devido === undefined) return
    if (ilegivel) guardarIlegivel()
    gravarInteiro(arquivo, devido)
    devido = undefined
  }

  /** When only the file can't be written, the program goes on with the new record. */
  function saveConfig(cfg: Configuracao | null | undefined): true {
    lembrar(cfg)
    gravarDevido()
    return true
  }

  /** For what may change many times a second, as in a drag: one write serves all, and they wait for it together. */
  async function anotarConfig(cfg: Configuracao | null | undefined): Promise<true> {
    lembrar(cfg)
    calma ??= gravarNaCalma()
    return calma
  }

  async function gravarNaCalma(): Promise<true> {
    for (let espera = 0, antes: unknown; espera < MAIS_ESPERAS && antes !== configCache; espera++) {
      antes = configCache
      await pausa(CALMA_MS)
    }
    calma = undefined
    gravarDevido()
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

  return { loadConfig, saveConfig, anotarConfig, gravarDevido }
}

export const { loadConfig, saveConfig, anotarConfig, gravarDevido } = criarConfig(
  join(pastaDeDados, 'murel-config.json'),
)
