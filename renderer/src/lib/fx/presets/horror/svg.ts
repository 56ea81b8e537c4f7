type Atributos = Record<string, string | number>

export function atribuir(el: Element, atributos: Atributos): void {
  for (const [nome, valor] of Object.entries(atributos)) {
    // Even the same value would have the drawing, and its glow, painted again.
    if (el.getAttribute(nome) !== `${valor}`) el.setAttribute(nome, `${valor}`)
  }
}

/** A new SVG element, as the last child of `pai`. */
export function no<T extends keyof SVGElementTagNameMap>(pai: Element, tipo: T, atributos: Atributos = {}) {
  const el = pai.appendChild(document.createElementNS('http://www.w3.org/2000/svg', tipo))
  atribuir(el, atributos)
  return el
}

let degrades = 0

/** Answers the paint of a new linear gradient. Its id is its own, since several cards share a page. */
export function degradeSvg(svg: SVGSVGElement, nome: string, rumo: Atributos, paradas: readonly Atributos[]): string {
  const id = `${nome}-${++degrades}`
  const degrade = no(no(svg, 'defs'), 'linearGradient', { id, ...rumo })
  for (const parada of paradas) no(degrade, 'stop', parada)
  return `url(#${id})`
}
