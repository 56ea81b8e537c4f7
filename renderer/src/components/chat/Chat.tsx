import { useEffect, useLayoutEffect } from 'react'
import { useChat } from '../../lib/chat/useChat.ts'
import { useRascunhos } from '../../lib/chat/useRascunhos.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import { TentarNovamente } from '../base/estados/TentarNovamente.tsx'
import { IconDownload } from '../icons/index.ts'
import { Composer } from './compositor/Composer.tsx'
import { Dialogos } from './Dialogos.tsx'
import { Registro } from './Registro.tsx'
import { nomeDaSala, type Sala, SalaContext, useSala } from './sala.ts'
import { Topo } from './Topo.tsx'
import { useSoltarArquivos } from './useSoltarArquivos.ts'
import './Chat.css'

const AVISO_MS = 3200

/** The text chat of a channel, a direct conversation or a group. */
export function Chat(sala: Sala) {
  const { channel } = sala
  const abrir = useChat((c) => c.abrir)
  const aberta = useChat((c) => c.room === channel)
  useLayoutEffect(() => abrir(channel), [abrir, channel])
  return <SalaContext value={sala}>{aberta && <Tela key={channel} />}</SalaContext>
}

function Tela() {
  const sala = useSala()
  const { channel, travado } = sala
  const adicionar = useRascunhos((r) => r.adicionar)
  const { porCima, alvo } = useSoltarArquivos(travado ? undefined : (files) => adicionar(channel, files))
  return (
    <section className="chat" aria-label={`Chat de ${nomeDaSala(sala)}`} {...alvo}>
      <Topo />
      <Registro />
      <div className="chat-pe">
        <Falha />
        {travado ? (
          <div className="chat-trava" role="status">
            <p>{travado.texto}</p>
            {travado.acao && (
              <Botao estilo="cheio" tamanho="pequeno" disabled={!travado.onAcao} onClick={travado.onAcao}>
                {travado.acao}
              </Botao>
            )}
          </div>
        ) : (
          <Composer />
        )}
        <Aviso />
      </div>
      {porCima && (
        <p className="chat-soltar">
          <IconDownload size={32} />
          Solte para anexar em {nomeDaSala(sala)}
        </p>
      )}
      <Dialogos />
    </section>
  )
}

function Falha() {
  const historyError = useChat((c) => c.historyError)
  const sync = useChat((c) => c.sync)
  if (!historyError) return null
  return (
    <Alerta>
      <span className="chat-falha">{historyError}</span>
      <TentarNovamente onClick={sync} />
    </Alerta>
  )
}

function Aviso() {
  const aviso = useChat((c) => c.aviso)
  const mudar = useChat((c) => c.mudar)
  useEffect(() => {
    if (!aviso) return
    const relogio = setTimeout(mudar, AVISO_MS, { aviso: '' })
    return () => clearTimeout(relogio)
  }, [aviso, mudar])
  return (
    <div className="chat-aviso" role="status">
      {aviso && <p key={aviso}>{aviso}</p>}
    </div>
  )
}
