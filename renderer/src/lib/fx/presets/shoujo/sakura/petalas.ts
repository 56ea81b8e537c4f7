// Petals that ride the wind, follow the pointer's wake and rest on the panels.
import {
  blocosDe,
  type CoresDaPetala,
  chance,
  criarVelocimetro,
  desenharSprite,
  em,
  escalaDe,
  longeDaPessoa,
  rnd,
  type Sprite,
  segueNoLugar,
  spritePetala,
  TAU,
  viver,
} from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'

interface Petala {
  x: number
  y: number
  vx: number
  vy: number
  r: number
  rot: number
  vrot: number
  /** Its flip about the long axis. */
  vira: number
  vvira: number
  fase: number
  /** Px/s, before the card's scale. */
  queda: number
  /** It may still land. */
  pousa: boolean
  /** How closely it follows the wind. */
  leve: number
  /**
   * Null while it flies, otherwise the block it lies on; `ate` counts only while this is set.
   */
  chao: Bloco | null
  /** When it lifts off again. */
  ate: number
  vida: number
}

interface Ar {
  /** Px/s; negative is to the left. */
  vento: number
  /** From 1 down to 0 while a gust lasts. */
  rajada: number
}

const MAX_PETALAS = 90
const MAX_POUSADAS = 46
const MAIOR_IDADE_S = 16
const MENOR_POUSO = 44
const BEIRADA = 6

/**
 * Each call holds its own swarm and pointer velocity in the closure. `nascerPetala` fills the list
 * and `quadro` moves and draws it; `levantarTodas` only changes state, which the next `quadro`
 * shows.
 */
export function criarPetalas() {
  const lista: Petala[] = []
  const medirPonteiro = criarVelocimetro()
  /** The pointer's smoothed velocity. */
  const mao = { vx: 0, vy: 0, v: 0 }

  /** Blown in from outside, unless a blossom sheds it. */
  function nascerPetala(x: number, y: number, esc: number, { daFlor = false } = {}) {
    if (lista.length >= MAX_PETALAS) return
    lista.push({
      x,
      y,
      vx: (daFlor ? rnd(-30, 10) : rnd(-50, -10)) * esc,
      vy: (daFlor ? rnd(5, 25) : rnd(20, 45)) * esc,
      r: rnd(4.4, 7.4) * esc,
      rot: rnd(0, TAU),
      vrot: rnd(-2.6, 2.6),
      vira: rnd(0, TAU),
      vvira: rnd(1.6, 4.2),
      fase: rnd(0, TAU),
      queda: rnd(26, 46),
      pousa: chance(0.55),
      leve: rnd(0.55, 1.5),
      chao: null,
      ate: 0,
      vida: 0,
    })
  }

  // Keeps `pousa`, so these petals may land again, unlike those that `quadro` lifts.
  function levantarTodas(esc: number) {
    for (const petala of lista) if (petala.chao) Object.assign(petala, { chao: null, vy: -rnd(20, 60) * esc })
  }

  // Smooths by 0.7 to 0.3 per call: from rest, a steady 100 px/s reads 30, then 51, then 65.7.
  // Without a reading, the old velocity stays while the pointer is inside and shrinks by a fifth
  // per call outside.
  function seguirPonteiro(f: QuadroFx) {
    const agora = medirPonteiro(f)
    if (agora) {
      mao.vx = 0.7 * mao.vx + 0.3 * agora[0]
      mao.vy = 0.7 * mao.vy + 0.3 * agora[1]
    } else if (!f.mouse.dentro) {
      mao.vx *= 0.8
      mao.vy *= 0.8
    }
    mao.v = f.mouse.dentro ? Math.hypot(mao.vx, mao.vy) : 0
  }

  function voar(petala: Petala, { t, dt, mouse }: QuadroFx, vento: number, esc: number) {
    const onda = 0.65 + 0.35 * Math.sin(0.018 * petala.y + 1.7 * t)
    const alvo = vento * onda * petala.leve + 14 * esc * Math.sin(petala.fase)
    petala.vx += (alvo - petala.vx) * Math.min(1, 1.6 * petala.leve * dt)
    petala.vy += (petala.queda * esc - petala.vy) * Math.min(1, 1.2 * dt)
    if (mao.v > 20) {
      // Falls off with the square: at `esc` 1 a petal 36 px from the pointer feels (1 - 36/72)² =
      // 0.25 of the pull, and none from 72 px on.
      const esteira = Math.max(0, 1 - Math.hypot(petala.x - mouse.x, petala.y - mouse.y) / (72 * esc)) ** 2 * dt
      petala.vx += 5 * mao.vx * esteira
      petala.vy += 5 * mao.vy * esteira
      petala.vvira += 10 * esteira
    }
    petala.fase += 2.1 * dt
    petala.x += petala.vx * dt
    petala.y += (petala.vy + 12 * esc * Math.cos(1.3 * petala.fase)) * dt
    petala.rot += petala.vrot * dt
    petala.vira += petala.vvira * dt
  }

  function quadro(ctx: Ctx, f: QuadroFx, { vento, rajada }: Ar, cores: CoresDaPetala) {
    const { t, mouse } = f
    const { w, h } = f.geo
    const esc = escalaDe(w)
    const frente = spritePetala(cores)
    const verso = spritePetala(cores, true)
    const pousos = blocosDe(f, ['painel', 'botao']).filter((bloco) => bloco.w > MENOR_POUSO)
    let pousadas = 0
    seguirPonteiro(f)

    viver(lista, (petala) => {
      petala.vida += f.dt
      if (petala.chao) {
        pousadas++
        const varrida = mao.v > 60 && Math.hypot(petala.x - mouse.x, petala.y - mouse.y) < 34 * esc
        const semChao = !segueNoLugar(f, petala.chao)
        // `pousadas` counts in list order, so past 46 the later petals are lifted. A landing in
        // this frame is counted from the next one.
        if (!(varrida || semChao || t > petala.ate || rajada > 0.5 || pousadas > MAX_POUSADAS)) {
          return deitada(ctx, frente, petala)
        }
        const vx = (varrida ? 0.5 * mao.vx : 1.2 * vento) + rnd(-10, 10)
        // It flies on in this same step, and with `pousa` off it never lands a second time.
        Object.assign(petala, { chao: null, pousa: false, vx, vy: -rnd(25, 70) * esc })
      }

      const antes = petala.y
      voar(petala, f, vento, esc)
      const { x, y } = petala
      // Age also runs while a petal rests but is tested only in flight, so one lifted after 16 s
      // goes at once.
      if (y > h + 90 || x < -90 || x > w + 140 || petala.vida > MAIOR_IDADE_S) return false
      // Only a falling petal lands, so one just lifted from 1 px above a block isn't caught on its
      // way up.
      const chao = petala.pousa && petala.vy > 0 && pousos.find((bloco) => cruzouOTopo(bloco, x, antes, y))
      if (chao) return deitada(ctx, frente, Object.assign(petala, { chao, y: chao.y - 1, ate: t + rnd(3.5, 9) }))

      // The cosine's sign picks the side and its size the squeeze: at `vira` 2 it is about -0.42,
      // so the back shows at 0.42. The floor of 0.12 keeps an edge-on petal visible.
      const face = Math.cos(petala.vira)
      const alfa = 0.96 * Math.min(1, 3 * petala.vida) * longeDaPessoa(f, x, y)
      return desenharSprite(
        ctx,
        face >= 0 ? frente : verso,
        x,
        y,
        petala.r,
        petala.rot,
        alfa,
        Math.max(0.12, Math.abs(face)),
      )
    })
  }

  return { nascerPetala, levantarTodas, quadro }
}

/**
 * Compares the heights before and after the step, so a fast petal can't skip a top edge: with the
 * top at 100, a move from 98 to 103 lands.
 */
const cruzouOTopo = (bloco: Bloco, x: number, de: number, ate: number) =>
  de < bloco.y && bloco.y <= ate && x > bloco.x + BEIRADA && x < bloco.x + bloco.w - BEIRADA

function deitada(ctx: Ctx, spr: Sprite, { x, y, r, rot }: Petala) {
  em(ctx, x, y, 0, () => {
    ctx.scale(1, 0.42)
    desenharSprite(ctx, spr, 0, 0, r, rot, 0.95)
  })
}
