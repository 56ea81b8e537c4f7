import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { ABAS_DE_JOGO } from '../../lib/jogos/abas.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useFocoRetomado } from '../../lib/pagina/foco.ts'
import { Abas } from '../base/controles/Abas.tsx'
import { FecharTela } from '../base/tela/Cabecalho.tsx'
import { SeletorJogo } from './SeletorJogo.tsx'
import './Tela.css'

interface PropsDoTopo {
  legenda?: string | undefined
  /** The screen's own tabs, before the close button. */
  secoes?: ReactNode
}

function Topo({ legenda, secoes }: PropsDoTopo) {
  const mudar = useNavegacao((n) => n.mudar)
  return (
    <header className="jogo-topo">
      <SeletorJogo />
      {legenda && (
        <span className="jogo-legenda" title={legenda}>
          {legenda}
        </span>
      )}
      {secoes && <div className="jogo-secoes">{secoes}</div>}
      <FecharTela className="jogo-fechar" onFechar={() => mudar({ telaPartidas: null })} />
    </header>
  )
}

const SECOES = [
  { id: 'partida', rotulo: 'Partida' },
  { id: 'perfil', rotulo: 'Perfil' },
] as const

export type SecaoDoJogo = (typeof SECOES)[number]['id']

/** The tabs of a screen that shows one match or the career. */
export const Secoes = ({ atual, onTrocar }: { atual: SecaoDoJogo; onTrocar: (secao: SecaoDoJogo) => void }) => (
  <Abas rotulo="Seção" abas={SECOES} atual={atual} onTrocar={onTrocar} />
)

interface PropsDaTela extends PropsDoTopo {
  /** What the screen shows: another view starts at its top. */
  vista?: unknown
  children: ReactNode
}

/** The frame of every game screen. Its column is the container `jogo`, for sheets that lay out by its width. */
export function Tela({ legenda, secoes, vista, children }: PropsDaTela) {
  const nome = useNavegacao((n) => ABAS_DE_JOGO.find(({ id }) => id === n.telaPartidas)?.rotulo)
  const tela = useRef<HTMLDivElement>(null)
  const corpo = useRef<HTMLDivElement>(null)
  useFocoRetomado(tela)
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new view is what scrolls
  useLayoutEffect(() => void corpo.current?.scrollTo(0, 0), [vista])
  return (
    <div ref={tela} className="jogo">
      <h1 className="so-leitor">Minha partida</h1>
      <Topo legenda={legenda} secoes={secoes} />
      {nome && <h2 className="so-leitor">{nome}</h2>}
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: a live match has no control, and must scroll by keyboard */}
      <div ref={corpo} className="jogo-corpo" role="tabpanel" aria-label={nome} tabIndex={0}>
        <div className="jogo-coluna">{children}</div>
      </div>
    </div>
  )
}
