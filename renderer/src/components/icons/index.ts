export * from './chamada.ts'
export * from './conversa.ts'
export * from './geral.ts'
export type { PropsDoIcone } from './S.tsx'
