import type { CSSProperties } from 'react'

const MAIOR_QUE_A_LINHA = /\S{100}/
const SEM_KERNING: CSSProperties = { fontKerning: 'none' }

/**
 * The style of a text that others wrote. Kerning ties letter to letter, so wherever a line breaks a word the engine
 * shapes all that is left of it again: a few long ones hold the page for seconds.
 */
export const semKerning = (texto = ''): CSSProperties | undefined =>
  MAIOR_QUE_A_LINHA.test(texto) ? SEM_KERNING : undefined
