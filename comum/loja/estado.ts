// What the service says of somebody's purchases. Every record may be absent.
import * as v from 'valibot'
import { cheio, contagem, listaDe, listaOuVazia, momento, numero, sim, talvez, texto } from '../limpeza.ts'

const pagador = v.object({ nome: texto, cpf: texto, email: texto })
/** Who paid last time. */
export type Pagador = v.InferOutput<typeof pagador>

const gateways = v.object({
  cartao: talvez(v.object({ ativo: sim })),
  pix: talvez(v.object({ nomeNoBanco: texto })),
})
export type Gateways = v.InferOutput<typeof gateways>

export const estadoDaLoja = v.object({
  assinatura: talvez(
    v.object({
      ativo: sim,
      plano: texto,
      expiraEm: talvez(momento),
      /** Who pays the group plan that includes the user. */
      viaZelvoDe: texto,
    }),
  ),
  inventario: talvez(listaDe(v.object({ tipo: cheio }))),
  impulsos: talvez(v.object({ total: contagem, livres: contagem })),
  /** Only for who pays a group plan. */
  zelvo: talvez(v.object({ membros: listaOuVazia(v.object({ conta: cheio })), vagas: contagem })),
  servidor: talvez(
    v.object({
      nivel: contagem,
      impulsos: contagem,
      /** None at the top. */
      proximoNivel: numero,
      faltam: contagem,
      limiteAnexoMb: contagem,
      limiteSoundboard: contagem,
      mascoteIa: talvez(v.object({ ativa: sim, respostasRestantes: contagem })),
    }),
  ),
  gateways: talvez(gateways),
  pagador: talvez(pagador),
  /** Reais a month. */
  receitaAtual: numero,
})
export type EstadoDaLoja = v.InferOutput<typeof estadoDaLoja>
