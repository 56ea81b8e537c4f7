import { type Atalho, IDS_ATALHO } from '#comum/tipos/teclas.ts'
import type { Combos } from '../../preferencias/atalhos.ts'
import { ALT, bate, CTRL, vkDoMouse, vkDoTeclado } from '../../preferencias/teclas.ts'

export type Acoes = Record<Atalho, (apertou: boolean) => unknown>

function digitando(): boolean {
  const foco = document.activeElement
  return foco instanceof HTMLElement && (foco.matches('input, textarea, select') || foco.isContentEditable)
}

const noGravador = ({ target }: Event) => target instanceof Element && target.closest('.atalho-gravador')

/** Watches the shortcuts while this window has the focus; answers what stops it, and lets go of whatever is held. */
export function atalhosNaJanela(combos: Combos, acoes: Acoes): () => void {
  const apertadas = new Set<number>()
  const ativos = new Set<Atalho>()

  function conferir() {
    for (const id of IDS_ATALHO) {
      const apertou = bate(combos[id], apertadas)
      if (apertou === ativos.has(id)) continue
      if (apertou) ativos.add(id)
      else ativos.delete(id)
      acoes[id](apertou)
    }
  }

  function apertar(evento: Event, vk: number | null) {
    if (vk === null || apertadas.has(vk) || noGravador(evento)) return
    const comando = [CTRL, ALT].some((tecla) => tecla === vk || apertadas.has(tecla))
    if (digitando() && !comando) return
    apertadas.add(vk)
    conferir()
  }

  function soltar(vk: number | null) {
    if (vk !== null && apertadas.delete(vk)) conferir()
  }

  function soltarTodas() {
    apertadas.clear()
    conferir()
  }

  const vida = new AbortController()
  // On the way down, so that no dialog that keeps its keys to itself leaves one held for ever.
  const opcoes = { signal: vida.signal, capture: true }
  window.addEventListener('keydown', (e) => apertar(e, vkDoTeclado(e)), opcoes)
  window.addEventListener('keyup', (e) => soltar(vkDoTeclado(e)), opcoes)
  window.addEventListener('mousedown', (e) => apertar(e, vkDoMouse(e.button)), opcoes)
  window.addEventListener('mouseup', (e) => soltar(vkDoMouse(e.button)), opcoes)
  window.addEventListener('blur', soltarTodas, { signal: vida.signal })
  return () => {
    vida.abort()
    soltarTodas()
  }
}
