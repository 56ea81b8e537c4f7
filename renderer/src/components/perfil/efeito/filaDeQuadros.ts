// A miniature's still frame is worked out by playing its effect unseen, which takes a while, and a grid has dozens.

/** How long a busy page may put a frame off. */
const ESPERA_MS = { aVista: 60, foraDeVista: 1000 }

interface Pedido {
  fazer: () => Promise<unknown>
  /** Unknown until the page has been painted. */
  aVista?: boolean
}

const pedidos = new Map<Element, Pedido>()
let agendado = 0
let fazendo = false

const olho = new IntersectionObserver((vistos) => {
  for (const { target, isIntersecting } of vistos) {
    const pedido = pedidos.get(target)
    if (pedido) pedido.aVista = isIntersecting
  }
  agendar()
})

function proximo() {
  const fila = [...pedidos]
  // While the user types or the machine is needed elsewhere, the unseen ones wait until the grid scrolls.
  const quieto = document.documentElement.hasAttribute('data-quieto')
  return fila.find(([, { aVista }]) => aVista) ?? (quieto ? undefined : fila[0])
}

function agendar() {
  cancelIdleCallback(agendado)
  const [, pedido] = proximo() ?? []
  if (fazendo || !pedido) return
  agendado = requestIdleCallback(andar, { timeout: pedido.aVista ? ESPERA_MS.aVista : ESPERA_MS.foraDeVista })
}

async function andar() {
  const [caixa, pedido] = proximo() ?? []
  if (!caixa || !pedido) return
  desistir(caixa)
  fazendo = true
  await pedido.fazer()
  fazendo = false
  agendar()
}

function desistir(caixa: Element) {
  pedidos.delete(caixa)
  olho.unobserve(caixa)
}

/** Runs `fazer`, which never fails, in its turn: after the paint, one at a time, boxes in view first. Answers its stop. */
export function pedirQuadro(caixa: Element, fazer: Pedido['fazer']): () => void {
  pedidos.set(caixa, { fazer })
  olho.observe(caixa)
  return () => desistir(caixa)
}
