import { useEffect, useState } from 'react'
import type { EstadoDoFluxo } from '../../lib/api/fluxo.ts'
import { confirmada } from '../../lib/chat/mensagem.ts'
import { useChat } from '../../lib/chat/useChat.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { mutedChannels, toggleChannelMute } from '../../lib/preferencias/pessoas.ts'
import { BotaoIcone } from '../base/controles/Botao.tsx'
import { Cabecalho } from '../base/tela/Cabecalho.tsx'
import { IconBell, IconBellOff, IconHash, IconLock, IconSearch, IconTrash, IconUsers } from '../icons/index.ts'
import { nomeDaSala, useSala } from './sala.ts'

const ESPERA_DA_BUSCA_MS = 180

const FLUXO: Record<EstadoDoFluxo, string> = {
  live: 'ao vivo',
  connecting: 'conectando…',
  reconnecting: 'reconectando…',
}

function BuscaChat() {
  const mudar = useChat((c) => c.mudar)
  const [texto, setTexto] = useState('')
  useEffect(() => {
    const espera = setTimeout(mudar, ESPERA_DA_BUSCA_MS, { query: texto.trim().toLowerCase() })
    return () => clearTimeout(espera)
  }, [texto, mudar])
  return (
    <label className="chat-busca">
      <IconSearch size={14} />
      <input
        type="search"
        aria-label="Buscar no chat"
        placeholder="Buscar"
        value={texto}
        onChange={(e) => setTexto(e.target.value)}
      />
    </label>
  )
}

function BotaoDeMembros() {
  const showMembers = useNavegacao((n) => n.showMembers)
  const mudar = useNavegacao((n) => n.mudar)
  return (
    <BotaoIcone
      rotulo="Mostrar/ocultar membros"
      ligado={showMembers}
      onClick={() => mudar({ showMembers: !showMembers })}
    >
      <IconUsers size={18} />
    </BotaoIcone>
  )
}

/** The chat's top bar. */
export function Topo() {
  const sala = useSala()
  const { channel, channelLabel, privateChat, acoes } = sala
  const muted = useConfig((config) => Boolean(mutedChannels(config)[channel]))
  const connection = useChat((c) => c.connection)
  const temHistorico = useChat((c) => !c.loading && c.lista.some(confirmada))
  const mudar = useChat((c) => c.mudar)
  return (
    <Cabecalho
      icone={privateChat ? <IconLock size={18} /> : <IconHash size={18} />}
      titulo={channelLabel}
      detalhe={
        <span className="chat-fluxo" data-estado={connection}>
          {FLUXO[connection]}
        </span>
      }
    >
      {acoes}
      <BotaoIcone
        rotulo={`${muted ? 'Reativar notificações de' : 'Silenciar'} ${nomeDaSala(sala)}`}
        ligado={muted}
        data-perigo
        onClick={() => toggleChannelMute(channel)}
      >
        {muted ? <IconBellOff size={18} /> : <IconBell size={18} />}
      </BotaoIcone>
      {!privateChat && <BotaoDeMembros />}
      <BotaoIcone
        rotulo="Excluir histórico"
        disabled={!temHistorico}
        data-perigo
        onClick={() => mudar({ dialogo: { tipo: 'limpar' } })}
      >
        <IconTrash size={18} />
      </BotaoIcone>
      <BuscaChat />
    </Cabecalho>
  )
}
