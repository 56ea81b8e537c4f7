/*
 * Builds a small catalogue of agents, maps and the client's version once, at load, and answers by
 * looking up the path together with its query. The lists are exported too, so that match data can
 * name the same ids.
 */
import { MIDIA_DO_VALORANT } from '#comum/enderecos.ts'
import { responderJson } from '../respostas.ts'
import type { Site } from '../site.ts'

export const VERSAO_DO_CLIENTE = 'release-13.10-shipping-7-5801234'

/**
 * `uuidDe('a9e47c0', 1)` begins with `a9e47c01` and ends in `5f3c8a61b7e1`. The index must stay a
 * single digit, or the first and last groups outgrow 8 and 12 characters.
 */
const uuidDe = (grupo: string, i: number) => `${grupo}${i}-4e1c-4b7a-9d20-5f3c8a61b7e${i}`

export const AGENTES = [
  ['Sage', 'Sentinela'],
  ['Omen', 'Controlador'],
  ['Raze', 'Duelista'],
].map(([displayName, funcao], i) => {
  const uuid = uuidDe('a9e47c0', i)
  const displayIcon = `${MIDIA_DO_VALORANT}/agents/${uuid}/displayicon.png`
  return { uuid, displayName, role: { displayName: funcao }, displayIcon, displayIconSmall: null }
})

export const MAPAS = ['Ascent', 'Haven', 'Lotus', 'Bind'].map((displayName, i) => ({
  uuid: uuidDe('7eaecc1', i),
  mapUrl: `/Game/Maps/${displayName}/${displayName}`,
  displayName,
  listViewIcon: null,
  splash: null,
}))

/**
 * The query is part of the key as it was sent, so the same parameters in another order find
 * nothing.
 */
const DADOS: Record<string, unknown> = {
  '/v1/version': { riotClientVersion: VERSAO_DO_CLIENTE },
  '/v1/agents?isPlayableCharacter=true&language=pt-BR': AGENTES,
  '/v1/maps?language=pt-BR': MAPAS,
}

/** The public catalogue. */
export const apiDoValorant: Site = ({ pathname, search }, resposta) => {
  const data = DADOS[pathname + search]
  responderJson(resposta, data && { status: 200, data })
}
