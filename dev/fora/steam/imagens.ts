/*
 * Draws a game's header and icon as SVG from its row in the catalogue. The path gives the app id
 * and the kind of picture; the row's hue and scenery give the scene, and the id seeds its
 * irregularities, so a game looks the same at each request. The icon is the header's scene without
 * the title, seen through a smaller window.
 */
import { responderDesenho } from '../respostas.ts'
import type { Site } from '../site.ts'
import { type Cenario, JOGOS_DA_STEAM, type JogoDaSteam } from './catalogo.ts'

const [LARGURA, ALTURA] = [460, 215]

/** From the left edge to the right one, what stands on a line of height `chao`. */
const SILHUETAS: Record<Cenario, (chao: number, sortear: () => number) => string> = {
  serra: (chao, sortear) => aCada(46, (x) => `L${x} ${chao - sortear() * 62}`),
  cidade: (chao, sortear) => aCada(22, (x) => `V${chao - sortear() * 64}H${x + 22}`),
  mata: (chao, sortear) => aCada(20, (x) => `L${x} ${chao}L${x + 10} ${chao - 22 - sortear() * 34}`),
  espaco: (chao, sortear) => aCada(92, (x) => `Q${x - 46} ${chao - sortear() * 30} ${x} ${chao + 6}`),
}

/**
 * Goes one step past the last whole one, so the right edge is reached: steps of 46 give x from 0
 * to 460, steps of 22 end at 462.
 */
const aCada = (passo: number, traco: (x: number) => string) =>
  Array.from({ length: Math.ceil(LARGURA / passo) + 1 }, (_, i) => traco(i * passo)).join('')

function cena({ appid, matiz, cenario }: JogoDaSteam): string {
  let vez = appid
  // Gives numbers from 0 up to 1 in a fixed sequence. The stars take theirs before the hills do,
  // so an extra call in between would reshape what follows.
  const sortear = () => Math.abs(Math.sin(vez++) * 9973) % 1
  const estrelas = aCada(12, (x) => `<circle cx="${x}" cy="${sortear() * 120}" r="${sortear()}" fill="#fff"/>`)
  const anel = `<ellipse rx="74" ry="12" transform="rotate(-18)" fill="none" stroke="#fff" stroke-width="3" opacity=".6"/>`
  // From far to near, each over the one before, with a lightness of 32, 21 and 10%.
  const planos = [145, 175, 205].map(
    (chao, i) =>
      `<path d="M0 ${ALTURA}V${chao}${SILHUETAS[cenario](chao, sortear)}V${ALTURA}z" fill="hsl(${matiz} 42% ${32 - i * 11}%)"/>`,
  )
  return `<linearGradient id="c" x2="0" y2=".75"><stop stop-color="hsl(${matiz - 20} 55% 16%)"/><stop offset="1" stop-color="hsl(${matiz + 20} 80% 62%)"/></linearGradient>
    <path d="M0 0h${LARGURA}v${ALTURA}H0z" fill="url(#c)"/>${estrelas}
    <g transform="translate(230 84)" fill="hsl(${matiz + 40} 100% 88%)"><circle r="58" opacity=".14"/><circle r="38"/>${cenario === 'espaco' ? anel : ''}</g>${planos.join('')}`
}

const titulo = ({ nome }: JogoDaSteam) =>
  `<text x="230" y="192" text-anchor="middle" font-family="sans-serif" font-size="29" font-weight="800" letter-spacing="2" fill="#fff">${nome.toUpperCase()}</text>`

/** A game's header picture, and its icon, which is the middle of it. */
export const imagensDaSteam: Site = ({ pathname }, resposta) => {
  const [, appid, arquivo] = pathname.match(/^\/steam\/apps\/(\d+)\/(header|icon)\.jpg$/) ?? []
  // A path that doesn't match leaves `appid` undefined and its number NaN, which equals no id, so
  // the icon's branch answers with a 404.
  const jogo = JOGOS_DA_STEAM.find((um) => um.appid === Number(appid))
  if (arquivo === 'header') responderDesenho(resposta, `${LARGURA} ${ALTURA}`, jogo && cena(jogo) + titulo(jogo))
  else responderDesenho(resposta, '180 180', jogo && `<g transform="translate(-140 -10)">${cena(jogo)}</g>`)
}
