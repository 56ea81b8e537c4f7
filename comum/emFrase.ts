/** "a, b e c". */
export const emFrase = (itens: readonly string[]): string =>
  itens.length > 1 ? `${itens.slice(0, -1).join(', ')} e ${itens.at(-1)}` : (itens[0] ?? '')
