import {
  aditivo,
  BRANCO,
  caminhoCurva,
  caminhoPor,
  chance,
  encher,
  envelhecer,
  escalaDe,
  faseDe,
  inicioDe,
  opacidade,
  type Ponto,
  pick,
  rgba,
  riscar,
  rnd,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import { criarFaiscas } from './faiscas.ts'
import { criarPetalas } from './petalas.ts'
import { FASES, type Fase, type Oni } from './tema.ts'

interface Golpe {
  de: Ponto
  ate: Ponto
  /** How far the curve's control point lies below the middle of its chord. */
  curv: number
}

/** On the compact card; `em` is when each falls. */
const GOLPES_ENTRADA: readonly (Golpe & { em: number })[] = [
  { em: 0.05, de: [-25, 95], ate: [370, 25], curv: -18 },
  { em: 0.18, de: [370, 150], ate: [-25, 60], curv: 16 },
  { em: 0.31, de: [-20, 240], ate: [365, 340], curv: -14 },
  { em: 0.44, de: [295, -20], ate: [65, 460], curv: 22 },
]

/** Their width's card. */
const LARGURA_PX = 344
/** A cut ends at least this far outside the card. */
const SOBRA_PX = 15
const CORTE_S = 0.85
/** The part of its life in which a cut opens. */
const ABRINDO = 0.14
const RASTRO_S = 0.28
const MENOR_GESTO_PX = 3

function golpeAoAcaso({ w, h }: Geo): Golpe {
  const y = rnd(0.15 * h, 0.85 * h) / escalaDe(w)
  const [x0, x1] = chance(0.5) ? [-20, 365] : [365, -20]
  return { de: [x0, y + rnd(-50, 50)], ate: [x1, y + rnd(-50, 50)], curv: rnd(-20, 20) }
}

/** On the card as it is: from side to side, and lengthened where it would still end in mid-air. */
function noCartao({ de, ate, curv }: Golpe, { w, h }: Geo): Golpe {
  const [escX, esc] = [w / LARGURA_PX, escalaDe(w)]
  const [x, y] = [de[0] * escX, de[1] * esc]
  const [dx, dy] = [ate[0] * escX - x, ate[1] * esc - y]
  const ateSair = (de: number, d: number, lado: number) => ((d > 0 ? lado + SOBRA_PX : -SOBRA_PX) - de) / d
  const k = Math.max(1, Math.min(ateSair(x, dx, w), ateSair(y, dy, h)))
  return { de: [x, y], ate: [x + k * dx, y + k * dy], curv: curv * esc }
}

/** The curve as a sliver: `largura` across on average, and a point at both ends. */
function caminhoDoCorte(ctx: Ctx, { de, ate, curv }: Golpe, largura: number) {
  const [dx, dy] = [ate[0] - de[0], ate[1] - de[1]]
  const [x, y] = [de[0] + dx / 2, de[1] + dy / 2 + curv]
  const bojo = (1.5 * largura) / Math.hypot(dx, dy)
  caminhoCurva(ctx, de, [x - dy * bojo, y + dx * bojo], ate)
  ctx.quadraticCurveTo(x + dy * bojo, y - dx * bojo, ...de)
}

function desenharCorte(ctx: Ctx, corte: Golpe, k: number, { p, geo }: QuadroFx, { cor, secundaria }: Fase) {
  const aberto = k < ABRINDO ? k / ABRINDO : (1 - k) / (1 - ABRINDO)
  const largura = escalaDe(geo.w) * aberto
  opacidade(ctx, aberto * p.intensidade)
  caminhoDoCorte(ctx, corte, 14 * largura)
  encher(ctx, rgba(cor, 0.28))
  caminhoDoCorte(ctx, corte, 4.8 * largura)
  encher(ctx, rgba(secundaria, 0.72))
  opacidade(ctx, aberto ** 0.7 * p.intensidade)
  caminhoDoCorte(ctx, corte, 1.8 * largura)
  encher(ctx, '#ffffff')
}

/** The pointer cuts the air. */
function criarRastro() {
  const trechos: { pontas: [Ponto, Ponto]; vida: number; dura: number }[] = []
  let antes: Ponto | null = null

  return (ctx: Ctx, { dt, mouse, geo }: QuadroFx, { cor }: Fase) => {
    const agora: Ponto | null = mouse.dentro ? [mouse.x, mouse.y] : null
    if (antes && agora && Math.hypot(agora[0] - antes[0], agora[1] - antes[1]) > MENOR_GESTO_PX) {
      trechos.push({ pontas: [antes, agora], vida: 0, dura: RASTRO_S })
    }
    antes = agora

    const esc = escalaDe(geo.w)
    opacidade(ctx, 1)
    ctx.lineCap = 'round'
    envelhecer(trechos, dt, (trecho, gasto) => {
      const k = 1 - gasto
      caminhoPor(ctx, trecho.pontas)
      riscar(ctx, rgba(cor, 0.45 * k), 6 * esc * k)
      riscar(ctx, rgba(BRANCO, 0.9 * k), 1.8 * esc * k)
    })
  }
}

/** All that flies: the katana's cuts, petals, embers and the pointer's trail. */
export const cenaCortes: Cena<Oni> = ({ tremer }) => {
  const porVir = [...GOLPES_ENTRADA]
  const cortes: (Golpe & { vida: number; dura: number })[] = []
  const outroCorte = inicioDe('corte')
  const faiscas = criarFaiscas()
  const desenharPetalas = criarPetalas()
  const desenharRastro = criarRastro()

  function criarCorte(f: QuadroFx, golpe: Golpe) {
    const corte = noCartao(golpe, f.geo)
    cortes.push({ ...corte, vida: 0, dura: CORTE_S })
    tremer(2.6)
    for (const bloco of f.geo.blocos) {
      f.reacoes.deslocar(bloco, pick([-5, 5]), 130)
      f.reacoes.acender(bloco, 0.55, 360)
    }
    faiscas.aoLongoDe(corte.de, corte.ate, f)
  }

  return (ctx, f) => {
    const { t, dt, p } = f
    const fase = faseDe(FASES, f)
    for (; p.golpe > 0 && porVir[0] && t >= porVir[0].em; porVir.shift()) criarCorte(f, porVir[0])
    if (outroCorte(f)) criarCorte(f, golpeAoAcaso(f.geo))

    desenharPetalas(ctx, f, fase)
    aditivo(ctx)
    envelhecer(cortes, dt, (corte, k) => desenharCorte(ctx, corte, k, f, fase))
    desenharRastro(ctx, f, fase)
    faiscas.desenhar(ctx, f, fase)
  }
}
