import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { ItemDoCatalogo } from '#comum/loja/catalogo.ts'
import type { PedidoDaLoja, Resultado, SituacaoDoPedido } from '#comum/loja/pedido.ts'
import { murelApp } from '../../ponte.ts'
import { useApi } from '../estado/escopo.ts'
import { repetir } from '../estado/gatilhos.ts'
import { useOperacao } from '../pagina/useOperacao.ts'
import { type Campos, montarPedido } from './formulario.ts'

const PERGUNTA_MS = 3000
const AINDA_NAO = 'O banco ainda não confirmou. Assim que confirmar, esta janela muda sozinha.'

/**
 * One purchase, from its first order to the news that it was paid. `onMudou` is told of each order, with which the
 * service keeps the payer, and once of the payment.
 */
export function usePagamento(item: ItemDoCatalogo, onMudou: () => void) {
  const api = useApi()
  const criacao = useOperacao()
  const confirmacao = useOperacao()
  const [pedido, setPedido] = useState<PedidoDaLoja>()
  /** Dropped orders stay in it: a Pix paid in its last seconds is confirmed after it has expired. */
  const [esperados, setEsperados] = useState<string[]>([])
  const [resultado, setResultado] = useState<Resultado>()
  const concluido = useRef(false)
  /** The orders whose question is on its way. */
  const perguntados = useRef(new Set<string>()).current

  function concluir(resposta: SituacaoDoPedido) {
    if (concluido.current) return
    concluido.current = true
    setResultado(resposta.resultado ?? {})
    onMudou()
  }

  const perguntar = useEffectEvent(() => {
    for (const id of esperados) {
      if (perguntados.has(id)) continue
      perguntados.add(id)
      api
        .lojaStatusCheckout(id)
        .then((resposta) => resposta?.status === 'pago' && concluir(resposta))
        .catch(() => {})
        .finally(() => perguntados.delete(id))
    }
  })
  const esperando = esperados.length > 0 && !resultado
  useEffect(() => (esperando ? repetir(() => perguntar(), PERGUNTA_MS) : undefined), [esperando])

  return {
    pedido,
    resultado,
    ocupado: !resultado && (criacao.ocupado || confirmacao.ocupado),
    erro: criacao.erro,
    aviso: /compensado|ainda não/i.test(confirmacao.erro) ? AINDA_NAO : confirmacao.erro,
    pagar: (campos: Campos) =>
      criacao.fazer(async () => {
        const novo = await api.lojaCheckout(montarPedido(item, campos))
        if (concluido.current) return
        setEsperados((antes) => [...antes, novo.id])
        setPedido(novo)
        if (novo.metodo === 'cartao' && novo.checkoutUrl) murelApp.openExternal(novo.checkoutUrl)
      }, onMudou),
    jaPaguei: () => pedido && confirmacao.fazer(async () => concluir(await api.lojaConfirmarCheckout(pedido.id))),
    largarPedido() {
      setPedido(undefined)
      confirmacao.setErro('')
    },
  }
}

export type Pagamento = ReturnType<typeof usePagamento>
