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

/** An id that tells people nothing. Others do, such as the one that a removed pet's messages stand under. */
const CODIGO = /^(u_)?[\da-f-]{16,}$/i

/** In place of a name that is on its way: as high as one, without a letter. */
const A_CAMINHO = '\u200b'

interface MembrosDoChat {
  porConta: ReadonlyMap<string, Membro>
  mascote: Membro | null
}

/** Everybody whom the user knows, and the open server's pet. */
const useMembrosDoChat = derivar(
  (ler): MembrosDoChat => ({
    porConta: ler(useMembros).porConta,
    mascote: ler(useMembrosDoServidor).mascoteMembro,
  }),
)

const achar = ({ porConta, mascote }: MembrosDoChat, conta: string) =>
  mascote?.name === conta ? mascote : porConta.get(conta)

/** What somebody without a record here is called. */
function nomeSemRegistro({ porConta }: MembrosDoChat, conta: string): string {
  const deSistema = NOMES_DE_SISTEMA.get(conta)
  if (deSistema) return deSistema
  // The user is always known: with nobody at all the people are still on their way.
  if (!porConta.size) return A_CAMINHO
  return !conta || CODIGO.test(conta) ? SEM_NOME : conta
}

// A component is drawn again only when what it asks for changes.

/** The author's record, else what they are called. One question, because each row of a long chat asks it. */
export const useAutor = (conta: string): Membro | string =>
  useMembrosDoChat((membros) => achar(membros, conta) ?? nomeSemRegistro(membros, conta))

export const useNomeDoAutor = (conta = ''): string =>
  useMembrosDoChat((membros) => achar(membros, conta)?.exibicao ?? nomeSemRegistro(membros, conta))

export const useEhBot = (conta: string): boolean =>
  useMembrosDoChat((membros) => NOMES_DE_SISTEMA.has(conta) || Boolean(achar(membros, conta)?.bot))
