// What the Riot Client and Valorant tell on this machine: their files, and the client's own API.
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import * as v from 'valibot'
import { DOMINIO_DA_RIOT } from '#comum/enderecos.ts'
import { registroDoJson } from '#comum/json.ts'
import { cheio, limpar, texto } from '#comum/limpeza.ts'
import { type Credenciais, lockfileEm, pedirLocal } from '../local.ts'

const PRAZO_MS = 2500
const LOG_DO_JOGO = ['VALORANT', 'Saved', 'Logs', 'ShooterGame.log']

/** Nothing may follow the domain that would make it another one. */
const DOMINIO = `\\.${DOMINIO_DA_RIOT.replaceAll('.', '\\.')}(?![\\w@-]|\\.\\w)`
const DO_LOBBY = new RegExp(`https://glz-([a-z0-9-]+)-1\\.([a-z0-9]+)${DOMINIO}`, 'i')
const DOS_DADOS = new RegExp(`https://pd\\.([a-z0-9]+)${DOMINIO}`, 'i')

/** Where Riot's programs keep their files. */
const pastaLocal = () => process.env['LOCALAPPDATA']

export async function lerLockfileRiot(): Promise<Credenciais | null> {
  const pasta = pastaLocal()
  return pasta ? lockfileEm(join(pasta, 'Riot Games', 'Riot Client', 'Config')) : null
}

export async function descobrirShardPeloLog(): Promise<{ regiao: string; shard: string }> {
  const pasta = pastaLocal()
  const log = pasta ? await readFile(join(pasta, ...LOG_DO_JOGO), 'utf8').catch(() => '') : ''
  const [, regiao, shard = regiao] = log.match(DO_LOBBY) ?? log.match(DOS_DADOS) ?? []
  // A game that has just started names no host yet. Brazil has no shard of its own.
  if (!regiao || !shard) return { regiao: 'br', shard: 'na' }
  return { regiao: regiao.toLowerCase(), shard: shard.toLowerCase() }
}

async function perguntar(caminho: string, cliente: Credenciais): Promise<unknown> {
  const { ok, dados } = await pedirLocal({ ...cliente, caminho, prazoMs: PRAZO_MS })
  return ok ? dados : null
}

const chaves = v.object({ subject: texto, accessToken: cheio, token: cheio })
const chat = v.object({ puuid: texto, game_name: texto, game_tag: texto })
const usuario = v.object({ acct: v.object({ game_name: cheio, tag_line: cheio }) })

async function riotIdDoUsuario(lockfile: Credenciais): Promise<string | null> {
  const dito = await perguntar('/riot-client-auth/v1/userinfo', lockfile)
  const conta = limpar(usuario, typeof dito === 'string' ? registroDoJson(dito) : dito)?.acct
  return conta ? `${conta.game_name}#${conta.tag_line}` : null
}

/** Who is signed in to the client, and their tokens, which go to Riot and nowhere else. Null when nobody is. */
export async function lerSessao(lockfile: Credenciais) {
  const [tokens, sessao] = await Promise.all([
    perguntar('/entitlements/v1/token', lockfile).then((dito) => limpar(chaves, dito)),
    perguntar('/chat/v1/session', lockfile).then((dito) => limpar(chat, dito)),
  ])
  const puuid = tokens?.subject || sessao?.puuid
  if (!tokens || !puuid) return null
  const doChat = sessao?.game_name && sessao.game_tag && `${sessao.game_name}#${sessao.game_tag}`
  return {
    puuid,
    riotId: doChat || (await riotIdDoUsuario(lockfile)),
    accessToken: tokens.accessToken,
    entitlements: tokens.token,
  }
}

export type SessaoDaRiot = NonNullable<Awaited<ReturnType<typeof lerSessao>>>
