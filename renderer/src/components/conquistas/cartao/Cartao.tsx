/*
 * Draws one achievement as a card in the catalogue's list. The rarity becomes a level from 0 to 5,
 * and that number decides which decorations are rendered, how many embers there are and whether
 * the card follows the pointer. Whether it is unlocked decides the rest: a date and a profile
 * star, or the progress and what is still needed. One observer shared by the cards marks those in
 * view, through refs that clean up after themselves.
 */
import { type CSSProperties, memo } from 'react'
import { emFrase } from '#comum/emFrase.ts'
import { type Conquista, RARIDADES } from '#comum/tipos/conquistas.ts'
import { ehOculta } from '../../../lib/conquistas/filtros.ts'
import { data, nomeDoJogo, pct, quantoFalta, quantosTem, romano } from '../../../lib/conquistas/textos.ts'
import { juntos } from '../../../lib/estado/gatilhos.ts'
import { emLinha } from '../../../lib/jogos/formato.ts'
import { IconStar } from '../../icons/index.ts'
import { Barra } from '../Barra.tsx'
import { NomeDaRaridade, Requisitos } from '../tag/DicaDaTag.tsx'
import { seguirPonteiro } from '../tag/seguirPonteiro.ts'
import { Tag } from '../tag/Tag.tsx'
import './Cartao.css'

/** How high a rarity stands on the ladder of effects; the two top ones share its last step. */
const NIVEL = new Map<string, number>(RARIDADES.map((raridade, i) => [raridade, Math.min(i, 5)]))
/**
 * Embers by level: none up to 2, then 3, 5 and 8 for levels 3, 4 and 5. It needs one entry for
 * each level.
 */
const BRASAS = [0, 0, 0, 3, 5, 8]
/**
 * Share of the progress from which a locked card is marked as close: 0.75 itself counts, 0.74 does
 * not.
 */
const PERTO = 0.75

/**
 * One observer for the whole module, instead of one for each card. It reports only changes, and
 * the attribute is set or removed directly on the element, so scrolling redraws no component.
 */
const aVista = new IntersectionObserver((mudancas) => {
  for (const { target, isIntersecting } of mudancas) target.toggleAttribute('data-a-vista', isIntersecting)
})

/** Only cards in view animate: the style sheet goes by this mark. */
function marcarAVista(cartao: HTMLLIElement) {
  // React calls the returned function when the card leaves the page, which takes it off the shared
  // observer. As a ref, this function has to keep its identity: a new one on each render would be
  // detached and attached again each time.
  aVista.observe(cartao)
  return () => aVista.unobserve(cartao)
}

/**
 * A ref can return a single cleanup, so those of the two helpers are joined into one. It lives at
 * module level for the same stable identity.
 */
const marcarESeguir = (cartao: HTMLLIElement) => juntos(marcarAVista(cartao), seguirPonteiro(cartao))

/**
 * The shine of levels 1 to 3 and the aura of 4 and up never appear together; level 5 adds the rays
 * to the aura.
 */
function Brasao({ c, nivel }: { c: Conquista; nivel: number }) {
  // The order matters: a hidden achievement shows the question mark before its game or tier can
  // give it away. A mark of three or more characters, such as III, is drawn at size 12 instead of
  // 17 to fit the shield.
  const marca = ehOculta(c) ? '?' : c.jogo === 'murel' ? '✦' : romano(c.tier)
  return (
    <span className="cq-brasao" aria-hidden="true">
      {nivel >= 5 && <i className="cq-raios" />}
      {nivel >= 4 && <i className="cq-aura" />}
      <span className="cq-escudo">
        <svg viewBox="0 0 48 52" aria-hidden="true">
          <path d="M24 1.5 45.2 13.75v24.5L24 50.5 2.8 38.25v-24.5z" />
          <path d="M24 7 40.5 16.5v19L24 45 7.5 35.5v-19z" />
          <text x={24} y={26.5} fontSize={marca.length > 2 ? 12 : 17}>
            {marca}
          </text>
        </svg>
      </span>
      {nivel >= 1 && nivel <= 3 && <i className="cq-reflexo" />}
    </span>
  )
}

function Efeitos({ nivel }: { nivel: number }) {
  // A level outside the table gives no embers. Each index becomes both the key and the --i that
  // the style sheet reads.
  const brasas = Array.from({ length: BRASAS[nivel] ?? 0 }, (_, i) => i)
  return (
    <span className="cq-fx" aria-hidden="true">
      <i className="cq-lustro" />
      {nivel >= 3 && <i className="cq-arco" />}
      {nivel >= 4 && <i className="cq-luz" />}
      {brasas.map((i) => (
        <i key={i} className="cq-brasa" style={{ '--i': i } as CSSProperties} />
      ))}
    </span>
  )
}

function Andamento({ progresso }: Pick<Conquista, 'progresso'>) {
  // Parts already met are dropped, and so are those for which quantoFalta gives null or undefined,
  // since flatMap flattens an empty array to nothing. With one part met, one without a text and
  // one with it, the sentence names just the last; with no text left it is not shown.
  const faltas = (progresso?.partes ?? []).flatMap((parte) => (parte.ok ? [] : (quantoFalta(parte) ?? [])))
  return (
    <div className="cq-andamento">
      <p>
        Progresso <b>{pct(progresso?.pct)}</b>
      </p>
      <Barra rotulo="Progresso" fracao={progresso?.pct ?? 0} />
      <Requisitos partes={progresso?.partes} comProgresso />
      {faltas.length > 0 && <small>Você ainda precisa {emFrase(faltas)}.</small>}
    </div>
  )
}

interface Props {
  c: Conquista
  /**
   * Already on the profile. Such a card's star stays enabled even when there is no room, or a full
   * profile could not be changed.
   */
  destacada: boolean
  /** There is room for one more on the profile. */
  podeDestacar: boolean
  /**
   * Adds or takes off, depending on the present state. The card is memoised on its props, so
   * passing a new function on each render would defeat that.
   */
  onDestacar: (id: string) => void
}

function Estrela({ c, destacada, podeDestacar, onDestacar }: Props) {
  // Used just for a card that is not on the profile; one that is there has its own title, whether
  // or not there is room.
  const livre = podeDestacar ? 'Destacar no seu perfil' : 'Já são três no perfil: tire uma para pôr esta'
  return (
    <button
      type="button"
      className="botao-icone cq-estrela"
      title={destacada ? 'No seu perfil · clique para tirar' : livre}
      aria-pressed={destacada}
      disabled={!destacada && !podeDestacar}
      onClick={() => onDestacar(c.id)}
    >
      <IconStar size={18} />
      <span className="so-leitor">{destacada ? 'No perfil' : 'Destacar'}</span>
    </button>
  )
}

function linhaDoJogo(c: Conquista): string {
  // Comes first so that a hidden achievement's game and tier stay out of the line.
  if (ehOculta(c)) return 'Secreta'
  // The tier is compared with undefined and not tested for truth, so a tier of 0 would still be
  // written.
  return emLinha(nomeDoJogo(c.jogo), c.jogo !== 'murel' && c.tier !== undefined && `tier ${c.tier}`)
}

function quemTem({ quantos, porcento }: Conquista): string | null {
  // Zero is tested before the percentage, so nobody holding it gets its own sentence. Without a
  // numeric percentage the result is null and React draws nothing.
  if (quantos === 0) return 'Ninguém tem ainda'
  return typeof porcento === 'number' ? `${quantosTem(porcento)} do Murel tem` : null
}

/** One achievement. Unlocked it plays its rarity's effects; locked it gives a taste of them under the pointer. */
export const Cartao = memo(function Cartao(props: Props) {
  const { c } = props
  // A rarity that is not in the table falls to level 0, with the plainest card. From level 2 the
  // effects layer is rendered, and from level 4 the ref also follows the pointer.
  const nivel = NIVEL.get(c.raridade) ?? 0
  const feita = Boolean(c.desbloqueada)
  return (
    <li
      ref={nivel >= 4 ? marcarESeguir : marcarAVista}
      className="cq-cartao"
      aria-label={c.nome}
      data-raridade={c.raridade}
      data-nivel={nivel}
      data-feita={feita || undefined}
      data-perto={(!feita && (c.progresso?.pct ?? 0) >= PERTO) || undefined}
      // A locked card has no star, and shows its tag only to the pointer or the focus.
      tabIndex={feita ? undefined : 0}
    >
      {nivel >= 2 && <Efeitos nivel={nivel} />}
      <header>
        <Brasao c={c} nivel={nivel} />
        <div>
          <small className="rubrica">{linhaDoJogo(c)}</small>
          <h3>{c.nome}</h3>
        </div>
        {feita && <Estrela {...props} />}
      </header>
      {c.descricao && <p className="cq-descricao">{c.descricao}</p>}
      {feita ? (
        <p className="cq-quando">Desbloqueada{c.em ? ` em ${data(c.em)}` : ''}</p>
      ) : (
        <Andamento progresso={c.progresso} />
      )}
      <footer>
        <p>
          <NomeDaRaridade raridade={c.raridade} />
          {quemTem(c)}
        </p>
        <span className="cq-amostra" aria-hidden="true">
          <Tag c={c} tamanho="mini" bloqueada={!feita} comDica={false} />
        </span>
      </footer>
    </li>
  )
})
