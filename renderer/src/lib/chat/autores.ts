import { derivar } from '../estado/escopo.ts'
import type { Membro } from '../presenca/membros.ts'
import { useMembros } from '../presenca/useMembros.ts'
import { useMembrosDoServidor } from '../presenca/useMembrosDoServidor.ts'
import { SEM_NOME } from '../presenca/usePerfil.ts'

/** Those who write without being anybody's member. */
const NOMES_DE_SISTEMA = new Map([
  ['u_a1157a000000000000000000000000', 'Allstar'],
  ['u_91ac4a000000000000000000000000', 'Placar do Murel'],
])

/** Everybody whom the user knows, and the open server's pet. */
const useMembrosDoChat = derivar((ler) => ({
  porConta: ler(useMembros).porConta,
  mascote: ler(useMembrosDoServidor).mascoteMembro,
}))

/** Something of an author; the component is drawn again only when that changes. */
const useDoAutor = <V>(conta: string, escolher: (membro: Membro | undefined, semNome: string) => V): V =>
  useMembrosDoChat(({ porConta, mascote }) =>
    // The user is always known: with nobody at all the people are still on their way.
    escolher(mascote?.name === conta ? mascote : porConta.get(conta), porConta.size ? SEM_NOME : ''),
  )

export const useAutor = (conta: string): Membro | undefined => useDoAutor(conta, (membro) => membro)

export const useNomeDoAutor = (conta = ''): string =>
  useDoAutor(conta, (membro, semNome) => membro?.exibicao ?? NOMES_DE_SISTEMA.get(conta) ?? semNome)

export const useEhBot = (conta: string): boolean =>
  useDoAutor(conta, (membro) => NOMES_DE_SISTEMA.has(conta) || Boolean(membro?.bot))
