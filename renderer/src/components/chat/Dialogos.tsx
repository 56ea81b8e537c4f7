import { type ReactNode, useId, useState } from 'react'
import type { Alcance, Msg } from '#comum/tipos/mensagens.ts'
import { useNomeDoAutor } from '../../lib/chat/autores.ts'
import type { Destino } from '../../lib/chat/estado.ts'
import { nomeVisivel } from '../../lib/chat/mensagem.ts'
import { useChat } from '../../lib/chat/useChat.ts'
import { useDestinos } from '../../lib/chat/useDestinos.ts'
import { aoEnviar } from '../../lib/pagina/aoEnviar.ts'
import { escreverNaSala } from '../../lib/pagina/escrever.ts'
import { useOperacao } from '../../lib/pagina/useOperacao.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Modal } from '../base/dialogos/Modal.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import { nomeDaSala, useSala } from './sala.ts'
import './Dialogos.css'

const SINAIS: Record<Destino['tipo'], string> = { canal: '#', grupo: '👥', dm: '@' }
const ALCANCES = [
  ['me', 'Só para mim'],
  ['everyone', 'Para todos do canal'],
] as const

interface PropsDaPergunta {
  titulo: string
  /** What the button says, at rest and while it waits. */
  acao: string
  fazendo?: string
  estilo?: 'perigo' | 'cheio'
  /** Missing while something is still to be chosen. On success the chat takes the dialog away. */
  onConfirm: (() => Promise<unknown>) | undefined
  children: ReactNode
}

function Pergunta({ titulo, acao, fazendo = 'Excluindo…', estilo = 'perigo', onConfirm, children }: PropsDaPergunta) {
  const id = useId()
  const mudar = useChat((c) => c.mudar)
  const { ocupado, erro, fazer } = useOperacao()
  const fechar = () => mudar({ dialogo: null })
  return (
    <Modal papel="dialog" titulo={id} ocupado={ocupado} onFechar={fechar} largura={460}>
      <form className="pergunta" onSubmit={aoEnviar(() => onConfirm && fazer(onConfirm))}>
        <h2 id={id}>{titulo}</h2>
        <fieldset disabled={ocupado}>{children}</fieldset>
        {erro && <Alerta>{erro}</Alerta>}
        <div className="acoes">
          <Botao data-initial-focus disabled={ocupado} onClick={fechar}>
            Cancelar
          </Botao>
          <Botao type="submit" estilo={estilo} ocupado={ocupado} disabled={!onConfirm}>
            {ocupado ? fazendo : acao}
          </Botao>
        </div>
      </form>
    </Modal>
  )
}

function Citada({ msg, gif }: { msg: Msg; gif: string | undefined }) {
  return (
    <blockquote className="pergunta-citada">
      <b>{useNomeDoAutor(msg.author)}</b>
      <p dir="auto">{msg.text || nomeVisivel(msg.media?.name) || gif || 'Anexo'}</p>
    </blockquote>
  )
}

function DeleteMessageDialog({ msg, scope }: { msg: Msg; scope: Alcance }) {
  const confirmDelete = useChat((c) => c.confirmDelete)
  const paraTodos = scope === 'everyone'
  return (
    <Pergunta
      titulo={paraTodos ? 'Excluir para todos?' : 'Excluir para mim?'}
      acao={paraTodos ? 'Excluir para todos' : 'Excluir para mim'}
      onConfirm={() => confirmDelete(msg, scope).then(escreverNaSala)}
    >
      <p>
        {paraTodos
          ? 'A mensagem e o anexo serão removidos do chat de todos. Esta ação não pode ser desfeita.'
          : 'A mensagem ficará oculta para você nesta instalação, inclusive depois de reabrir o Murel. Os outros continuam vendo.'}
      </p>
      <Citada msg={msg} gif={msg.gif?.name} />
    </Pergunta>
  )
}

function ForwardMessageDialog({ msg }: { msg: Msg }) {
  const destinos = useDestinos()
  const confirmarEncaminhar = useChat((c) => c.confirmarEncaminhar)
  const [busca, setBusca] = useState('')
  const [escolha, setEscolha] = useState('')
  const procura = busca.trim().toLowerCase()
  const achados = destinos.filter(({ nome, grupo }) => [nome, grupo].some((t) => t.toLowerCase().includes(procura)))
  // What the search hides is no choice any more.
  const escolhido = achados.find(({ room }) => room === escolha)
  return (
    <Pergunta
      titulo="Encaminhar mensagem"
      acao="Encaminhar"
      fazendo="Encaminhando…"
      estilo="cheio"
      onConfirm={escolhido && (() => confirmarEncaminhar(msg, escolhido))}
    >
      <Citada msg={msg} gif={msg.kind === 'gif' ? 'GIF' : undefined} />
      <input
        data-initial-focus
        aria-label="Buscar destino"
        placeholder="Buscar canal ou conversa"
        value={busca}
        onChange={(e) => setBusca(e.target.value)}
      />
      <div className="pergunta-destinos" role="listbox" aria-label="Destinos">
        {achados.map((destino) => (
          <button
            key={destino.room}
            type="button"
            role="option"
            aria-selected={destino === escolhido}
            onClick={() => setEscolha(destino.room)}
          >
            <i aria-hidden="true">{SINAIS[destino.tipo]}</i>
            <span>{destino.nome}</span>
            <small>{destino.grupo}</small>
          </button>
        ))}
        {!achados.length && <p>{destinos.length ? 'Nada com esse nome.' : 'Nenhum lugar para encaminhar agora.'}</p>}
      </div>
      <small>Vai com o seu nome e sem avisar ninguém mencionado. Quem recebe não vê de onde veio.</small>
    </Pergunta>
  )
}

function ClearHistoryDialog() {
  const sala = useSala()
  const podeParaTodos = useChat((c) => c.podeApagarTudo) && !sala.privateChat
  const confirmarLimpar = useChat((c) => c.confirmarLimpar)
  const [escolhido, setEscolhido] = useState<Alcance>('me')
  const scope = podeParaTodos ? escolhido : 'me'
  const outros = sala.privateChat ? 'quem está na conversa continua' : 'os outros continuam'
  return (
    <Pergunta
      titulo="Tem certeza?"
      acao={scope === 'everyone' ? 'Excluir para todos' : 'Excluir histórico'}
      onConfirm={() => confirmarLimpar(sala.channel, scope)}
    >
      <p>
        Você vai excluir <b>todo o histórico</b> de {sala.privateChat && 'mensagens com '}
        <b>{nomeDaSala(sala)}</b>
        {scope === 'everyone'
          ? ' para todo mundo: mensagens, anexos e GIFs saem do chat de todos. Esta ação não pode ser desfeita.'
          : `. Some só para você, inclusive depois de reabrir o Murel; ${outros} vendo. Não dá para trazer de volta.`}
      </p>
      {podeParaTodos && (
        <div className="pergunta-alcance" role="radiogroup" aria-label="Excluir para quem">
          {ALCANCES.map(([alcance, rotulo]) => (
            <label key={alcance}>
              <input type="radio" name="alcance" checked={scope === alcance} onChange={() => setEscolhido(alcance)} />
              {rotulo}
            </label>
          ))}
        </div>
      )}
      <small>As mensagens que chegarem depois aparecem normalmente.</small>
    </Pergunta>
  )
}

/** The question that the chat is asking, if any. */
export function Dialogos() {
  const dialogo = useChat((c) => c.dialogo)
  if (dialogo?.tipo === 'excluir') return <DeleteMessageDialog msg={dialogo.msg} scope={dialogo.scope} />
  if (dialogo?.tipo === 'encaminhar') return <ForwardMessageDialog msg={dialogo.msg} />
  return dialogo && <ClearHistoryDialog />
}
