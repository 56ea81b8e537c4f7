import { existsSync, readFileSync, renameSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as pausa } from 'node:timers/promises'
import { ehRegistro, type Registro } from '#comum/json.ts'
import type { Configuracao } from '#comum/tipos/configuracao.ts'
import { gravarInteiro, insistir, ocupado } from './gravar.ts'
import { pastaDeDados } from './pasta.ts'

const SEGREDOS = ['secret', 'account', 'accessToken', 'refreshToken', 'password']

const CALMA_MS = 200
/** A record that never rests is written all the same, after this many waits. */
const MAIS_ESPERAS = 5
/** Half a minute: a virus scanner takes its time when Windows has just started. */
const MAIS_ESPERAS_PELO_ARQUIVO = 150

/** The configuration file: read once, then served from memory; every save writes the whole record. */
export function criarConfig(arquivo: string) {
  let configCache: Configuracao | undefined
  /** The record that the disk hasn't taken yet. */
  let devido: string | undefined
  let calma: Promise<true> | undefined
  /** What lies on disk is no record, so nothing may be written over it. */
  let ilegivel = false
  /** Why the file couldn't even be opened. It may be a good one that another program holds. */
  let trancado: NodeJS.ErrnoException | undefined
  const preso = () => trancado?.code === 'EBUSY'

  function ler(): Registro {
    let texto: string
    const abrir = () => readFileSync(arquivo, 'utf8')
    try {
      texto = trancado ? abrir() : insistir(abrir)
      trancado = undefined
    } catch (erro) {
      trancado = (erro as NodeJS.ErrnoException).code === 'ENOENT' ? undefined : (erro as Error)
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

  /** The current record, as a copy. Never fails; while the file can't be opened, it is what was saved meanwhile. */
  function loadConfig(): Configuracao & Registro {
    if (!configCache || trancado) carregar()
    return { ...configCache }
  }

  function carregar() {
    const { account: _, ...registro } = ler()
    if (trancado) return
    const mudado = configCache
    configCache = registro
    if (!mudado && !('secret' in registro)) return
    try {
      saveConfig({ ...registro, ...mudado })
    } catch (erro) {
      console.warn('[murel] configuração não regravada:', (erro as Error).message)
    }
  }

  /**
   * The same for whoever keeps the record and saves it whole, as the page does: waits while another program holds the
   * file, and fails if that lasts.
   */
  async function configInteira(): Promise<Configuracao & Registro> {
    for (let espera = 0; espera < MAIS_ESPERAS_PELO_ARQUIVO; espera++) {
      const registro = loadConfig()
      if (!trancado || !ocupado(trancado)) return registro
      await pausa(CALMA_MS)
    }
    if (preso()) throw trancado
    return loadConfig()
  }

  /** A record that is no JSON changes nothing. */
  function lembrar(cfg: Configuracao | null | undefined): void {
    // What was built without the file's record is laid over it.
    const semArquivo = trancado
    const atual = loadConfig()
    const registro: Registro = { ...(semArquivo && atual), ...cfg }
    for (const chave of SEGREDOS) delete registro[chave]
    devido = JSON.stringify(registro, null, 2)
    configCache = registro
  }

  /** Writes at once what the disk hasn't taken yet. */
  function gravarDevido(): void {
    if (trancado) carregar()
    if (devido === undefined) return
    if (preso()) throw trancado
    if (ilegivel || trancado) guardarIlegivel()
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
    trancado = undefined
  }

  return { loadConfig, configInteira, saveConfig, anotarConfig, gravarDevido }
}

export const { loadConfig, configInteira, saveConfig, anotarConfig, gravarDevido } = criarConfig(
  join(pastaDeDados, 'murel-config.json'),
)
