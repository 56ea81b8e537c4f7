import { useState } from 'react'
import { type Compra, PLANOS } from '#comum/loja/catalogo.ts'
import type { Gateways, Pagador } from '#comum/loja/estado.ts'
import type { SituacaoDoPedido } from '#comum/loja/pedido.ts'
import { type Campos, formatarCpf } from '../../../lib/loja/formulario.ts'
import { usePagamento } from '../../../lib/loja/usePagamento.ts'
import { CommunityDialog } from '../../base/dialogos/CommunityDialog.tsx'
import { EsperaDoCartao, EsperaDoPix } from './Espera.tsx'
import { Pagar } from './Pagar.tsx'
import { Passos } from './Passos.tsx'
import { Pronto } from './Pronto.tsx'
import { SeuPedido } from './SeuPedido.tsx'
import './CheckoutLoja.css'

const LARGURA_PX = 820

interface Props {
  compra: Compra
  gateways?: Gateways | undefined
  pagadorInicial?: Pagador | undefined
  eu: Partial<Record<'exibicao' | 'nome' | 'email', string | null | undefined>>
  servidores?: readonly { id: string; nome: string }[]
  servidorPadrao?: string | null | undefined
  onFechar: () => void
  onSucesso: (resposta: SituacaoDoPedido) => void
}

/** Buys one item: it collects, shows and waits, while the paying happens in the bank's app or in the browser. */
export function CheckoutLoja(props: Props) {
  const { compra, gateways, pagadorInicial, eu, servidores = [], servidorPadrao, onFechar, onSucesso } = props
  const { item } = compra
  const pagamento = usePagamento(item, onSucesso)
  const { pedido, resultado, ocupado } = pagamento
  const [campos, setCampos] = useState<Campos>(() => ({
    anual: compra.anual,
    metodo: 'pix',
    nome: pagadorInicial?.nome || eu.exibicao || eu.nome || '',
    cpf: formatarCpf(pagadorInicial?.cpf),
    email: pagadorInicial?.email || eu.email || '',
    servidor: servidorPadrao || servidores[0]?.id || 'murel',
    mensagem: '',
  }))
  const mudar = (mudanca: Partial<Campos>) => setCampos((antes) => ({ ...antes, ...mudanca }))

  const etapa = resultado ? 'pronto' : pedido ? 'confirmar' : 'pagar'
  const titulo = PLANOS.includes(item.id) ? `Assinar o ${item.nome}` : item.nome

  function painel() {
    if (resultado) return <Pronto item={item} resultado={resultado} onConcluir={onFechar} />
    if (!pedido) {
      const comCartao = Boolean(gateways?.cartao?.ativo)
      return <Pagar {...{ item, campos, servidores, comCartao, pagamento }} onMudar={mudar} />
    }
    if (pedido.metodo === 'cartao') return <EsperaDoCartao pedido={pedido} pagamento={pagamento} />
    return <EsperaDoPix pedido={pedido} pagamento={pagamento} recebedor={gateways?.pix?.nomeNoBanco} />
  }

  return (
    <CommunityDialog title={resultado ? 'Pronto' : titulo} busy={ocupado} onClose={onFechar} wide largura={LARGURA_PX}>
      <div className="checkout">
        <SeuPedido item={item} campos={campos} ocupado={ocupado} onMudar={etapa === 'pagar' ? mudar : undefined} />
        <div className="checkout-pagamento">
          <Passos etapa={etapa} />
          {painel()}
        </div>
      </div>
    </CommunityDialog>
  )
}
