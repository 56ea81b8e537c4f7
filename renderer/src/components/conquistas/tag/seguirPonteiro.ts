/**
 * A ref that keeps the pointer's place inside its element in `--mx` and `--my`, from 0 to 1. It writes once per frame at
 * most and draws no component again.
 */
export function seguirPonteiro(elemento: HTMLElement): () => void {
  const vida = new AbortController()
  const { signal } = vida
  let quadro = 0
  let ultimo: PointerEvent

  function escrever() {
    quadro = 0
    const { left, top, width, height } = elemento.getBoundingClientRect()
    elemento.style.setProperty('--mx', ((ultimo.clientX - left) / width).toFixed(3))
    elemento.style.setProperty('--my', ((ultimo.clientY - top) / height).toFixed(3))
  }

  function mover(evento: PointerEvent) {
    ultimo = evento
    quadro ||= requestAnimationFrame(escrever)
  }

  function largar() {
    cancelAnimationFrame(quadro)
    quadro = 0
    elemento.style.removeProperty('--mx')
    elemento.style.removeProperty('--my')
  }

  elemento.addEventListener('pointermove', mover, { signal })
  elemento.addEventListener('pointerleave', largar, { signal })
  return () => {
    vida.abort()
    largar()
  }
}
