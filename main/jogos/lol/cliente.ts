// The one connection to the League client that presence, champion select, imports and auto-accept share.

import { type Credenciais, pedirLocal, type Resultado } from '../local.ts'
import { acharPeloProcesso, lerLockfile } from './credenciais.ts'

const ENTRE_VARREDURAS_MS = 30_000
const PRAZO_DE_LEITURA_MS = 2500
const PRAZO_DE_ESCRITA_MS = 4000

export interface Invocador {
  /** Empty in newer clients. */
  internalName?: string
  puuid?: string
  summonerId?: number
}

let credenciais: Credenciais | null = null
let invocador: Invocador | null = null
let ultimaVarredura = 0
const nomeDeCampeao = new Map<number, string>()

async function obterCredenciais(pastaExtra?: string): Promise<Credenciais | null> {
  const doArquivo = await lerLockfile(pastaExtra)
  if (doArquivo || Date.now() - ultimaVarredura < ENTRE_VARREDURAS_MS) return doArquivo
  ultimaVarredura = Date.now()
  return acharPeloProcesso()
}

/** The running client, or null. It is remembered until its phase can't be read. */
export async function acharCliente(pastaExtra?: string): Promise<Credenciais | null> {
  const achadas = credenciais ?? (await obterCredenciais(pastaExtra))
  // Somebody else may have found it meanwhile.
  credenciais ??= achadas
  return credenciais
}

/** The body of a success, true for an empty one, and null for anything else. */
export async function pedir<T>(caminho: string, cliente: Credenciais, metodo = 'GET'): Promise<T | true | null> {
  const { ok, dados, vazio } = await pedirLocal<T>({ ...cliente, caminho, metodo, prazoMs: PRAZO_DE_LEITURA_MS })
  return ok ? vazio || dados : null
}

/** A record of the client; nothing is known of one that didn't come. */
export async function lerRegistro<T extends object>(caminho: string, cliente: Credenciais): Promise<Partial<T>> {
  const lido = await pedir<T>(caminho, cliente)
  return lido && lido !== true ? lido : {}
}

export const chamarLcu = <T>(
  caminho: string,
  cliente: Credenciais,
  metodo = 'GET',
  corpo?: unknown,
): Promise<Resultado<T>> => pedirLocal({ ...cliente, caminho, metodo, corpo, prazoMs: PRAZO_DE_ESCRITA_MS })

/** Null when the client is gone: the next caller looks for it anew, wherever it comes back. */
export async function lerFase(cliente: Credenciais): Promise<string | null> {
  const fase = await pedir<unknown>('/lol-gameflow/v1/gameflow-phase', cliente)
  if (typeof fase === 'string') return fase
  credenciais = null
  invocador = null
  return null
}

export async function meuInvocador(cliente: Credenciais): Promise<Invocador> {
  const eu = invocador ?? (await lerRegistro<Invocador>('/lol-summoner/v1/current-summoner', cliente))
  if (eu.internalName || eu.puuid) invocador = eu
  return eu
}

export async function campeao(id: number | null | undefined, cliente: Credenciais): Promise<string | null> {
  if (!id) return null
  if (!nomeDeCampeao.has(id)) {
    const { name } = await lerRegistro<{ name: string }>(`/lol-game-data/assets/v1/champions/${id}.json`, cliente)
    if (name) nomeDeCampeao.set(id, name)
  }
  return nomeDeCampeao.get(id) ?? null
}
