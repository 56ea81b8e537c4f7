export * from './estilo.ts'
export * from './tabelas.ts'
