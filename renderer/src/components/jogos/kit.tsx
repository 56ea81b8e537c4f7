// What the game screens are built from.
import type { ComponentProps, ReactNode } from 'react'
import { type Dica, PESO_FORTE } from '../../lib/jogos/dica.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import type { Membro } from '../../lib/presenca/membros.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Imagem } from '../base/Imagem.tsx'
import { Avatar } from '../base/pessoa/Avatar.tsx'
import { useCliquesDePessoa } from '../perfil/popup/useCliquesDePessoa.ts'
import './kit.css'

interface PropsDaSecao {
  titulo: string
  /** Its spoken name, where the title is too short for that. */
  rotulo?: string
  /** At the title's right. */
  extra?: ReactNode
  children: ReactNode
}

/** A part of a screen under its small title. */
export function Secao({ titulo, rotulo = titulo, extra, children }: PropsDaSecao) {
  return (
    <section className="kit-secao" aria-label={rotulo}>
      <header className="titulo-com-nota">
        <h3 className="rubrica">{titulo}</h3>
        {extra}
      </header>
      {children}
    </section>
  )
}

/** Says why there is nothing to show. */
export const Recado = ({ children }: { children: ReactNode }) => <p className="kit-cartao kit-recado">{children}</p>

/** Where each account is linked: a tab of the settings, and a card in it. */
const ONDE_VINCULAR = {
  steam: ['security', null],
  riot: ['connections', 'lol'],
  pubg: ['connections', 'pubg'],
  epic: ['connections', 'fortnite'],
} as const

interface PropsDoVincular {
  conta: keyof typeof ONDE_VINCULAR
  titulo: string
  texto: string
  botao: string
}

/** Invites the user to link an account, and leads there. */
export function Vincular({ conta, titulo, texto, botao }: PropsDoVincular) {
  const abrirAjustes = useNavegacao((n) => n.abrirAjustes)
  const [aba, cartao] = ONDE_VINCULAR[conta]
  return (
    <div className="kit-cartao kit-vincular">
      <div>
        <strong>{titulo}</strong>
        <p>{texto}</p>
      </div>
      <Botao estilo="cheio" onClick={() => abrirAjustes(aba, cartao)}>
        {botao}
      </Botao>
    </div>
  )
}

interface PropsDoNum extends Pick<ComponentProps<'div'>, 'style' | 'title' | 'className' | 'children'> {
  rotulo: string
  valor: ReactNode
  detalhe?: ReactNode
  tom?: 'melhor' | 'pior' | undefined
}

/** A number tile. `tingido` colours the value and the border. */
export function Num({ rotulo, valor, detalhe, tom, className = '', children, ...resto }: PropsDoNum) {
  return (
    <div className={`kit-cartao kit-num ${className}`} data-tom={tom} {...resto}>
      <span>{rotulo}</span>
      <strong>{valor}</strong>
      {detalhe ? <small>{detalhe}</small> : null}
      {children}
    </div>
  )
}

/** Number tiles side by side, as many to a row as fit. */
export const Nums = ({ children }: { children: ReactNode }) => <div className="kit-nums">{children}</div>

interface PropsDaPessoa {
  m: Pick<Membro, 'name' | 'exibicao' | 'avatar' | 'cor' | 'atividade'>
  destaque?: boolean
  /** Its head is only shown. */
  semCartao?: boolean
  children?: ReactNode
}

/** An entry of a list of people; its head opens their card. */
export function Pessoa({ m, destaque = false, semCartao = false, children }: PropsDaPessoa) {
  const { onClick } = useCliquesDePessoa(m.name)
  const nome = m.exibicao || m.name
  const Cabeca = semCartao ? 'div' : 'button'
  return (
    <li className="kit-cartao kit-pessoa" data-destaque={destaque || undefined}>
      <Cabeca className="kit-quem" {...(!semCartao && { type: 'button', onClick })}>
        <Avatar name={nome} src={m.avatar ?? undefined} cor={m.cor ?? undefined} size={36} />
        <strong>{nome}</strong>
        <small>{m.atividade || 'online'}</small>
      </Cabeca>
      {children}
    </li>
  )
}

export function Coach({ dicas }: { dicas: readonly Dica[] }) {
  if (!dicas.length) return null
  return (
    <ul className="kit-dicas" aria-label="Dicas">
      {dicas.map(({ chave, peso, titulo, texto, item }) => (
        <li key={chave} className="kit-cartao" data-forte={peso >= PESO_FORTE || undefined}>
          <Imagem fontes={[item?.icone]} />
          <div>
            <strong>{titulo}</strong>
            <p>{texto}</p>
          </div>
        </li>
      ))}
    </ul>
  )
}
