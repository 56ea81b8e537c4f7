// What runs inside the pages. Each function is sent to Chromium as text, so it may use nothing from outside itself.

import type { filmarFonte } from './captura.ts'
import type { Dados } from './cdp.ts'

type Funcao = (...args: Dados[]) => Dados

/** Values that JSON can't carry (undefined, dates, bytes, maps…), for Node and the pages alike. */
export function correio() {
  const paraBase64 = (bytes: Dados): string =>
    bytes.toBase64 ? bytes.toBase64() : Buffer.from(bytes.buffer, bytes.byteOffset, bytes.byteLength).toString('base64')
  const deBase64 = (texto: string): Uint8Array =>
    (Uint8Array as Dados).fromBase64?.(texto) ?? Uint8Array.from(Buffer.from(texto, 'base64'))

  const embalar = (v: Dados): Dados => {
    if (v === null || typeof v === 'string' || typeof v === 'boolean' || Number.isFinite(v)) return v
    if (v === undefined) return { $: 'undefined' }
    if (typeof v === 'number' || typeof v === 'bigint') return { $: typeof v, v: String(v) }
    if (typeof v !== 'object' || v instanceof Promise) throw new Error('An object could not be cloned.')
    if (Array.isArray(v)) return v.map(embalar)
    if (v instanceof Date) return { $: 'date', v: +v }
    if (v instanceof Map || v instanceof Set) return { $: v instanceof Map ? 'map' : 'set', v: [...v].map(embalar) }
    if (v instanceof Error) return { $: 'error', v: v.message }
    if (v instanceof ArrayBuffer) return { $: 'buffer', v: paraBase64(new Uint8Array(v)) }
    // Every view arrives as a Uint8Array.
    if (ArrayBuffer.isView(v))
      return { $: 'bytes', v: paraBase64(new Uint8Array(v.buffer, v.byteOffset, v.byteLength)) }
    return Object.fromEntries(Object.entries(v).map(([k, x]) => [k, embalar(x)]))
  }

  const abrir = (_: string, v: Dados) => {
    switch (v && typeof v === 'object' ? v.$ : 0) {
      case 'number':
        return Number(v.v)
      case 'bigint':
        return BigInt(v.v)
      case 'date':
        return new Date(v.v)
      case 'map':
        return new Map(v.v)
      case 'set':
        return new Set(v.v)
      case 'error':
        return new Error(v.v)
      case 'buffer':
        return deBase64(v.v).buffer
      case 'bytes':
        return deBase64(v.v)
    }
    return v
  }

  // A reviver can't return undefined (the key would vanish), so those are put back afterwards.
  const completar = (v: Dados): Dados => {
    if (v && typeof v === 'object') {
      if (v.$ === 'undefined') return undefined
      if (Array.isArray(v) || Object.getPrototypeOf(v) === Object.prototype) {
        for (const k in v) v[k] = completar(v[k])
      }
    }
    return v
  }

  return {
    escrever: (v: unknown): string => JSON.stringify(embalar(v)),
    // Most messages are plain JSON, which is read several times faster without a reviver.
    ler: (texto: string): Dados => (texto.includes('"$":') ? completar(JSON.parse(texto, abrir)) : JSON.parse(texto)),
  }
}

/**
 * One end of a synchronous link between the page's world and the preload's. Both worlds see the same DOM node `porta`;
 * Chromium clones an event's `detail` from one world into the other, and functions travel as numbers.
 */
export function ligar(porta: EventTarget, ouvir: string, falar: string) {
  const guardadas = new Map<number, Funcao>()
  const promessas = new Map<number, [Funcao, Funcao]>()
  let resposta: Dados
  let ultimaFuncao = 0
  let ultimaPromessa = 0

  const postar = (...detail: unknown[]) => {
    porta.dispatchEvent(new CustomEvent(falar, { detail }))
    return resposta
  }
  const guardar = (f: Funcao) => {
    guardadas.set(++ultimaFuncao, f)
    return ultimaFuncao
  }
  // A function is kept only while the other world can call it, or every listener would hold its closure for good.
  const largadas = new FinalizationRegistry((numero: number) => postar('release', numero))
  /** Nothing in it has to stay behind, so Chromium clones it whole. */
  const soDados = (v: Dados): boolean => {
    if (!v || typeof v !== 'object') return typeof v !== 'function'
    if (v instanceof Error || v instanceof Promise) return false
    const temPartes = Array.isArray(v) || Object.getPrototypeOf(v) === Object.prototype
    return !temPartes || Object.values(v).every(soDados)
  }
  const dar = (v: Dados): Dados => {
    if (soDados(v)) return ['clone', v]
    if (typeof v === 'function') return ['function', guardar(v)]
    if (v instanceof Error) return ['error', v.message]
    if (Array.isArray(v)) return ['array', v.map(dar)]
    if (v instanceof Promise) {
      const id = ++ultimaPromessa
      v.then(
        (x) => postar('settle', id, 0, dar(x)),
        (x) => postar('settle', id, 1, dar(x)),
      )
      return ['promise', id]
    }
    return ['object', Object.entries(v).map(([k, x]) => [k, dar(x)])]
  }
  const tomar = ([tipo, v]: [string, Dados]): Dados => {
    switch (tipo) {
      case 'function': {
        const chamar = (...args: unknown[]) => {
          const [falhou, valor] = postar('call', v, args.map(dar))
          if (falhou) throw tomar(valor)
          return tomar(valor)
        }
        largadas.register(chamar, v)
        return chamar
      }
      case 'error':
        return new Error(v)
      case 'array':
        return v.map(tomar)
      case 'promise':
        return new Promise((ok, nao) => promessas.set(v, [ok, nao]))
      case 'object':
        return Object.fromEntries(v.map(([k, x]: Dados) => [k, tomar(x)]))
    }
    return v
  }

  let aoExpor: (nome: string, valor: Dados) => void = () => {}
  porta.addEventListener(ouvir, (e) => {
    const [tipo, id, x, y] = (e as CustomEvent).detail
    if (tipo === 'reply') resposta = id
    if (tipo === 'release') guardadas.delete(id)
    if (tipo === 'settle') {
      promessas.get(id)?.[x as 0 | 1](tomar(y))
      promessas.delete(id)
    }
    if (tipo === 'expose') aoExpor(id, tomar(x))
    if (tipo === 'call') {
      let saida: unknown
      try {
        saida = [0, dar(guardadas.get(id)?.(...x.map(tomar)))]
      } catch (falha) {
        saida = [1, dar(falha)]
      }
      postar('reply', saida)
    }
  })
  return {
    expor: (nome: string, api: unknown) => postar('expose', nome, dar(api)),
    aoExpor: (f: typeof aoExpor) => {
      aoExpor = f
    },
  }
}

/** Runs first, in the page's own world: waits for the preload's port, then defines what the preload exposes. */
export function mundoDaPagina(fazerLigacao: typeof ligar, filmar: typeof filmarFonte) {
  document.addEventListener(
    'casca-porta',
    (e) => {
      e.stopImmediatePropagation()
      const porta = (e as MouseEvent).relatedTarget as EventTarget
      fazerLigacao(porta, 'para-pagina', 'para-preload').aoExpor((nome, valor) => {
        if (nome === '') guardar(valor)
        else Object.defineProperty(window, nome, { value: valor, enumerable: true })
      })
    },
    { once: true, capture: true },
  )

  function guardar(perguntar: (canal: string, pedido?: object) => Promise<Dados>) {
    // It ends the window at once: the app is never asked, as it is at a click on the X.
    window.close = () => void perguntar('casca:acabar')
    // Chromium's fake devices grant everything, so it is here that the session's handlers are asked.
    if (!navigator.mediaDevices) return
    const { getUserMedia } = MediaDevices.prototype
    const negado = () => new DOMException('Permission denied', 'NotAllowedError')
    MediaDevices.prototype.getUserMedia = async function (c) {
      const mediaTypes = (['audio', 'video'] as const).filter((k) => c?.[k])
      if (!(await perguntar('casca:midia', { mediaTypes }))) throw negado()
      return getUserMedia.call(this, c)
    }
    MediaDevices.prototype.getDisplayMedia = async (c) => {
      const fonte = await perguntar('casca:tela', { videoRequested: c?.video !== false, audioRequested: !!c?.audio })
      // The real shell doesn't say "not allowed" here.
      if (!fonte.video) throw new DOMException('Error starting capture', 'AbortError')
      const limites = typeof c?.video === 'object' ? c.video : {}
      return filmar(fonte.video, limites, () => perguntar('casca:fonte', { id: fonte.video }))
    }
  }
}

/** Runs in every frame, also of other sites: the app hears of clicks and keys before the page does. */
export function avisarGestos() {
  const avisar = (nome: string, gesto: object) =>
    (globalThis as Dados).cascaEnviar(JSON.stringify({ tipo: 'gesto', nome, gesto }))
  addEventListener('mousedown', (e) => e.isTrusted && avisar('before-mouse-event', { type: 'mouseDown' }), true)
  addEventListener(
    'keydown',
    ({ isTrusted, key }) => isTrusted && avisar('before-input-event', { type: 'keyDown', key }),
    true,
  )
}

/** Runs second, in the preload's isolated world: gives it `require('electron')` and takes Node's messages. */
export function mundoDoPreload(fazerLigacao: typeof ligar, { escrever, ler }: ReturnType<typeof correio>) {
  const porta = document.createElement('i') // never in the page's tree: its scripts can't reach it
  const ponte = fazerLigacao(porta, 'para-preload', 'para-pagina')
  document.dispatchEvent(new MouseEvent('casca-porta', { relatedTarget: porta }))

  const postar = (m: object) => (globalThis as Dados).cascaEnviar(escrever(m))
  const chamadas = new Map<number, [Funcao, Funcao]>()
  const ouvintes = new Map<string, Funcao[]>()
  let ultima = 0
  const ipcRenderer = {
    invoke: (canal: string, ...args: unknown[]) =>
      new Promise((ok, nao) => {
        postar({ tipo: 'invoke', id: ++ultima, canal, args })
        chamadas.set(ultima, [ok, nao])
      }),
    send: (canal: string, ...args: unknown[]) => postar({ tipo: 'send', canal, args }),
    on(canal: string, f: Funcao) {
      ouvintes.set(canal, [...(ouvintes.get(canal) ?? []), f])
      return ipcRenderer
    },
    removeListener(canal: string, f: Funcao) {
      ouvintes.set(
        canal,
        (ouvintes.get(canal) ?? []).filter((x) => x !== f),
      )
      return ipcRenderer
    },
  }
  Object.assign(globalThis, {
    cascaReceber(texto: string) {
      const m = ler(texto)
      if (m.tipo === 'send') {
        for (const f of ouvintes.get(m.canal) ?? []) f({ sender: ipcRenderer, ports: [] }, ...m.args)
        return
      }
      const [ok, nao] = chamadas.get(m.id) ?? []
      chamadas.delete(m.id)
      if (m.erro === undefined) ok?.(m.valor)
      else nao?.(new Error(m.erro))
    },
    cascaElectron: { ipcRenderer, contextBridge: { exposeInMainWorld: ponte.expor } },
  })
  ponte.expor('', ipcRenderer.invoke) // for the page's own world

  // The window's own X: Chromium asks before it unloads, and Node answers with its 'close' event.
  addEventListener('beforeunload', (e) => e.preventDefault())
  const estado = ({ type }: Event) =>
    postar({
      tipo: 'estado',
      limites: { x: screenX, y: screenY, width: outerWidth, height: outerHeight },
      visivel: document.visibilityState === 'visible',
      // Between events every page of an invisible browser believes it has the focus.
      comFoco: type === 'focus' || type === 'blur' ? type === 'focus' : undefined,
    })
  for (const tipo of ['resize', 'focus', 'blur']) addEventListener(tipo, estado)
  document.addEventListener('visibilitychange', estado)

  // What the page leaves unanswered is for the app's menu.
  addEventListener('keydown', (e) => {
    if (!e.ctrlKey && !/^F\d/.test(e.key)) return
    const tecla = `${e.ctrlKey ? 'Ctrl+' : ''}${e.shiftKey ? 'Shift+' : ''}${e.key.toUpperCase()}`
    setTimeout(() => e.defaultPrevented || postar({ tipo: 'tecla', tecla }))
  })

  // Chromium drags no window by its page: a press on what the page marks with `app-region: drag` does it here.
  const arrasta = (elemento: Element | null): boolean => {
    if (!elemento) return false
    const regiao = getComputedStyle(elemento).getPropertyValue('app-region')
    return regiao === 'none' ? arrasta(elemento.parentElement) : regiao === 'drag'
  }
  let pega: { x: number; y: number } | undefined
  addEventListener('mousedown', (e) => {
    if (e.button === 0 && arrasta(e.target as Element)) pega = { x: e.clientX, y: e.clientY }
  })
  addEventListener('mousemove', (e) => {
    if (pega) postar({ tipo: 'arrasto', lugar: { x: e.screenX - pega.x, y: e.screenY - pega.y } })
  })
  addEventListener('mouseup', () => {
    if (pega) postar({ tipo: 'arrasto' })
    pega = undefined
  })
}
