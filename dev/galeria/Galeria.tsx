/*
 * Builds one page out of the modules in `secoes`, with links to the sections and a button for each
 * theme. The address gives the first theme; after that the state leads, and an effect applies it
 * and writes it back to the address. A section's file name, without folder and ending, serves as
 * its key and its anchor, so renaming the file changes its link.
 */
import { type ComponentType, useEffect, useState } from 'react'
import { Avisos } from '../../renderer/src/components/base/estados/Avisos.tsx'
import { ErrorBoundary } from '../../renderer/src/components/base/estados/ErrorBoundary.tsx'
import { EdgeVines } from '../../renderer/src/components/base/fundo/EdgeVines.tsx'
import { aplicarTema, TEMA_PADRAO, TEMAS } from '../../renderer/src/lib/tema/index.ts'
import './Galeria.css'

/**
 * What a section's module has to export. The glob's type is only a promise, so a missing export
 * comes to light when the page runs.
 */
interface Secao {
  titulo: string
  default: ComponentType
}

/** A file of `secoes` is a section: a `titulo`, and a component that shows a piece in its states. */
const SECOES = Object.entries(import.meta.glob<Secao>('./secoes/*.tsx', { eager: true })).map(
  ([arquivo, { titulo, default: Corpo }]) => ({ id: arquivo.replace(/^.*\/|\.tsx$/g, ''), titulo, Corpo }),
)

const naUrl = () => new URLSearchParams(location.search).get('tema') ?? TEMA_PADRAO

/** Every shared piece of the pages, in the theme of the address: `?tema=papel#icones`. */
export function Galeria() {
  // Given as a function, so the address is read at the first render only.
  const [tema, setTema] = useState(naUrl)

  // Replaces the history entry instead of adding one, so trying themes doesn't fill the back
  // button, and keeps the hash so that the section in view stays in the address.
  useEffect(() => {
    aplicarTema(tema)
    history.replaceState(null, '', `?tema=${tema}${location.hash}`)
  }, [tema])

  return (
    <div className="galeria palco-tela">
      <EdgeVines />
      <nav aria-label="Galeria">
        <h1>Galeria</h1>
        <ul>
          {SECOES.map(({ id, titulo }) => (
            <li key={id}>
              <a href={`#${id}`}>{titulo}</a>
            </li>
          ))}
        </ul>
        <h2>Tema</h2>
        <ul>
          {Object.entries(TEMAS).map(([id, { nome }]) => (
            <li key={id}>
              <button type="button" aria-pressed={id === tema} onClick={() => setTema(id)}>
                {nome}
              </button>
            </li>
          ))}
        </ul>
      </nav>
      <main>
        {SECOES.map(({ id, titulo, Corpo }) => (
          <section key={id} id={id} aria-labelledby={`${id}-titulo`}>
            <h2 id={`${id}-titulo`}>{titulo}</h2>
            <ErrorBoundary nome={titulo}>
              <Corpo />
            </ErrorBoundary>
          </section>
        ))}
      </main>
      <Avisos />
    </div>
  )
}
