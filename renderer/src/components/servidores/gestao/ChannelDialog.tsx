import { useRef, useState } from 'react'
import { MAIOR_NOME } from '#comum/tipos/gestao.ts'
import type { Canal, TipoDeCanal } from '#comum/tipos/servidores.ts'
import { ouAcharNaLista } from '../../../lib/api/ouAchar.ts'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { escreverNaSala } from '../../../lib/pagina/escrever.ts'
import { useFocoNoPasso } from '../../../lib/pagina/foco.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { useCommunity } from '../../../lib/servidores/useCommunity.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { CampoDeTexto } from '../../base/controles/Campo.tsx'
import { CommunityDialog } from '../../base/dialogos/CommunityDialog.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { IconHash, IconSpeaker } from '../../icons/index.ts'
import './gestao.css'

const TIPOS = {
  text: {
    rotulo: 'Texto',
    Icone: IconHash,
    explicacao: 'Mensagens, imagens e arquivos',
    exemplo: 'ex.: conversa-do-cs2',
    uso: 'ler e conversar neste canal',
  },
  voice: {
    rotulo: 'Voz',
    Icone: IconSpeaker,
    explicacao: 'Conversar e compartilhar a tela',
    exemplo: 'ex.: Squad CS2',
    uso: 'entrar nesta sala',
  },
}

function EscolhaDoTipo({ atual, onMudar }: { atual: TipoDeCanal; onMudar: (kind: TipoDeCanal) => void }) {
  const can = useCommunity((c) => c.can)
  const permitidos = (['text', 'voice'] as const).filter((kind) => can(`channels.create_${kind}`))
  return (
    <div className="gestao-tipos" role="radiogroup" aria-label="Tipo do canal">
      {permitidos.map((kind) => {
        const { rotulo, Icone, explicacao } = TIPOS[kind]
        return (
          <label key={kind}>
            <Icone size={22} />
            <span>
              <strong>{rotulo}</strong>
              <small>{explicacao}</small>
            </span>
            <input type="radio" name="tipo" checked={kind === atual} onChange={() => onMudar(kind)} />
          </label>
        )
      })}
    </div>
  )
}

interface PropsDaExclusao {
  channel: Canal
  ocupado: boolean
  erro: string
  onVoltar: () => void
  onApagar: () => void
}

function Exclusao({ channel: { name }, ocupado, erro, onVoltar, onApagar }: PropsDaExclusao) {
  const [digitado, setDigitado] = useState('')
  const confere = digitado.trim() === name
  return (
    <form onSubmit={aoEnviar(() => confere && onApagar())}>
      <fieldset className="gestao" disabled={ocupado}>
        <p>
          Excluir <strong>{name}</strong> remove o canal para todos, encerra a chamada e apaga todo o histórico, anexos
          e outras mídias. Essa ação não pode ser desfeita.
        </p>
        <CampoDeTexto
          rotulo={`Digite ${name} para confirmar`}
          autoComplete="off"
          value={digitado}
          onMudar={setDigitado}
        />
        {erro && <Alerta>{erro}</Alerta>}
        <div className="acoes">
          <Botao onClick={onVoltar}>Voltar</Botao>
          <Botao type="submit" estilo="perigo" disabled={!confere} ocupado={ocupado}>
            {ocupado ? 'Excluindo…' : 'Apagar canal e mídias'}
          </Botao>
        </div>
      </fieldset>
    </form>
  )
}

interface Props {
  kind: TipoDeCanal
  /** The channel to manage; without it one is created. */
  channel?: Canal
}

/** Creates a channel of the open server, renames it, or deletes it with its history. */
export default function ChannelDialog({ kind: inicial, channel }: Props) {
  const { api, ler } = useEscopo()
  const { mudar, servidorAtual } = useNavegacao()
  const can = useCommunity((c) => c.can)
  const [kind, setKind] = useState(channel?.kind ?? inicial)
  const [name, setName] = useState(channel?.name ?? '')
  const [excluindo, setExcluindo] = useState(false)
  const { ocupado, erro, setErro, fazer } = useOperacao()
  const caixa = useRef<HTMLDivElement>(null)
  useFocoNoPasso(caixa, String(excluindo), ocupado)

  const editavel = !channel || can('channels.manage')
  const canDelete = channel && (can('channels.manage') || can(`channels.create_${channel.kind}`))
  const protegido = channel?.protected && !can('roles.manage')
  const fechar = () => mudar({ channelDialog: null })

  function trocarVista(exclusao: boolean) {
    setErro('')
    setExcluindo(exclusao)
  }

  async function salvar() {
    const { refresh } = ler(useCommunity)
    const nome = name.trim()
    const pedido = () =>
      channel ? api.renameChannel(channel, nome, servidorAtual) : api.createChannel({ kind, name: nome }, servidorAtual)
    const salvo = await ouAcharNaLista(async () => (await pedido()).channel, {
      ver: () => ler(useCommunity).channels,
      reler: refresh,
      serve: (canal) => canal.kind === kind && canal.name === nome,
    })
    // A load that was already on its way may be from before the change.
    if (!(await refresh())?.channels.some(({ id }) => id === salvo.id)) await refresh()
    mudar({ channelDialog: null, ...(salvo.kind === 'text' && { textChannel: salvo.id }) })
    if (!channel && salvo.kind === 'text') escreverNaSala()
  }

  async function apagar(canal: Canal) {
    await api.deleteChannel(canal, servidorAtual).finally(ler(useCommunity).refresh)
    fechar()
  }

  const formulario = (
    <form onSubmit={aoEnviar(() => editavel && name.trim() && fazer(salvar))}>
      <fieldset className="gestao" disabled={ocupado}>
        <CampoDeTexto
          rotulo="Nome do canal"
          required
          autoComplete="off"
          maxLength={MAIOR_NOME}
          placeholder={TIPOS[kind].exemplo}
          disabled={!editavel}
          dica={
            editavel
              ? `Todos os membros deste servidor poderão ${TIPOS[kind].uso}.`
              : 'Seu cargo pode excluir este canal, mas não pode renomeá-lo.'
          }
          value={name}
          onMudar={setName}
        />
        {!channel && <EscolhaDoTipo atual={kind} onMudar={setKind} />}
        {canDelete && protegido && (
          <p className="gestao-nota">Este é um dos canais iniciais do servidor: só o administrador pode excluí-lo.</p>
        )}
        {erro && <Alerta>{erro}</Alerta>}
        <div className="acoes">
          {canDelete && !protegido && (
            <Botao estilo="nu" className="gestao-excluir" onClick={() => trocarVista(true)}>
              Excluir canal
            </Botao>
          )}
          <Botao onClick={fechar}>Cancelar</Botao>
          {editavel && (
            <Botao type="submit" estilo="cheio" disabled={!name.trim()} ocupado={ocupado}>
              {ocupado ? 'Salvando…' : channel ? 'Salvar' : 'Criar canal'}
            </Botao>
          )}
        </div>
      </fieldset>
    </form>
  )

  const titulo = excluindo ? 'Excluir canal?' : channel ? 'Gerenciar canal' : 'Criar canal'
  return (
    <CommunityDialog title={titulo} busy={ocupado} onClose={fechar}>
      <div ref={caixa}>
        {excluindo && channel ? (
          <Exclusao
            channel={channel}
            ocupado={ocupado}
            erro={erro}
            onVoltar={() => trocarVista(false)}
            onApagar={() => fazer(() => apagar(channel))}
          />
        ) : (
          formulario
        )}
      </div>
    </CommunityDialog>
  )
}
