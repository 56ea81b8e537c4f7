import type { StoreApi } from 'zustand'
import { juntos, naJanela } from '../estado/gatilhos.ts'
import type { EstadoDaSala } from './estado.ts'

const PERTO_DO_FIM_PX = 80
const PERTO_DO_TOPO_PX = 300
/** A log that overflows by less than this can't really be scrolled. */
const FOLGA_PX = 40
const BRILHO_MS = 1600
/** No glide takes longer. */
const PLANAR_MS = 1000

type Chat = Pick<StoreApi<EstadoDaSala & { carregarAntigas(): unknown }>, 'getState' | 'subscribe'>

interface Ouvintes {
  /** There are messages below the view that the user hasn't seen. */
  onNovas(ha: boolean): void
  onLeitura(visible: boolean, cursor?: number): void
}

const linhaDe = (dentro: ParentNode, id: string) => dentro.querySelector(`[data-msg-id="${CSS.escape(id)}"]`)

/** Brings a message to the middle of the view and lights it up. Answers false when it isn't in the log. */
export function irPara(id: string): boolean {
  const linha = linhaDe(document, id)
  if (!linha) return false
  // Blocks on the way take their real heights as they pass, so a long glide would land beside its mark; one that a picture
  // or an older page comes into would end there.
  const aCaminho = document.querySelector('.anexo-lugar, .chat-antigas:not(:empty)')
  const longe = Math.abs(linha.getBoundingClientRect().top) > 2 * innerHeight || aCaminho
  const levar = (behavior: ScrollBehavior) => linha.scrollIntoView({ block: 'center', behavior })
  levar(longe ? 'instant' : 'smooth')
  // An older page may still come in front, but the user may also go on by themselves.
  const vida = new AbortController()
  const { signal } = vida
  const largar = () => vida.abort()
  setTimeout(largar, PLANAR_MS)
  linha.closest('[role="log"]')?.addEventListener('scrollend', () => levar('instant'), { signal })
  for (const gesto of ['wheel', 'pointerdown', 'keydown']) window.addEventListener(gesto, largar, { signal })
  linha.animate(
    { backgroundColor: ['rgb(var(--accent-rgb) / 0.3)', 'transparent'] },
    { duration: BRILHO_MS, easing: 'ease-in' },
  )
  return true
}

/**
 * The scroll rules of the log: follow the newest message, ask for older ones, keep the reading place, and tell what is
 * being read. Sizes are read where the browser has just worked them out: in its scroll events and resize observer.
 */
export function criarRolagem(janela: HTMLElement, chat: Chat, { onNovas, onLeitura }: Ouvintes) {
  const { room } = chat.getState()
  let followLatest = true
  let ultimoTopo = 0
  let ancora: { bloco: Element; fundo: number } | undefined
  let quadro = 0

  function reportReading() {
    const { query, readCursor } = chat.getState()
    onLeitura(!query && followLatest && !document.hidden && document.hasFocus(), readCursor)
  }

  function irAoFim() {
    janela.scrollTop = janela.scrollHeight
    ultimoTopo = janela.scrollTop
  }

  function descer() {
    followLatest = true
    onNovas(false)
    irAoFim()
    reportReading()
  }

  function rolou() {
    const { scrollTop, scrollHeight, clientHeight } = janela
    // The content may have grown between our own scroll and its event: only going up lets go of the bottom.
    followLatest =
      scrollHeight - scrollTop - clientHeight < PERTO_DO_FIM_PX || (followLatest && scrollTop >= ultimoTopo)
    ultimoTopo = scrollTop
    const { query, carregarAntigas } = chat.getState()
    if (scrollTop < PERTO_DO_TOPO_PX && !query) carregarAntigas()
    if (followLatest) onNovas(false)
    reportReading()
  }

  /** Where the oldest rows end, before anything comes in front. Not where they begin: the first may lose its header. */
  function marcarLugar(id: string) {
    const bloco = linhaDe(janela, id)?.parentElement
    // Two changes in one go: the second's oldest row isn't drawn yet, and the place is already marked.
    if (bloco) ancora = { bloco, fundo: bloco.getBoundingClientRect().bottom }
  }

  /** Runs as soon as the rows in front are in the page. The browser's own anchoring fails whoever is at the very top. */
  function manterLugar() {
    if (!ancora?.bloco.isConnected) return
    const { bloco, fundo } = ancora
    ancora = undefined
    const novo = bloco.previousElementSibling
    // Its height until it is seen is a guess, and the reader would be moved when the real one takes its place.
    if (novo instanceof HTMLElement) {
      novo.style.contentVisibility = 'visible'
      novo.style.containIntrinsicHeight = `auto ${novo.offsetHeight}px`
      novo.style.contentVisibility = ''
    }
    janela.scrollTop += bloco.getBoundingClientRect().bottom - fundo
  }

  function assentar() {
    if (followLatest) irAoFim()
    ancora = undefined
    const { loading, query, historyError, carregarAntigas } = chat.getState()
    // After a failure it would ask without a pause.
    const podePedir = !loading && !query && !historyError
    if (podePedir && janela.scrollHeight <= janela.clientHeight + FOLGA_PX) carregarAntigas()
  }

  /** Runs before the rows are drawn anew. */
  function mudou(agora: EstadoDaSala, antes: EstadoDaSala) {
    if (agora.room !== room) return
    if (agora.envios !== antes.envios) descer()
    const [primeira, ultima, vista] = [antes.lista[0], agora.lista.at(-1), antes.lista.at(-1)]
    const naFrente = agora.lista[0] !== primeira || (agora.antigas === 'fim' && antes.antigas !== 'fim')
    if (!followLatest && primeira && naFrente) marcarLugar(primeira.id)
    if (!followLatest && ultima && ultima.id !== vista?.id && ultima.ts >= (vista?.ts ?? 0)) onNovas(true)
    if (agora.lista !== antes.lista || agora.query !== antes.query || agora.readCursor !== antes.readCursor) {
      reportReading()
    }
    // These change no size, and yet may leave room for an older page.
    if (agora.antigas !== antes.antigas || agora.historyError !== antes.historyError || agora.query !== antes.query) {
      cancelAnimationFrame(quadro)
      quadro = requestAnimationFrame(assentar)
    }
  }

  const tamanhos = new ResizeObserver(assentar)
  const chegadas = new MutationObserver(manterLugar)
  for (const caixa of [janela, ...janela.children]) {
    tamanhos.observe(caixa)
    chegadas.observe(caixa, { childList: true })
  }
  janela.addEventListener('scroll', rolou)
  reportReading()

  return {
    descer,
    parar: juntos(chat.subscribe(mudou), naJanela(['focus', 'blur', 'visibilitychange'], reportReading), () => {
      tamanhos.disconnect()
      chegadas.disconnect()
      janela.removeEventListener('scroll', rolou)
      cancelAnimationFrame(quadro)
      onLeitura(false)
    }),
  }
}
