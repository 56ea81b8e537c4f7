import * as v from 'valibot'
import { campo, cheio } from '#comum/limpeza.ts'
import {
  type PedidoDaLoja,
  type PedidoDeCheckout,
  pedidoDaLoja,
  type SituacaoDoPedido,
  situacaoDoPedido,
} from '#comum/loja/pedido.ts'
import { rota, texto, vazio } from './operacoes.ts'

export const loja = {
  lojaCheckout: texto<[dados?: PedidoDeCheckout], PedidoDaLoja>(
    'POST /loja/checkout',
    'Não foi possível iniciar o pagamento.',
    {
      corpo: (dados) => dados ?? {},
      forma: campo('pedido', pedidoDaLoja),
    },
  ),
  lojaConfirmarCheckout: texto<[pedidoId: string], SituacaoDoPedido>(
    ['POST', (id) => rota`/loja/checkout/${id}/confirmar`],
    'Não foi possível confirmar o pagamento.',
    { corpo: vazio, forma: situacaoDoPedido },
  ),
  lojaAlocarImpulso: texto<[serverId: string, impulsoId?: string | null]>(
    'POST /loja/impulsos/alocar',
    'Não foi possível aplicar o Impulso.',
    { corpo: (serverId, impulsoId = null) => ({ serverId, impulsoId }) },
  ),
  lojaZelvoAdicionar: texto<[conta: string]>('POST /loja/zelvo/membros', 'Não foi possível adicionar ao Zelvo.', {
    corpo: (conta) => ({ conta }),
  }),
  lojaZelvoRemover: texto<[conta: string]>(
    ['DELETE', (conta) => rota`/loja/zelvo/membros/${conta}`],
    'Não foi possível remover do Zelvo.',
  ),
  lojaResgatarPresente: texto<[codigo: string], { plano: string }>(
    'POST /loja/presentes/resgatar',
    'Não foi possível resgatar o presente.',
    { corpo: (codigo) => ({ codigo }), forma: v.object({ plano: cheio }) },
  ),
}
