import type { Escopo } from '../estado/escopo.ts'
import { naJanela } from '../estado/gatilhos.ts'
import { useOrcamento } from './orcamento.ts'

/** Longer than the pauses inside a sentence. */
const APOS_DIGITAR_MS = 1500

/**
 * Marks the page with `data-quieto`, under which ornaments that loop for ever hold still: while the machine is needed
 * elsewhere, and while the user types. As long as anything moves, a letter has to wait for that movement's next frame.
 */
export function aquietarEnfeites({ observar, aoFim }: Escopo): void {
  const raiz = document.documentElement
  let digitando: ReturnType<typeof setTimeout> | undefined
  const marcar = () => void raiz.toggleAttribute('data-quieto', Boolean(digitando) || useOrcamento.getState().parado)

  function digitou() {
    clearTimeout(digitando)
    digitando = setTimeout(() => {
      digitando = undefined
      marcar()
    }, APOS_DIGITAR_MS)
    marcar()
  }

  observar((ler) => ler(useOrcamento).parado, marcar)
  aoFim(naJanela(['input'], digitou), () => {
    clearTimeout(digitando)
    raiz.removeAttribute('data-quieto')
  })
}
