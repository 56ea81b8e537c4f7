// The program's one receiver, which follows the key in the game's file.
import { randomUUID } from 'node:crypto'
import type { StatusCs2AoVivo } from '#comum/cs2/aoVivo.ts'
import { ponte } from '#comum/ponte/index.ts'
import { ajustes } from '../../dados/ajustes.ts'
import { empurrar } from '../../ponte/portao.ts'
import { cfgInstalado, instalarCfg, tokenDoCfg, VERSAO_CFG, versaoDoCfg } from './cfg.ts'
import { type Cs2Gsi, createCs2Gsi } from './gsi.ts'
import { pastaDeConfigDoCs2 } from './steam.ts'

let atual: { token: string; receptor: Cs2Gsi } | undefined
let fila: Promise<unknown> = Promise.resolve()

const novaChave = () => randomUUID().replaceAll('-', '')

const chaveDoGsi = async (pasta: string | null) =>
  (await tokenDoCfg(pasta)) || ajustes.cs2GsiToken.ler() || ajustes.cs2GsiToken.mudar(novaChave())

async function gsi(pasta: string | null): Promise<Cs2Gsi> {
  const token = await chaveDoGsi(pasta)
  if (atual?.token === token) return atual.receptor
  await atual?.receptor.parar()
  atual = { token, receptor: createCs2Gsi({ token, onEstado: (status) => empurrar(ponte.onCs2AoVivo, status) }) }
  return atual.receptor
}

/** Requests take turns, so that two never contend for the port or the file. */
function naVez(atender: (pasta: string | null) => Promise<StatusCs2AoVivo>): Promise<StatusCs2AoVivo> {
  const resposta = fila.then(pastaDeConfigDoCs2).then(atender)
  fila = resposta.catch(() => {})
  return resposta
}

async function ligar(pasta: string | null): Promise<StatusCs2AoVivo> {
  const [receptor, instalado, versao] = await Promise.all([gsi(pasta), cfgInstalado(pasta), versaoDoCfg(pasta)])
  if (instalado) await receptor.iniciar()
  return { ...receptor.status(), instalado, atualizado: versao === VERSAO_CFG, pasta }
}

/** Listens from now on, if the game's file is installed. */
export const ligarAoVivo = (): Promise<StatusCs2AoVivo> => naVez(ligar)

export const instalarAoVivo = (): Promise<StatusCs2AoVivo> =>
  naVez(async (pasta) => {
    const token = novaChave()
    const instalacao = await instalarCfg({ token, pasta })
    if (instalacao.ok) ajustes.cs2GsiToken.mudar(token)
    return { ...(await ligar(pasta)), instalacao }
  })

/** Null until a request has made the receiver. */
export const statusDoGsi = (): StatusCs2AoVivo | null => atual?.receptor.status() ?? null

export const pararAoVivo = (): Promise<void> | undefined => atual?.receptor.parar()
