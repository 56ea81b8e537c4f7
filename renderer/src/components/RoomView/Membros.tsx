import { type RefObject, useRef } from 'react'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { focaveis, useFocoEmprestado } from '../../lib/pagina/foco.ts'
import { ErrorBoundary } from '../base/estados/ErrorBoundary.tsx'
import { MembersPanel } from '../membros/MembersPanel.tsx'
import { Veu } from './Veu.tsx'

/** The keyboard goes into the drawer, and back to its button afterwards. */
function VeuDaGaveta({ painel }: { painel: RefObject<HTMLElement | null> }) {
  const mudar = useNavegacao((n) => n.mudar)
  useFocoEmprestado(painel, (dentro) => focaveis(dentro)[0])
  return <Veu rotulo="Fechar lista de membros" onFechar={() => mudar({ showMembers: false })} />
}

/** The fourth column; in a narrow window, a drawer over the right edge. */
export function Membros({ gaveta }: { gaveta: boolean }) {
  const painel = useRef<HTMLDivElement>(null)
  return (
    <>
      {gaveta && <VeuDaGaveta painel={painel} />}
      <div ref={painel} className="room-membros">
        <ErrorBoundary nome="A lista de membros">
          <MembersPanel />
        </ErrorBoundary>
      </div>
    </>
  )
}
