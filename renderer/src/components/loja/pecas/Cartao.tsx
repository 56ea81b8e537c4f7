import { economiaAnual, type ItemDoCatalogo } from '#comum/loja/catalogo.ts'
import { reais } from '#comum/loja/dinheiro.ts'
import { useLoja } from '../../../lib/loja/useLoja.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Gato, Inclui } from './blocos.tsx'
import './Cartao.css'

const PELAGENS: Readonly<Record<string, string>> = { 'mascote-ia': 'ouro', racao: 'musgo' }

interface PropsDoPreco {
  item: ItemDoCatalogo
  /** Asks for the yearly form, which only an item with a yearly price has. */
  anual?: boolean
}

export function Preco({ item, anual = false }: PropsDoPreco) {
  const valor = anual && item.anual ? item.anual / 12 : item.preco
  return (
    <div className="loja-preco">
      {item.a_partir && <small>a partir de</small>}
      <p>
        <strong>{reais(valor)}</strong>
        {item.mensal && '/mês'}
      </p>
      {item.pessoas && <b>{reais(valor / item.pessoas)} por pessoa</b>}
      {item.anual && (
        <small>
          {anual
            ? `${reais(item.anual)} cobrados uma vez por ano · economiza ${reais(economiaAnual(item))}`
            : `ou ${reais(item.anual)} por ano`}
        </small>
      )}
    </div>
  )
}

export function Cartao({ item, secao, anual = false }: PropsDoPreco & { secao: string }) {
  const { estado, carregando, onComprar } = useLoja()
  const planoAtivo = secao === 'planos' && estado.assinatura?.plano === item.id
  const noInventario = secao === 'avulsos' && estado.inventario?.some(({ tipo }) => tipo === item.id)
  const jaTem = (planoAtivo && 'Plano ativo') || (noInventario && 'No seu inventário')
  const oferta = carregando ? 'Aguarde…' : item.mensal ? 'Assinar agora' : 'Comprar agora'
  return (
    <article
      className="loja-cartao"
      aria-label={item.nome}
      data-destaque={item.destaque || undefined}
      data-seu={jaTem ? '' : undefined}
    >
      {secao === 'mascote' && <Gato gato={PELAGENS[item.id] ?? 'noite'} lado={44} />}
      {item.selo && <span className="loja-cartao-selo">{item.selo}</span>}
      <h3>{item.nome}</h3>
      <Preco item={item} anual={anual} />
      <p className="loja-nota">{item.resumo}</p>
      <Inclui linhas={item.inclui} chega={item.chega} />
      <Botao
        estilo={item.destaque && !planoAtivo ? 'cheio' : 'leve'}
        disabled={!onComprar}
        // Whether it is owned comes with the state, as do the payer and the ways to pay.
        ocupado={carregando && !jaTem}
        // Not `disabled`: the checkout that it opened gives the focus back to it.
        aria-disabled={Boolean(jaTem)}
        onClick={() => jaTem || onComprar?.(item, anual)}
      >
        {onComprar ? jaTem || oferta : 'Em breve'}
      </Botao>
    </article>
  )
}
