import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { ErrorBoundary } from '../base/estados/ErrorBoundary.tsx'
import { MembersPanel } from '../membros/MembersPanel.tsx'

function VeuDaGaveta() {
  const mudar = useNavegacao((n) => n.mudar)
  return (
    <button
      type="button"
      className="room-veu"
      aria-label="Fechar lista de membros"
      onClick={() => mudar({ showMembers: false })}
    />
  )
}

/** The fourth column; in a narrow window, a drawer over the right edge. */
export function Membros({ gaveta }: { gaveta: boolean }) {
  return (
    <>
      {gaveta && <VeuDaGaveta />}
      <div className="room-membros">
        <ErrorBoundary nome="A lista de membros">
          <MembersPanel />
        </ErrorBoundary>
      </div>
    </>
  )
}
