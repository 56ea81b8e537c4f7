// The constellation goes on below the cover: brackets on the panels' corners, and dotted links between them.
import { blocosDe, clamp01, desenharBrilho, opacidade, riscar } from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import type { Luz, P } from './fases.ts'
import { type Lugar, pertoDe } from './mapa.ts'

/** A corner, and the way that leads into its block. */
interface No extends Lugar {
  dx: number
  dy: number
}

const PONTILHADO = [2, 3]
const MAIOR_VAO = 60

/**
 * The four corners of a block stay together in the flattened list, which the drawing relies on
 * when it takes nodes four at a time.
 */
const cantosDe = ({ x, y, w, h }: Bloco): No[] => [
  { x, y, dx: 1, dy: 1 },
  { x: x + w, y, dx: -1, dy: 1 },
  { x, y: y + h, dx: 1, dy: -1 },
  { x: x + w, y: y + h, dx: -1, dy: -1 },
]

/** Begins a path that goes the part `k` of the way. */
export function caminhoAte(ctx: Ctx, de: Lugar, ate: Lugar, k = 1): void {
  ctx.beginPath()
  ctx.moveTo(de.x, de.y)
  ctx.lineTo(de.x + (ate.x - de.x) * k, de.y + (ate.y - de.y) * k)
}

function caminhoCantoneiras(ctx: Ctx, cantos: readonly No[], braco: number) {
  ctx.beginPath()
  for (const { x, y, dx, dy } of cantos) {
    ctx.moveTo(x + dx * braco, y)
    ctx.lineTo(x, y)
    ctx.lineTo(x, y + dy * braco)
  }
}

/** Links take the left and the right side in turn. */
const ladoDoElo = ({ x, w }: Bloco, i: number) => (i % 2 ? x + w - 3 : x + 3)

export function criarRede() {
  let versao = 0
  let blocos: { bloco: Bloco; cantos: No[] }[] = []
  let todos: No[] = []

  // Keeps the panels and buttons wider than 40 with their corners, and notes the version they were
  // measured at, so that the work is repeated only when the blocks change.
  function medir(f: QuadroFx) {
    versao = f.geo.versaoBlocos
    blocos = blocosDe(f, ['painel', 'botao'])
      .filter(({ w }) => w > 40)
      .map((bloco) => ({ bloco, cantos: cantosDe(bloco) }))
    todos = blocos.flatMap(({ cantos }) => cantos)
  }

  function desenharBlocos(ctx: Ctx, alcance: number, { linha, vida }: Luz) {
    for (const [i, { bloco, cantos }] of blocos.entries()) {
      // Each block takes one unit of the reach: at 2.5 the first two are complete and the third is
      // half grown. Later blocks have even less, so the first with nothing ends the loop.
      const k = clamp01(alcance - i)
      if (!k) return
      opacidade(ctx, 0.5 * k * vida)
      caminhoCantoneiras(ctx, cantos, 3 + 7 * k)
      riscar(ctx, linha, 0.8)

      const abaixo = blocos[i + 1]?.bloco
      const pe = bloco.y + bloco.h
      const elo = clamp01(alcance - i - 1)
      // A link is drawn only to a next block that starts from 2 above to 60 below this one's foot.
      // For a foot at 200 that is 198 to 260, which leaves out blocks side by side and distant
      // ones.
      if (!abaixo || !elo || abaixo.y < pe - 2 || abaixo.y > pe + MAIOR_VAO) continue
      opacidade(ctx, 0.3 * vida)
      ctx.setLineDash(PONTILHADO)
      caminhoAte(ctx, { x: ladoDoElo(bloco, i), y: pe }, { x: ladoDoElo(abaixo, i), y: abaixo.y }, elo)
      riscar(ctx, linha, 0.7)
      // Without this reset the next block's brackets, and whatever is stroked later, would be
      // dotted too.
      ctx.setLineDash([])
    }
  }

  return (ctx: Ctx, f: QuadroFx<P>, luz: Luz) => {
    const { t, p, geo } = f
    if (p.rede <= 0) return
    if (versao !== geo.versaoBlocos) medir(f)
    // The two extra units let the last block finish before rede reaches 1: with four blocks the
    // reach goes to 6, and the last is complete at 4.
    const alcance = p.rede * (blocos.length + 2)
    desenharBlocos(ctx, alcance, luz)

    // Rounded up, so a block that is still growing already shows its corner lights.
    const nos = todos.slice(0, 4 * Math.ceil(alcance))
    const mao = { x: p.mx, y: p.my }
    // The pointer takes hold of at most the two nearest corners, and only below the cover.
    const daMao = p.hover > 0.2 && p.my > geo.capa ? pertoDe(mao, nos, 90).slice(0, 2) : []
    for (const [j, no] of nos.entries()) {
      const cintila = (0.55 + 0.45 * Math.sin(t * (1.3 + 0.5 * (j % 4)) + j)) * luz.vida
      const aceso = Number(daMao.includes(no))
      desenharBrilho(ctx, luz.halo, no.x, no.y, 6 + 6 * aceso, (0.25 + 0.5 * aceso) * cintila)
      desenharBrilho(ctx, luz.nucleo, no.x, no.y, 1.8 + 1.4 * aceso, (0.6 + 0.4 * aceso) * cintila)
    }

    opacidade(ctx, 0.55 * p.hover * luz.vida)
    for (const no of daMao) {
      caminhoAte(ctx, mao, no)
      riscar(ctx, luz.linha, 0.9)
    }
    if (daMao.length) desenharBrilho(ctx, luz.nucleo, mao.x, mao.y, 3, 0.9 * p.hover * luz.vida)
  }
}
