import { sites } from '#comum/enderecos.ts'
import type { PresenceUser } from '#comum/tipos/pessoa.ts'

export interface ContaConectada {
  nome: string
  ligada: boolean
  /** What hovering it says. */
  titulo: string
  /** The profile on that site, built only from an id of the right form. */
  link?: { url: string; titulo: string } | undefined
}

const STEAM_ID = /^\d{17}$/
const LOGIN_DA_TWITCH = /^[a-z0-9_]{1,25}$/
const CANAL_DO_YOUTUBE = /^UC[\w-]{22}$/

/** The five accounts that a card lists, linked or not. */
export function contasDe({ steamId, riotId, valorant, twitch, youtubeCanal: canal }: PresenceUser): ContaConectada[] {
  const naSteam = STEAM_ID.test(steamId ?? '')
    ? { url: `${sites.steam}/profiles/${steamId}`, titulo: 'Ver perfil na Steam' }
    : undefined
  const naTwitch =
    twitch && LOGIN_DA_TWITCH.test(twitch.login)
      ? { url: `${sites.twitch}/${twitch.login}`, titulo: `Twitch: ${twitch.nome || twitch.login}` }
      : undefined
  const noYoutube =
    canal && CANAL_DO_YOUTUBE.test(canal.id)
      ? { url: `${sites.youtube}/channel/${canal.id}`, titulo: `YouTube: ${canal.nome || 'canal'}` }
      : undefined
  return [
    {
      nome: 'Steam',
      ligada: Boolean(naSteam),
      link: naSteam,
      titulo: naSteam ? 'Steam vinculada' : 'Steam não vinculada',
    },
    { nome: 'Riot', ligada: Boolean(riotId), titulo: riotId ? `Riot (LoL): ${riotId}` : 'Riot não vinculada' },
    {
      nome: 'Valorant',
      ligada: Boolean(valorant?.riotId),
      titulo: valorant?.riotId ? `VALORANT: ${valorant.riotId}` : 'VALORANT não vinculado',
    },
    {
      nome: 'Twitch',
      ligada: Boolean(naTwitch),
      link: naTwitch,
      titulo: naTwitch ? 'Twitch vinculada' : 'Twitch não vinculada',
    },
    {
      nome: 'YouTube',
      ligada: Boolean(noYoutube),
      link: noYoutube,
      titulo: noYoutube ? 'YouTube vinculado' : 'YouTube não vinculado',
    },
  ]
}
