import * as v from 'valibot'
import { listaCrua, marca, sim, talvez } from '#comum/limpeza.ts'
import { type Conversa, formaDaConversa, type ListasDeAmigos, listasDeAmigos } from '#comum/tipos/amigos.ts'
import { rota, texto, vazio } from './operacoes.ts'

const FALHA = 'Não consegui falar com o servidor agora. Tente de novo.'

const comConversa = v.object({ conversa: formaDaConversa })

/** Friends and conversations. */
export const amigos = {
  amigosList: texto<[], ListasDeAmigos>('GET /amigos', FALHA, { repetida: true, forma: listasDeAmigos }),
  /** By friend tag when the text has a "#", else by account. */
  pedirAmizade: texto<[alvo: string], { amizade?: boolean | undefined }>('POST /amigos/pedido', FALHA, {
    corpo: (alvo) => (alvo.includes('#') ? { etiqueta: alvo } : { conta: alvo }),
    forma: v.object({ amizade: marca }),
  }),
  aceitarAmizade: texto<[de: string]>(['POST', (de) => rota`/amigos/pedido/${de}/aceitar`], FALHA, { corpo: vazio }),
  /** Refuses a request that came, or takes back one that went. */
  apagarPedido: texto<[quem: string]>(['DELETE', (quem) => rota`/amigos/pedido/${quem}`], FALHA),
  desfazerAmizade: texto<[quem: string]>(['DELETE', (quem) => rota`/amigos/${quem}`], FALHA),
  bloquear: texto<[quem: string]>(['POST', (quem) => rota`/amigos/bloqueio/${quem}`], FALHA, { corpo: vazio }),
  desbloquear: texto<[quem: string]>(['DELETE', (quem) => rota`/amigos/bloqueio/${quem}`], FALHA),

  conversasList: texto<[], { conversas?: readonly unknown[] | undefined }>('GET /conversas', FALHA, {
    repetida: true,
    forma: v.object({ conversas: talvez(listaCrua) }),
  }),
  abrirDm: texto<[com: string], { conversa: Conversa }>('POST /conversas/dm', FALHA, {
    semEfeito: true,
    corpo: (com) => ({ com }),
    forma: comConversa,
  }),
  criarGrupo: texto<[membros: string[], nome?: string], { conversa: Conversa }>('POST /conversas/grupo', FALHA, {
    corpo: (membros, nome) => ({ membros, nome: nome || undefined }),
    forma: comConversa,
  }),
  renomearGrupo: texto<[id: string, nome: string]>(['PATCH', (id) => rota`/conversas/${id}`], FALHA, {
    corpo: (_, nome) => ({ nome }),
  }),
  adicionarNoGrupo: texto<[id: string, conta: string]>(['POST', (id) => rota`/conversas/${id}/membros`], FALHA, {
    corpo: (_, conta) => ({ conta }),
  }),
  /** With one's own account it leaves the group. */
  tirarDoGrupo: texto<[id: string, conta: string]>(
    ['DELETE', (id, conta) => rota`/conversas/${id}/membros/${conta}`],
    FALHA,
  ),
  lerConversa: texto<[id: string, cursor: number]>(['POST', (id) => rota`/conversas/${id}/lido`], FALHA, {
    corpo: (_, cursor) => ({ cursor }),
  }),
  /** `tocou` is false when nobody there has the app open. */
  ligar: texto<[id: string], { tocou: boolean }>(['POST', (id) => rota`/conversas/${id}/ligar`], FALHA, {
    semEfeito: true,
    corpo: vazio,
    forma: v.object({ tocou: sim }),
  }),
  recusarLigacao: texto<[id: string]>(['POST', (id) => rota`/conversas/${id}/recusar`], FALHA, { corpo: vazio }),
}
