import { useRef } from 'react'
import { useCentro } from '../../lib/centro.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useFocoRetomado } from '../../lib/pagina/foco.ts'
import { SEM_CANAIS_PX, useNarrow } from '../../lib/pagina/useNarrow.ts'
import { EdgeVines } from '../base/fundo/EdgeVines.tsx'
import { ChannelSidebar } from '../canais/ChannelSidebar.tsx'
import { ServerRail } from '../servidores/ServerRail.tsx'
import { Centro } from './Centro.tsx'
import { Membros } from './Membros.tsx'
import { Veu } from './Veu.tsx'
import './RoomView.css'

/** The buttons that leave a call or a TV room, and go away with it. */
const SAIDAS = '[data-saida]'

/** Whoever has left says goodbye there. The next button would be the one that silences the other side. */
const CAIXA = '.composer-caixa textarea'

const COLUNAS = (
  <>
    <ServerRail />
    <ChannelSidebar />
    <Centro />
    <EdgeVines />
  </>
)

export function Colunas() {
  const direto = useNavegacao((n) => Boolean(n.privado))
  const listaAberta = useNavegacao((n) => n.directListOpen)
  const listaEmGaveta = useNarrow(SEM_CANAIS_PX) && direto && listaAberta
  const mudar = useNavegacao((n) => n.mudar)
  const comMembros = useCentro((c) => c.membrosVisiveis)
  const gaveta = useNarrow() && comMembros
  const tela = useRef<HTMLElement>(null)
  // Under the drawer's veil nobody sees whom they would write to.
  useFocoRetomado(tela, SAIDAS, listaEmGaveta ? '' : CAIXA)
  return (
    <main
      ref={tela}
      className="room"
      data-direct-mode={direto || undefined}
      data-direct-list-open={listaAberta || undefined}
      data-no-members={!comMembros || undefined}
      data-members-drawer={gaveta || undefined}
    >
      {COLUNAS}
      {listaEmGaveta && (
        <Veu
          rotulo="Fechar lista de conversas"
          className="room-veu-lista"
          onFechar={() => mudar({ directListOpen: false })}
        />
      )}
      {comMembros && <Membros gaveta={gaveta} />}
    </main>
  )
}
