const doisDigitos = (n: number) => String(n).padStart(2, '0')

/** "1:05", or "1:01:05" from one hour on. */
export function formatarTempo(segundos = 0): string {
  const total = Math.max(0, Math.floor(segundos))
  const [h, m, s] = [Math.floor(total / 3600), Math.floor(total / 60) % 60, total % 60]
  return `${h ? `${h}:${doisDigitos(m)}` : m}:${doisDigitos(s)}`
}
