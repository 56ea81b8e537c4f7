/*
 * Draws a small band of black cats on the card's blocks and the paw prints they leave. In each
 * frame one seated cat may be told to jump, then every cat takes a step through `agir`, which
 * changes it in place, and only then is anything painted. Prints reach the shared list through
 * `pisar`, so they belong to the scene and not to a cat.
 */
import {
  aditivo,
  brilho,
  clamp01,
  desenharBrilho,
  envelhecer,
  faseDe,
  gatoDeLado,
  gatoSentado,
  inicioDe,
  lembrar,
  normal,
  opacidade,
  pegada,
  polar,
  rgba,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { acomodar, agir, type Gato, type Pisar, pular } from './habitos.ts'
import { FASES, type Fase, type Gatos, piscar } from './tema.ts'

const PEGADA_S = 3

function desenharGato(ctx: Ctx, { t, p, geo }: QuadroFx<Gatos>, gato: Gato, { olho, lua }: Fase) {
  const { x, y, s, d, acao, fase, medo } = gato
  const presenca = clamp01(p.gatos)
  const pelo = {
    cor: olho,
    contorno: rgba(lua, 0.42 * presenca),
    rabo: 0.9 * Math.sin(fase * (1.4 + 2.2 * p.fala)),
    brilhoOlho: 0.45 + 0.5 * p.fala,
  }
  // A black cat on a dark card needs some moonlight behind it.
  desenharBrilho(ctx, brilho(lua, 0.45), x, y - 0.5 * s, 1.1 * s, 0.16 * presenca)
  if (acao.estado !== 'sentado') {
    // Half a sine over the jump: the pose is 0 at take-off, 1 at k = 0.5 and 0 again on landing.
    const jeito = acao.estado === 'pulando' ? { pulo: Math.sin(Math.PI * acao.k) } : { passo: 11 * fase }
    return gatoDeLado(ctx, x, y, 0.85 * s, { ...pelo, ...jeito, d, alfa: presenca })
  }
  const [mx, my] = p.hover > 0.2 ? [p.mx, p.my] : [geo.av.x, geo.av.y]
  // Eyes keep their opacity whatever the body's, so they glow in the dark before the cat appears.
  gatoSentado(ctx, x, y, s, {
    ...pelo,
    olhar: polar(0, 0, 1, Math.atan2(my - y + 0.8 * s, mx - x)),
    abre: clamp01(p.olhos) * piscar(t, 3.1 * s) * (1 - 0.95 * p.mudo),
    baixa: medo,
    assustado: medo,
    alfa: presenca * (1 - 0.4 * p.mudo),
  })
}

/** Black cats on the card's panels, and their glowing paw prints. */
export const gatos: Cena<Gatos> = ({ q }) => {
  const quantos = q.particulas >= 1 ? 3 : 2
  // The version isn't read, but it is part of what is remembered: when the blocks are measured
  // anew, the cats are settled anew.
  const bandoDe = lembrar((f: QuadroFx, _versaoBlocos: number) => acomodar(f, quantos))
  const noSalto = inicioDe('salto')
  const pegadas: { x: number; y: number; vida: number; dura: number }[] = []
  const pisar: Pisar = (x, bloco) => pegadas.push({ x, y: bloco.y - 1.5, vida: 0, dura: PEGADA_S })

  return (ctx, f) => {
    const fase = faseDe(FASES, f)
    const bando = bandoDe(f, f.geo.versaoBlocos)
    // Only a sitting cat is called, so a jump under way isn't restarted.
    const chamado = noSalto(f) && bando.find(({ acao }) => acao.estado === 'sentado')
    if (chamado) pular(f, bando, chamado)
    for (const gato of bando) agir(f, bando, gato, pisar)

    aditivo(ctx)
    ctx.fillStyle = rgba(fase.olho, 1)
    envelhecer(pegadas, f.dt, ({ x, y }, k) => {
      opacidade(ctx, 0.55 * (1 - k))
      pegada(ctx, x, y, 0.9)
    })
    normal(ctx)
    for (const gato of bando) desenharGato(ctx, f, gato, fase)
  }
}
