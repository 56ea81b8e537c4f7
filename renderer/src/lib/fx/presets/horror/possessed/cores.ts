/** The two halves of a picture that has come apart. */
export const VERMELHO = '#ff1f44'
export const CIANO = '#1ff2dd'
export const FOSFORO = '#e8fff0'
