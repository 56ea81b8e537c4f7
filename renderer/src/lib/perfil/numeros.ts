// Making a formatter costs more than drawing a row.
const PT_BR = new Intl.NumberFormat('pt-BR')

/** With thousands dots and a decimal comma; 0 for none. */
export const emPtBr = (n = 0): string => PT_BR.format(n)
