/** In pixels: the window is rounded to the display's own, which must not cut the card's last line. */
const FOLGA = 2

/** Shows a card as the whole of its page, and tells each new height: a window over games is as high as what it holds. */
export function ocuparJanela(cartao: Element, dizerAltura: (altura: number) => void): void {
  document.body.append(cartao)
  new ResizeObserver(() => dizerAltura(Math.ceil(cartao.getBoundingClientRect().height) + FOLGA)).observe(cartao)
}
