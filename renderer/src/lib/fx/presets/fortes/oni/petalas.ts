import {
  aditivo,
  brilho,
  chance,
  degradeLinear,
  desenharBrilho,
  desenharSprite,
  emissor,
  encher,
  escalaDe,
  longeDaPessoa,
  normal,
  rgba,
  riscar,
  rnd,
  sprite,
  TAU,
  viver,
} from '../../../kit/index.ts'
import type { Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import type { Fase, Oni } from './tema.ts'

const MAX_PETALAS = 48
/** Beyond the card, where a petal is given up. */
const FOLGA_PX = 70
/** The narrowest that a petal gets as it turns over. */
const DE_PERFIL = 0.15
/** A sprite's half side, in radii of its petal: room for the rim. */
const SOBRA = 1.2

/** Pointed at the bottom and notched at the top. */
function caminhoPetala(ctx: Ctx, r: number) {
  ctx.beginPath()
  ctx.moveTo(0, r)
  ctx.bezierCurveTo(-0.9 * r, 0.35 * r, -0.85 * r, -0.65 * r, -0.22 * r, -r)
  ctx.lineTo(0, -0.68 * r)
  ctx.lineTo(0.22 * r, -r)
  ctx.bezierCurveTo(0.85 * r, -0.65 * r, 0.9 * r, 0.35 * r, 0, r)
  ctx.closePath()
}

/** Dark, with a burning rim and an ember at its stem. */
const spriteDaPetala = ({ cor, petala }: Fase) =>
  sprite(`petalaOni${cor}`, 32, (ctx, lado) => {
    const r = lado / 2 / SOBRA
    ctx.translate(lado / 2, lado / 2)
    ctx.lineJoin = 'round'
    caminhoPetala(ctx, r)
    encher(ctx, petala)
    encher(ctx, degradeLinear(ctx, [0, 0], [0, r], [0, rgba(cor, 0)], [1, rgba(cor, 0.7)]))
    riscar(ctx, rgba(cor, 0.9), 0.18 * r)
  })

function novaPetala({ w, h }: Geo) {
  const esc = escalaDe(w)
  const deCima = chance(0.65)
  return {
    x: deCima ? rnd(-20, w + 30) : w + rnd(5, 35),
    y: deCima ? rnd(-35, -5) : rnd(0, 0.7 * h),
    vx: -rnd(32, 78) * esc,
    vy: rnd(42, 95) * esc,
    r: rnd(4.2, 7.8) * esc,
    rot: rnd(0, TAU),
    vrot: rnd(-3.5, 3.5),
    /** How far it has turned over about its long axis. */
    vira: rnd(0, TAU),
    vvira: rnd(2.2, 5.2),
    /** Of its sway. */
    fase: rnd(0, TAU),
    vida: 0,
    dura: rnd(3.2, 5.5),
  }
}

type Petala = ReturnType<typeof novaPetala>

function voar(petala: Petala, { dt, mouse }: QuadroFx, esc: number) {
  petala.fase += 2.4 * dt
  petala.x += (petala.vx + 22 * esc * Math.sin(petala.fase)) * dt
  petala.y += (petala.vy + 10 * esc * Math.cos(0.7 * petala.fase)) * dt
  petala.rot += petala.vrot * dt
  petala.vira += petala.vvira * dt
  if (!mouse.dentro) return

  // Away from the pointer and round it: a swirl.
  const dx = petala.x - mouse.x
  const dy = petala.y - mouse.y
  const d = Math.hypot(dx, dy)
  const alcance = 58 * esc
  if (d <= 0.1 || d >= alcance) return
  const empurrao = ((1 - d / alcance) * 220 * esc * dt) / d
  petala.x += (dx - 0.6 * dy) * empurrao
  petala.y += (dy + 0.6 * dx) * empurrao
}

/** Petals blow in from the top and the right. */
export function criarPetalas() {
  const petalas: Petala[] = []
  const emitir = emissor()

  return (ctx: Ctx, f: QuadroFx<Oni>, fase: Fase) => {
    const { p, dt, geo } = f
    const esc = escalaDe(geo.w)
    const taxa = p.petalas * (14 + 12 * p.fala) * f.q.particulas * p.intensidade * (1 - 0.5 * p.mudo)
    emitir(taxa * dt, () => petalas.push(novaPetala(geo)), MAX_PETALAS - petalas.length)

    const figura = spriteDaPetala(fase)
    const halo = brilho(fase.cor, 0.25)
    viver(petalas, (petala) => {
      petala.vida += dt
      if (petala.vida >= petala.dura || petala.y > geo.h + FOLGA_PX || petala.x < -FOLGA_PX) return false
      voar(petala, f, esc)
      const { x, y, r, rot, vira, vida, dura } = petala
      const alfa = Math.min(1, 3 * vida, 2 * (dura - vida)) * p.intensidade * longeDaPessoa(f, x, y)
      normal(ctx)
      // It is the same from both sides, so turning over only narrows it.
      desenharSprite(ctx, figura, x, y, SOBRA * r, rot, 0.92 * alfa, Math.max(DE_PERFIL, Math.abs(Math.cos(vira))))
      aditivo(ctx)
      return desenharBrilho(ctx, halo, x, y, 1.8 * r, alfa * (0.28 + 0.25 * p.fala))
    })
  }
}
