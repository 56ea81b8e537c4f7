/**
 * A code as the service takes it, from what was typed or pasted: mails and authenticators write digits in groups. What
 * holds anything else is a recovery code, and stays as it was given out.
 */
export const codigoDigitado = (texto: string): string =>
  /[^\d\s]/.test(texto) ? texto.trim() : texto.replace(/\s/g, '')
