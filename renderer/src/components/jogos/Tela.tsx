import type { ReactNode } from 'react'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { Abas } from '../base/controles/Abas.tsx'
import { BotaoIcone } from '../base/controles/Botao.tsx'
import { IconX } from '../icons/index.ts'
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
      <BotaoIcone rotulo="Fechar" className="jogo-fechar" onClick={() => mudar({ telaPartidas: null })}>
        <IconX size={15} />
      </BotaoIcone>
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

/** The frame of every game screen. Its column is the container `jogo`, for sheets that lay out by its width. */
export function Tela({ legenda, secoes, children }: PropsDoTopo & { children: ReactNode }) {
  return (
    <div className="jogo">
      <Topo legenda={legenda} secoes={secoes} />
      <div className="jogo-corpo">
        <div className="jogo-coluna">{children}</div>
      </div>
    </div>
  )
}
