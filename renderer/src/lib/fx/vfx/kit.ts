// What particle scenes are made of. It loads no library: each comes with the `ContextoVfx`.
import type { Behavior, BurstParameters, EmitterShape, ParticleSystem } from 'three.quarks'
import type { Rgb } from '../kit/cores.ts'
import { clamp01, type Intervalo, TAU } from '../kit/numeros.ts'
import type { ContextoVfx } from './contexto.ts'
import type { Textura } from './texturas.ts'

type Libs = Pick<ContextoVfx, 'quarks'>

/** Channels are 1 for full, and glow beyond. */
export type Luz = readonly [r: number, g: number, b: number, a?: number]

/** One number, or a range that each particle draws from. */
export type Valor = number | Intervalo

/** The turn about x that makes a cone emitter point up the card. */
export const PARA_CIMA = Math.PI / 2

export interface OpcoesParticulas {
  textura: Textura
  /** Seconds. */
  vida: Valor
  tamanho: Valor
  cor: Luz
  velocidade?: Valor
  rotacao?: Valor
  /** In a second; `taxa` changes it. */
  taxa?: number
  rajadas?: BurstParameters[]
  forma?: EmitterShape
  comportamentos?: Behavior[]
  /** Of one cycle, in seconds. */
  duracao?: number
  looping?: boolean
  prewarm?: boolean
  /** Particles move with their emitter, as orbits need. */
  local?: boolean
  ordem?: number
}

export const v3 = ({ quarks }: Libs, x: number, y: number, z: number) => new quarks.Vector3(x, y, z)
export const v4 = ({ quarks }: Libs, r: number, g: number, b: number, a = 1) => new quarks.Vector4(r, g, b, a)

export const valor = ({ quarks }: Libs, v: Valor) =>
  typeof v === 'number' ? new quarks.ConstantValue(v) : new quarks.IntervalValue(...v)

const material = ({ three, tex }: ContextoVfx, textura: Textura) =>
  new three.MeshBasicMaterial({
    map: tex(textura),
    transparent: true,
    blending: three.AdditiveBlending,
    depthTest: false,
    depthWrite: false,
    // Seen with y down, every face is a back face.
    side: three.DoubleSide,
    forceSinglePass: true,
  })

/** A particle system, in the scene already. The scene moves its `emitter` and sets its rate. */
export function particulas(vfx: ContextoVfx, opcoes: OpcoesParticulas): ParticleSystem {
  const { quarks } = vfx
  const sistema = new quarks.ParticleSystem({
    material: material(vfx, opcoes.textura),
    // Every picture is round, and smoke is drawn many layers deep: an octagon spares it the empty corners.
    instancingGeometry: new vfx.three.CircleGeometry(0.5, 8),
    renderMode: quarks.RenderMode.BillBoard,
    renderOrder: opcoes.ordem ?? 0,
    worldSpace: !opcoes.local,
    duration: opcoes.duracao ?? 5,
    looping: opcoes.looping ?? true,
    prewarm: opcoes.prewarm ?? false,
    startLife: valor(vfx, opcoes.vida),
    startSpeed: valor(vfx, opcoes.velocidade ?? 0),
    startSize: valor(vfx, opcoes.tamanho),
    startRotation: valor(vfx, opcoes.rotacao ?? [0, TAU]),
    startColor: new quarks.ConstantColor(v4(vfx, ...opcoes.cor)),
    emissionOverTime: valor(vfx, opcoes.taxa ?? 0),
    emissionBursts: opcoes.rajadas ?? [],
    shape: opcoes.forma ?? new quarks.PointEmitter(),
    behaviors: opcoes.comportamentos ?? [],
  })
  vfx.lote.addSystem(sistema)
  vfx.cena.add(sistema.emitter)
  return sistema
}

/** A picture of 1 × 1 px in the scene, which places, scales and fades it. */
export function sprite(vfx: ContextoVfx, textura: Textura, cor: Rgb = [1, 1, 1]) {
  const plano = new vfx.three.Mesh(new vfx.three.PlaneGeometry(1, 1), material(vfx, textura))
  plano.material.color.setRGB(...cor)
  vfx.cena.add(plano)
  return plano
}

interface Pose {
  x: number
  y: number
  /** Its width, and its height too unless `altura` is told. */
  tam: number
  altura?: number
  giro?: number
  alfa: number
}

/** Shows a `sprite`; one that can't be seen isn't drawn. */
export function colocar(plano: ReturnType<typeof sprite>, { x, y, tam, altura = tam, giro = 0, alfa }: Pose): void {
  plano.position.set(x, y, 0)
  plano.scale.set(tam, altura, 1)
  plano.rotation.z = giro
  plano.material.opacity = clamp01(alfa)
  plano.visible = alfa > 0.003
}

/** Fades in, then out. */
export function surgeSome(vfx: Libs, pico = 1): Behavior {
  const cor = v3(vfx, 1, 1, 1)
  const degrade = new vfx.quarks.Gradient(
    [
      [cor, 0],
      [cor, 1],
    ],
    [
      [0, 0],
      [pico, 0.25],
      [0.7 * pico, 0.65],
      [0, 1],
    ],
  )
  return new vfx.quarks.ColorOverLife(degrade)
}

export const cresce = ({ quarks }: Libs, de: number, para: number): Behavior =>
  new quarks.SizeOverLife(new quarks.PiecewiseBezier([[new quarks.Bezier(de, (de + para) / 2, para, para), 0]]))

export const sobe = (vfx: Libs, forca: number): Behavior =>
  new vfx.quarks.ApplyForce(v3(vfx, 0, -1, 0), valor(vfx, forca))

export const gira = (vfx: Libs, v: number): Behavior => new vfx.quarks.RotationOverLife(valor(vfx, [-v, v]))

/** Round the emitter, clockwise on the screen, in rad/s; for `local` systems. */
export const orbita = (vfx: Libs, v: number): Behavior => new vfx.quarks.OrbitOverLife(valor(vfx, v), v3(vfx, 0, 0, 1))

export const deriva = (vfx: Libs, frequencia: number, alcance: number): Behavior =>
  new vfx.quarks.Noise(valor(vfx, frequencia), valor(vfx, alcance))

export const retangular = ({ quarks }: Libs): EmitterShape => new quarks.RectangleEmitter({ width: 1, height: 1 })

/** Births in the outer part `espessura` of a disc. */
export const circular = ({ quarks }: Libs, espessura: number): EmitterShape =>
  new quarks.CircleEmitter({ radius: 1, thickness: espessura })

interface Nevoa extends Partial<Pick<OpcoesParticulas, 'textura' | 'tamanho' | 'vida'>> {
  forca?: number
}

/** Smoke that rises; `faixa` tells it where, and `taxa` how much. */
export function nevoa(vfx: ContextoVfx, cor: Luz, { forca = 5, ...resto }: Nevoa = {}): ParticleSystem {
  return particulas(vfx, {
    textura: 'fumaca2',
    tamanho: [120, 230],
    vida: [4.5, 7.5],
    ...resto,
    cor,
    velocidade: [0, 3],
    forma: retangular(vfx),
    comportamentos: [surgeSome(vfx), cresce(vfx, 0.75, 1.35), gira(vfx, 0.2), sobe(vfx, forca)],
  })
}

/** Embers that wander upward; placed like `nevoa`. */
export const brasas = (vfx: ContextoVfx, cor: Luz, forca = 14): ParticleSystem =>
  particulas(vfx, {
    textura: 'ponto',
    vida: [2.2, 4.5],
    velocidade: [0, 8],
    tamanho: [2.5, 6.5],
    cor,
    forma: retangular(vfx),
    comportamentos: [surgeSome(vfx), deriva(vfx, 0.5, 14), sobe(vfx, forca)],
  })

/** How many are born in a second. */
export function taxa({ emissionOverTime }: ParticleSystem, n: number): void {
  Object.assign(emissionOverTime, { value: Math.max(0, n) })
}

/** So many more are born in this step, all at once. */
export function rajada({ emissionState }: ParticleSystem, n: number): void {
  emissionState.waitEmiting += n
}

/** Where a circular emitter's centre lies, and its radius. */
export function roda({ emitter, emitterShape }: ParticleSystem, x: number, y: number, raio: number): void {
  emitter.position.set(x, y, 0)
  Object.assign(emitterShape, { radius: raio })
}

/** Where a rectangular emitter's centre lies, and its size. */
export function faixa({ emitter, emitterShape }: ParticleSystem, x: number, y: number, w: number, h: number): void {
  emitter.position.set(x, y, 0)
  Object.assign(emitterShape, { width: w, height: h })
}

/** A heart: two beats every 1.25 s. */
export function batida(t: number): number {
  const x = (0.8 * t) % 1
  return Math.exp(-((9 * x) ** 2)) + 0.65 * Math.exp(-((9 * (x - 0.24)) ** 2))
}
