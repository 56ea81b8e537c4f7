import { useCentro } from '../../lib/navegacao/centro.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useNarrow } from '../../lib/pagina/useNarrow.ts'
import { EdgeVines } from '../base/fundo/EdgeVines.tsx'
import { ChannelSidebar } from '../canais/ChannelSidebar.tsx'
import { ServerRail } from '../servidores/ServerRail.tsx'
import { Centro } from './Centro.tsx'
import { Membros } from './Membros.tsx'
import './RoomView.css'

/** Lies under the conversation list where that is pulled out over the centre. */
function VeuDaLista() {
  const mudar = useNavegacao((n) => n.mudar)
  return (
    <button
      type="button"
      className="room-veu room-veu-lista"
      aria-label="Fechar lista de conversas"
      onClick={() => mudar({ directListOpen: false })}
    />
  )
}

const COLUNAS = (
  <>
    <EdgeVines />
    <ServerRail />
    <ChannelSidebar />
    <Centro />
  </>
)

export function Colunas() {
  const direto = useNavegacao((n) => Boolean(n.privado))
  const listaAberta = useNavegacao((n) => n.directListOpen)
  const comMembros = useCentro((c) => c.membrosVisiveis)
  const gaveta = useNarrow() && comMembros
  return (
    <main
      className="room"
      data-direct-mode={direto || undefined}
      data-direct-list-open={listaAberta || undefined}
      data-no-members={!comMembros || undefined}
      data-members-drawer={gaveta || undefined}
    >
      {COLUNAS}
      {direto && listaAberta && <VeuDaLista />}
      {comMembros && <Membros gaveta={gaveta} />}
    </main>
  )
}
