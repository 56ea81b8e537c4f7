import { createContext, use } from 'react'
import { createStore, type StoreApi, useStore } from 'zustand'
import { shallow } from 'zustand/shallow'
import type { Api } from '../api/index.ts'
import { juntos } from './gatilhos.ts'

type Parar = () => void

/** A store that each main screen has once. Components call it with a selector; other code asks the scope for it. */
export interface StoreDaTela<E> {
  (): E
  <V>(escolher: (estado: E) => V): V
  readonly criar: (escopo: Escopo) => StoreApi<E>
}

/** One of the main screen's stores, or one that lives as long as the page (`useConfig`). */
type Fonte<E> = StoreDaTela<E> | StoreApi<E>
export type Ler = <E>(fonte: Fonte<E>) => E

/** What lives as long as somebody is signed in: the client of the service, the stores, and all that they started. */
export interface Escopo {
  readonly api: Api
  /** A store is made when it is first asked for. */
  store<E>(fonte: Fonte<E>): StoreApi<E>
  /** A store's state at this moment. */
  ler: Ler
  /**
   * An effect outside React: `agir` runs now and whenever what `escolher` answers differs (shallowly), and may answer
   * what undoes it. Stores that follow from others catch up one by one, so check that they speak of the same thing.
   */
  observar<const V>(escolher: (ler: Ler) => V, agir: (valor: V) => unknown): void
  aoFim(...parar: Parar[]): void
  /** Aborted at the end, for whatever waits. */
  readonly fim: AbortSignal
  encerrar(): void
}

export function criarEscopo(api: Api): Escopo {
  const stores = new Map<unknown, unknown>()
  const paradas: Parar[] = []
  const vida = new AbortController()

  function store<E>(fonte: Fonte<E>): StoreApi<E> {
    if (!('criar' in fonte)) return fonte
    if (!stores.has(fonte)) stores.set(fonte, fonte.criar(escopo))
    return stores.get(fonte) as StoreApi<E>
  }

  function aoFim(...parar: Parar[]) {
    if (!vida.signal.aborted) paradas.push(...parar)
    else for (const p of parar) p()
  }

  function observar<V>(escolher: (ler: Ler) => V, agir: (valor: V) => unknown) {
    const ouvidas = new Set<unknown>()
    let ultimo: { valor: V; desfazer: unknown } | undefined
    let pendentes = 0

    const ler: Ler = (fonte) => {
      const lida = store(fonte)
      if (!ouvidas.has(lida)) aoFim(lida.subscribe(olhar))
      ouvidas.add(lida)
      return lida.getState()
    }
    const desfazer = () => typeof ultimo?.desfazer === 'function' && ultimo.desfazer()

    // An effect that changes what it watches runs again afterwards, never inside itself.
    function olhar() {
      if (pendentes++) return
      try {
        for (; pendentes && !vida.signal.aborted; pendentes--) {
          const valor = escolher(ler)
          if (ultimo && shallow(valor, ultimo.valor)) continue
          desfazer()
          ultimo = { valor, desfazer: undefined }
          ultimo.desfazer = agir(valor)
        }
      } catch (erro) {
        // Passed on, it would keep the store's other listeners from hearing, the screens among them.
        console.error('[murel] efeito falhou:', erro)
      } finally {
        pendentes = 0
      }
    }
    olhar()
    aoFim(desfazer)
  }

  const escopo: Escopo = {
    api,
    store,
    ler: (fonte) => store(fonte).getState(),
    observar,
    aoFim,
    fim: vida.signal,
    encerrar() {
      vida.abort()
      juntos(...paradas.splice(0).reverse())()
    },
  }
  return escopo
}

export const EscopoContext = createContext<Escopo | null>(null)

export function useEscopo(): Escopo {
  const escopo = use(EscopoContext)
  if (!escopo) throw new Error('Esta peça só funciona dentro da tela principal.')
  return escopo
}

export const useApi = (): Api => useEscopo().api

/** What a store's own code has at hand. */
export interface Dono<E> {
  set: (mudanca: Partial<E> | ((antes: E) => Partial<E>)) => void
  get: () => E
  escopo: Escopo
}

const tudo = <E>(estado: E) => estado

function comoGancho<E>(criar: StoreDaTela<E>['criar']): StoreDaTela<E> {
  // biome-ignore lint/correctness/noComponentHookFactories: stores are declared once, at the top of their modules
  function useEsta(escolher: (estado: E) => unknown = tudo) {
    return useStore(useEscopo().store(gancho), escolher)
  }
  const gancho = Object.assign(useEsta, { criar }) as StoreDaTela<E>
  return gancho
}

/** Declares a store of the main screen. `viver` starts what keeps it current and answers its actions, which never change. */
export function definirStore<E extends object, A extends object>(
  inicial: E,
  viver: (dono: Dono<E>) => A,
): StoreDaTela<E & A> {
  return comoGancho((escopo) => {
    const store = createStore(() => inicial)
    const acoes = viver({ set: store.setState, get: store.getState, escopo })
    store.setState((estado) => ({ ...estado, ...acoes }))
    return store as unknown as StoreApi<E & A>
  })
}

/** Declares a store that only follows from others. Its readers hear of it when one of its fields is another value. */
export function derivar<E extends object>(calcular: (ler: Ler) => E): StoreDaTela<E> {
  return comoGancho((escopo) => {
    const store = createStore(() => ({}) as E)
    escopo.observar(calcular, (estado) => store.setState(estado, true))
    return store
  })
}
