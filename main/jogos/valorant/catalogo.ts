// The names of agents and maps in Portuguese, and the client version that Riot wants to be told.
import * as v from 'valibot'
import { API_DO_VALORANT } from '#comum/enderecos.ts'
import { cheio, listaDe, talvez, texto } from '#comum/limpeza.ts'

const PRAZO_MS = 6000
const VALIDADE_MS = 3_600_000
const VERSAO_DE_RESERVA = 'release-13.08-shipping-20-5715960'

export interface Catalogo {
  riotClientVersion: string
  /** By uuid, in lower case. */
  agentes: ReadonlyMap<string, { nome: string | undefined; funcao: string | null; icone: string | null }>
  /** By `mapUrl` and by uuid, in lower case. */
  mapas: ReadonlyMap<string, { nome: string | undefined; icone: string | null }>
}

const VAZIO: Catalogo = { riotClientVersion: VERSAO_DE_RESERVA, agentes: new Map(), mapas: new Map() }

const versao = talvez(v.object({ riotClientVersion: texto }))
const agente = v.object({
  uuid: cheio,
  displayName: texto,
  role: talvez(v.object({ displayName: texto })),
  displayIconSmall: texto,
  displayIcon: texto,
})
const mapa = v.object({ uuid: texto, mapUrl: texto, displayName: texto, listViewIcon: texto, splash: texto })

async function buscar<F extends v.GenericSchema>(caminho: string, forma: F): Promise<v.InferOutput<F>> {
  const resposta = await fetch(API_DO_VALORANT + caminho, { signal: AbortSignal.timeout(PRAZO_MS) })
  if (!resposta.ok) throw new Error(String(resposta.status))
  const { data } = v.parse(v.object({ data: v.unknown() }), await resposta.json())
  return v.parse(forma, data)
}

async function montar(): Promise<Catalogo> {
  const [atual, agentes, mapas] = await Promise.all([
    buscar('/v1/version', versao),
    buscar('/v1/agents?isPlayableCharacter=true&language=pt-BR', listaDe(agente)),
    buscar('/v1/maps?language=pt-BR', listaDe(mapa)),
  ])
  return {
    riotClientVersion: atual?.riotClientVersion || VERSAO_DE_RESERVA,
    agentes: new Map(
      agentes.map(({ uuid, displayName, role, displayIconSmall, displayIcon }) => [
        uuid.toLowerCase(),
        { nome: displayName, funcao: role?.displayName || null, icone: displayIconSmall || displayIcon || null },
      ]),
    ),
    mapas: new Map(
      mapas.flatMap(({ uuid, mapUrl, displayName, listViewIcon, splash }) => {
        const ficha = { nome: displayName, icone: listViewIcon || splash || null }
        return [mapUrl, uuid].flatMap((chave) => (chave ? [[chave.toLowerCase(), ficha] as const] : []))
      }),
    ),
  }
}

let guardado: { catalogo: Catalogo; em: number } | undefined

/** Never fails: while the site is down the last catalogue serves, however old, or else an empty one. */
export async function obterCatalogoValorant(): Promise<Catalogo> {
  if (!guardado || Date.now() - guardado.em >= VALIDADE_MS) {
    const catalogo = await montar().catch(() => null)
    if (catalogo) guardado = { catalogo, em: Date.now() }
  }
  return guardado?.catalogo ?? VAZIO
}
