/*
 * Plays a blow to the card's glass: the strike, the cracks running outward, shards falling out,
 * then a cracked pane that now and then gains a branch. `tImpacto` is set once and starts it all;
 * shards then leave `teia.cacos` for `buracos`. When none are left and the cracks are complete,
 * the live drawing gives way to two stored pictures. Finished branches join the pane's web, so
 * they outlast their animation.
 */
import {
  aditivo,
  brilho,
  caminhoCartao,
  desenharBrilho,
  faseDe,
  inicioDe,
  lembrar,
  normal,
  opacidade,
  pick,
  rnd,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { criarEstilhacos } from './estilhacos.ts'
import { brilhoDoImpacto, clarao, criarLampejo, reflexoDoVidro } from './luzes.ts'
import { caminhar, comprimentoDe, gerarTeia, type Poligono, rumoEntre, type Teia, type Trinca } from './teia.ts'
import { FASES, type Fase, type Vidro } from './tema.ts'
import { desenharTeia, desenharTrincas, guardar } from './trincas.ts'

/** The intro's clock at the impact. */
const IMPACTO_S = 0.05
/** From the impact to a block's centre. */
const ALCANCE_DO_GOLPE_PX = 170
const ESTALO_S = 0.45

/** A pane of one width. Its web's shards leave it as they fall, and become holes. */
function novaVidraca({ semente, geo }: QuadroFx, w: number) {
  const teia = gerarTeia(semente.hash, w, geo.h, geo.capa)
  const buracos: Poligono[] = teia.buraco ? [teia.buraco] : []
  return { teia, buracos }
}

type Vidraca = ReturnType<typeof novaVidraca>

/** A new branch off one of the longer radial cracks. */
function bifurcar({ linhas, esc, caixa }: Teia): Trinca | null {
  // With no radial crack long enough there is nothing to pick, and the result is null. Otherwise
  // the fork sits at 0.4 to 0.9 of the crack: for 10 points, about index 4 to 8.
  const pts = pick(linhas.filter(({ tipo, pts }) => tipo === 'raio' && pts.length > 4))?.pts ?? []
  const j = Math.max(2, Math.floor(pts.length * rnd(0.4, 0.9)))
  const [antes, raiz] = pts.slice(j - 1, j + 1)
  if (!antes || !raiz) return null
  const rumo = rumoEntre(antes, raiz) + pick([-1, 1]) * rnd(0.5, 0.9)
  const curso = { rumo, comprimento: rnd(26, 60) * esc, passo: 7 * esc }
  // `d` restarts at 0 at the root, since `desenharEstalo` measures its front from there.
  return { tipo: 'ramo', pts: caminhar(Math.random, { ...raiz, d: 0 }, curso, caixa) }
}

function desenharEstalo(ctx: Ctx, linha: Trinca, k: number, fase: Fase) {
  const frente = k * comprimentoDe(linha)
  normal(ctx)
  opacidade(ctx, 1)
  desenharTrincas(ctx, [linha], fase, frente)
  const ponta = linha.pts.find(({ d }) => d >= frente)
  aditivo(ctx)
  if (ponta) desenharBrilho(ctx, brilho(fase.luz, 0.2), ponta.x, ponta.y, 9, 0.9 * (1 - k))
}

/** The card's glass is struck, cracks, sheds shards, and stays cracked. */
export const vidro: Cena<Vidro> = ({ q, tremer }) => {
  const estilhacos = criarEstilhacos()
  const desenharLampejo = criarLampejo()
  const vidracaDe = lembrar(novaVidraca)
  const imagensDe = lembrar(guardar)
  const noEstalo = inicioDe('estalo')
  let tImpacto: number | null = null
  let estalo: { linha: Trinca; k: number } | null = null

  function golpear({ t, geo, reacoes }: QuadroFx, teia: Teia) {
    tImpacto = t
    tremer(3.2)
    for (const bloco of geo.blocos) {
      const dx = bloco.x + bloco.w / 2 - teia.P[0]
      // 1 at the point struck, 0 at 170 px, and negative beyond, which skips the block. At 85 px
      // it is 0.5, a hit of 1.2.
      const perto = 1 - Math.hypot(dx, bloco.y + bloco.h / 2 - teia.P[1]) / ALCANCE_DO_GOLPE_PX
      if (perto > 0) reacoes.bater(bloco, 2.4 * perto, Math.sign(dx))
    }
    estilhacos.doImpacto(teia, Math.round(46 * q.particulas))
  }

  function soltarCacos({ teia, buracos }: Vidraca, desdeOImpacto: number) {
    // Stops at the first shard not yet due, so `cacos` must be in order of `solta`. That is on the
    // intro's clock: a `solta` of 0.45 falls 0.4 s after the impact.
    for (; teia.cacos[0] && teia.cacos[0].solta - IMPACTO_S <= desdeOImpacto; teia.cacos.shift()) {
      buracos.push(teia.cacos[0].poli)
      estilhacos.soltar(teia.cacos[0].poli, teia)
    }
  }

  function estalar(teia: Teia) {
    const linha = bifurcar(teia)
    if (!linha?.pts[0]) return
    estalo = { linha, k: 0 }
    tremer(0.7)
    estilhacos.doEstalo([linha.pts[0].x, linha.pts[0].y])
  }

  /** The web from its two pictures; the second lights it, the more while the owner speaks. */
  function desenharPronta(ctx: Ctx, f: QuadroFx, { teia, buracos }: Vidraca, fase: Fase) {
    const { t, p, geo } = f
    const { guardada, acesa } = imagensDe(f, geo.blocos, teia, buracos, fase)
    ctx.drawImage(guardada, 0, 0, geo.w, geo.h)
    aditivo(ctx)
    opacidade(ctx, (0.36 + 0.14 * Math.sin(2.2 * t) + 0.65 * p.fala) * (1 - 0.6 * p.mudo))
    ctx.drawImage(acesa, 0, 0, geo.w, geo.h)
  }

  return (ctx, f) => {
    const { t, dt, p } = f
    const fase = faseDe(FASES, f)
    const vidraca = vidracaDe(f, f.geo.w)
    const { teia, buracos } = vidraca
    if (p.impacto > 0 && tImpacto === null) golpear(f, teia)
    if (p.cacos > 0 && tImpacto !== null) soltarCacos(vidraca, t - tImpacto)
    const pronta = p.trinca >= 1 && !teia.cacos.length
    if (pronta && noEstalo(f)) estalar(teia)
    if (estalo) estalo.k += dt / ESTALO_S
    if (estalo && estalo.k >= 1) {
      // A new web object, not a push into the old one, so that `imagensDe` gets a changed argument
      // and paints its pictures again with the branch. It is set on the remembered pane, so it
      // stays.
      vidraca.teia = { ...teia, linhas: [...teia.linhas, estalo.linha] }
      estalo = null
    }

    reflexoDoVidro(ctx, f, teia, buracos)
    if (tImpacto === null) return
    brilhoDoImpacto(ctx, f, teia, fase)
    if (pronta) desenharPronta(ctx, f, vidraca, fase)
    ctx.save()
    caminhoCartao(ctx, f)
    ctx.clip()
    if (pronta) desenharLampejo(ctx, f, teia, fase)
    else desenharTeia(ctx, teia, buracos, fase, 1.02 * p.trinca * teia.maxD)
    if (estalo) desenharEstalo(ctx, estalo.linha, estalo.k, fase)
    ctx.restore()
    // Outside the clip, so the flash and the flying shards may pass the card's edge.
    clarao(ctx, t - tImpacto, teia, fase)
    estilhacos.desenhar(ctx, f, fase)
  }
}
