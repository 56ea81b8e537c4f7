import * as v from 'valibot'
import { campo, texto as escrito } from '#comum/limpeza.ts'
import {
  type PedidoDaLoja,
  type PedidoDeCheckout,
  pedidoDaLoja,
  type SituacaoDoPedido,
  situacaoDoPedido,
} from '#comum/loja/pedido.ts'
import { rota, texto, vazio } from './operacoes.ts'

/** The dialog that pays can't be closed meanwhile. An order whose answer came too late is never paid, and costs nothing. */
const ESPERA_DO_BANCO_MS = 30_000

export const loja = {
  lojaCheckout: texto<[dados?: PedidoDeCheckout], PedidoDaLoja>(
    'POST /loja/checkout',
    'Não foi possível iniciar o pagamento.',
    {
      semEfeito: true,
      corpo: (dados) => dados ?? {},
      espera: ESPERA_DO_BANCO_MS,
      forma: campo('pedido', pedidoDaLoja),
    },
  ),
  lojaConfirmarCheckout: texto<[pedidoId: string], SituacaoDoPedido>(
    ['POST', (id) => rota`/loja/checkout/${id}/confirmar`],
    'Não foi possível confirmar o pagamento.',
    { semEfeito: true, corpo: vazio, espera: ESPERA_DO_BANCO_MS, forma: situacaoDoPedido },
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
  lojaResgatarPresente: texto<[codigo: string], { plano?: string | undefined }>(
    'POST /loja/presentes/resgatar',
    'Não foi possível resgatar o presente.',
    { corpo: (codigo) => ({ codigo }), forma: v.object({ plano: escrito }) },
  ),
}
