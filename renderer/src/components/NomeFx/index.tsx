import { type CSSProperties, memo, type ReactNode } from 'react'
import { letrasDoNome } from '#comum/letras.ts'
import { EFEITO_NOME, estiloDoNome, variaveisDoNome } from '../../lib/nomeEstilo/index.ts'
import './index.css'

interface Props {
  nome: string
  /** As it came: whatever is wrong in it is left out. */
  estilo?: unknown
  /** The person's profile colour. */
  cor?: string | null | undefined
  /** Moves always; otherwise only while the pointer is over the row that the name stands in. */
  vivo?: boolean
}

/** Somebody's name in the style they gave it; a name without one is just its text. */
export const NomeFx = memo(function NomeFx({ nome, estilo: recebido, cor, vivo = false }: Props) {
  const estilo = estiloDoNome(recebido)
  if (!estilo) return nome
  const efeito = EFEITO_NOME.get(estilo.efeito)
  const variaveis = variaveisDoNome(estilo, cor)
  return (
    <span
      className="nome-fx"
      data-fonte={estilo.fonte}
      data-efeito={estilo.efeito}
      data-grad={variaveis ? '' : undefined}
      data-vivo={vivo ? '' : undefined}
      data-texto={efeito?.precisaTexto ? nome : undefined}
      style={(variaveis ?? undefined) as CSSProperties | undefined}
      // Letters in boxes of their own would be read out one by one.
      {...(efeito?.letras && { role: 'img', 'aria-label': nome })}
    >
      {efeito?.letras ? <Letras nome={nome} /> : comEmojis(nome)}
    </span>
  )
})

function Letras({ nome }: { nome: string }) {
  const palavras = nome.split(/(?<=\s)/).map(letrasDoNome)
  const quantas = palavras.flat().length
  return palavras.map((letras, p) => {
    const antes = palavras.slice(0, p).flat().length
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: a word, like a letter, is its place in the name.
      <span key={p} className="nf-palavra">
        {letras.map((letra, i) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: as above
          <span key={i} className="nf-l" style={{ '--i': antes + i, '--n': quantas } as CSSProperties}>
            {comEmojis(letra)}
          </span>
        ))}
      </span>
    )
  })
}

const EMOJIS = /^(.*?)(\p{RGI_Emoji}+)(.*)$/sv

/** A gradient would turn an emoji into a blot: emojis are set apart, to keep their own colours. */
function comEmojis(texto: string): ReactNode {
  const [, antes, emojis, depois = ''] = EMOJIS.exec(texto) ?? []
  if (!emojis) return texto
  return (
    <>
      {antes}
      <span className="nf-emoji">{emojis}</span>
      {comEmojis(depois)}
    </>
  )
}
