import {
  type DecisaoDeDenuncia,
  type Denuncia,
  type FormaDeDenuncia,
  filaDeDenuncias,
  filaDePedidos,
  type PedidoDeVerificacao,
} from '#comum/tipos/denuncias.ts'
import { type Verificacao, verificacao } from '#comum/tipos/gestao.ts'
import { rota, texto, vazio } from '../operacoes.ts'

/** Verification and reports; the paths under `/platform` serve the platform's staff. */
export const moderacao = {
  verificacao: texto<[id: string], Verificacao>(
    ['GET', (id) => rota`/servers/${id}/verificacao`],
    'Não consegui ver a verificação.',
    { forma: verificacao },
  ),
  pedirVerificacao: texto<[id: string]>(
    ['POST', (id) => rota`/servers/${id}/verificacao`],
    'Não consegui pedir a verificação.',
    { corpo: vazio },
  ),
  filaVerificacao: texto<[], { pedidos: PedidoDeVerificacao[] }>(
    'GET /platform/verificacao',
    'Não consegui carregar a fila.',
    { forma: filaDePedidos },
  ),
  decidirVerificacao: texto<[pedido: string, decisao: 'aprovar' | 'negar', motivo: string]>(
    ['POST', (pedido) => rota`/platform/verificacao/${pedido}`],
    'Não consegui registrar a decisão.',
    { corpo: (_, decisao, motivo) => ({ decisao, motivo }) },
  ),
  revogarVerificacao: texto<[id: string, motivo: string]>(
    ['POST', (id) => rota`/platform/servers/${id}/revogar`],
    'Não consegui revogar.',
    { corpo: (_, motivo) => ({ motivo }) },
  ),
  denunciar: texto<[corpo: FormaDeDenuncia]>('POST /reports', 'Não consegui enviar a denúncia. Tente novamente.', {
    semEfeito: true,
    corpo: (corpo) => corpo,
  }),
  filaDenuncias: texto<[], { denuncias: Denuncia[] }>(
    'GET /platform/denuncias',
    'Não consegui carregar as denúncias.',
    { forma: filaDeDenuncias },
  ),
  decidirDenuncia: texto<[id: string, corpo: DecisaoDeDenuncia]>(
    ['POST', (id) => rota`/platform/denuncias/${id}/decisao`],
    'Não consegui registrar a decisão.',
    { corpo: (_, corpo) => corpo },
  ),
}
