// The window of a game's interface that announces the skill. It is laid out for the compact card, and scaled.
import {
  aditivo,
  BRANCO,
  caminhoPor,
  clamp01,
  escalaDe,
  escrever,
  faseDe,
  normal,
  opacidade,
  retangulo,
  rgb,
  riscar,
} from '../../../kit/index.ts'
import type { Cena, Ctx } from '../../../tipos.ts'
import { FASES, type Fase } from './fases.ts'
import { type Invocacao, surtoDe } from './params.ts'

interface Aviso {
  titulo: string
  nome: string
  rank: string
}

const HABILIDADE: Aviso = { titulo: 'HABILIDADE OBTIDA', nome: 'Invocação', rank: 'Rank S' }
const NIVEL: Aviso = { titulo: 'NÍVEL AUMENTOU', nome: 'Invocação', rank: 'Rank SS' }

const FONTE = '"Segoe UI", system-ui, sans-serif'
/**
 * These sizes, and the positions in the text, are in the compact card's units; the scene scales
 * the canvas before it uses them.
 */
const LARGURA = 128
const ALTURA = 44
const MARGEM = 7
const CANTONEIRA = 5
const ABERTA_S = 5.2
/** Longer than a moment, so that one opens it only once. */
const ENTRE_NIVEIS_S = 3

/** `fio` is one pixel. */
function desenharMoldura(ctx: Ctx, w: number, h: number, fio: number, { janela, luz }: Fase) {
  retangulo(ctx, rgb(janela, 0.72), 0, 0, w, h)
  // The fill is painted normally so that it darkens what is behind it; the lines are then added as
  // light.
  aditivo(ctx)
  ctx.beginPath()
  // Inset by half a line, so that the whole stroke falls inside the window.
  ctx.rect(fio / 2, fio / 2, w - fio, h - fio)
  riscar(ctx, rgb(luz, 0.9), fio)
  for (const x of [0, w]) {
    for (const y of [0, h]) {
      // `x` and `y` are either 0 or the far edge, so a value other than 0 means right or bottom,
      // and the bracket's arms must point back inward.
      caminhoPor(ctx, [
        [x + (x ? -CANTONEIRA : CANTONEIRA), y],
        [x, y],
        [x, y + (y ? -CANTONEIRA : CANTONEIRA)],
      ])
      riscar(ctx, rgb(luz, 0.9), 2 * fio)
    }
  }
  // The text that follows must cover what is under it and not add to it.
  normal(ctx)
}

/**
 * Rounds up, so that any part above 0 shows a letter: half of a nine-letter name is 5.
 */
const digitado = (texto: string, parte: number) => texto.slice(0, Math.ceil(texto.length * clamp01(parte)))

function desenharTexto(ctx: Ctx, { titulo, nome, rank }: Aviso, idade: number, { luz, miolo }: Fase) {
  // Runs from 0.15 to 0.75 seconds of age. The title is typed by 0.45, the name between 0.3 and
  // 0.6, and the rank appears at 0.75.
  const u = clamp01((idade - 0.15) / 0.6)
  ctx.textBaseline = 'top'
  ctx.font = `700 7px ${FONTE}`
  escrever(ctx, `✦ ${digitado(titulo, 2 * u)}`, MARGEM, 6, rgb(luz))
  ctx.font = `700 11px ${FONTE}`
  escrever(ctx, digitado(nome, 2 * u - 0.5), MARGEM, 19, rgb(BRANCO, 0.95))
  ctx.font = `800 9px ${FONTE}`
  ctx.textAlign = 'right'
  if (u >= 1) escrever(ctx, rank, LARGURA - MARGEM, 21, rgb(miolo))

  const barra = LARGURA - 2 * MARGEM
  retangulo(ctx, rgb(luz, 0.25), MARGEM, 37, barra, 2)
  // The bar fills between 0.5 and 1.4 seconds.
  retangulo(ctx, rgb(miolo, 0.95), MARGEM, 37, barra * clamp01((idade - 0.5) / 0.9), 2)
}

export const cenaJanela: Cena<Invocacao> = () => {
  let aberta: { aviso: Aviso; em: number } | undefined
  let ultimoNivel = Number.NEGATIVE_INFINITY
  let abertura = 0

  return (ctx, f) => {
    const { t, dt, p } = f
    // A one-shot signal: it is cleared as soon as it is read, or the window would start again on
    // every frame.
    if (p.abrirJanela) {
      p.abrirJanela = false
      aberta = { aviso: HABILIDADE, em: t }
    }
    // Comes after the intro's signal, so a level up in the same frame replaces that notice. A new
    // notice restarts the age but keeps `abertura`, so an open window changes its text without
    // closing.
    if (surtoDe(f) > 0.1 && t - ultimoNivel > ENTRE_NIVEIS_S) {
      ultimoNivel = t
      aberta = { aviso: NIVEL, em: t }
    }
    if (!aberta) return
    const idade = t - aberta.em
    // Reduced motion skips the easing and shows the window at full size. Otherwise it opens
    // quickly, and after 5.2 seconds shrinks a little more slowly.
    if (f.reduzido) abertura = 1
    else if (idade < ABERTA_S) abertura += (1 - abertura) * Math.min(1, 10 * dt)
    else abertura -= abertura * Math.min(1, 7 * dt)
    if (abertura < 0.01) return

    // It opens as a line first, which then grows to its height.
    const esc = escalaDe(f.geo.w)
    const fase = faseDe(FASES, f)
    // The first half of `abertura` gives the width and the second half the height. At 0.5 it is a
    // full-width line, and at 0.75 it has half its height.
    const larga = clamp01(2 * abertura)
    const alta = clamp01(2 * abertura - 1)
    const h = Math.max(1.5 / esc, ALTURA * alta)
    ctx.scale(esc, esc)
    ctx.translate(12, 10 + (ALTURA - h) / 2)
    opacidade(ctx, larga)
    desenharMoldura(ctx, LARGURA * larga, h, 1 / esc, fase)
    // The text waits until the window is tall enough, then fades in over the rest of the growth.
    if (alta <= 0.6) return
    opacidade(ctx, (alta - 0.6) / 0.4)
    desenharTexto(ctx, aberta.aviso, idade, fase)
  }
}
