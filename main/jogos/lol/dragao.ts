// Downloads from Data Dragon and CommunityDragon, and the files that keep what was made of them.
import { readFileSync } from 'node:fs'
import { dragoes, SITE } from '#comum/enderecos.ts'
import type { Registro } from '#comum/json.ts'
import { registroDoJson } from '#comum/json.ts'
import { gravarInteiro } from '../../dados/gravar.ts'

const PRAZO_MS = 15_000
const UA = `Murel/1.0 (+${SITE})`

export type Buscar = (url: string, opcoes: RequestInit) => Promise<Response>

export interface CampeoesDoDdragon {
  /** `key` is the champion's number, `id` its internal name. */
  data: Record<string, { key: string; id: string; name: string }>
}

export interface ItensDoDdragon {
  data: Record<string, { gold?: { total?: number }; into?: string[]; tags?: string[] }>
}

export async function baixarJson<T>(buscar: Buscar, url: string): Promise<T> {
  const resposta = await buscar(url, { headers: { 'user-agent': UA }, signal: AbortSignal.timeout(PRAZO_MS) })
  if (resposta.ok) return (await resposta.json()) as T
  await resposta.body?.cancel()
  throw new Error(`${url.startsWith(dragoes.riot) ? 'Data Dragon' : 'CommunityDragon'} ${resposta.status} em ${url}`)
}

/** Data Dragon's newest version, and a reader of its files in one language. */
export async function abrirDdragon(buscar: Buscar, lingua: string) {
  const [versao] = await baixarJson<string[]>(buscar, `${dragoes.riot}/api/versions.json`)
  if (!versao) throw new Error('Data Dragon sem versões')
  return {
    versao,
    ler: <T>(nome: string) => baixarJson<T>(buscar, `${dragoes.riot}/cdn/${versao}/data/${lingua}/${nome}.json`),
  }
}

/** Empty when the file is missing or cut. */
export function lerCache(arquivo: string): Registro {
  try {
    return registroDoJson(readFileSync(arquivo, 'utf8'))
  } catch {
    return {}
  }
}

export function gravarCache(arquivo: string, conteudo: object): void {
  try {
    gravarInteiro(arquivo, JSON.stringify({ em: Date.now(), ...conteudo }))
  } catch {
    // The next start downloads it again.
  }
}
