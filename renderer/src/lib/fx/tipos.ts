// What an effect is written against. Lengths are the card's layout pixels, y down from its top-left corner, whatever
// its scale or tilt on the screen; times are seconds since the effect started. `P` is the preset's own `params`.
import type { Membro } from '../presenca/membros.ts'
import type { Voz } from './ambiente.ts'
import type { Bloco } from './motor/blocos.ts'
import type { Linha } from './motor/linha.ts'
import type { Nivel, Qualidade } from './motor/qualidade.ts'
import type { Reacoes } from './motor/reacoes.ts'
import type { Paleta } from './paleta.ts'
import type { Semente } from './semente.ts'
import type { Bloom, ContextoVfx } from './vfx/contexto.ts'

/** One record for the life of an engine, updated in place. */
export interface Geo {
  w: number
  h: number
  /** The avatar's centre and radius. */
  av: { x: number; y: number; r: number }
  /** Where the cover ends. */
  capa: number
  /** Where the body ends: at the actions that stand over it while the card scrolls, or at the card's own end. */
  fimDoCorpo: number
  /** Top to bottom, then left to right; may be empty. Every measuring makes a new list of new blocks. */
  blocos: readonly Bloco[]
  /** Rises with every measuring: rebuild then what depends on the blocks or on the size. */
  versaoBlocos: number
  cartao: HTMLElement
}

/** A layer's size, and where the card's corner lies in it. */
export interface Area {
  w: number
  h: number
  ox: number
  oy: number
}

/** What the engine knows of the owner and the viewer. Eased, and from 0 to 1 unless told otherwise. */
export interface Sinais {
  fala: number
  mudo: number
  /** The pointer is over the card. */
  hover: number
  /** The pointer, or the avatar's centre while it is away. */
  mx: number
  my: number
  /** Fixed for a person. */
  semente: number
  /** 0 to 3, fixed for a person. */
  variante: number
  /** The index of the colour phase; see `faseDe`. */
  fase: number
  /** 0.6, 1 or 1.35. */
  intensidade: number
  /** The microphone's level and two bands: on the user's own card, if the entry's `reage` has "nivel". */
  nivel: number
  graves: number
  agudos: number
  /** Each of the four only if the entry's `reage` names it. */
  jogando: number
  musica: number
  aoVivo: number
  recemChegou: number
  /** By the names of the entry's `momentos`: up to 1 and back while that moment runs. */
  momento: Record<string, number>
  /** The same moments' progress. */
  momentoK: Record<string, number>
}

export type Params<P = object> = Sinais & P

export interface Ponteiro {
  x: number
  y: number
  dentro: boolean
}

/** What every layer is handed at every step: one record, updated in place. */
export interface QuadroFx<P = object> {
  t: number
  /** At most 0.05. It is 0 on the first step, and whenever a still picture is drawn again. */
  dt: number
  p: Params<P>
  geo: Geo
  q: Qualidade
  /** Reduced motion: only one frame is ever shown. */
  reduzido: boolean
  voz: Voz
  paleta: Paleta | null
  /** Its generator is shared by the layers, so the order of their draws matters. */
  semente: Semente
  perfil: Membro | null
  /** The bare pointer; `p.mx` and `p.my` follow it smoothly. */
  mouse: Readonly<Ponteiro>
  reacoes: Reacoes
}

/** Shakes the whole card by so many pixels. */
export type Tremer = (forca: number) => void

export type Ctx = CanvasRenderingContext2D

/** Moves a scene on by `f.dt` and draws it. The context comes cleared and reset, with the card's corner at 0, 0. */
export interface Desenho<P = object> {
  (ctx: Ctx, f: QuadroFx<P>): void
  /** A still picture runs it on, until its bodies have come to rest. */
  precisaFisica?: boolean
}

/** Called once for each layer that is mounted: a scene's state lives in its closure. */
export type Cena<P = object> = (montagem: {
  q: Qualidade
  tremer: Tremer
  /** The layer really lies outside, and may draw up to `SANGRIA` beyond the card. */
  fora: boolean
}) => Desenho<P>

/**
 * Back to front: behind the content; over the cover but behind the avatar; over everything; round the popup, unclipped.
 * A card that isn't the popup has no outside, and draws those layers in front.
 */
export type Slot = 'atras' | 'aura' | 'frente' | 'fora'

interface TodaCamada {
  /** In front, unless told. */
  slot?: Slot
  /** Left out at "baixo", and where there is no WebGL2. */
  gpu?: boolean
  /** The only levels that it runs at. Without WebGL2 every level counts as "baixo". */
  so?: readonly Nivel[]
  classe?: string
}

export interface CamadaCanvas<P = object> extends TodaCamada {
  tipo: 'canvas'
  cena: Cena<P>
}

/** A number is a float; 2 or 3 numbers are that vector; more fill a vec4, or an array of them. */
export type Uniformes = Record<string, number | readonly number[] | Float32Array>

export interface CamadaShader<P = object> extends TodaCamada {
  tipo: 'shader'
  /** Follows `PRELUDIO`, and writes a premultiplied `fragColor`. */
  frag: string
  uniformes?: (p: Params<P>, f: QuadroFx<P>) => Uniformes
  /** Of the canvas's resolution, on top of the level's own. */
  escala?: number
}

export interface CamadaDom<P = object> extends TodaCamada {
  tipo: 'dom'
  /** Fills an element that always lies exactly over the card. */
  montar: (
    el: HTMLElement,
    montagem: { q: Qualidade; geo: Geo; area: () => Area },
  ) => { quadro?: (f: QuadroFx<P>) => void; parar?: () => void } | undefined
}

/** Particles with bloom, at 30 frames a second at most. They are never part of a still picture. */
export interface CamadaVfx<P = object> extends TodaCamada {
  tipo: 'vfx'
  cena: (vfx: ContextoVfx) => (f: QuadroFx<P>) => void
  bloom?: Bloom
}

export type Camada<P = object> = CamadaCanvas<P> | CamadaShader<P> | CamadaDom<P> | CamadaVfx<P>

/** An effect. Its factory makes a new one for every start, so layers may share state through that closure. */
export interface Preset<P = object> {
  /** The start values of the effect's own fields of `p`. */
  params?: P
  /** Lays out the intro; the card has been measured. Moments begin once it has ended. */
  entrada?: (tl: Linha<P>, p: Params<P>, fx: { tremer: Tremer; geo: Geo }) => void
  /** Within a slot, a later layer lies above an earlier one. */
  camadas: readonly Camada<P>[]
  /** The time of the picture that a resting miniature shows. */
  quadroDaVitrine?: number
}

// biome-ignore lint/suspicious/noExplicitAny: each preset agrees with itself about its params; nobody else reads them
export type Criar = () => Preset<any>
