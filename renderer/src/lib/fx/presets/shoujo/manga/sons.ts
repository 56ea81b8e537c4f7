// What the comic writes and draws for a sound: "doki" for a heartbeat, "kira" for a sparkle.
import {
  caminhoCoracao,
  chance,
  contornar,
  criarGatilho,
  desenharSprite,
  em,
  envelhecer,
  escalaDe,
  escrever,
  FONTE_JP,
  falaDe,
  letra,
  type Passageiro,
  rgb,
  riscar,
  rnd,
  type Sprite,
  sprite,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import type { Fase } from './fases.ts'
import type { Manga } from './params.ts'

interface Som {
  letreiro: Sprite
  x: number
  y: number
  tam: number
  vida: number
  dura: number
  giro: number
}

const ENTRE_DOKIS_S = 2.2
const ONDA_S = 0.9
const CORPO_DO_LETREIRO = 40
/** Half of a lettering's picture, in its font's size: three characters and their outline fit. */
const MEIO_LETREIRO = 2

/** White letters in two outlines, leaning forward. Painted once, since text at a size that changes is slow. */
const onomatopeia = (texto: string, { destaque, tinta }: Fase) =>
  sprite(`${texto}${destaque}`, 2 * MEIO_LETREIRO * CORPO_DO_LETREIRO, (ctx, tam) => {
    ctx.transform(1, 0, -0.18, 1, tam / 2, tam / 2)
    ctx.lineJoin = 'round'
    letra(ctx, 900, CORPO_DO_LETREIRO, FONTE_JP)
    contornar(ctx, texto, 0, 0, rgb(destaque), 0.34 * CORPO_DO_LETREIRO)
    contornar(ctx, texto, 0, 0, rgb(tinta), 0.17 * CORPO_DO_LETREIRO)
    escrever(ctx, texto, 0, 0, '#fff')
  })

export function criarSons() {
  const sons: Som[] = []
  const ondas: Passageiro[] = []
  const comecouAFalar = criarGatilho(0.35)
  let ultimoDoki = -10
  let proximoKira = 1

  function soar(f: QuadroFx<Manga>, fase: Fase, esc: number) {
    const { t } = f
    const { w, capa, av } = f.geo
    const fala = falaDe(f)
    if (comecouAFalar(fala) && t - ultimoDoki > ENTRE_DOKIS_S) {
      ultimoDoki = t
      const [x, y] = [av.x + av.r + 34 * esc, av.y - av.r - 14 * esc]
      sons.push({ letreiro: onomatopeia('ドキッ', fase), x, y, tam: 17 * esc, vida: 0, dura: 1.3, giro: -0.12 })
    }
    if (fala > 0.2 && chance(2.4 * f.dt)) ondas.push({ vida: 0, dura: ONDA_S })
    if (f.p.estrelas > 0.5 && t > proximoKira) {
      proximoKira = t + rnd(5, 9)
      const [x, y] = [w * rnd(0.74, 0.84), capa * rnd(0.22, 0.34)]
      sons.push({ letreiro: onomatopeia('キラ', fase), x, y, tam: 18 * esc, vida: 0, dura: 1.6, giro: rnd(-0.15, 0.1) })
    }
  }

  return (ctx: Ctx, f: QuadroFx<Manga>, fase: Fase) => {
    const { w, av } = f.geo
    const esc = escalaDe(w)
    soar(f, fase, esc)

    // A heart's outline swells from round the avatar.
    envelhecer(ondas, f.dt, (_, k) => {
      const resta = 1 - k
      const r = av.r * (1.05 + 0.6 * k)
      em(ctx, av.x, av.y + 0.08 * r, 0, () => {
        caminhoCoracao(ctx, r)
        riscar(ctx, rgb(fase.destaque, 0.8 * resta), 2 * resta + 0.5)
      })
    })

    envelhecer(sons, f.dt, ({ letreiro, x, y, tam, vida, giro }, k) => {
      const pulo = vida < 0.18 ? 0.4 + (0.75 * vida) / 0.18 : 1.15 - Math.min(0.15, 0.8 * (vida - 0.18))
      const tremor = vida < 0.4 ? 1.2 * esc * Math.sin(70 * vida) : 0
      desenharSprite(ctx, letreiro, x + tremor, y - 6 * esc * k, MEIO_LETREIRO * tam * pulo, giro, 3 * (1 - k))
    })
  }
}
