import type { ReactNode } from 'react'
import filmeDaCena from '../../assets/scene.mp4'
import cena from '../../assets/scene.webp'
import filmeDoLogo from '../../paginas/splash/splash-logo.mp4'
import logo from '../../paginas/splash/splash-logo.webp'
import './Cenario.css'
import { Filme } from './Filme.tsx'

interface Props {
  titulo?: string
  children: ReactNode
  rodape?: ReactNode
}

/** What the screens before the app share: the scene, the brand, and one card. */
export function Cenario({ titulo, children, rodape }: Props) {
  return (
    <main className="entrada">
      <div className="entrada-cena">
        <Filme src={filmeDaCena} poster={cena} />
      </div>
      <div className="entrada-rolo">
        <div className="entrada-marca">
          <Filme src={filmeDoLogo} poster={logo} nome="MUREL" />
          <p>CONNECT · TALK · PLAY</p>
        </div>
        <section className="entrada-carta" aria-label={titulo}>
          {titulo && <h1>{titulo}</h1>}
          {children}
        </section>
        {rodape && <footer>{rodape}</footer>}
      </div>
    </main>
  )
}
