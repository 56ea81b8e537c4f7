/** Put in by the build. */
declare const __SERVICO__: string | undefined
declare const __SITE__: string | undefined

/**
 * The service that is offered when none was chosen yet. Set for a release with `MUREL_SERVICO`; in every other build it
 * is the local service.
 */
export const SERVICO_PADRAO = typeof __SERVICO__ === 'string' ? __SERVICO__ : 'http://127.0.0.1:47700'

/** The service's web site: its terms, and what invite links begin with. Set with `MUREL_SITE` where it is another address. */
export const SITE = (typeof __SITE__ === 'string' ? __SITE__ : SERVICO_PADRAO).replace(/\/$/, '')

/** Outside sites, once: the content policy and the link rules both read them here. */
export const sites = {
  youtube: 'https://www.youtube.com',
  youtubePrivado: 'https://www.youtube-nocookie.com',
  allstar: 'https://allstar.gg',
  instagram: 'https://www.instagram.com',
  tiktok: 'https://www.tiktok.com',
  myinstants: 'https://www.myinstants.com',
  steam: 'https://steamcommunity.com',
  twitch: 'https://www.twitch.tv',
} as const

/** The pages on which a user lets the service into an account of theirs. */
export const autorizacoes = {
  spotify: { origem: 'https://accounts.spotify.com', caminho: '/authorize' },
  twitch: { origem: 'https://id.twitch.tv', caminho: '/oauth2/authorize' },
  youtube: { origem: 'https://accounts.google.com', caminho: '/o/oauth2/v2/auth' },
  epic: { origem: 'https://www.epicgames.com', caminho: '/id/authorize' },
} as const

export const GAMERS_CLUB = 'https://gamersclub.com.br/'

/** Web services that the pages call themselves. */
export const apis = {
  giphy: 'https://api.giphy.com',
  spotify: 'https://api.spotify.com',
} as const

export const hospedeiros = {
  giphy: 'giphy.com',
  spotifyImagens: 'i.scdn.co',
  github: 'github.com',
  youtube: 'youtube.com',
  youtubeCurto: 'youtu.be',
  youtubePrivado: 'youtube-nocookie.com',
  allstar: 'allstar.gg',
  instagram: 'instagram.com',
  tiktok: 'tiktok.com',
  tiktokCurtos: ['vm.tiktok.com', 'vt.tiktok.com'],
} as const

/** Where anybody reports crimes on the web. */
export const SAFERNET = 'https://new.safernet.org.br/denuncie'

export const CAPAS_DO_YOUTUBE = 'https://i.ytimg.com'

/** Valorant's catalogue, its pictures, and the domain under which each shard has Riot's player data. */
export const API_DO_VALORANT = 'https://valorant-api.com'
export const MIDIA_DO_VALORANT = 'https://media.valorant-api.com'
export const DOMINIO_DA_RIOT = 'a.pvp.net'

/** Where the service takes Fortnite's shop from, and its items' pictures lie. */
export const API_DO_FORTNITE = 'https://fortnite-api.com'

export const LOJA_DA_STEAM = 'https://store.steampowered.com'
export const IMAGENS_DA_STEAM = 'https://cdn.cloudflare.steamstatic.com'

export const apisDoRoblox = {
  lugares: 'https://apis.roblox.com',
  jogos: 'https://games.roblox.com',
  miniaturas: 'https://thumbnails.roblox.com',
} as const
export const IMAGENS_DO_ROBLOX = 'https://tr.rbxcdn.com'

/** League's data and pictures: CommunityDragon, and Riot's own Data Dragon. */
export const dragoes = {
  comunidade: 'https://raw.communitydragon.org',
  riot: 'https://ddragon.leagueoflegends.com',
} as const

/** Where pictures may come from. */
export const imagens = [
  CAPAS_DO_YOUTUBE,
  `https://${hospedeiros.spotifyImagens}`,
  'https://mosaic.scdn.co',
  'https://image-cdn-ak.spotifycdn.com',
  dragoes.comunidade,
  dragoes.riot,
  MIDIA_DO_VALORANT,
  'https://*.steamstatic.com',
  'https://media.steampowered.com',
  'https://cdn.steamusercontent.com',
  'https://upload.wikimedia.org',
  `https://*.${hospedeiros.giphy}`,
  API_DO_FORTNITE,
  IMAGENS_DO_ROBLOX,
] as const
