import { ehRegistro } from '#comum/json.ts'
import { type EventoDeTecla, IDS_ATALHO } from '#comum/tipos/teclas.ts'

const MAIS_TECLAS = 4

const ehCodigo = (valor: unknown) => Number.isInteger(valor) && (valor as number) >= 1 && (valor as number) <= 254

/** The combinations as the watcher script reads them: `ptt:17,84;ensurdecer:18,68`. Empty when there is none. */
export function linhaDosAtalhos(combos: unknown): string {
  if (!ehRegistro(combos)) return ''
  return IDS_ATALHO.flatMap((id) => {
    const lista = combos[id]
    const codigos = Array.isArray(lista) ? lista.filter(ehCodigo).slice(0, MAIS_TECLAS) : []
    return codigos.length ? `${id}:${[...new Set(codigos)].join()}` : []
  }).join(';')
}

const TIPOS = { d: 'apertou', u: 'soltou' } as const

/** What a line of the watcher script tells, if anything. */
export function eventoDaLinha(linha: string): EventoDeTecla | undefined {
  const [letra, nome] = linha.trim().split(/\s+/)
  const id = IDS_ATALHO.find((atalho) => atalho === nome)
  if (!id || (letra !== 'd' && letra !== 'u')) return undefined
  return { tipo: TIPOS[letra], id }
}
