/*
 * Holds the pieces the connection cards are built from: the frame with its mark, title and
 * message, and the notes, buttons, linked-account view and one-field form that go inside it. They
 * keep no account data; busy flags, texts and actions come in as props. The frame alone has
 * behaviour of its own, as it brings itself or its message into view and looks after the focus.
 */
import { type ComponentProps, type ReactNode, useId, useLayoutEffect, useRef, useState } from 'react'
import type { Mensagem } from '../../../lib/conexoes/useVinculo.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { useFocoRetomado } from '../../../lib/pagina/foco.ts'
import { trazer } from '../../../lib/pagina/trazer.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { tingido } from '../../perfil/selos/tingido.ts'

/** Each site's own colour, for its mark. */
const CORES = {
  spotify: '#1db954',
  twitch: '#9146ff',
  youtube: '#ff0033',
  steam: '#66c0f4',
  lol: '#c89b3c',
  valorant: '#ff4655',
  faceit: '#ff5500',
  gc: '#2aa5e0',
  pubg: '#f2a900',
  fortnite: '#b05cff',
}

interface PropsDoCartao {
  site: keyof typeof CORES
  marca: ReactNode
  titulo: string
  sub?: string
  pilula?: ReactNode
  ocupado?: boolean
  /**
   * An `ok` of false is drawn as an alert and true as a status line, both below the card's
   * content; without a message neither appears.
   */
  mensagem?: Mensagem | undefined
  children: ReactNode
}

/** The frame of one account. */
export function Cartao({ site, marca, titulo, sub, pilula, ocupado = false, mensagem, children }: PropsDoCartao) {
  // Ties the section to its heading, so that assistive technology names the card by its title.
  const id = useId()
  const cartao = useRef<HTMLElement>(null)
  useFocoRetomado(cartao)
  // The selector gives a boolean, so a request for a connection concerns only the card it names
  // and the one it named before.
  const pedido = useNavegacao((n) => n.conexaoPedida === site)
  // A layout effect runs before the browser paints, so the tab opens already scrolled to the card
  // that was asked for.
  useLayoutEffect(() => {
    if (pedido) cartao.current?.scrollIntoView()
  }, [pedido])
  // Only the answer to a press scrolls into view: a failed read or an old message would pull the tab down as it opens.
  const [agiu, setAgiu] = useState(false)
  // Set while rendering, with `!agiu` keeping it from repeating. It never goes back to false, so
  // the answer that arrives after `ocupado` has ended still counts as the result of a press.
  if (ocupado && !agiu) setAgiu(true)
  return (
    <section ref={cartao} className="cfg-bloco conexao" aria-labelledby={id} aria-busy={ocupado}>
      <header>
        <span className="conexao-marca" aria-hidden="true" {...tingido(CORES[site])}>
          {typeof marca === 'string' && marca.length > 2 ? <small>{marca}</small> : marca}
        </span>
        <div>
          <h3 id={id}>{titulo}</h3>
          {sub && <p>{sub}</p>}
        </div>
        {pilula}
      </header>
      {children}
      {mensagem?.ok === false && <Alerta aVista={agiu}>{mensagem.text}</Alerta>}
      {mensagem?.ok && (
        <p ref={agiu ? trazer : null} className="conexao-nota" role="status" data-certo>
          {mensagem.text}
        </p>
      )}
    </section>
  )
}

/**
 * React writes a false data attribute out as "false", which would still match a selector on its
 * presence; undefined leaves it out.
 */
export const Pilula = ({ ligada, texto }: { ligada: boolean; texto: string }) => (
  <span className="conexao-pilula" data-ligada={ligada || undefined} title={texto}>
    {texto}
  </span>
)

/**
 * The status role lets screen readers announce the text when it changes, without moving the focus.
 */
export const Nota = ({ children }: { children: ReactNode }) => (
  <p className="conexao-nota" role="status">
    {children}
  </p>
)

export const Dica = ({ children }: { children: ReactNode }) => <p className="cfg-dica">{children}</p>

export const Acoes = ({ children }: { children: ReactNode }) => <div className="conexao-acoes">{children}</div>

/**
 * Looks like a link but acts as a button. Its type keeps it from submitting a form around it, and
 * the props come last, so a caller can override either attribute.
 */
export const Link = (props: ComponentProps<'button'>) => <button type="button" className="conexao-link" {...props} />

interface PropsDaVinculada {
  nome: string | undefined
  emblema?: ReactNode
  dica?: string
  ocupado: boolean
  onDesvincular: () => void
  /** What follows the name. */
  children?: ReactNode
}

/** A linked account, and the way to end the link. */
export const Vinculada = ({ nome, emblema, dica, ocupado, onDesvincular, children }: PropsDaVinculada) => (
  <>
    <div className="conexao-painel">
      {emblema}
      <p>
        Vinculada · <code>{nome}</code>
        {children}
        {dica && <small className="cfg-dica"> {dica}</small>}
      </p>
    </div>
    <Acoes>
      <Botao disabled={ocupado} onClick={onDesvincular}>
        Desvincular
      </Botao>
    </Acoes>
  </>
)

/**
 * Besides the named props it takes those of an input, which go to the field itself, such as
 * `value`, `placeholder` and `maxLength`. An `onChange` passed in would be replaced by the one
 * that calls `onMudar`.
 */
interface PropsDoPedido extends ComponentProps<'input'> {
  botao: string
  /** What was typed is worth sending. */
  pronto: boolean
  /**
   * Goes to the button alone: the field can still be edited during a request.
   */
  ocupado: boolean
  /**
   * Gets the whole text, not the event. The caller has to store it and pass it back as `value`, or
   * the typing won't stay in the field.
   */
  onMudar: (texto: string) => void
  onEnviar: () => void
}

/** A field and its button. Enter does what the button does, and nothing while that is disabled. */
export const Pedido = ({ botao, pronto, ocupado, onMudar, onEnviar, ...campo }: PropsDoPedido) => (
  <form className="conexao-acoes" onSubmit={aoEnviar(onEnviar)}>
    <input {...campo} spellCheck={false} autoComplete="off" onChange={(e) => onMudar(e.target.value)} />
    <Botao type="submit" estilo="cheio" ocupado={ocupado} disabled={!pronto}>
      {botao}
    </Botao>
  </form>
)

/** Steam is linked among the ways to sign in. */
export function PelaSeguranca({ children }: { children: ReactNode }) {
  // Picks out just the action, so the piece has no need to follow the rest of the navigation
  // state.
  const abrirAjustes = useNavegacao((n) => n.abrirAjustes)
  return (
    <>
      <p>{children}</p>
      <Acoes>
        <Botao onClick={() => abrirAjustes('security')}>Abrir segurança da conta</Botao>
      </Acoes>
    </>
  )
}
