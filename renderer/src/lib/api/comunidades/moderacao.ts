import { type DecisaoDeDenuncia, type FormaDeDenuncia, filaDeDenuncias, filaDePedidos } from '#comum/tipos/denuncias.ts'
import type { Verificacao } from '#comum/tipos/gestao.ts'
import { rota } from '../operacoes.ts'
import { pedir, pedirLimpo, vazio } from './pedir.ts'

/** Verification and reports; the paths under `/platform` serve the platform's staff. */
export const moderacao = {
  verificacao: pedir<[id: string], Verificacao>(
    ['GET', (id) => rota`/servers/${id}/verificacao`],
    'Não consegui ver a verificação.',
  ),
  pedirVerificacao: pedir<[id: string]>(
    ['POST', (id) => rota`/servers/${id}/verificacao`],
    'Não consegui pedir a verificação.',
    vazio,
  ),
  filaVerificacao: pedirLimpo(filaDePedidos)<[]>('GET /platform/verificacao', 'Não consegui carregar a fila.'),
  decidirVerificacao: pedir<[pedido: string, decisao: 'aprovar' | 'negar', motivo: string]>(
    ['POST', (pedido) => rota`/platform/verificacao/${pedido}`],
    'Não consegui registrar a decisão.',
    (_, decisao, motivo) => ({ decisao, motivo }),
  ),
  revogarVerificacao: pedir<[id: string, motivo: string]>(
    ['POST', (id) => rota`/platform/servers/${id}/revogar`],
    'Não consegui revogar.',
    (_, motivo) => ({ motivo }),
  ),
  denunciar: pedir<[corpo: FormaDeDenuncia]>(
    'POST /reports',
    'Não consegui enviar a denúncia. Tente novamente.',
    (corpo) => corpo,
  ),
  filaDenuncias: pedirLimpo(filaDeDenuncias)<[]>('GET /platform/denuncias', 'Não consegui carregar as denúncias.'),
  decidirDenuncia: pedir<[id: string, corpo: DecisaoDeDenuncia]>(
    ['POST', (id) => rota`/platform/denuncias/${id}/decisao`],
    'Não consegui registrar a decisão.',
    (_, corpo) => corpo,
  ),
}
