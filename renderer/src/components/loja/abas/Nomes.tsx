/*
 * Previews the user's own name in ready-made styles and applies the one they pick. Packs carry a
 * complete style; single effects are laid over the user's current font and gradient, or over a
 * sample base when there are none. Both kinds are drawn by oferta, whose button writes the style
 * to the configuration. The prices are display only, and applying a style starts no checkout.
 */
import { type ReactNode, useState } from 'react'
import { reais } from '#comum/loja/dinheiro.ts'
import {
  COMBOS_NOME,
  EFEITOS_NOME,
  estiloDoNome,
  mesmoEstilo,
  type NomeEstilo,
  PRECO_PACOTE_NOME,
  RARIDADES_NOME,
} from '../../../lib/nomeEstilo/index.ts'
import { useEu } from '../../../lib/perfil/eu.ts'
import { onConfigChange } from '../../../lib/preferencias/configuracao.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Avatar } from '../../base/pessoa/Avatar.tsx'
import { NomeFx } from '../../NomeFx/index.tsx'
import { Secao } from '../pecas/blocos.tsx'
import './Nomes.css'

/**
 * Rarest first. A rarity missing from this list gets index -1 and would sort ahead of 'lendario',
 * so a new one has to be added here.
 */
const ORDEM_NOME = ['lendario', 'epico', 'raro', 'comum']
/**
 * toSorted returns a copy, so the shared list keeps its own order, and effects of equal rarity
 * stay in the order they had.
 */
const EM_ORDEM = EFEITOS_NOME.toSorted((a, b) => ORDEM_NOME.indexOf(a.raridade) - ORDEM_NOME.indexOf(b.raridade))

function MeuNome({ estilo, vivo = false }: { estilo: NomeEstilo | undefined; vivo?: boolean }) {
  const { exibicao, cor } = useEu()
  return <NomeFx nome={exibicao} estilo={estilo} cor={cor} vivo={vivo} />
}

/**
 * The same name element is reused in four places, so the samples can't differ in style. The list
 * of examples is hidden from assistive technology, which would otherwise read the name four times.
 */
function EmTodoLugar({ estilo }: { estilo: NomeEstilo | undefined }) {
  const { exibicao, avatar, cor } = useEu()
  const nome = (
    <b>
      <MeuNome estilo={estilo} vivo />
    </b>
  )
  const foto = <Avatar name={exibicao} src={avatar ?? undefined} cor={cor} size={28} />
  return (
    <section className="loja-quadro loja-nomes-palco" aria-label="Seu nome em todo lugar">
      {nome}
      <ul aria-hidden="true">
        <li>
          <span className="rubrica loja-rotulo">no chat</span>
          {foto}
          <p>
            {nome}
            <br />
            bora uma ranked?
          </p>
        </li>
        <li>
          <span className="rubrica loja-rotulo">na lista</span>
          {foto}
          <p>{nome}</p>
        </li>
        <li data-speaking>
          <span className="rubrica loja-rotulo">na call, falando</span>
          {foto}
          <p>{nome}</p>
        </li>
      </ul>
    </section>
  )
}

export function Nomes() {
  const atual = estiloDoNome(useEu().nomeEstilo)
  // A style with only an effect doesn't count as a base, as it has no font or gradient to build
  // on. The sample base is used then.
  const naMinhaBase = Boolean(atual?.fonte || atual?.paleta)
  // Holds the id of the offer applied last during this visit. It only picks between the "just
  // applied" and "in use" texts; whether an offer is in use comes from comparing styles.
  const [usado, setUsado] = useState('')

  // A plain function called while rendering, not a component, so it must not use hooks. Packs and
  // effects share the usado state, and the "pacote " prefix keeps a pack from matching an effect
  // with the same id.
  function oferta(id: string, estilo: NomeEstilo, preco: number, descricao: ReactNode) {
    const emUso = mesmoEstilo(estilo, atual)
    const usar = () => {
      // Saves a copy, so the configuration doesn't hold the very object that belongs to the shared
      // pack list.
      onConfigChange({ nomeEstilo: { ...estilo } })
      setUsado(id)
    }
    return (
      <li key={id} className="loja-cartao loja-nomes-item nf-hover" data-ativo={emUso || undefined}>
        <div className="loja-nomes-amostra">
          <MeuNome estilo={estilo} />
        </div>
        {descricao}
        <p className="loja-nomes-preco">
          <s>{reais(preco)}</s> liberado
        </p>
        {emUso ? (
          <p className="loja-feito" role="status">
            {usado === id ? 'Pronto, já está no seu nome.' : 'Em uso'}
          </p>
        ) : (
          <Botao tamanho="pequeno" onClick={usar}>
            Usar no meu nome
          </Botao>
        )}
      </li>
    )
  }

  return (
    <Secao
      titulo="Estilo do nome"
      nota="Fonte gótica, degradê e efeito no seu nome, em todo lugar do Murel: no chat, na lista de membros, na call e no cartão. Na call, o nome acorda quando você fala. É do Murel+, e está liberado para todo mundo no lançamento."
    >
      <EmTodoLugar estilo={atual ?? COMBOS_NOME[0]?.estilo} />
      <h3 className="loja-nomes-titulo">
        Pacotes <small>fonte + degradê + efeito</small>
      </h3>
      <ul className="loja-nomes">
        {COMBOS_NOME.map(({ id, nome, estilo }) =>
          oferta(`pacote ${id}`, estilo, PRECO_PACOTE_NOME, <strong>{nome}</strong>),
        )}
      </ul>
      <h3 className="loja-nomes-titulo">
        Efeitos{' '}
        <small>
          {naMinhaBase
            ? 'em cima da sua fonte e do seu degradê de agora'
            : 'cada um na fonte e no degradê que mais combinam'}
        </small>
      </h3>
      <ul className="loja-nomes">
        {EM_ORDEM.map(({ id, nome, raridade, texto, vitrine }) => {
          // The spread comes first, so the card's effect replaces the current one. A user with
          // font A and effect X sees font A with effect Y on the card for Y, and saves exactly
          // that.
          const { nome: rotulo, preco, cor, fundo } = RARIDADES_NOME[raridade]
          return oferta(
            id,
            { ...(naMinhaBase ? atual : vitrine), efeito: id },
            preco,
            <>
              <strong>
                {nome}{' '}
                <em className="loja-marca" style={{ color: cor, background: fundo }}>
                  {rotulo}
                </em>
              </strong>
              <p className="loja-nota">{texto}</p>
            </>,
          )
        })}
      </ul>
      <p className="loja-nota">
        Fonte e cor você troca em Configurações → Perfil → Estilo do nome, junto com as suas próprias cores.
      </p>
    </Secao>
  )
}
