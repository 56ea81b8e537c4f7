/*
 * Builds the landing tab of the shop: a featured effect with a live preview, the community goal,
 * shortcuts to other tabs, a comparison table and the list of free features. The offers are
 * constants resolved when the module loads; only the goal depends on the loaded state from
 * useLoja. The buttons lead onward through irPara, and those for an effect also pass its id, which
 * the effects tab uses as its first selection.
 */
import type { ReactNode } from 'react'
import { item } from '#comum/loja/catalogo.ts'
import { reais } from '#comum/loja/dinheiro.ts'
import type { Ficha } from '../../../lib/fx/ficha.ts'
import { EFEITO_POR_ID } from '../../../lib/fx/presets/index.ts'
import { faltaParaKrisp, porcentoDaMeta, quantasVendas, RECEITA_ATUAL } from '../../../lib/loja/custos.ts'
import { COMPARACAO, EFEITO_EM_DESTAQUE, SEMPRE_GRATIS, TAMBEM_EM_ALTA } from '../../../lib/loja/ofertas.ts'
import { type AbaDaLoja, useLoja } from '../../../lib/loja/useLoja.ts'
import { usePalco } from '../../../lib/loja/usePalco.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { IconStar, IconTrofeu, IconUsers } from '../../icons/index.ts'
import { tingido } from '../../perfil/selos/tingido.ts'
import { Gato, Inclui, Quadro, Secao } from '../pecas/blocos.tsx'
import { Provador } from '../pecas/Provador.tsx'
import './Destaques.css'

/** An empty goal still shows a sliver. */
const MENOR_BARRA_PORCENTO = 1.5

/**
 * Looked up once at load, as the catalog doesn't change while the app runs. The shortcut below is
 * left out if this has no pessoas.
 */
const zelvo = item('zelvo-pro')
const destaque = EFEITO_POR_ID.get(EFEITO_EM_DESTAQUE)
/**
 * An id without a preset yields an empty array, which flatMap drops. Three ids with one unknown
 * give two buttons, still in the listed order.
 */
const emAlta = TAMBEM_EM_ALTA.flatMap((id) => EFEITO_POR_ID.get(id) ?? [])

/**
 * usePalco ties the preview together: palco is spread on the stage element, while chave and ativo
 * go to Provador. The second button calls repetir from the same hook, so the stage and the button
 * act on one preview.
 */
function Heroi({ ficha }: { ficha: Ficha }) {
  const { irPara } = useLoja()
  const { chave, ativo, palco, repetir } = usePalco()
  return (
    <section className="loja-heroi" data-escuro {...tingido(ficha.cor)}>
      <div className="loja-heroi-texto">
        <span className="rubrica loja-rotulo">Efeito em destaque</span>
        <h2>{ficha.nome}</h2>
        <p>{ficha.descricao}</p>
        <div className="loja-fila">
          <Botao estilo="cheio" onClick={() => irPara('efeitos', ficha.id)}>
            Experimentar no meu cartão
          </Botao>
          <Botao onClick={repetir}>Ver a entrada de novo</Botao>
        </div>
        <span className="loja-gratis">
          <IconStar size={14} /> Grátis, como todos os efeitos que existem hoje.
        </span>
        <span className="rubrica loja-rotulo">Também em alta</span>
        <div className="loja-fila">
          {emAlta.map(({ id, nome, cor }) => (
            <button key={id} type="button" className="ficha" onClick={() => irPara('efeitos', id)}>
              <i {...tingido(cor)} />
              {nome}
            </button>
          ))}
        </div>
      </div>
      <div className="loja-palco" {...palco}>
        <Provador efeito={ficha.id} chave={chave} ativo={ativo} />
      </div>
    </section>
  )
}

/**
 * The bar, the percentage and the missing amount all derive from one receita, so they can't
 * disagree with each other. Until conhecido is true, the text says it is loading and aria-valuenow
 * is left out, which marks the progress bar as indeterminate.
 */
function MetaKrisp() {
  const { estado, conhecido } = useLoja()
  // Only null or undefined falls back to the constant. A revenue of 0 is a real answer and is
  // kept.
  const receita = estado.receitaAtual ?? RECEITA_ATUAL
  // The drawn width has a floor but the number doesn't: at 0 the bar is 1.5% wide while the text
  // says 0%, and at 40 both say 40.
  const porcento = porcentoDaMeta(receita)
  return (
    <Quadro rotulo="Meta da comunidade" titulo="Krisp para todo mundo">
      <p className="loja-nota">
        O cancelamento de ruído que apaga teclado, ventilador e a casa inteira. Quando as assinaturas pagarem o Murel,
        ele liga para <b>todos</b>, inclusive quem usa de graça. Cada assinatura empurra a barra.
      </p>
      <div
        className="loja-meta"
        role="progressbar"
        aria-label="Quanto falta para a meta"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={conhecido ? porcento : undefined}
      >
        <i style={{ width: `${Math.max(porcento, MENOR_BARRA_PORCENTO)}%` }} />
      </div>
      <p className="loja-nota">
        {conhecido ? (
          <>
            <b>{porcento}%</b> · faltam {reais(faltaParaKrisp(receita))} por mês · uns{' '}
            {quantasVendas(zelvo, 'qualidade')} zelvos fecham a meta
          </>
        ) : (
          'Carregando…'
        )}
      </p>
    </Quadro>
  )
}

/**
 * A card that is one whole button. It calls irPara with the tab alone, so the target opens with no
 * preselected item.
 */
function Atalho({
  aba,
  icone,
  nome,
  children,
}: {
  aba: AbaDaLoja
  icone: ReactNode
  nome: string
  children: ReactNode
}) {
  const { irPara } = useLoja()
  return (
    <button type="button" className="loja-cartao loja-atalho" onClick={() => irPara(aba)}>
      <span className="loja-emblema">{icone}</span>
      <strong>{nome}</strong>
      <span className="loja-nota">{children}</span>
    </button>
  )
}

/**
 * Rows are keyed by o_que, so each feature may appear once in COMPARACAO. The empty corner cell
 * keeps the two column headers over their values, because every body row starts with a header
 * cell.
 */
const Comparacao = () => (
  <Secao
    titulo="Grátis aqui, pago lá"
    nota="O plano gratuito do Murel já entrega mais que o do concorrente. A Loja é para ir além."
  >
    <div className="loja-tabela">
      <table>
        <thead>
          <tr>
            <td />
            <th scope="col" data-destaque>
              Murel
            </th>
            <th scope="col">Concorrente</th>
          </tr>
        </thead>
        <tbody>
          {COMPARACAO.map(({ o_que, murel, concorrente }) => (
            <tr key={o_que}>
              <th scope="row">{o_que}</th>
              <td data-destaque>{murel}</td>
              <td>{concorrente}</td>
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  </Secao>
)

/**
 * The hero is skipped when the featured id has no preset, and the tab starts with the goal
 * instead. Testing pessoas before the shortcut also guards the division in its text: a plan for 5
 * people priced at 100 shows 20 each, and a missing or zero count shows no card at all.
 */
export function Destaques() {
  return (
    <>
      {destaque && <Heroi ficha={destaque} />}
      <MetaKrisp />
      <div className="loja-cartoes">
        {zelvo?.pessoas && (
          <Atalho aba="planos" icone={<IconUsers size={22} />} nome="Zelvo Pro">
            Cinco contas no Pro por {reais(zelvo.preco / zelvo.pessoas)} cada, menos que um plano pago do concorrente.
          </Atalho>
        )}
        <Atalho aba="mascote" icone={<Gato gato="ouro" lado={22} />} nome="O mascote cresce">
          Do filhote à lenda, conforme o servidor conversa, joga e faz evento.
        </Atalho>
        <Atalho aba="servidor" icone={<IconTrofeu size={22} />} nome="Impulso do servidor">
          Capa animada, 150 MB para a turma, voz do mascote e insígnia do clã.
        </Atalho>
      </div>
      <Comparacao />
      <Secao titulo="Sempre grátis">
        <div className="loja-sempre">
          <Inclui linhas={SEMPRE_GRATIS} />
        </div>
      </Secao>
    </>
  )
}
