const TOLVAS = 11

/** Three pickets with pointed tips and two bars across them, in a box of 44 × 60. */
export function desenharTolva(): SVGSVGElement {
  const lancas = [2, 16, 30].map((x) => `M${x} 60V12L${x + 6} 4L${x + 12} 12V60Z`)
  const barras = [20, 38].map((y) => `M0 ${y}H44V${y + 6}H0Z`)
  const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg')
  svg.setAttribute('viewBox', '0 0 44 60')
  const forma = document.createElementNS(svg.namespaceURI, 'path')
  forma.setAttribute('d', [...lancas, ...barras].join(''))
  svg.append(forma)
  return svg
}

const entre = (menor: number, maior: number) => menor + Math.random() * (maior - menor)

/** Lets it rain railings. The style sheet makes them fall; each gets its own size, place, turn and pace. */
export function chover(ceu: HTMLElement): void {
  for (let i = 0; i < TOLVAS; i++) {
    const tolva = desenharTolva()
    const giro = entre(-25, 25)
    tolva.style.cssText = `
      width: ${entre(26, 56)}px;
      left: ${entre(0, 96)}%;
      opacity: ${entre(0.1, 0.34).toFixed(2)};
      --giro: ${giro}deg;
      --giro-final: ${giro + entre(-40, 40)}deg;
      animation-duration: ${entre(3.6, 7.6)}s;
      animation-delay: ${-entre(0, 7)}s`
    ceu.append(tolva)
  }
}
