import { economiaAnual, type ItemDoCatalogo, PLANOS } from '#comum/loja/catalogo.ts'
import { reais } from '#comum/loja/dinheiro.ts'
import { type Campos, cobrancaDe } from '../../../lib/loja/formulario.ts'
import { IconCheck } from '../../icons/index.ts'

const LINHAS_MOSTRADAS = 5

function termos({ mensal }: ItemDoCatalogo, { metodo }: Campos, anual: boolean): string {
  if (metodo === 'cartao')
    return mensal
      ? `Renova ${anual ? 'todo ano' : 'todo mês'} no cartão até você cancelar.`
      : 'Cobrança única no cartão.'
  return mensal ? `Vale ${anual ? '1 ano' : '1 mês'}. No Pix nada renova sozinho.` : 'Compra única. Fica na sua conta.'
}

interface Props {
  item: ItemDoCatalogo
  campos: Campos
  ocupado: boolean
  /** Absent once the period is settled. */
  onMudar: ((mudanca: Partial<Campos>) => void) | undefined
}

export function SeuPedido({ item, campos, ocupado, onMudar }: Props) {
  const { periodo, valor } = cobrancaDe(item, campos)
  const anual = periodo === 'anual'
  const tipo = PLANOS.includes(item.id) ? 'Plano' : item.mensal ? 'Assinatura mensal' : 'Compra única'
  return (
    <aside className="checkout-pedido" aria-label="Seu pedido">
      <div>
        <p className="rubrica checkout-tipo">{tipo}</p>
        <h3>{item.nome}</h3>
        <p className="checkout-valor">
          <b>{reais(valor)}</b>
          {item.mensal && (anual ? '/ano' : '/mês')}
        </p>
        {item.pessoas && (
          <p className="checkout-cada">{reais(valor / item.pessoas / (anual ? 12 : 1))} por pessoa, por mês</p>
        )}
      </div>
      {item.anual && onMudar && (
        <fieldset className="checkout-periodo" aria-label="Período" disabled={ocupado}>
          <button type="button" aria-pressed={!anual} onClick={() => onMudar({ anual: false })}>
            Mensal
          </button>
          <button type="button" aria-pressed={anual} onClick={() => onMudar({ anual: true })}>
            Anual <em>−{reais(economiaAnual(item))}</em>
          </button>
        </fieldset>
      )}
      <ul>
        {item.inclui.slice(0, LINHAS_MOSTRADAS).map((linha) => (
          <li key={linha}>
            <IconCheck size={14} />
            {linha}
          </li>
        ))}
      </ul>
      <p className="checkout-miudo">{termos(item, campos, anual)} Arrependeu? Até 7 dias, devolvemos.</p>
    </aside>
  )
}
