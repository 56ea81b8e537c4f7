// Where things are on the card.
import type { Bloco, TipoDeBloco } from '../motor/blocos.ts'
import { SANGRIA } from '../motor/geometria.ts'
import type { Ctx, QuadroFx } from '../tipos.ts'
import { clamp01, type Intervalo, LADOS, type Ponto, pick, rnd, sortear, TAU } from './numeros.ts'
import { degradeLinear, elipse, retangulo } from './pincel.ts'

/** The card's corners. */
export const CANTO = 16

const SEM_O_NOME: readonly TipoDeBloco[] = ['painel', 'botao', 'chip']

export function caminhoCartao(ctx: Ctx, { geo }: QuadroFx, inset = 0): void {
  ctx.beginPath()
  ctx.roundRect(inset, inset, geo.w - 2 * inset, geo.h - 2 * inset, Math.max(2, CANTO - inset))
}

export function caminhoBloco(ctx: Ctx, { x, y, w, h, r }: Bloco, inset = 0): void {
  ctx.beginPath()
  ctx.roundRect(x + inset, y + inset, w - 2 * inset, h - 2 * inset, Math.max(0, r - inset))
}

export const blocosDe = (f: QuadroFx, tipos = SEM_O_NOME): Bloco[] =>
  f.geo.blocos.filter(({ tipo }) => tipos.includes(tipo))

/** Whether a block of an earlier measuring is still where it was: what rests on it would otherwise stay in mid-air. */
export const segueNoLugar = ({ geo }: QuadroFx, { el, x, y, w, h }: Bloco): boolean =>
  el.isConnected && geo.blocos.some((b) => b.el === el && b.x === x && b.y === y && b.w === w && b.h === h)

/** From 0 up to 1: the same for one block, person and `i`, at every frame and on every machine. */
export function sorteioDoBloco(f: QuadroFx, { x, y, w }: Bloco, i = 0): number {
  const lugar = (x * 73856093) ^ (y * 19349663) ^ ((w + 31 * i) * 83492791)
  let h = Math.imul(lugar, 2654435761) ^ Math.floor(f.p.semente * 1e6)
  h = Math.imul(h ^ (h >>> 15), 2246822507)
  h = Math.imul(h ^ (h >>> 13), 3266489909)
  return ((h ^ (h >>> 16)) >>> 0) / 2 ** 32
}

/** Anywhere on a block's outline, more often in a corner. */
export function pontoNoBloco({ x, y, w, h, r }: Bloco): Ponto {
  const recuo = 0.3 * r
  if (Math.random() < 0.55) return [pick([x + recuo, x + w - recuo]), pick([y + recuo, y + h - recuo])]
  const s = rnd(0, 2 * (w + h))
  if (s < w) return [x + s, y]
  if (s < 2 * w) return [x + s - w, y + h]
  if (s < 2 * w + h) return [x, y + s - 2 * w]
  return [x + w, y + s - 2 * w - h]
}

const MAIS_TRANCOS = 3

/** Jolts a few blocks to either side, by so many pixels. */
export function darTrancos(f: QuadroFx, alcance: Intervalo, duraMs: number): void {
  const blocos = blocosDe(f)
  for (let faltam = Math.min(MAIS_TRANCOS, blocos.length); faltam > 0; faltam--) {
    const bloco = pick(blocos)
    if (bloco) f.reacoes.deslocar(bloco, pick(LADOS) * sortear(alcance), duraMs)
  }
}

/** So many pixels round a box, clockwise from its top-left corner, and `folga` outside it. */
export function naVolta({ x, y, w, h }: Record<'x' | 'y' | 'w' | 'h', number>, distancia: number, folga = 0): Ponto {
  const d = distancia % (2 * (w + h) || 1)
  if (d < w) return [x + d, y - folga]
  if (d < w + h) return [x + w + folga, y + d - w]
  if (d < 2 * w + h) return [x + 2 * w + h - d, y + h + folga]
  return [x - folga, y + 2 * (w + h) - d]
}

const S_DO_TOPO = 0.875

/** The point at a part `s` of the card's outline, clockwise with the top's middle at 0.875, and its outward normal. */
export function pontoNaBorda(
  w: number,
  h: number,
  s: number,
  raio = CANTO,
): [x: number, y: number, nx: number, ny: number] {
  const r = Math.max(0, Math.min(raio, w / 2, h / 2))
  const largura = w - 2 * r
  const altura = h - 2 * r
  const arco = (TAU * r) / 4
  const volta = 2 * (largura + altura) + 4 * arco
  // From the left end of the top: a straight side, then its corner, four times.
  let resta = ((((s - S_DO_TOPO) % 1) + 1) * volta + largura / 2) % (volta || 1)
  const lados = [
    [largura, w - r, r],
    [altura, w - r, h - r],
    [largura, r, h - r],
    [altura, r, r],
  ] as const
  for (const [i, [reta, cx, cy]] of lados.entries()) {
    if (resta <= reta + arco) {
      const angulo = ((i - 1) * TAU) / 4 + Math.max(0, resta - reta) / (r || 1)
      const antes = Math.max(0, reta - resta)
      const nx = Math.cos(angulo)
      const ny = Math.sin(angulo)
      return [cx + nx * r + ny * antes, cy + ny * r - nx * antes, nx, ny]
    }
    resta -= reta + arco
  }
  return [r, 0, 0, -1]
}

/** Takes what has been drawn off the face again. */
export function descobrirRosto(ctx: Ctx, { geo: { av } }: QuadroFx): void {
  ctx.save()
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'destination-out'
  elipse(ctx, '#000', av.x, av.y, av.r + 3)
  ctx.restore()
}

const FOLGA_DA_PESSOA = 30

/** From 0 on the name up to 1 away from it: what flies over the card fades there. */
export function longeDoNome({ geo: { blocos } }: QuadroFx, x: number, y: number): number {
  const nome = blocos.find(({ tipo }) => tipo === 'nome')
  if (!nome) return 1
  const dx = Math.max(0, nome.x - x, x - nome.x - nome.w)
  const dy = Math.max(0, nome.y - y, y - nome.y - nome.h)
  return clamp01(Math.hypot(dx, dy) / FOLGA_DA_PESSOA) ** 2
}

/** The same for the face and the name. */
export function longeDaPessoa(f: QuadroFx, x: number, y: number): number {
  const { av } = f.geo
  const doRosto = Math.hypot(x - av.x, y - av.y) - av.r
  return Math.min(clamp01(doRosto / FOLGA_DA_PESSOA) ** 2, longeDoNome(f, x, y))
}

/** For "destination-out": takes all away at `de`, and nothing at `ate`. */
const apagar = (ctx: Ctx, de: Ponto, ate: Ponto) => degradeLinear(ctx, de, ate, [0, '#000'], [1, '#0000'])

const ACIMA_DO_PE = 48

/** Fades what lies on the whole card above actions that stand over the body: they would show as a hole in it. */
export function esmaecerNoPe(ctx: Ctx, { geo: { w, h, fimDoCorpo } }: QuadroFx): void {
  if (fimDoCorpo >= h) return
  const de = fimDoCorpo - ACIMA_DO_PE
  ctx.save()
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'destination-out'
  retangulo(ctx, apagar(ctx, [0, fimDoCorpo], [0, de]), 0, de, w, h)
  ctx.restore()
}

/** The frame's inner edge fades into the body. */
function esmaecerMoldura(ctx: Ctx, { geo: { w, h, capa } }: QuadroFx, moldura: number) {
  const faixa = 0.45 * moldura
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'destination-out'
  const [esquerda, direita, pe] = [moldura, w - moldura, h - moldura]
  retangulo(ctx, apagar(ctx, [esquerda, 0], [esquerda - faixa, 0]), esquerda - faixa, capa, faixa, pe - capa)
  retangulo(ctx, apagar(ctx, [direita, 0], [direita + faixa, 0]), direita, capa, faixa, pe - capa)
  retangulo(ctx, apagar(ctx, [0, pe], [0, pe + faixa]), esquerda, pe, direita - esquerda, faixa)
}

/** Paints only on the cover and on a frame `moldura` wide round the rest, and never on the face. */
export function naZona(
  ctx: Ctx,
  f: QuadroFx,
  moldura: number,
  pintar: (ctx: Ctx) => void,
  { soCapa = false } = {},
): void {
  const { w, h, capa } = f.geo
  ctx.save()
  caminhoCartao(ctx, f)
  ctx.clip()
  ctx.beginPath()
  ctx.rect(0, 0, w, capa)
  if (!soCapa) {
    ctx.rect(0, capa, moldura, h - capa)
    ctx.rect(w - moldura, capa, moldura, h - capa)
    ctx.rect(moldura, h - moldura, w - 2 * moldura, moldura)
  }
  ctx.clip()
  pintar(ctx)
  descobrirRosto(ctx, f)
  if (!soCapa) esmaecerMoldura(ctx, f, moldura)
  ctx.restore()
}

/** What can be seen of a card that scrolls, from the top of it to its foot. For a layer that may lie outside. */
export function trechoVisivel(ctx: Ctx, { geo }: QuadroFx, fora: boolean): Intervalo {
  if (!fora) return [0, geo.h]
  const { a, f } = ctx.getTransform()
  const topo = SANGRIA - f / a
  return [Math.max(0, topo), Math.min(geo.h, topo + ctx.canvas.height / a - 2 * SANGRIA)]
}

const ESMAECE = 32

/** For a layer that lies outside: what it has drawn fades toward the canvas's top and sides, and isn't cut off there. */
export function esmaecerNasBordas(ctx: Ctx): void {
  const { width, height } = ctx.canvas
  const faixa = ESMAECE * ctx.getTransform().a
  ctx.save()
  ctx.resetTransform()
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'destination-out'
  retangulo(ctx, apagar(ctx, [0, 0], [0, faixa]), 0, 0, width, faixa)
  retangulo(ctx, apagar(ctx, [0, 0], [faixa, 0]), 0, 0, faixa, height)
  retangulo(ctx, apagar(ctx, [width, 0], [width - faixa, 0]), width - faixa, 0, faixa, height)
  ctx.restore()
}
