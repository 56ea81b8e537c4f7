// Every figure of the art kit in a few poses, each round the origin and within 60 px of it.
import * as kit from '../../../renderer/src/lib/fx/kit/index.ts'
import type { Ctx } from '../../../renderer/src/lib/fx/tipos.ts'

/**
 * Draws round the origin, which the caller must first move to the middle of the canvas. A figure
 * may leave the fill or blend mode changed, since the sheet gives each one a canvas of its own.
 */
type Figura = (ctx: Ctx) => void

const ROSA: kit.Rgb = [255, 120, 180]
const AZUL: kit.Rgb = [130, 190, 255]
const PETALA: kit.CoresDaPetala = {
  base: [255, 240, 246],
  ponta: [255, 160, 196],
  veio: [220, 90, 140],
  miolo: [235, 70, 125],
}
const CETIM: kit.CoresDaFita = { frente: [240, 80, 140], verso: [165, 35, 95], brilho: [255, 220, 235] }
/**
 * `as const` keeps the colour a tuple of three; as a plain array it would not fit the kit's type.
 */
const GATO = { cor: [190, 255, 90], contorno: 'rgba(190,150,255,0.8)' } as const

/**
 * The options are typed from the kit's own parameter, so a renamed one fails to compile here. The
 * pose is spread last, which lets `contorno: null` remove the shared outline.
 */
const sentado =
  (pose: Partial<Parameters<typeof kit.gatoSentado>[4]>): Figura =>
  (ctx) =>
    kit.gatoSentado(ctx, -8, 48, 88, { ...GATO, ...pose })

const deLado =
  (pose: Partial<Parameters<typeof kit.gatoDeLado>[4]>): Figura =>
  (ctx) =>
    kit.gatoDeLado(ctx, 0, 36, 72, { ...GATO, ...pose })

/** Large, and at a size that effects use. */
const estampa =
  (sprite: () => kit.Sprite): Figura =>
  (ctx) => {
    // The sprite is asked for at drawing time, not on import, so it comes after the page has
    // seeded chance.
    kit.desenharSprite(ctx, sprite(), -12, -8, 36)
    kit.desenharSprite(ctx, sprite(), 42, 36, 12, 0.6)
  }

function fita(torcer: number, { fimEmV = false, alfa = 1 } = {}): Figura {
  // Nineteen points, 6 px apart, from x = -54 to 54, on a wave 26 px high either way. The third
  // value grows evenly: with 0.3 it ends at 5.4, and with 0.02 at only 0.36.
  const pontos = Array.from({ length: 19 }, (_, i) => [6 * i - 54, 26 * Math.sin(i / 3.5), torcer * i] as const)
  return (ctx) => kit.desenharFita(ctx, pontos, 16, CETIM, alfa, { fimEmV })
}

/**
 * The keys are printed as captions, so they name the option that a pose shows, and the sheet
 * follows their order.
 */
export const FIGURAS: Record<string, Figura> = {
  gatoSentado: sentado({}),
  'assustado, baixa': sentado({ assustado: 1, baixa: 1, rabo: 2 }),
  'olhar, abre': sentado({ olhar: [1, 0], abre: 0.6, rabo: -1.5 }),
  'alfa, sem contorno': sentado({ alfa: 0.5, contorno: null }),
  'so: olhos': sentado({ so: 'olhos' }),
  pegada(ctx) {
    // The paw takes no colour argument and uses the current fill, so this goes first.
    ctx.fillStyle = kit.rgb(ROSA)
    kit.pegada(ctx, 0, 14, 20)
  },
  gatoDeLado: deLado({}),
  passo: deLado({ passo: 1.5, rabo: 1.5 }),
  'd: -1': deLado({ d: -1, passo: -1, rabo: -1.5 }),
  pulo: deLado({ pulo: 1 }),
  'meio pulo, alfa': deLado({ pulo: 0.4, alfa: 0.5, contorno: null }),
  'raio, galhos'(ctx) {
    // Kept in a variable because the branches must grow from the very bolt that is drawn.
    const tronco = kit.raio(-20, -56, 16, 56, 26)
    kit.aditivo(ctx)
    kit.tracarRaio(ctx, tronco, AZUL)
    for (const galho of kit.galhos(tronco, 4, 50)) kit.tracarRaio(ctx, galho, AZUL, 0.7, 0.55)
  },
  spritePetala: estampa(() => kit.spritePetala(PETALA)),
  verso: estampa(() => kit.spritePetala(PETALA, true)),
  spriteFlor: estampa(() => kit.spriteFlor(PETALA)),
  spriteBotao: estampa(() => kit.spriteBotao(PETALA)),
  spriteKira: estampa(() => kit.spriteKira(AZUL)),
  spriteCoracao: estampa(() => kit.spriteCoracao(ROSA)),
  spriteBolha: estampa(() => kit.spriteBolha(AZUL)),
  brilho: estampa(() => kit.brilho(AZUL)),
  desenharFita: fita(0.3),
  fimEmV: fita(0.02, { fimEmV: true }),
  'fita, alfa': fita(0.18, { alfa: 0.5 }),
  // The bow at rest, to compare with the next entry, where both options are at 1.
  desenharLaco: (ctx) => kit.desenharLaco(ctx, 24, CETIM),
  'aperta, balanco': (ctx) => kit.desenharLaco(ctx, 24, CETIM, { aperta: 1, balanco: 1 }),
}
