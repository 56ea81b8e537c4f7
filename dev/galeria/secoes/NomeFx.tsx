/*
 * Shows styled names in three grids: each effect with its showcase style, each effect by itself,
 * and each palette with a font. Every sample goes through `Cartao`, which renders one name twice,
 * large with `vivo` and small without it, so that the two forms can be compared side by side.
 * `Bloco` gives each grid its heading.
 */
import type { CSSProperties, ReactNode } from 'react'
import { NomeFx } from '../../../renderer/src/components/NomeFx/index.tsx'
import { VerifiedBadge } from '../../../renderer/src/components/NomeFx/VerifiedBadge.tsx'
import { EFEITOS_NOME, FONTES_NOME, PALETAS_NOME, RARIDADES_NOME } from '../../../renderer/src/lib/nomeEstilo/index.ts'

export const titulo = 'Nomes'

const NOMES = ['Ana Luz', 'Thiago', 'Júlia Queiroz', 'xX_Kaique_Xx', 'Você', 'Seu Jorge 77']
/**
 * Goes along with every palette sample, whatever the palette's id.
 */
const CORES = ['#ffd36b', '#ff3b8d']

const grade: CSSProperties = {
  display: 'grid',
  gridTemplateColumns: 'repeat(auto-fill, minmax(250px, 1fr))',
  gap: 'var(--e-3)',
}
const cartao: CSSProperties = {
  display: 'grid',
  gap: 'var(--e-3)',
  padding: 'var(--e-4)',
  borderRadius: 'var(--r-3)',
  background: 'var(--bg-2)',
  border: '1px solid var(--line)',
}

/**
 * Wraps round the six names, so i = 7 gives 7 % 6 = 1, 'Thiago', and a list of any length gets
 * names.
 */
const nomeDe = (i: number) => NOMES[i % NOMES.length] as string

/** Every effect large and alive, and as it rests in a list until the pointer comes. */
export default function GaleriaDeNomes() {
  // The second grid starts one name later, so an effect is seen there on a different name than in
  // the first. In the third, the font index is i % 4: palette 5 takes font 1, and fonts past the
  // first four don't appear.
  return (
    <div style={{ display: 'grid', gap: 'var(--e-6)' }}>
      <Bloco titulo="Efeitos">
        {EFEITOS_NOME.map(({ id, nome, raridade, vitrine }, i) => {
          // The rarity's `nome` is renamed because the effect's own `nome` is already in scope and
          // is printed beside it.
          const { nome: rotulo, cor, fundo } = RARIDADES_NOME[raridade]
          return (
            <Cartao key={id} nome={nomeDe(i)} estilo={{ ...vitrine, efeito: id }}>
              {nome}{' '}
              <span style={{ color: cor, background: fundo, padding: '1px 7px', borderRadius: 'var(--r-1)' }}>
                {rotulo}
              </span>
            </Cartao>
          )
        })}
      </Bloco>
      <Bloco titulo="Efeitos sem fonte nem cor">
        {EFEITOS_NOME.map(({ id, nome }, i) => (
          <Cartao key={id} nome={nomeDe(i + 1)} estilo={{ efeito: id }}>
            {nome}
          </Cartao>
        ))}
      </Bloco>
      <Bloco titulo="Cores e fontes">
        {PALETAS_NOME.map(({ id, nome }, i) => (
          <Cartao
            key={id}
            nome={nomeDe(i)}
            estilo={{ fonte: FONTES_NOME[i % 4]?.id, paleta: id, cores: CORES }}
            cor="#5fd0ff"
          >
            {nome}
          </Cartao>
        ))}
      </Bloco>
    </div>
  )
}

function Bloco({ titulo, children }: { titulo: string; children: ReactNode }) {
  return (
    <section>
      <h3 style={{ marginBottom: 'var(--e-3)' }}>{titulo}</h3>
      <div style={grade}>{children}</div>
    </section>
  )
}

interface PropsDoCartao {
  nome: string
  /**
   * The samples pass different subsets of a style, and NomeFx accepts the value without a narrower
   * type.
   */
  estilo: unknown
  /**
   * Set by the palette samples alone; the effect samples leave it undefined.
   */
  cor?: string
  children: ReactNode
}

/**
 * Both copies take the same name, style and colour, so what differs between them comes from
 * `vivo`, the text size and the `mp-row` class.
 */
function Cartao({ nome, estilo, cor, children }: PropsDoCartao) {
  return (
    <div style={cartao}>
      <small style={{ color: 'var(--text-2)' }}>{children}</small>
      <strong style={{ fontSize: 28, lineHeight: 1.5 }}>
        <NomeFx nome={nome} estilo={estilo} cor={cor} vivo />
        <VerifiedBadge verified />
      </strong>
      <div className="mp-row" style={{ fontSize: 14, fontWeight: 600 }}>
        <NomeFx nome={nome} estilo={estilo} cor={cor} />
        <VerifiedBadge verified />
      </div>
    </div>
  )
}
