// The panels of an order that waits for its payment.
import { useMemo, useRef } from 'react'
import { reais } from '#comum/loja/dinheiro.ts'
import type { PedidoDaLoja } from '#comum/loja/pedido.ts'
import { qrDoPedido } from '../../../lib/loja/qr.ts'
import type { Pagamento } from '../../../lib/loja/usePagamento.ts'
import { useRelogio } from '../../../lib/loja/useRelogio.ts'
import { trazer } from '../../../lib/pagina/trazer.ts'
import { useCopia } from '../../../lib/pagina/useCopia.ts'
import { murelApp } from '../../../ponte.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { IconCopy } from '../../icons/index.ts'

const COPIADO_MS = 2500
const QR_PX = 208

interface Props {
  pedido: PedidoDaLoja
  /** What is bought is a gift code. */
  presente: boolean
  pagamento: Pagamento
}

const Esperando = ({ children }: { children: string }) => <p className="checkout-esperando">{children}</p>

const JaPaguei = ({ pagamento: { ocupado, jaPaguei } }: Pick<Props, 'pagamento'>) => (
  <Botao ocupado={ocupado} onClick={jaPaguei}>
    Já paguei
  </Botao>
)

const Aviso = ({ texto }: { texto: string }) =>
  texto && (
    <p ref={trazer} className="checkout-aviso" role="status">
      {texto}
    </p>
  )

/** Whoever closes the dialog before the payment is confirmed sees the code nowhere else. */
const NoRecibo = () => (
  <p className="checkout-miudo">O código do presente aparece aqui e também vai no recibo, por e-mail.</p>
)

export function EsperaDoCartao({ pedido: { checkoutUrl }, presente, pagamento }: Props) {
  return (
    <div className="checkout-painel" data-centro>
      <Esperando>Esperando a Stripe confirmar</Esperando>
      <p>Abrimos o pagamento seguro da Stripe no seu navegador. Quando o banco aprovar, esta janela muda sozinha.</p>
      <div className="checkout-botoes">
        {checkoutUrl && (
          <Botao estilo="cheio" autoFocus onClick={() => murelApp.openExternal(checkoutUrl)}>
            Abrir a página de pagamento de novo
          </Botao>
        )}
        <JaPaguei pagamento={pagamento} />
      </div>
      <Aviso texto={pagamento.aviso} />
      {presente && <NoRecibo />}
    </div>
  )
}

interface PropsDoPix extends Props {
  /** In reais. */
  valor: number
  recebedor: string | undefined
}

export function EsperaDoPix({ pedido, presente, valor: quanto, pagamento, recebedor }: PropsDoPix) {
  const { resta, texto } = useRelogio(pedido.expiraEm)
  const { copiado, copiar } = useCopia(COPIADO_MS)
  const codigo = useRef<HTMLInputElement>(null)
  const qr = useMemo(() => qrDoPedido(pedido), [pedido])
  const { brCode = '' } = pedido
  const valor = reais(quanto)

  async function copiarCodigo() {
    // A long code is refused; selected, it is one Ctrl+C away.
    if (!(await copiar(brCode))) codigo.current?.focus()
  }

  if (resta === 0) {
    return (
      <div className="checkout-painel" data-centro>
        <p role="status">Este Pix expirou sem pagamento. Nada foi cobrado.</p>
        <Botao estilo="cheio" autoFocus onClick={pagamento.largarPedido}>
          Gerar outro Pix
        </Botao>
      </div>
    )
  }

  return (
    <div className="checkout-painel">
      <p>Abra o app do seu banco, escolha Pix e leia o QR Code ou cole o código.</p>
      <div className="checkout-pix">
        {qr && <img src={qr} width={QR_PX} height={QR_PX} alt={`QR Code do Pix de ${valor}`} />}
        <div>
          <p className="checkout-valor">
            <b>{valor}</b> <span role="timer">expira em {texto}</span>
          </p>
          <Esperando>Esperando o pagamento</Esperando>
          <Botao estilo="cheio" icone={<IconCopy size={16} />} autoFocus onClick={copiarCodigo}>
            {copiado ? 'Código copiado' : 'Copiar código Pix'}
          </Botao>
          <input
            ref={codigo}
            aria-label="Pix copia e cola"
            readOnly
            value={brCode}
            onFocus={(e) => e.target.select()}
          />
          <JaPaguei pagamento={pagamento} />
        </div>
      </div>
      <Aviso texto={pagamento.aviso} />
      {presente && <NoRecibo />}
      {recebedor && (
        <p className="checkout-miudo">
          No seu banco o recebedor aparece como <b>{recebedor}</b>, a empresa responsável pelo Murel.
        </p>
      )}
    </div>
  )
}
