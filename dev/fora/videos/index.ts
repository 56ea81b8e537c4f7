// The sites whose videos play in the chat. Every video is one of two short clips of drifting colours.
import { readFileSync } from 'node:fs'
import type { ServerResponse } from 'node:http'
import type { Site } from '../site.ts'

type Formato = 'largo' | 'alto'

const VIDEO_DO_TIKTOK = '7300000000000000001'

/** Where each short link leads; any other is unknown. */
const CURTOS = new Map([
  ['bom1', `https://www.tiktok.com/@alguem/video/${VIDEO_DO_TIKTOK}`],
  ['volta', 'https://vm.tiktok.com/volta/'],
  ['fora', `https://videos.example/@alguem/video/${VIDEO_DO_TIKTOK}`],
])

/**
 * Reads the file at each call, blocking, from the folder of this module.
 */
const clipe = (formato: Formato) => readFileSync(new URL(`./${formato}.webm`, import.meta.url))
const naoHa = (resposta: ServerResponse) => resposta.writeHead(404).end()

/** An embedded player. It holds its video, as a frame's own requests never come here. */
function player(resposta: ServerResponse, formato: Formato, id: string | null | undefined) {
  // The id goes into the page's title as it is, so only letters, digits, `_` and `-` may pass. The
  // callers lean on this check: some of their patterns take any character, and a failed match
  // arrives here as undefined and gets the 404.
  if (!id || !/^[\w-]+$/.test(id)) return naoHa(resposta)
  return resposta.writeHead(200, { 'content-type': 'text/html; charset=utf-8' }).end(`<!doctype html>
    <title>${id}</title>
    <body style="margin: 0; background: #000">
    <video autoplay muted loop controls style="display: block; width: 100vw; height: 100vh; object-fit: cover"
      src="data:video/webm;base64,${clipe(formato).toString('base64')}"></video>`)
}

/**
 * A landscape whose hue comes from the video's id, so the same id keeps its colours and different
 * ones mostly differ.
 */
const capaDoYoutube: Site = ({ pathname }, resposta) => {
  const id = pathname.match(/^\/vi\/([\w-]{11})\/hqdefault\.jpg$/)?.[1]
  if (!id) return naoHa(resposta)
  // Eleven times the letter `a` gives 97 * 11 * 11 = 11737, and a hue of 217.
  const matiz = [...id].reduce((soma, letra) => soma + letra.charCodeAt(0) * 11, 0) % 360
  return resposta.writeHead(200, { 'content-type': 'image/svg+xml' }).end(`
    <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 480 360">
      <path d="M0 0h480v360H0z" fill="hsl(${matiz} 55% 58%)"/>
      <circle cx="330" cy="130" r="46" fill="hsl(${matiz + 40} 95% 84%)"/>
      <path d="M0 230l110-90 90 80 70-45 110 70 100-60v175H0z" fill="hsl(${matiz} 45% 32%)"/>
      <path d="M0 280l140-55 130 60 120-40 90 35v80H0z" fill="hsl(${matiz} 45% 16%)"/>
    </svg>`)
}

const linkCurto: Site = ({ pathname }, resposta) => {
  // Takes `/bom1`, `/bom1/` and `/t/bom1` alike. `volta` leads back to its own address, so whoever
  // follows it needs a limit of hops, and `fora` leads to a host that isn't TikTok's. A path
  // without a match looks up an empty key, which the map doesn't have.
  const location = CURTOS.get(pathname.match(/^\/(?:t\/)?([\w-]+)\/?$/)?.[1] ?? '')
  return location ? resposta.writeHead(301, { location }).end() : naoHa(resposta)
}

/**
 * Short links on the main host begin with `/t/`; any other path has to be that of the player, with
 * an id of digits alone.
 */
const tiktok: Site = (url, resposta, pedido) =>
  url.pathname.startsWith('/t/')
    ? linkCurto(url, resposta, pedido)
    : player(resposta, 'alto', url.pathname.match(/^\/player\/v1\/(\d+)$/)?.[1])

/** Plain files: `/largo.webm` and `/alto.webm`. */
const arquivos: Site = ({ pathname }, resposta) => {
  // The path is compared with two fixed names and never becomes part of a file's path itself, so
  // nothing else in the folder can be asked for.
  const formato = (['largo', 'alto'] as const).find((nome) => pathname === `/${nome}.webm`)
  return formato ? resposta.writeHead(200, { 'content-type': 'video/webm' }).end(clipe(formato)) : naoHa(resposta)
}

/**
 * Handlers by host name. Each cuts the id out of its own site's form of address: YouTube's must
 * have 11 characters, Allstar's comes from the query and only at `/iframe`, and Instagram's stands
 * between `/reel/` and `/embed/`.
 */
export const SITES_DE_VIDEO: Record<string, Site> = {
  'i.ytimg.com': capaDoYoutube,
  'www.youtube-nocookie.com': ({ pathname }, resposta) =>
    player(resposta, 'largo', pathname.match(/^\/embed\/(.{11})$/)?.[1]),
  'allstar.gg': ({ pathname, searchParams }, resposta) =>
    player(resposta, 'largo', pathname === '/iframe' ? searchParams.get('clip') : null),
  'www.instagram.com': ({ pathname }, resposta) =>
    player(resposta, 'alto', pathname.match(/^\/reel\/(.+)\/embed\/$/)?.[1]),
  'www.tiktok.com': tiktok,
  'vm.tiktok.com': linkCurto,
  'vt.tiktok.com': linkCurto,
  'videos.example': arquivos,
}
