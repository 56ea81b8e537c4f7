// What effects draw with. A helper leaves the context's alpha as it found it, and clamps the alphas that it is given.

export * from './capa.ts'
export * from './cartao.ts'
export * from './cenas.ts'
export * from './cores.ts'
export * from './fita.ts'
export * from './gatos.ts'
export * from './numeros.ts'
export * from './pincel.ts'
export * from './raios.ts'
export * from './ritmo.ts'
export * from './shoujo.ts'
export * from './sprites.ts'
