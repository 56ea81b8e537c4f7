import * as v from 'valibot'
import { campo, cheio, listaDe } from '#comum/limpeza.ts'
import {
  type PedidoDaLoja,
  type PedidoDeCheckout,
  pedidoDaLoja,
  type SituacaoDoPedido,
  situacaoDoPedido,
} from '#comum/loja/pedido.ts'
import { type Colecao, colecao } from '#comum/tipos/conquistas.ts'
import { type Nota, nota } from '#comum/tipos/novidades.ts'
import { type EstadoDosSelos, estadoDosSelos } from '#comum/tipos/selos.ts'
import { calada, fixo, type Resposta, rota, texto, vazio } from './operacoes.ts'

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
    // Any answer of the service counts as paid; a page that a network puts in its place doesn't.
    { corpo: vazio, forma: situacaoDoPedido, soJson: true },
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

export const conquistas = {
  conquistas: fixo<[], Colecao>('GET /conquistas', 'Não consegui carregar as suas conquistas.', {
    fresco: true,
    forma: colecao,
  }),
  /** So that what was just shown doesn't come back on the next visit. */
  conquistasVistas: calada<[ids: string[]]>('POST /conquistas/vistas', { corpo: (ids) => ({ ids }) }),
  conquistasDestaque: fixo<[ids: string[]], string[]>('POST /conquistas/destaque', 'Não consegui salvar o destaque.', {
    corpo: (ids) => ({ ids }),
    forma: campo('destaques', listaDe(cheio)),
  }),
  selos: fixo<[], EstadoDosSelos>('GET /selos', 'Não consegui carregar os seus selos.', {
    fresco: true,
    forma: estadoDosSelos,
  }),
  salvarSelos: texto<[escolha: Resposta]>('PUT /selos', 'Não consegui salvar os seus selos.', {
    corpo: (escolha) => escolha,
  }),
}

const QUINZE_S = 15_000

export const notas = {
  marcarNovidadesVistas: fixo<[versao: string]>(
    'PUT /novidades/vista',
    'Não consegui marcar as novidades como vistas.',
    { corpo: (versao) => ({ versao }), espera: QUINZE_S },
  ),
  novidadesEquipe: texto<[], Nota[]>('GET /platform/novidades', 'Não consegui carregar os rascunhos.', {
    fresco: true,
    espera: QUINZE_S,
    forma: campo('notas', listaDe(nota)),
  }),
  publicarNovidade: texto<[versao: string]>(
    ['POST', (versao) => rota`/platform/novidades/${versao}/publicar`],
    'Não consegui publicar.',
    { corpo: vazio, espera: QUINZE_S },
  ),
}
