import { type RefObject, useRef } from 'react'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useFocoRetomado } from '../../lib/pagina/foco.ts'
import { andarPor } from '../../lib/pagina/setas.ts'
import { useCommunity } from '../../lib/servidores/useCommunity.ts'
import { DmSidebar } from '../amigos/lista/DmSidebar.tsx'
import { Esqueleto } from '../base/estados/Estado.tsx'
import { Linha } from '../base/tela/Linha.tsx'
import { BotaoCampeonatos, BotaoEventos } from '../eventos/Atalhos.tsx'
import { IconGear } from '../icons/index.ts'
import { CabecaDoServidor } from './CabecaDoServidor.tsx'
import { CanaisDeTexto } from './CanaisDeTexto.tsx'
import { Jogos } from './Jogos.tsx'
import { PainelDoUsuario } from './PainelDoUsuario.tsx'
import { SalasDeTv } from './SalasDeTv.tsx'
import { SalasDeVoz } from './SalasDeVoz.tsx'
import { PainelDeVoz } from './voz/PainelDeVoz.tsx'
import './ChannelSidebar.css'

const andar = andarPor('.linha-botao:enabled')

function Cargos() {
  const pode = useCommunity((c) => c.can('roles.manage'))
  const mudar = useNavegacao((n) => n.mudar)
  return pode && <Linha icone={<IconGear />} nome="Cargos do servidor" onClick={() => mudar({ rolesOpen: true })} />
}

function Canais() {
  const server = useCommunity((c) => c.server)
  const aCaminho = useCommunity((c) => !c.ready && !c.channels.length)
  const falhou = useCommunity((c) => Boolean(c.error))
  if (!server) return <p className="canais-nota">Os canais aparecem aqui quando você entrar em um servidor.</p>
  const atalhos = (
    <div className="canais-atalhos">
      <BotaoEventos />
      <BotaoCampeonatos />
      <Cargos />
    </div>
  )
  if (aCaminho && !falhou) {
    return (
      <>
        {atalhos}
        <Esqueleto linhas={6} />
      </>
    )
  }
  return (
    <>
      {atalhos}
      {aCaminho ? (
        <p className="canais-nota">Os canais deste servidor não carregaram.</p>
      ) : (
        <>
          <CanaisDeTexto />
          <SalasDeVoz />
        </>
      )}
      <Jogos />
      <SalasDeTv />
    </>
  )
}

/** Keeps the keyboard in the list when somebody deletes the channel that it is on, without drawing the list again. */
function FocoDaLista({ lista }: { lista: RefObject<HTMLElement | null> }) {
  useCommunity((c) => c.channels)
  useFocoRetomado(lista)
  return null
}

function DoServidor() {
  const lista = useRef<HTMLElement>(null)
  // Each server's list begins at its top.
  const server = useCommunity((c) => c.server)
  return (
    <nav ref={lista} key={server} className="canais-lista" aria-label="Canais do servidor" onKeyDown={andar}>
      <Canais />
      <FocoDaLista lista={lista} />
    </nav>
  )
}

/** The column beside the rail: the open server's channels or the conversations, the call, and the user's own panel. */
export function ChannelSidebar() {
  const direto = useNavegacao((n) => Boolean(n.privado))
  return (
    <aside className="canais" aria-label={direto ? 'Mensagens diretas' : 'Canais'}>
      <CabecaDoServidor />
      {direto ? <DmSidebar /> : <DoServidor />}
      <PainelDeVoz />
      <PainelDoUsuario />
    </aside>
  )
}
