/*
 * Answers for four Roblox hosts from one list of two experiences, as a table from host name to
 * handler. A place id leads to a universe id, and that id leads to a name and an icon address. The
 * icon's address is then matched whole against the same list to choose the drawing.
 */
import { IMAGENS_DO_ROBLOX } from '#comum/enderecos.ts'
import { responderDesenho, responderJson } from './respostas.ts'
import type { Site } from './site.ts'

export const EXPERIENCIAS = [
  { placeId: '4483381587', universeId: 1511883870, name: '[UPDATE] Torre das Nuvens', matiz: 205 },
  { placeId: '9872472334', universeId: 3647333358, name: 'Fuga do Vulcão', matiz: 12 },
] as const

export type Experiencia = (typeof EXPERIENCIAS)[number]

/**
 * Compares the whole parameter with one id, so `1511883870,3647333358` matches neither and gives
 * an empty list.
 */
const doUniverso = ({ searchParams }: URL) =>
  EXPERIENCIAS.filter(({ universeId }) => String(universeId) === searchParams.get('universeIds'))

export const iconeDe = ({ universeId }: Experiencia): string => `${IMAGENS_DO_ROBLOX}/${universeId}/150/150/Image/Png`

/** Blocks that climb towards a star. */
function desenhar(matiz: number): string {
  const bloco = (x: number, y: number, cor: number) =>
    `<g transform="translate(${x} ${y})"><path d="M0 0 26-13 52 0 26 13z" fill="hsl(${cor} 85% 70%)"/>
    <path d="M0 0 26 13v24L0 24z" fill="hsl(${cor} 70% 52%)"/><path d="M52 0 26 13v24l26-13z" fill="hsl(${cor} 65% 38%)"/></g>`
  // The blocks overlap by 15 units, so the order counts: the highest is painted first and each
  // lower one stands in front of it.
  return `<linearGradient id="c" x2="0" y2="1"><stop stop-color="hsl(${matiz} 80% 48%)"/><stop offset="1" stop-color="hsl(${matiz + 25} 95% 82%)"/></linearGradient>
    <path d="M0 0h150v150H0z" fill="url(#c)"/>${bloco(86, 62, 330)}${bloco(49, 86, 48)}${bloco(12, 110, 130)}
    <path d="m112 10 6 13 14 2-10 10 2 14-12-7-12 7 2-14-10-10 14-2z" fill="#fff6c2"/>`
}

export const SITES_DO_ROBLOX: Record<string, Site> = {
  'apis.roblox.com': ({ pathname }, resposta) => {
    const lugar = EXPERIENCIAS.find(({ placeId }) => pathname === `/universes/v1/places/${placeId}/universe`)
    // An unknown place still gets a 200 with a null `universeId`, because the object around it is
    // truthy.
    responderJson(resposta, { universeId: lugar?.universeId ?? null })
  },
  'games.roblox.com': (url, resposta) =>
    responderJson(resposta, url.pathname === '/v1/games' && { data: doUniverso(url).map(({ name }) => ({ name })) }),
  'thumbnails.roblox.com': (url, resposta) => {
    const data = doUniverso(url).map((experiencia) => ({ imageUrl: iconeDe(experiencia) }))
    // A wrong path or a missing `size` makes the body `false`, and so a 404; an unknown universe
    // gets a 200 with empty `data`.
    responderJson(resposta, url.pathname === '/v1/games/icons' && url.searchParams.has('size') && { data })
  },
  'tr.rbxcdn.com': ({ href }, resposta) => {
    const experiencia = EXPERIENCIAS.find((uma) => iconeDe(uma) === href)
    responderDesenho(resposta, '150 150', experiencia && desenhar(experiencia.matiz))
  },
}
