/*
 * Sets the monthly costs of running the service against what sales bring in. Two cost levels,
 * 'hoje' and 'qualidade', each get a table of items, and the closing text turns each level's total
 * into a number of sales of a given plan. Prices come from the shared catalog and costs from
 * lib/loja/custos.ts; this panel holds no state and reads no context.
 */
import { item, todos } from '#comum/loja/catalogo.ts'
import { reais } from '#comum/loja/dinheiro.ts'
import {
  CUSTO_RESPOSTA_IA,
  CUSTOS_DA_CASA,
  custoDaCasa,
  type FaseDaCasa,
  margem,
  quantasVendas,
  somar,
  TAXAS,
} from '../../../lib/loja/custos.ts'
import { Secao } from '../pecas/blocos.tsx'
import './ContaDaCasa.css'

function Custos({ fase, titulo }: { fase: FaseDaCasa; titulo: string }) {
  // The match is exact, so the table and its subtotal cover this phase alone, while the closing
  // text works with the totals from custoDaCasa.
  const custos = CUSTOS_DA_CASA.filter((custo) => custo.fase === fase)
  return (
    <section className="loja-cartao">
      <h3>{titulo}</h3>
      <table>
        <tbody>
          {custos.map(({ item, valor, confirmar }) => (
            <tr key={item}>
              <th scope="row">
                {item}
                {confirmar && <em> · confirmar</em>}
              </th>
              <td>{reais(valor)}</td>
            </tr>
          ))}
          <tr data-total>
            <th scope="row">Subtotal</th>
            <td>{reais(somar(custos))}</td>
          </tr>
        </tbody>
      </table>
    </section>
  )
}

/**
 * Items whose price is zero or missing are dropped, since there is no sale to take a margin from.
 */
const Margens = () => (
  <section className="loja-cartao loja-casa-margens">
    <h3>Quanto sobra de cada venda</h3>
    <table>
      <tbody>
        {todos
          .filter(({ preco }) => preco)
          .map((venda) => (
            <tr key={venda.id}>
              <th scope="row">{venda.nome}</th>
              <td>{reais(margem(venda))}</td>
            </tr>
          ))}
      </tbody>
    </table>
    <p className="loja-nota">
      Depois de {Math.round(TAXAS * 100)}% de taxas e imposto e da IA a R${' '}
      {CUSTO_RESPOSTA_IA.toLocaleString('pt-BR', { minimumFractionDigits: 3 })} por resposta (Claude Haiku 4.5).
    </p>
  </section>
)

export function ContaDaCasa() {
  // The second card shows the difference between the two totals, as the extra cost per month. With
  // totals of 100 and 250, its title would read +150 while the closing text would still quote 250.
  const [hoje, qualidade] = [custoDaCasa('hoje'), custoDaCasa('qualidade')]
  // Looks the plan up by its catalog id, so the ids passed below must exist there. ate picks the
  // cost level the sales have to cover, and nome is just the label after the number.
  const vendas = (id: string, ate: FaseDaCasa, nome: string) => (
    <b>
      {quantasVendas(item(id), ate)} {nome}
    </b>
  )
  return (
    <Secao
      titulo={
        <>
          A conta da casa <small className="loja-marca">só a equipe vê</small>
        </>
      }
    >
      <div className="loja-casa">
        <Custos fase="hoje" titulo={`O que o Murel custa hoje · ${reais(hoje)}/mês`} />
        <Custos fase="qualidade" titulo={`Krisp para todos e tela do Pro · +${reais(qualidade - hoje)}/mês`} />
        <Margens />
      </div>
      <div className="loja-quadro">
        <p>
          Hoje a casa ({reais(hoje)}) se paga com {vendas('zelvo-pro', 'hoje', 'zelvos')},{' '}
          {vendas('murel-pro', 'hoje', 'Pro')} ou {vendas('murel-plus', 'hoje', 'Murel+')}.
        </p>
        <p>
          Com o Krisp para todos e a tela do Pro ({reais(qualidade)}), são {vendas('zelvo-pro', 'qualidade', 'zelvos')}{' '}
          ou {vendas('murel-pro', 'qualidade', 'Pro')}. O Krisp é custo fixo: só se assina quando a barra da meta chegar
          perto do fim.
        </p>
      </div>
    </Secao>
  )
}
