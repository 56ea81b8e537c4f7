import type { Conversa } from '#comum/tipos/amigos.ts'
import { type Resposta, rota, texto } from './operacoes.ts'

const FALHA = 'Não consegui falar com o servidor agora. Tente de novo.'

type Pedido<A extends unknown[]> = Parameters<typeof texto<A, Resposta>>[0]

/** Friends and conversations share their limits and their words. */
const falar = <A extends unknown[], R = Resposta>(pedido: Pedido<A>, corpo?: (...args: A) => unknown) =>
  texto<A, R>(pedido, FALHA, { fresco: true, espera: 15_000, ...(corpo && { corpo }) })

const vazio = () => ({})

export const amigos = {
  amigosList: { ...falar<[]>('GET /amigos'), repetida: true },
  /** By friend tag when the text has a "#", else by account. */
  pedirAmizade: falar<[alvo: string], { amizade?: boolean }>('POST /amigos/pedido', (alvo) =>
    alvo.includes('#') ? { etiqueta: alvo } : { conta: alvo },
  ),
  aceitarAmizade: falar<[de: string]>(['POST', (de) => rota`/amigos/pedido/${de}/aceitar`], vazio),
  /** Refuses a request that came, or takes back one that went. */
  apagarPedido: falar<[quem: string]>(['DELETE', (quem) => rota`/amigos/pedido/${quem}`]),
  desfazerAmizade: falar<[quem: string]>(['DELETE', (quem) => rota`/amigos/${quem}`]),
  bloquear: falar<[quem: string]>(['POST', (quem) => rota`/amigos/bloqueio/${quem}`], vazio),
  desbloquear: falar<[quem: string]>(['DELETE', (quem) => rota`/amigos/bloqueio/${quem}`]),

  conversasList: { ...falar<[], { conversas?: unknown }>('GET /conversas'), repetida: true },
  abrirDm: falar<[com: string], { conversa?: Conversa }>('POST /conversas/dm', (com) => ({ com })),
  criarGrupo: falar<[membros: string[], nome?: string], { conversa?: Conversa }>(
    'POST /conversas/grupo',
    (membros, nome) => ({ membros, nome: nome || undefined }),
  ),
  renomearGrupo: falar<[id: string, nome: string]>(['PATCH', (id) => rota`/conversas/${id}`], (_, nome) => ({ nome })),
  adicionarNoGrupo: falar<[id: string, conta: string]>(
    ['POST', (id) => rota`/conversas/${id}/membros`],
    (_, conta) => ({
      conta,
    }),
  ),
  /** With one's own account it leaves the group. */
  tirarDoGrupo: falar<[id: string, conta: string]>(['DELETE', (id, conta) => rota`/conversas/${id}/membros/${conta}`]),
  lerConversa: falar<[id: string, cursor: number]>(['POST', (id) => rota`/conversas/${id}/lido`], (_, cursor) => ({
    cursor,
  })),
  /** `tocou` is false when nobody there has the app open. */
  ligar: falar<[id: string], { tocou: boolean }>(['POST', (id) => rota`/conversas/${id}/ligar`], vazio),
  recusarLigacao: falar<[id: string]>(['POST', (id) => rota`/conversas/${id}/recusar`], vazio),
}
