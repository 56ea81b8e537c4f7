/** Told on the window when the service's clock turned out to be elsewhere. */
export const RELOGIO_ACERTADO = 'murel:relogio-acertado'
const NOTAVEL_MS = 1000

let adiantoMs = 0
/** How far off that can be; until an answer contradicts it, this machine's clock counts as right. */
let folgaMs = 0

/** The time by the service's clock, for whatever is compared with a time of the service's: this machine's may be hours off. */
export const horaDoServico = (): number => Date.now() + adiantoMs

/**
 * Takes the time from an answer, which was given at some moment between asking and hearing, so halfway is the best guess.
 * One that took long knows less than a quick one before it.
 */
export function acertarRelogio(doServico: number, pediuEm: number): void {
  const folga = (Date.now() - pediuEm) / 2
  const antes = adiantoMs
  const novo = doServico - pediuEm - folga
  if (folga >= folgaMs && Math.abs(novo - antes) <= folga) return
  adiantoMs = novo
  folgaMs = folga
  if (Math.abs(novo - antes) > NOTAVEL_MS) window.dispatchEvent(new Event(RELOGIO_ACERTADO))
}
