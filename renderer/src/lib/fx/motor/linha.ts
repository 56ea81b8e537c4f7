import { eases } from 'animejs/easings/eases'
import { clamp01 } from '../kit/numeros.ts'

/** By name, so that a wrong one is a type error and not a straight line. Quad to Quint are of degree 2 to 5. */
export type Curva =
  | 'linear'
  | `${'in' | 'out' | 'inOut'}${'Quad' | 'Cubic' | 'Quart' | 'Quint' | 'Sine' | 'Expo'}`
  /** Goes past its end and comes back; the number is how hard. */
  | { outBack: number }

type Numericas<P> = { [K in keyof P]: P[K] extends number ? K : never }[keyof P]

interface Tween {
  /** When it starts. */
  em: number
  para: number
  dura: number
  /** `outQuad`, unless told. */
  curva?: Curva
  /** Where it starts from; the field holds this from the first frame on. Otherwise: wherever the field is by then. */
  de?: number
  /** The same, but the field keeps its value until the tween starts: a flash. */
  saltaPara?: number
}

/** An intro. All times count from the effect's start; a field is written only while a tween of it runs. */
export interface Linha<P = object> {
  tween(campo: Numericas<P>, tween: Tween): void
  por<K extends keyof P>(campo: K, em: number, valor: P[K]): void
  /** Never in reduced motion. */
  chamar(em: number, fazer: () => void): void
  /** Runs at every step of a stretch, with its progress; the last time with 1. */
  durante(em: number, dura: number, fazer: (k: number) => void): void
  /** Makes the intro last at least until then. */
  esperar(ate: number): void
}

export const curvaDe = (curva: Curva): ((k: number) => number) =>
  typeof curva === 'string' ? eases[curva] : eases.outBack(curva.outBack)

/** A timeline over `p` that has no clock, and only goes forward. */
export function criarLinha<P extends object>(p: P, { semChamadas = false } = {}) {
  let trechos: { em: number; dura: number; fazer: (k: number) => void }[] = []
  let duracao = 0

  const tl: Linha<P> = {
    esperar(ate) {
      duracao = Math.max(duracao, ate)
    },
    durante(em, dura, fazer) {
      tl.esperar(em + dura)
      // Of two that write one field, the one that starts later wins.
      trechos = [...trechos, { em, dura, fazer }].sort((a, b) => a.em - b.em)
    },
    tween(campo, { em, para, dura, curva = 'outQuad', de, saltaPara }) {
      const suavizar = curvaDe(curva)
      let inicio = de ?? saltaPara
      if (de !== undefined) Reflect.set(p, campo, de)
      tl.durante(em, dura, (k) => {
        inicio ??= Number(p[campo])
        Reflect.set(p, campo, k < 1 ? inicio + (para - inicio) * suavizar(k) : para)
      })
    },
    por: (campo, em, valor) => tl.durante(em, 0, () => Reflect.set(p, campo, valor)),
    chamar: (em, fazer) => tl.durante(em, 0, () => semChamadas || fazer()),
  }

  return {
    tl,
    duracao: () => duracao,
    buscar(t: number) {
      if (!trechos.length) return
      trechos = trechos.filter(({ em, dura, fazer }) => {
        if (t < em) return true
        const k = t >= em + dura ? 1 : clamp01((t - em) / dura)
        fazer(k)
        return k < 1
      })
    },
  }
}
