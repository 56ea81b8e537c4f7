/*
 * Ties the branch, its blossoms and the loose petals to one wind. Each frame first looks for a new
 * gust and lets the old one die down, then works out the wind from breeze, speech and gust. The
 * same gust value also shakes the blossoms and makes them shed faster. The branch is drawn first,
 * then the blossoms, the streaks and at last the petals, which lie over everything.
 */
import {
  aditivo,
  caminhoCurva,
  chance,
  clamp01,
  criarGatilho,
  criarVigia,
  desenharSprite,
  emissor,
  envelhecer,
  escalaDe,
  falaDe,
  faseDe,
  inicioDe,
  normal,
  type Rgb,
  reduzirSemSerrilhar,
  rgb,
  riscar,
  rnd,
  type Sprite,
  spriteBotao,
  spriteFlor,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Params } from '../../../tipos.ts'
import { FASES } from './fases.ts'
import { desenharGalhos, type Flor, gerarGalhos } from './galhos.ts'
import type { Sakura } from './params.ts'
import { criarPetalas } from './petalas.ts'

const RAJADA_S = 1.6
const PETALAS_NA_RAJADA = 46
const RISCOS_NA_RAJADA = 9

/**
 * Starts at or beyond the right edge, because the streaks travel to the left.
 */
function novoRisco(w: number, h: number, esc: number) {
  return {
    x: w + rnd(0, 140),
    y: rnd(-30, 0.5 * h),
    len: rnd(70, 160) * esc,
    v: rnd(520, 820) * esc,
    curva: rnd(-14, 14) * esc,
    vida: 0,
    dura: rnd(0.6, 1),
  }
}

/** The pale streaks that a gust draws across the card. */
function desenharRiscos(ctx: Ctx, riscos: ReturnType<typeof novoRisco>[], dt: number, esc: number, cor: Rgb) {
  aditivo(ctx)
  ctx.lineCap = 'round'
  envelhecer(riscos, dt, (risco, k) => {
    risco.x -= risco.v * dt
    const { x, y, len, curva } = risco
    // Zero at both ends of the life and 1 in the middle, so a streak neither pops in nor cuts off.
    const a = Math.sin(Math.PI * k)
    caminhoCurva(ctx, [x, y], [x + len / 2, y + curva], [x + len, y])
    riscar(ctx, rgb(cor, 0.06 * a), 5 * esc)
    riscar(ctx, rgb(cor, 0.22 * a), 1.2 * esc)
  })
  normal(ctx)
}

/** A bud that swells and opens; answers whether it is in full bloom. */
function desenharFlor(
  ctx: Ctx,
  flor: Flor,
  p: Params<Sakura>,
  balanco: number,
  arte: Record<'flor' | 'botao', Sprite>,
) {
  const { x, y, r, rot, quando } = flor
  // The factor 1.3 leaves time for late buds, whose quando can pass 1: with quando 1 a bud shows
  // from galho 0.77 and is full at about 0.89.
  const brotou = clamp01((1.3 * clamp01(p.galho) - quando) / 0.16)
  if (brotou <= 0) return false
  if (flor.botao || p.flores < 0.01) {
    desenharSprite(ctx, arte.botao, x, y, 0.75 * r * brotou, rot + balanco, brotou)
    return false
  }
  // Opens in the order the buds came: with quando 0.5 it goes from closed at p.flores 0.3 to open
  // at 0.65.
  const aberta = clamp01((p.flores - 0.6 * quando) / 0.35)
  // Swells slightly past full size, to about 1.05 at three quarters open, and settles at 1.
  const tamanho = 0.4 + 0.6 * aberta + 0.28 * Math.sin(Math.PI * aberta)
  // The bud fades out by as much as the flower fades in, so the two cross over in one place.
  desenharSprite(ctx, arte.botao, x, y, 0.75 * r * brotou, rot, brotou * (1 - aberta))
  desenharSprite(ctx, arte.flor, x, y, r * tamanho, rot + balanco + 0.8 * (1 - aberta), aberta)
  return aberta >= 1
}

/** The branch in blossom, and the wind that strips it. */
export const cenaFubuki: Cena<Sakura> = ({ q }) => {
  const petalas = criarPetalas()
  const riscos: ReturnType<typeof novoRisco>[] = []
  const soltar = emissor()
  const primeiraRajada = criarGatilho(0)
  const novaRajada = inicioDe('fubuki')
  const mudou = criarVigia()
  // Empty until the intro's galho leaves 0, when the first shape is made.
  let arvore: ReturnType<typeof gerarGalhos> = { galhos: [], flores: [] }
  let rajada = 0

  return (ctx, f) => {
    const { t, dt, p } = f
    const { w, h, capa, av } = f.geo
    const esc = escalaDe(w)
    const fala = falaDe(f)
    const fase = faseDe(FASES, f)
    const fartura = q.particulas * p.intensidade

    reduzirSemSerrilhar(ctx)

    if (primeiraRajada(p.rajada1) || novaRajada(f)) {
      rajada = 1
      // A gust brings a burst of petals from beyond the right edge, fewer when the particle
      // quality or the intensity is low.
      for (let n = Math.round(PETALAS_NA_RAJADA * fartura); n > 0; n--) {
        petalas.nascerPetala(w + rnd(10, 300) * esc, rnd(-40, 0.8 * h), esc)
      }
      petalas.levantarTodas(esc)
      riscos.push(...varios(RISCOS_NA_RAJADA, () => novoRisco(w, h, esc)))
    }
    // Falls evenly from 1 to 0 over RAJADA_S: 0.8 s after a gust it is 0.5. A new gust sets it
    // back to 1 rather than adding up.
    rajada = Math.max(0, rajada - dt / RAJADA_S)
    // A breath of breeze, about every 14 s.
    const sopro = Math.max(0, Math.sin(0.45 * t + 1.2)) ** 4
    // Negative is to the left. In calm air it is -24, and a fresh gust takes it to -324, both
    // times esc.
    const vento = (-24 - 34 * sopro - 60 * fala - 300 * rajada) * esc

    if (p.galho > 0) {
      // The shape is random, so making it anew each frame would make the tree jump. The avatar's
      // numbers are rounded to ignore tiny shifts.
      if (mudou(w, capa, Math.round(av.x), Math.round(av.r))) arvore = gerarGalhos(w, capa, av)
      const { galhos, flores } = arvore
      const arte = { flor: spriteFlor(fase.petala), botao: spriteBotao(fase.petala) }
      const agito = 0.05 + 0.06 * sopro + 0.2 * rajada + 0.08 * fala
      // The chance for one open blossom in this frame; dt keeps the yearly pace the same at any
      // frame rate. It is 0 until the intro lets petals fly.
      const desfolha = p.petalas > 0 ? dt * (0.02 + 0.5 * rajada + 0.08 * fala + 0.02 * sopro) : 0
      desenharGalhos(ctx, galhos, clamp01(p.galho), fase, fala)
      for (const flor of flores) {
        const aberta = desenharFlor(ctx, flor, p, agito * Math.sin(1.3 * t + flor.balanco), arte)
        if (aberta && chance(desfolha)) petalas.nascerPetala(flor.x, flor.y, esc, { daFlor: true })
      }
    }

    soltar(p.petalas * (5.5 + 6 * sopro + 10 * fala) * fartura * dt, () => {
      // Six in ten fall from above the card, and the rest blow in from the right, where the wind
      // comes from.
      if (chance(0.6)) petalas.nascerPetala(rnd(-30, w + 70), rnd(-50, -12), esc)
      else petalas.nascerPetala(w + rnd(10, 60) * esc, rnd(-20, 0.6 * h), esc)
    })
    desenharRiscos(ctx, riscos, dt, esc, fase.vento)
    petalas.quadro(ctx, f, { vento, rajada }, fase.petala)
  }
}
