/** Told on the window when the service's clock turned out to be elsewhere. */
export const RELOGIO_ACERTADO = 'murel:relogio-acertado'
const NOTAVEL_MS = 1000

let adiantoMs = 0

/** The time by the service's clock, for whatever is compared with a time of the service's: this machine's may be hours off. */
export const agora = (): number => Date.now() + adiantoMs

/** Takes the time from an answer, which was given about halfway between asking and hearing. */
export function acertarRelogio(doServico: number, pediuEm: number): void {
  const antes = adiantoMs
  adiantoMs = doServico - (pediuEm + Date.now()) / 2
  if (Math.abs(adiantoMs - antes) > NOTAVEL_MS) window.dispatchEvent(new Event(RELOGIO_ACERTADO))
}
