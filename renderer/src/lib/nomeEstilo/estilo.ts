import { igual } from '../estado/igual.ts'
import { EFEITO_NOME, FONTE_NOME, type NomeEstilo, PALETA_NOME } from './tabelas.ts'

export type { NomeEstilo }

export const COR_DO_NOME = '#b28fff'
export const HEX = /^#[0-9a-f]{6}$/i

const ehCor = (valor: unknown): valor is string => typeof valor === 'string' && HEX.test(valor)

/** What is valid of a style that came from outside, or null when that is nothing. */
export function estiloDoNome(valor: unknown): NomeEstilo | null {
  if (typeof valor !== 'object' || !valor) return null
  const { fonte, paleta, cores, efeito } = valor as Record<keyof NomeEstilo, unknown>
  const estilo: NomeEstilo = {}
  if (FONTE_NOME.has(fonte)) estilo.fonte = fonte as string
  if (paleta === 'personalizada') {
    const [inicio, fim] = Array.isArray(cores) ? cores.filter(ehCor) : []
    if (inicio && fim) {
      estilo.paleta = paleta
      estilo.cores = [inicio.toLowerCase(), fim.toLowerCase()]
    }
  } else if (PALETA_NOME.has(paleta)) estilo.paleta = paleta as string
  if (EFEITO_NOME.has(efeito)) estilo.efeito = efeito as string
  return Object.keys(estilo).length > 0 ? estilo : null
}

/** Whether two styles, as they came, draw the same name. */
export const mesmoEstilo = (a: unknown, b: unknown): boolean => igual(estiloDoNome(a), estiloDoNome(b))

/** A style with some of its fields changed; `undefined` takes one off. */
export const comMudanca = (
  estilo: NomeEstilo,
  mudanca: { [C in keyof NomeEstilo]?: NomeEstilo[C] | undefined },
): NomeEstilo => estiloDoNome({ ...estilo, ...mudanca }) ?? {}

/** The colours that a name runs through, or null when it keeps the colour of the text around it. */
export function coresDoNome(estilo: NomeEstilo, corDoPerfil?: unknown): readonly string[] | null {
  if (estilo.paleta === 'personalizada') return estilo.cores ?? null
  if (estilo.paleta === 'perfil') return [ehCor(corDoPerfil) ? corDoPerfil : COR_DO_NOME]
  return PALETA_NOME.get(estilo.paleta)?.cores ?? null
}

/** The tone of a colour that can be read on a light page. */
export const tomClaro = (cor: string): string => `oklch(from ${cor} calc(l * 0.58) min(c * 2, 0.25) h)`

type Variaveis = Record<`--nf-${string}`, string | undefined>

/** The gradient, the highlight and the last colour as style variables; null for a name without colours. */
export function variaveisDoNome(estilo: NomeEstilo, corDoPerfil?: unknown): Variaveis | null {
  const corre = EFEITO_NOME.get(estilo.efeito)?.degrade
  const cores = coresDoNome(estilo, corDoPerfil) ?? (corre ? [COR_DO_NOME] : null)
  if (!cores) return null
  // A single colour stays as it is, unless it has to be seen moving.
  const ida = cores.length > 1 ? cores : cores.flatMap((c) => [c, corre ? `color-mix(in oklab, ${c} 45%, white)` : c])
  return { ...variaveis(ida, ''), ...variaveis(ida.map(tomClaro), '-claro') }
}

function variaveis(ida: readonly string[], sufixo: string): Variaveis {
  // Out and back, so that a moving gradient never jumps.
  const volta = ida.slice(0, -1).reverse()
  return {
    [`--nf-grad${sufixo}`]: `linear-gradient(90deg, ${[...ida, ...volta].join(', ')})`,
    [`--nf-brilho${sufixo}`]: ida[1],
    [`--nf-fim${sufixo}`]: ida.at(-1),
  }
}
