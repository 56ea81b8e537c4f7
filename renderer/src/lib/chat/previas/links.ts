// Which video an address names at each site, if any.
import { hospedeiros } from '#comum/enderecos.ts'

export const ID_DO_YOUTUBE = /^[\w-]{11}$/
const TAMANHO_DO_ID = 11

/** The domain itself or one below it. */
export const noDominio = ({ hostname }: URL, dominio: string): boolean =>
  hostname === dominio || hostname.endsWith(`.${dominio}`)

/** The YouTube id of a link, or a bare one. Neither the link's host nor the id's letters are checked here. */
export function idDoVideo(entrada: string): string | undefined {
  const texto = entrada.trim()
  if (ID_DO_YOUTUBE.test(texto)) return texto
  const url = URL.parse(texto)
  if (!url) return undefined
  if (url.hostname === hospedeiros.youtubeCurto) return url.pathname.slice(1, 1 + TAMANHO_DO_ID) || undefined
  return (
    url.searchParams.get('v')?.slice(0, TAMANHO_DO_ID) ||
    url.pathname.match(/\/(?:embed|shorts|live)\/([\w-]{11})/)?.[1]
  )
}

export function clipeDoAllstar({ protocol, pathname, searchParams }: URL): string | undefined {
  const id = searchParams.get('clip') || pathname.match(/^\/clip\/([\w-]+)/)?.[1]
  return protocol === 'https:' && id && /^[\w-]{6,64}$/.test(id) ? id : undefined
}

export const reelDoInstagram = (url: URL): string | undefined =>
  noDominio(url, hospedeiros.instagram) ? url.pathname.match(/^\/reels?\/([\w-]{5,40})/)?.[1] : undefined

/** A short link tells its video only to whoever follows it. */
export function videoDoTiktok(url: URL): { id: string } | { curto: string } | undefined {
  const { protocol, hostname, pathname, href } = url
  if (protocol !== 'https:' || !noDominio(url, hospedeiros.tiktok)) return undefined
  const id = pathname.match(/\/video\/(\d{6,25})/)?.[1]
  if (id) return { id }
  const noCurto = hospedeiros.tiktokCurtos.some((curto) => curto === hostname) && /^\/[\w-]{4,20}\/?$/.test(pathname)
  return noCurto || /^\/t\/[\w-]{4,20}\/?$/.test(pathname) ? { curto: href } : undefined
}

export const ehArquivoDeVideo = ({ protocol, pathname }: URL): boolean =>
  protocol === 'https:' && /\.(mp4|webm|mov|m4v)$/i.test(pathname)

/** One whose escapes are broken is shown as it came. */
export function nomeDoArquivo({ pathname }: URL): string {
  const nome = pathname.slice(pathname.lastIndexOf('/') + 1) || 'vídeo'
  try {
    return decodeURIComponent(nome)
  } catch {
    return nome
  }
}
