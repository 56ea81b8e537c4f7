/** A count with its noun: "1 membro", "2 membros". */
export const plural = (n: number, um: string, varios: string): string => `${n} ${n === 1 ? um : varios}`
