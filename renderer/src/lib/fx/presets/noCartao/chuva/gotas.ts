// The water on the glass: beads that sit, and drops that run down in fits and starts and swallow them.
import {
  BRANCO,
  caminhoElipse,
  chance,
  comParadas,
  elipse,
  emissor,
  envelhecer,
  opacidade,
  type Ponto,
  type Rgb,
  reduzirSemSerrilhar,
  rgba,
  riscar,
  rnd,
  type Sprite,
  saida,
  sprite,
  TAU,
  viver,
} from '../../../kit/index.ts'
import type { Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import { escalaMiuda } from '../escala.ts'
import type { Fase, Tempo } from './tema.ts'

interface Gota {
  x: number
  y: number
  r: number
}

/** `formada` rises to 1 as it forms. */
type Conta = Gota & { formada: number }

interface Rastro {
  x0: number
  y0: number
  x1: number
  y1: number
  largura: number
  vida: number
  dura: number
}

export interface Corredora extends Conta {
  /** It swallows others until it is this large. */
  maior: number
  v: number
  /** Until it moves again. */
  pausa: number
  /** The phase of its wiggle. */
  lado: number
  rastro?: Rastro
}

const MAX_CORREDORAS = 8
/** The card's width for each large drop. */
const POR_GRANDE_PX = 62
const FORMA_S = 1.6
const RASTRO_S = 2.4
/** A trail grows in pieces of this long, which dry one after the other. */
const TRECHO_S = 0.15
const RESPINGO_S = 0.25
const BEIRADA: Rgb = [14, 16, 26]
/** A drop's picture reaches this many of its radii from its centre. */
const SOBRA = 1.45

/** `nitidez` is its size against that of a usual drop. */
const spriteGota = (reflexo: Rgb, nitidez = 1) =>
  sprite(`gota${reflexo}${nitidez}`, 64 * nitidez, (ctx) => {
    const R = 22
    ctx.scale(nitidez, nitidez)
    ctx.translate(32, 32)
    elipse(ctx, 'rgba(0,0,0,0.2)', 3, 4.5, R, 0.96 * R)
    const agua = comParadas(ctx.createRadialGradient(-0.25 * R, -0.3 * R, 0.1 * R, 0, 0, R), [
      [0, rgba(BRANCO, 0.1)],
      [0.6, rgba(reflexo, 0.06)],
      [0.82, rgba(reflexo, 0.2)],
      [0.95, rgba(BEIRADA, 0.32)],
      [1, rgba(BEIRADA, 0)],
    ])
    elipse(ctx, agua, 0, 0, R)
    // The light comes in at the top, and gathers on the lower rim.
    ctx.beginPath()
    ctx.arc(0, 0.5, R - 2.5, 0.15 * Math.PI, 0.85 * Math.PI)
    riscar(ctx, rgba(reflexo, 0.9), 3.2)
    elipse(ctx, rgba(BRANCO, 0.95), -0.34 * R, -0.38 * R, 0.3 * R, 0.2 * R, -0.6)
    elipse(ctx, rgba(BRANCO, 0.5), 0.3 * R, 0.45 * R, 0.07 * R)
  })

function desenharGota(ctx: Ctx, agua: Sprite, { x, y }: Gota, r: number, comprida = 1) {
  const [rx, ry] = [SOBRA * r, SOBRA * r * comprida]
  ctx.drawImage(agua, x - rx, y - ry, 2 * rx, 2 * ry)
}

/** A drop's radii as it is seen: it grows as it forms, and is drawn out as it runs. */
export function raiosDe({ r, formada, v }: Corredora, { geo }: QuadroFx): Ponto {
  const rx = r * saida(formada)
  return [rx, rx * (1 + Math.min(0.5, v / (140 * escalaMiuda(geo.w))))]
}

const sobreBloco = ({ blocos }: Geo, x: number, y: number) =>
  blocos.some((bloco) => x >= bloco.x && x <= bloco.x + bloco.w && y >= bloco.y && y <= bloco.y + bloco.h)

function novaCorredora({ w, h }: Geo): Corredora {
  const esc = escalaMiuda(w)
  const lugar = { x: rnd(10, w - 10), y: rnd(-4, 0.45 * h), r: rnd(3.6, 5.2) * esc, maior: 7 * esc }
  return { ...lugar, formada: 1, v: 0, pausa: rnd(0.2, 0.9), lado: rnd(0, TAU) }
}

/** One that gathers on the cover, beside the face, until it is too heavy. Null where there is no room for it. */
function novaGrande({ w, capa, av }: Geo, outras: readonly Gota[]): Corredora | null {
  const r = rnd(8, 15) * escalaMiuda(w)
  const [x, y] = [rnd(av.x + av.r + 2 * r, w - 1.5 * r), rnd(1.5 * r, capa - 1.3 * r)]
  if (outras.some((outra) => Math.hypot(outra.x - x, outra.y - y) < 1.4 * (outra.r + r))) return null
  return { x, y, r, maior: 1.2 * r, formada: 0, v: 0, pausa: rnd(4, 14), lado: rnd(0, TAU) }
}

/** The large drops are kept in the list that is handed in: another layer bends the light in them. */
export function criarGotas(grandes: Corredora[]) {
  const contas: Conta[] = []
  const corredoras: Corredora[] = []
  const rastros: Rastro[] = []
  const respingos: { x: number; y: number; vida: number; dura: number }[] = []
  const emitir = emissor()
  let proximaCorredora = 0

  /** Few of them stay over the panels, which must be read. */
  function novaConta(geo: Geo, x: number, y: number, r: number) {
    if (!(sobreBloco(geo, x, y) && chance(0.7))) contas.push({ x, y, r, formada: 0 })
  }

  function chover({ q, dt, geo }: QuadroFx, forca: number, esc: number) {
    emitir(forca * 26 * q.particulas * dt, () => {
      const [x, y] = [rnd(4, geo.w - 4), rnd(4, geo.h - 4)]
      novaConta(geo, x, y, (1.2 + 3 * Math.random() ** 2.4) * esc)
      if (chance(0.25)) respingos.push({ x, y, vida: 0, dura: RESPINGO_S })
    })
    contas.splice(0, contas.length - Math.round(170 * esc * esc * q.particulas) - 20)
    const nova = grandes.length < geo.w / POR_GRANDE_PX && chance(3 * forca * dt) && novaGrande(geo, grandes)
    if (nova) grandes.push(nova)
    proximaCorredora += forca * 0.8 * dt
    if (proximaCorredora <= 1 || corredoras.length >= MAX_CORREDORAS) return
    proximaCorredora = 0
    corredoras.push(novaCorredora(geo))
  }

  function descer(gota: Corredora, { dt, geo }: QuadroFx, esc: number) {
    const { x, y, r } = gota
    gota.y += gota.v * dt
    gota.x += 0.25 * esc * Math.sin(gota.lado)
    if (!gota.rastro || gota.rastro.vida > TRECHO_S) {
      gota.rastro = { x0: x, y0: y, x1: x, y1: y, largura: 0.9 * Math.min(r, 7 * esc), vida: 0, dura: RASTRO_S }
      rastros.push(gota.rastro)
    }
    gota.rastro.x1 = gota.x
    gota.rastro.y1 = gota.y
    if (chance(6 * dt)) novaConta(geo, gota.x + rnd(-1, 1), gota.y - 2 * r, rnd(0.5, 1.1) * esc)
  }

  function correr(gota: Corredora, f: QuadroFx, esc: number) {
    const { dt } = f
    gota.pausa -= dt
    gota.lado += 3 * dt
    if (gota.pausa <= 0) {
      gota.v = Math.min(gota.v + 380 * esc * dt, (60 + 22 * gota.r) * esc)
      if (chance(0.9 * dt)) Object.assign(gota, { v: 0, pausa: rnd(0.08, 0.5) })
    }
    if (gota.v > 0) descer(gota, f, esc)
    viver(contas, ({ x, y, r }) => {
      if (Math.abs(x - gota.x) >= gota.r + r || Math.abs(y - gota.y) >= gota.r + r) return true
      gota.r = Math.min(gota.maior, Math.hypot(gota.r, 0.7 * r))
      return false
    })
    return gota.y < f.geo.h + 2 * gota.maior
  }

  function enxugar({ mouse }: QuadroFx, esc: number) {
    const longe = ({ x, y }: Gota) => Math.hypot(x - mouse.x, y - mouse.y) > 16 * esc
    viver(contas, longe)
    viver(corredoras, longe)
    viver(grandes, longe)
  }

  return (ctx: Ctx, f: QuadroFx, { reflexo }: Fase, { forca, clarao }: Tempo) => {
    const { dt } = f
    const esc = escalaMiuda(f.geo.w)
    chover(f, forca, esc)
    if (dt > 0) for (const gotas of [corredoras, grandes]) viver(gotas, (gota) => correr(gota, f, esc))
    if (f.mouse.dentro) enxugar(f, esc)

    ctx.strokeStyle = rgba(reflexo, 1)
    envelhecer(rastros, dt, ({ x0, y0, x1, y1, largura }, k) => {
      opacidade(ctx, 0.17 * (1 - k))
      ctx.lineWidth = largura
      ctx.beginPath()
      ctx.moveTo(x0, y0)
      ctx.lineTo(x1, y1)
      ctx.stroke()
    })

    const agua = spriteGota(reflexo)
    reduzirSemSerrilhar(ctx)
    opacidade(ctx, 0.85 + 0.6 * clarao)
    for (const conta of contas) {
      conta.formada = Math.min(1, conta.formada + 6 * dt)
      desenharGota(ctx, agua, conta, conta.r * (0.6 + 0.4 * conta.formada))
    }
    const aguaGrossa = spriteGota(reflexo, 3)
    for (const [gotas, imagem] of [
      [corredoras, agua],
      [grandes, aguaGrossa],
    ] as const) {
      for (const gota of gotas) {
        gota.formada = Math.min(1, gota.formada + dt / FORMA_S)
        const [rx, ry] = raiosDe(gota, f)
        desenharGota(ctx, imagem, gota, rx, ry / (rx || 1))
      }
    }

    envelhecer(respingos, dt, ({ x, y }, k) => {
      opacidade(ctx, 0.35 * (1 - k))
      caminhoElipse(ctx, x, y, (1 + 4 * k) * esc)
      riscar(ctx, '#e6ecff', 0.7)
    })
  }
}
