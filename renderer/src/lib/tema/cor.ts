/** A colour as six lower-case hex digits, or null for a form that has no such digits at hand. */
export function corHex(valor: unknown): string | null {
  const texto = String(valor ?? '').trim()
  if (/^#[0-9a-f]{6}$/i.test(texto)) return texto.toLowerCase()
  if (/^#[0-9a-f]{3}$/i.test(texto)) return texto.toLowerCase().replace(/[^#]/g, '$&$&')
  const [, ...canais] = texto.match(/^rgba?\(\s*(\d+)[\s,]+(\d+)[\s,]+(\d+)/i) ?? []
  if (canais.length !== 3) return null
  return `#${canais.map((canal) => Math.min(255, Number(canal)).toString(16).padStart(2, '0')).join('')}`
}

/** What a colour property of the theme comes to now, whatever it is made of. */
export function corDoTema(variavel: string, reserva: string): string {
  const sonda = document.createElement('i')
  sonda.hidden = true
  sonda.style.color = `var(${variavel}, ${reserva})`
  document.body.append(sonda)
  const cor = corHex(getComputedStyle(sonda).color)
  sonda.remove()
  return cor ?? reserva
}
