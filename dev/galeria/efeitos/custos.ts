// Runs in the page of the presets' benches.
import '../ponte.ts'
import '../../../renderer/src/estilos/index.css'
import type { Ficha } from '../../../renderer/src/lib/fx/ficha.ts'
import { aditivo, brilho, desenharBrilho } from '../../../renderer/src/lib/fx/kit/index.ts'
import { instanteParado } from '../../../renderer/src/lib/fx/motor/index.ts'
import { HORROR } from '../../../renderer/src/lib/fx/presets/horror/fichas.ts'
import { EFEITOS } from '../../../renderer/src/lib/fx/presets/index.ts'
import { MATERIAL } from '../../../renderer/src/lib/fx/presets/material/fichas.ts'
import type { Camada, Cena } from '../../../renderer/src/lib/fx/tipos.ts'
import { aplicarTema } from '../../../renderer/src/lib/tema/index.ts'
import { abrirBancada, type Bancada, comCamadas, type Pedido } from './bancada.tsx'

export type Linha = 'horror' | 'material' | '2d'

/**
 * Shared out among the canvases of an effect, so the baseline costs about the same however many it
 * has.
 */
const BRILHOS = 200
const DEPOIS_DA_INTRO_S = 6
/**
 * One noise lookup for each pixel, moving with time.
 */
const UM_FBM = 'void main() { fragColor = vec4(fbm(cartao() / 70.0 + uTime)); }'

aplicarTema('dark')

/**
 * Entries without a loader have no preset, and the bench throws on them.
 */
const FICHAS = EFEITOS.filter(({ carregar }) => carregar)
/**
 * Compares by identity, and whatever is in neither list counts as "2d".
 */
const linhaDe = (ficha: Ficha): Linha =>
  HORROR.includes(ficha) ? 'horror' : MATERIAL.includes(ficha) ? 'material' : '2d'

export const efeitos = () => FICHAS.map((ficha) => ({ id: ficha.id, nome: ficha.nome, linha: linhaDe(ficha) }))

/**
 * Takes the count, then acts as a scene that returns its painter. Positions come from the index
 * and the clock alone, so each run draws the same: on a card 300 px wide, number 20 sits at x =
 * 1060 % 300 = 160.
 */
const brilhos =
  (quantos: number): Cena =>
  () =>
  (ctx, { t, geo }) => {
    aditivo(ctx)
    const luz = brilho([200, 120, 255])
    for (let i = 0; i < quantos; i++)
      desenharBrilho(ctx, luz, (i * 53) % geo.w, (i * 97 + 30 * t) % geo.h, 4 + (i % 17), 0.5)
  }

type Troca = (camadas: readonly Camada[]) => Camada[]

/** What of an effect is measured, and what stands in its place in the baseline. */
const CAMADAS: Record<Linha, Record<'amostra' | 'base', Troca>> = {
  '2d': {
    amostra: (camadas) => [...camadas],
    base(camadas) {
      // Each canvas keeps its slot and settings and changes only its scene. With three canvases
      // the share is 66.7, so the loop draws 67 glows on each; with none, nothing is divided.
      const telas = camadas.filter((camada) => camada.tipo === 'canvas')
      return telas.map((tela) => ({ ...tela, cena: brilhos(BRILHOS / telas.length) }))
    },
  },
  material: {
    // Canvas and DOM layers are left out, so that only the shaders are compared with the one-noise
    // baseline.
    amostra: (camadas) => camadas.filter(({ tipo }) => tipo === 'shader'),
    base: () => [{ tipo: 'shader', slot: 'atras', gpu: true, frag: UM_FBM }],
  },
  horror: {
    amostra: (camadas) => [...camadas],
    base(camadas) {
      // The layer's own fields override the defaults before its scene is replaced by an empty one.
      // The baseline therefore keeps settings such as bloom; without a vfx layer the defaults
      // stand alone.
      const cena = camadas.find((camada) => camada.tipo === 'vfx')
      return [{ tipo: 'vfx', slot: 'fora', gpu: true, ...cena, cena: () => () => {} }]
    },
  },
}

/**
 * At most one bench is held here, and the functions below act on it.
 */
let aberta: Bancada | undefined

export function fechar(): void {
  aberta?.fechar()
  aberta = undefined
}

async function abrir(id: string, pedido: (ficha: Ficha) => Partial<Pedido>): Promise<Bancada> {
  const ficha = FICHAS.find((ficha) => ficha.id === id)
  if (!ficha) throw new Error(`Não há efeito ${id}.`)
  // Must come before the next bench opens. A bench saves `Math.random` and restores it on closing,
  // so one opened inside another would save the seeded generator as the real one.
  fechar()
  aberta = await abrirBancada({ ficha, ...pedido(ficha) })
  return aberta
}

const telas = () => [...document.querySelectorAll<HTMLCanvasElement>('canvas.fx-tela')]

/** Frames as the screen shows them; ends when the last is drawn. */
export async function tocar(quadros: number, dt: number): Promise<void> {
  for (let i = 0; i < quadros; i++) {
    await new Promise(requestAnimationFrame)
    aberta?.execucao.passo(dt)
  }
  // Reading a pixel back makes the GPU finish what was queued, so its work falls inside this call.
  // Canvases with a 2D context answer null here and are skipped.
  for (const gl of telas().map((tela) => tela.getContext('webgl2')))
    gl?.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4))
}

/** At "ultra" on the compact card, past its intro, while its owner speaks. */
export async function abrirFalando(id: string, qual: 'amostra' | 'base'): Promise<void> {
  const { voz, avancar } = await abrir(id, (ficha) => ({ ficha: comCamadas(ficha, CAMADAS[linhaDe(ficha)][qual]) }))
  // Speaks before the clock moves, so the signal has settled by second 6. The three frames after
  // that are really painted.
  voz({ falando: true })
  avancar(DEPOIS_DA_INTRO_S)
  await tocar(3, 1 / 30)
}

/** Makes a miniature's still picture, and answers the ms that took. */
export async function congelar(id: string, pintandoCadaPasso: boolean): Promise<number> {
  const { execucao } = await abrir(id, () => ({ qualidade: 'baixo', onde: 'miniatura' }))
  // Opening the bench and fetching the contexts stay outside the measured time.
  const contextos = telas().map((tela) => tela.getContext('2d'))
  // A canvas only records, until somebody needs its pixels.
  const revelar = () => contextos.map((ctx) => ctx?.getImageData(0, 0, 1, 1))
  const alvo = instanteParado(execucao.duracaoDaIntro())
  const comeco = performance.now()
  if (!pintandoCadaPasso) execucao.simular(alvo, 1 / 30)
  // Reads pixels once before the first step and again after each one, so every painted step is
  // paid for. After `simular` has reached the target, the loop takes no step and there is a single
  // read.
  for (revelar(); execucao.agora() < alvo; revelar()) execucao.passo(1 / 30)
  return performance.now() - comeco
}

export const abrirNoCartao = async (id: string) => void (await abrir(id, () => ({})))

/** Steps the open effect up to that second, in tasks short enough for the browser to tidy up between them. */
export async function envelhecer(ate: number): Promise<void> {
  // Each turn covers 100 steps of 0.05 s, so the clock may pass the target by up to 5 s: from 0,
  // asking for 12 ends at 15. Whether the owner speaks is drawn anew for each turn.
  while (aberta && aberta.execucao.agora() < ate) {
    aberta.voz({ falando: Math.random() < 0.5 })
    for (let i = 0; i < 100; i++) aberta.execucao.ensaiar(0.05)
    await new Promise((pronto) => setTimeout(pronto))
  }
}

export async function reabrir(id: string, vezes: number): Promise<void> {
  // Each opening closes the one before it, so this mounts and tears down in turn. The last is
  // closed after the loop.
  for (let vez = 0; vez < vezes; vez++) await abrir(id, () => ({ qualidade: 'medio', onde: 'miniatura' }))
  fechar()
}
