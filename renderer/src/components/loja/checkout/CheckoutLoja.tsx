import { useState } from 'react'
import { type Compra, PLANOS, VALE_PRESENTE } from '#comum/loja/catalogo.ts'
import { type Campos, cobrancaDe, formatarCpf } from '../../../lib/loja/formulario.ts'
import { useLoja } from '../../../lib/loja/useLoja.ts'
import { usePagamento } from '../../../lib/loja/usePagamento.ts'
import { useEu } from '../../../lib/perfil/eu.ts'
import { primeiroServidor, tem, useServidores } from '../../../lib/servidores/useServidores.ts'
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
  onFechar: () => void
}

/** Buys one item: it collects, shows and waits, while the paying happens in the bank's app or in the browser. */
export function CheckoutLoja({ compra, onFechar }: Props) {
  const { item } = compra
  const { estado, servidorAtual, onAtualizarEstado } = useLoja()
  const { gateways, pagador } = estado
  const { servidores, carregado } = useServidores()
  const eu = useEu()
  // Not awaited: what there is to pay shows before the shop's new state.
  const pagamento = usePagamento(item, () => void onAtualizarEstado())
  const { pedido, resultado, ocupado } = pagamento
  const [campos, setCampos] = useState<Campos>(() => ({
    anual: compra.anual,
    metodo: 'pix',
    nome: pagador?.nome || eu.exibicao,
    cpf: formatarCpf(pagador?.cpf),
    email: pagador?.email || '',
    // Outside a server the official one counts as open, also for who isn't in it.
    servidor: !carregado || tem(servidores, servidorAtual) ? servidorAtual : (primeiroServidor(servidores)?.id ?? ''),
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
    const espera = { pedido, pagamento, presente: item.id === VALE_PRESENTE }
    if (pedido.metodo === 'cartao') return <EsperaDoCartao {...espera} />
    // Without an amount of its own the order costs what the form said.
    const valor = pedido.valor || cobrancaDe(item, campos).valor
    return <EsperaDoPix {...espera} valor={valor} recebedor={gateways?.pix?.nomeNoBanco} />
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
