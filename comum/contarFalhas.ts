/** Every process has one, though this folder is typed for none of them. */
declare const performance: { now(): number }

const ESQUECE_MS = 60_000

/** Counts failures for whatever gives up, or rests longer, after some: a minute of success wipes the count. */
export function contarFalhas() {
  let falhas = 0
  let certoDesde: number | undefined
  return {
    /** It works; said as often as one likes. */
    deuCerto(): void {
      certoDesde ??= performance.now()
    },
    /** It failed: answers how often by now. */
    falhou(): number {
      if (certoDesde !== undefined && performance.now() - certoDesde >= ESQUECE_MS) falhas = 0
      certoDesde = undefined
      return ++falhas
    },
    esquecer(): void {
      falhas = 0
      certoDesde = undefined
    },
  }
}
