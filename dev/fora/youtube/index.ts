import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Site } from '../site.ts'

const ler = (arquivo: string) => readFileSync(join(import.meta.dirname, arquivo))
const API = ler('api.js')
const PLAYER = ler('player.html')

/** Video ids that don't simply play for ten minutes; `player.html` knows them. */
export const VIDEOS = {
  comErro: (codigo: number) => `erro${String(codigo).padStart(7, '0')}`,
  nuncaPronto: 'nuncapronto',
  /** Buffers for most of a second. */
  lento: 'lento000000',
  /** Lasts three seconds. */
  curto: 'curto000000',
}

/** The player's script, and the frame that it steers. */
export const youtube: Site = ({ pathname }, resposta) => {
  if (pathname === '/iframe_api') resposta.writeHead(200, { 'content-type': 'text/javascript' }).end(API)
  else if (pathname.startsWith('/embed/')) resposta.writeHead(200, { 'content-type': 'text/html' }).end(PLAYER)
  else resposta.writeHead(404).end()
}

/** Evaluated in a player's frame, it answers where its video stands and since when (ms since the epoch). */
export const LER_VIDEO = `typeof tempo === 'undefined' // still loading
  ? undefined
  : { posicao: tempo(), tocando: video.estado === TOCANDO, desde: video.desde }`
export interface Video {
  posicao: number
  tocando: boolean
  desde: number
}
