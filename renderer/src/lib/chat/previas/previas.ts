import { CAPAS_DO_YOUTUBE, hospedeiros, sites } from '#comum/enderecos.ts'
import { murelApp } from '../../../ponte.ts'
import {
  clipeDoAllstar,
  ehArquivoDeVideo,
  ID_DO_YOUTUBE,
  idDoVideo,
  noDominio,
  reelDoInstagram,
  videoDoTiktok,
} from './links.ts'

export const MAX_PREVIAS = 2

const LINKS = /https?:\/\/[^\s<]+/g
/** Tried only where a run begins, or a long link of dots would be read again from each of them. */
const PONTUACAO_FINAL = /(?<![)\].,;:!?'"])[)\].,;:!?'"]+$/
const DOMINIOS_DO_YOUTUBE = [hospedeiros.youtube, hospedeiros.youtubeCurto, hospedeiros.youtubePrivado]

/** A video that plays in its own site's player. */
export interface PreviaDeSite {
  tipo: 'youtube' | 'allstar' | 'reels' | 'tiktok'
  id?: string
  /** A TikTok link that has yet to be followed to its `id`. */
  curto?: string
  link: string
  vertical: boolean
}

export type Previa = PreviaDeSite | { tipo: 'video'; id?: never; link: string }

function reconhecer(link: string): Previa | undefined {
  const url = URL.parse(link)
  if (!url) return undefined

  const video = DOMINIOS_DO_YOUTUBE.some((dominio) => noDominio(url, dominio)) && idDoVideo(link)
  if (video && ID_DO_YOUTUBE.test(video)) {
    return { tipo: 'youtube', id: video, link, vertical: url.pathname.includes('/shorts/') }
  }
  const clipe = noDominio(url, hospedeiros.allstar) && clipeDoAllstar(url)
  if (clipe) return { tipo: 'allstar', id: clipe, link, vertical: false }
  const reel = reelDoInstagram(url)
  if (reel) return { tipo: 'reels', id: reel, link, vertical: true }
  const tiktok = videoDoTiktok(url)
  if (tiktok) return { tipo: 'tiktok', ...tiktok, link, vertical: true }
  return ehArquivoDeVideo(url) ? { tipo: 'video', link } : undefined
}

/** The same for one video, however it was linked. */
export const chaveDaPrevia = ({ id, link }: Previa): string => id ?? link

/** The first videos that a text links, each once. */
export function previasDoTexto(texto: string): Previa[] {
  const previas = new Map<string, Previa>()
  for (const [achado] of texto.matchAll(LINKS)) {
    const previa = reconhecer(achado.replace(PONTUACAO_FINAL, ''))
    if (previa && !previas.has(chaveDaPrevia(previa))) previas.set(chaveDaPrevia(previa), previa)
    if (previas.size === MAX_PREVIAS) break
  }
  return [...previas.values()]
}

interface Fonte {
  rotulo: string
  /** The name of its frame. */
  titulo: string
  player: (id: string) => string
  capa?: (id: string) => string
}

const DO_YOUTUBE = {
  player: (id: string) => `${sites.youtubePrivado}/embed/${id}?autoplay=1&rel=0`,
  capa: (id: string) => `${CAPAS_DO_YOUTUBE}/vi/${id}/hqdefault.jpg`,
}

const FONTES: Record<PreviaDeSite['tipo'] | 'shorts', Fonte> = {
  youtube: { rotulo: 'YouTube', titulo: 'Vídeo do YouTube', ...DO_YOUTUBE },
  shorts: { rotulo: 'YouTube Shorts', titulo: 'YouTube Shorts', ...DO_YOUTUBE },
  allstar: {
    rotulo: 'Allstar · clipe',
    titulo: 'Clipe do Allstar',
    player: (id) => `${sites.allstar}/iframe?clip=${id}`,
  },
  reels: {
    rotulo: 'Instagram · Reels',
    titulo: 'Reels do Instagram',
    player: (id) => `${sites.instagram}/reel/${id}/embed/`,
  },
  tiktok: {
    rotulo: 'TikTok',
    titulo: 'Vídeo do TikTok',
    player: (id) => `${sites.tiktok}/player/v1/${id}?autoplay=1&rel=0`,
  },
}

export const fonteDe = ({ tipo, vertical }: PreviaDeSite): Fonte =>
  FONTES[tipo === 'youtube' && vertical ? 'shorts' : tipo]

/** The address of a video's player; it fails for a short link that leads to none. */
export async function carregarSrc(previa: PreviaDeSite): Promise<string> {
  const { player } = fonteDe(previa)
  if (previa.id) return player(previa.id)
  const id = await murelApp.resolverTiktok(previa.curto)
  if (!id || !/^\d{6,25}$/.test(id)) throw new Error('O link não leva a um vídeo.')
  return player(id)
}
