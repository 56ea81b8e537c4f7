// Things that fall, land on the card's panels and roll off them. The world is in metres; effects see pixels.
import type * as Planck from 'planck'
import { viver } from './kit/numeros.ts'
import type { Bloco, TipoDeBloco } from './motor/blocos.ts'
import type { Cena, Ctx, Geo, QuadroFx } from './tipos.ts'

export type Fisica = typeof Planck

/** Pixels in a metre. */
export const PX = 30

/** What `soltar` is told of a body, in pixels, seconds and radians. */
export interface CorpoFisica {
  x: number
  y: number
  vx?: number
  vy?: number
  /** Its angle, and how fast that changes. */
  a?: number
  va?: number
  /** A circle, unless `w` makes it a box. */
  r?: number
  w?: number
  h?: number
  /** How much of the gravity it feels. */
  peso?: number
  amortece?: number
  semGiro?: boolean
  densidade?: number
  atrito?: number
  quica?: number
  /** The age at which it begins to fade, and how much of `vida` it then loses in a second. */
  dura?: number
  derrete?: number
  /** Scales the knock that it gives a panel. */
  forcaBater?: number
  vida?: number
  idade?: number
  saindo?: boolean
}

/** A body in the world; `E` is the effect's own fields. Its place and angle are kept current, `vx` and `vy` aren't. */
export type Corpo<E = object> = CorpoFisica &
  E &
  Required<Pick<CorpoFisica, 'a' | 'r' | 'vida' | 'idade' | 'saindo'>> & {
    /** Speaks metres: multiply by `PX` what is read from it. */
    corpo: Planck.Body
  }

type Obstaculo = Bloco | (Omit<Bloco, 'tipo' | 'el'> & { tipo: 'avatar'; el?: undefined })

export interface Contato<E = object> {
  corpo: Corpo<E>
  bloco: Obstaculo
  /** In pixels a second. */
  vx: number
  vy: number
  v: number
  x: number
  y: number
}

/** Answers nothing when there are far too many bodies. */
export type Soltar<E = object> = (corpo: CorpoFisica & E) => Corpo<E> | null

interface Ajustes {
  /** In px/s²; below zero, bodies rise. */
  gravidade: number
  /** How many bodies at the best level; beyond that the oldest fades. */
  max: number
  /** The radius of the pointer, which pushes bodies about; 0 for none. */
  mouse: number
  colide: readonly (TipoDeBloco | 'avatar')[]
  /** Sideways, in m/s². */
  vento: number
  passo: number
  /** The speed, in px/s, above which a body knocks the panel that it hits. */
  limiarBater: number
}

export interface OpcoesFisica<P = object, E = object> extends Partial<Ajustes> {
  nascer?: (f: QuadroFx<P>, soltar: Soltar<E>) => void
  /** Forces applied here hold for the whole frame. */
  antesDoPasso?: (corpos: readonly Corpo<E>[], f: QuadroFx<P>, planck: Fisica) => void
  aoBater?: (contato: Contato<E>, f: QuadroFx<P>, soltar: Soltar<E>) => void
  desenhar: (ctx: Ctx, corpos: readonly Corpo<E>[], f: QuadroFx<P>) => void
}

export const A_PADRAO: Ajustes = {
  gravidade: 900,
  max: 60,
  mouse: 18,
  colide: ['painel', 'botao', 'chip', 'nome', 'avatar'],
  vento: 0,
  passo: 1 / 120,
  limiarBater: 260,
}

const MAIOR_ATRASO_S = 0.05
/** Where the pointer's circle waits, in metres. */
const GARAGEM = { x: -50, y: -50 }
/** From further than this the circle jumps to the pointer, and sweeps nothing on its way. */
const MAIOR_ARRASTO_M = 3
const PARADO = { x: 0, y: 0 }

const emMetros = (x: number, y: number) => ({ x: x / PX, y: y / PX })
const caiuFora = ({ x, y }: CorpoFisica, { w, h }: Geo) => y > h + 160 || x < -120 || x > w + 120

let carga: Promise<Fisica> | undefined

export const carregarFisica = (): Promise<Fisica> => (carga ??= import('planck'))

/** What bodies hit: the card's blocks, its avatar and the pointer. */
function criarObstaculos(planck: Fisica, mundo: Planck.World, { colide, mouse }: Ajustes) {
  const fixos = new Map<Planck.Body, Obstaculo>()
  const ponteiro = mouse > 0 ? mundo.createKinematicBody(GARAGEM) : null
  ponteiro?.createFixture(new planck.Circle(mouse / PX), { friction: 0.2 })

  function fixar(obstaculo: Obstaculo, forma: Planck.Shape, friction: number) {
    const { x, y, w, h } = obstaculo
    const corpo = mundo.createBody(emMetros(x + w / 2, y + h / 2))
    corpo.createFixture(forma, { friction })
    fixos.set(corpo, obstaculo)
  }

  return {
    de: (corpo: Planck.Body) => fixos.get(corpo),
    refazer({ blocos, av }: Geo) {
      for (const corpo of fixos.keys()) mundo.destroyBody(corpo)
      fixos.clear()
      for (const bloco of blocos) {
        if (colide.includes(bloco.tipo)) fixar(bloco, new planck.Box(bloco.w / 2 / PX, bloco.h / 2 / PX), 0.5)
      }
      if (!colide.includes('avatar')) return
      const { x, y, r } = av
      fixar({ tipo: 'avatar', x: x - r, y: y - r, w: 2 * r, h: 2 * r, r }, new planck.Circle((r + 2) / PX), 0.4)
    },
    seguirPonteiro({ mouse, dt }: QuadroFx) {
      if (!ponteiro) return
      const alvo = mouse.dentro ? emMetros(mouse.x, mouse.y) : GARAGEM
      const caminho = planck.Vec2.sub(alvo, ponteiro.getPosition())
      const salta = !mouse.dentro || caminho.length() > MAIOR_ARRASTO_M
      if (salta) ponteiro.setPosition(alvo)
      ponteiro.setLinearVelocity(salta ? PARADO : caminho.mul(1 / Math.max(dt, 1 / 60)))
    },
  }
}

function criarCorpo(planck: Fisica, mundo: Planck.World, dados: CorpoFisica): Planck.Body {
  const { x, y, vx = 0, vy = 0, a = 0, va = 0, r = 3, w, h = w } = dados
  const corpo = mundo.createDynamicBody({
    position: emMetros(x, y),
    linearVelocity: emMetros(vx, vy),
    angle: a,
    angularVelocity: va,
    linearDamping: dados.amortece ?? 0.05,
    fixedRotation: dados.semGiro ?? false,
    gravityScale: dados.peso ?? 1,
  })
  corpo.createFixture(w && h ? new planck.Box(w / 2 / PX, h / 2 / PX) : new planck.Circle(r / PX), {
    density: dados.densidade ?? 1,
    friction: dados.atrito ?? 0.4,
    restitution: dados.quica ?? 0.15,
  })
  return corpo
}

function criarMundo<P extends object, E>(planck: Fisica, opcoes: OpcoesFisica<P, E> & Ajustes, teto: number) {
  const mundo = new planck.World(emMetros(0, opcoes.gravidade))
  // Left to itself it forgets forces after each step, and a frame has several.
  mundo.setAutoClearForces(false)
  const obstaculos = criarObstaculos(planck, mundo, opcoes)
  const corpos: Corpo<E>[] = []
  const contatos: Contato<E>[] = []
  let versao = 0
  let atraso = 0

  mundo.on('begin-contact', (contato) => {
    const [a, b] = [contato.getFixtureA().getBody(), contato.getFixtureB().getBody()]
    const bloco = obstaculos.de(a) ?? obstaculos.de(b)
    const corpo = bloco && corpos.find(({ corpo }) => corpo === a || corpo === b)
    if (!corpo) return
    const { x, y } = corpo.corpo.getLinearVelocity()
    contatos.push({ corpo, bloco, vx: x * PX, vy: y * PX, v: Math.hypot(x, y) * PX, x: corpo.x, y: corpo.y })
  })

  const soltar: Soltar<E> = (dados) => {
    if (corpos.length >= 1.4 * teto) return null
    const velho = corpos.length >= teto && corpos.find(({ saindo }) => !saindo)
    if (velho) velho.saindo = true
    const novo = { a: 0, r: 3, vida: 1, idade: 0, saindo: false, ...dados, corpo: criarCorpo(planck, mundo, dados) }
    corpos.push(novo)
    return novo
  }

  function andar(f: QuadroFx<P>) {
    const { vento, passo } = opcoes
    opcoes.nascer?.(f, soltar)
    obstaculos.seguirPonteiro(f)
    if (vento) for (const { corpo } of corpos) corpo.applyForceToCenter({ x: vento * corpo.getMass(), y: 0 })
    opcoes.antesDoPasso?.(corpos, f, planck)
    for (atraso = Math.min(MAIOR_ATRASO_S, atraso + f.dt); atraso >= passo; atraso -= passo) mundo.step(passo, 6, 2)
    mundo.clearForces()
    for (const contato of contatos.splice(0)) {
      const { bloco, corpo, v, vx } = contato
      const forca = (v / 400) * (corpo.forcaBater ?? 1)
      if (bloco.el && v > opcoes.limiarBater) f.reacoes.bater(bloco, forca, Math.sign(vx) * 0.2)
      opcoes.aoBater?.(contato, f, soltar)
    }
  }

  function envelhecer(solto: Corpo<E>, { dt, geo }: QuadroFx): boolean {
    const { x, y } = solto.corpo.getPosition()
    solto.x = x * PX
    solto.y = y * PX
    solto.a = solto.corpo.getAngle()
    solto.idade += dt
    if (solto.dura !== undefined && solto.idade > solto.dura) solto.saindo = true
    if (solto.saindo) solto.vida -= dt * (solto.derrete ?? 1.6)
    const fica = solto.vida > 0 && !caiuFora(solto, geo)
    if (!fica) mundo.destroyBody(solto.corpo)
    return fica
  }

  return (ctx: Ctx, f: QuadroFx<P>) => {
    if (versao !== f.geo.versaoBlocos) {
      versao = f.geo.versaoBlocos
      obstaculos.refazer(f.geo)
      for (const { corpo } of corpos) corpo.setAwake(true)
    }
    if (f.dt > 0) andar(f)
    viver(corpos, (solto) => envelhecer(solto, f))
    opcoes.desenhar(ctx, corpos, f)
  }
}

/** A canvas scene with bodies in it; it draws nothing until the physics library has arrived. */
export function fisica<P extends object = object, E = object>(pedidas: OpcoesFisica<P, E>): Cena<P> {
  const opcoes = { ...A_PADRAO, ...pedidas }
  return ({ q }) => {
    const teto = Math.max(6, Math.round(opcoes.max * q.particulas))
    let quadro: ((ctx: Ctx, f: QuadroFx<P>) => void) | undefined
    carregarFisica().then(
      (planck) => {
        quadro = criarMundo(planck, opcoes, teto)
      },
      (erro) => console.warn('[fx] física:', erro),
    )
    return Object.assign((ctx: Ctx, f: QuadroFx<P>) => quadro?.(ctx, f), { precisaFisica: true })
  }
}
