import type { ReactNode } from 'react'
import cena from '../../assets/scene.webp'
import { iconeDoApp } from '../../lib/tema/index.ts'
import './Cenario.css'

interface Props {
  titulo?: string
  children: ReactNode
  rodape?: ReactNode
}

/** What the screens before the app share: the scene, the brand, and one card. */
export function Cenario({ titulo, children, rodape }: Props) {
  return (
    <main className="entrada">
      <div className="entrada-cena" style={{ backgroundImage: `url(${cena})` }} />
      <div className="entrada-marca">
        <img src={iconeDoApp('gotico').imagem} alt="MUREL" draggable={false} />
        <p>CONNECT · TALK · PLAY</p>
      </div>
      <section className="entrada-carta" aria-label={titulo}>
        {titulo && <h1>{titulo}</h1>}
        {children}
      </section>
      {rodape && <footer>{rodape}</footer>}
    </main>
  )
}
