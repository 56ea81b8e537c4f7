import { useState } from 'react'
import { mentionsMe } from '#comum/mencoes.ts'
import type { Msg, MsgCitada } from '#comum/tipos/mensagens.ts'
import { useAutor, useNomeDoAutor } from '../../../lib/chat/autores.ts'
import { confirmada, continua, ehMinha, nomeVisivel } from '../../../lib/chat/mensagem.ts'
import { irPara } from '../../../lib/chat/rolagem.ts'
import { useChat } from '../../../lib/chat/useChat.ts'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { Hora } from '../../base/Hora.tsx'
import { Avatar } from '../../base/pessoa/Avatar.tsx'
import { SeloBot } from '../../base/pessoa/SeloBot.tsx'
import { NomeDoMascote } from '../../mascote/NomeDoMascote.tsx'
import { NomeFx } from '../../NomeFx/index.tsx'
import { VerifiedBadge } from '../../NomeFx/VerifiedBadge.tsx'
import { useCliquesDePessoa } from '../../perfil/popup/useCliquesDePessoa.ts'
import { LinkPrevia } from '../previas/LinkPrevia.tsx'
import { Acoes } from './Acoes.tsx'
import { Body } from './Body.tsx'
import { Edicao } from './Edicao.tsx'

export interface PropsDaLinha {
  msg: Msg
  /** The message drawn just above. */
  prev: Msg | undefined
}

function Nome({ nome, membro }: { nome: string; membro: Membro | undefined }) {
  if (membro?.bot) return <NomeDoMascote nome={nome} cor={membro.cor} />
  return membro?.nomeEstilo ? <NomeFx nome={nome} estilo={membro.nomeEstilo} cor={membro.cor} /> : nome
}

function Cabeca({ msg }: { msg: Msg }) {
  const autor = useAutor(msg.author)
  const { onClick } = useCliquesDePessoa(msg.author)
  const [membro, nome] = typeof autor === 'string' ? [undefined, autor] : [autor, autor.exibicao]
  const pessoa = membro?.bot ? undefined : membro
  const Autor = pessoa ? 'button' : 'span'
  return (
    <header className="message-cabeca">
      <Autor className="message-autor" onClick={pessoa && onClick}>
        <Avatar className="message-avatar" name={nome} src={membro?.avatar ?? undefined} cor={membro?.cor} />
        <Nome nome={nome} membro={membro} />
      </Autor>
      {membro?.verified && <VerifiedBadge verified />}
      {membro?.bot && <SeloBot />}
      <time>{msg.pending ? 'enviando…' : <Hora ms={msg.ts} />}</time>
    </header>
  )
}

function Citacao({ citacao }: { citacao: MsgCitada }) {
  const { id, author, text, gif, media, removed } = citacao
  const { ler } = useEscopo()
  const nome = useNomeDoAutor(author)
  if (removed) return <p className="message-citacao">Mensagem original apagada</p>
  const ir = () => irPara(id) || ler(useChat).mudar({ aviso: 'A mensagem original está mais acima no histórico.' })
  return (
    <button type="button" className="message-citacao" title="Ir para a mensagem original" onClick={ir}>
      <b>{nome}</b>
      <bdi>{text || (gif && 'GIF') || (media?.name ? `📎 ${nomeVisivel(media.name)}` : 'Anexo')}</bdi>
    </button>
  )
}

/** What somebody wrote or sent. Its controls are made when the pointer or the focus first comes to it. */
export function LinhaComum({ msg, prev }: PropsDaLinha) {
  const { api, ler } = useEscopo()
  const [modo, setModo] = useState<'quieta' | 'visitada' | 'editando'>('quieta')
  const agrupada = continua(msg, prev)
  const visitar = modo === 'quieta' ? () => setModo('visitada') : undefined
  return (
    <article
      className="message"
      data-msg-id={msg.id}
      data-grouped={agrupada || undefined}
      data-estado={msg.failed ? 'failed' : msg.pending ? 'pending' : modo === 'editando' ? 'editing' : undefined}
      data-mentioned={(mentionsMe(msg, api.name) && !ehMinha(msg, api.name)) || undefined}
      tabIndex={-1}
      onPointerOver={visitar}
      onFocus={visitar}
    >
      {msg.replyTo && <Citacao citacao={msg.replyTo} />}
      {!agrupada && <Cabeca msg={msg} />}
      {modo === 'editando' ? <Edicao msg={msg} onFechar={() => setModo('visitada')} /> : <Body msg={msg} />}
      {/* Outside the body, so that a video plays on while its message is edited. */}
      {msg.text && <LinkPrevia texto={msg.text} />}
      {msg.failed && (
        <button
          type="button"
          className="message-reenviar"
          title={msg.error || 'Não foi enviada — clique para tentar de novo'}
          onClick={() => ler(useChat).retry(msg)}
        >
          falhou · reenviar
        </button>
      )}
      {agrupada && msg.pending && <small className="message-enviando">enviando…</small>}
      {modo === 'visitada' && confirmada(msg) && <Acoes msg={msg} onEditar={() => setModo('editando')} />}
    </article>
  )
}
