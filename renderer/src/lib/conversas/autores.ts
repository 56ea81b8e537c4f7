import type { Membro } from '../presenca/membros.ts'
import { useMembros } from '../presenca/useMembros.ts'
import { SEM_NOME } from '../presenca/usePerfil.ts'

/** Those who write without being anybody's member. */
const NOMES_DE_SISTEMA = new Map([
  ['u_a1157a000000000000000000000000', 'Allstar'],
  ['u_91ac4a000000000000000000000000', 'Placar do Murel'],
])

export const nomeDoAutor = (conta: string, membro: Membro | undefined): string =>
  membro?.exibicao ?? NOMES_DE_SISTEMA.get(conta) ?? (conta || SEM_NOME)

export const useNomeDoAutor = (conta = ''): string =>
  useMembros(({ porConta }) => nomeDoAutor(conta, porConta.get(conta)))

export const useEhBot = (conta: string): boolean =>
  useMembros(({ porConta }) => NOMES_DE_SISTEMA.has(conta) || Boolean(porConta.get(conta)?.bot))
