import { type KeyboardEvent, memo, useMemo, useState } from 'react'
import type { Msg } from '#comum/tipos/mensagens.ts'
import { criarBlocos } from '../../lib/chat/lista.ts'
import { contem } from '../../lib/chat/mensagem.ts'
import { useChat } from '../../lib/chat/useChat.ts'
import { Carregando, Vazio } from '../base/estados/Estado.tsx'
import { IconChat, IconHash, IconSearch } from '../icons/index.ts'
import { Message } from './mensagem/Message.tsx'
import { nomeDaSala, useSala } from './sala.ts'
import { useRolagem } from './useRolagem.ts'

/** What a row is taken to measure until it has been seen. */
const ALTURA_DA_LINHA_PX = 44

interface PropsDoBloco {
  msgs: readonly Msg[]
  linhas: readonly string[]
  /** The message above the block's first. */
  prev: Msg | undefined
  /** Results of a search: no row goes on from another. */
  soltas: boolean
}

/** Far from the view the browser skips a block's layout and paint, while its rows live on. */
const Bloco = memo(function Bloco({ msgs, linhas, prev, soltas }: PropsDoBloco) {
  return (
    <div className="chat-bloco" style={{ containIntrinsicHeight: `auto ${msgs.length * ALTURA_DA_LINHA_PX}px` }}>
      {msgs.map((msg, i) => (
        <Message key={linhas[i]} msg={msg} prev={soltas ? undefined : (msgs[i - 1] ?? prev)} />
      ))}
    </div>
  )
})

function Comeco() {
  const sala = useSala()
  const Icone = sala.privateChat ? IconChat : IconHash
  return (
    <div className="chat-comeco">
      <Icone size={28} />
      <p>
        {sala.privateChat ? 'Este é o começo da sua conversa com ' : 'Este é o começo de '}
        <b>{nomeDaSala(sala)}</b>.
      </p>
    </div>
  )
}

function Mensagens() {
  const lista = useChat((c) => c.lista)
  const query = useChat((c) => c.query)
  const antigas = useChat((c) => c.antigas)
  const loading = useChat((c) => c.loading)
  const falhou = useChat((c) => Boolean(c.historyError))
  const [cortar] = useState(criarBlocos)
  const blocos = useMemo(
    () => cortar(query ? lista.filter((msg) => contem(msg, query)) : lista),
    [cortar, lista, query],
  )
  const nada = !loading && !falhou && !blocos.length

  return (
    <>
      {!query && !loading && antigas !== 'fim' && (
        <p className="chat-antigas" role="status">
          {antigas === 'loading' && 'carregando mensagens antigas…'}
        </p>
      )}
      {!query && antigas === 'fim' && blocos.length > 0 && <Comeco />}
      {loading && <Carregando texto="carregando histórico…" />}
      {nada && query && <Vazio icone={<IconSearch size={26} />} titulo="nada encontrado" />}
      {nada && !query && <Vazio icone={<IconChat size={26} />} titulo="nada por aqui ainda — manda a primeira" />}
      {blocos.map(({ chave, msgs, linhas }, i) => (
        <Bloco key={chave} msgs={msgs} linhas={linhas} prev={blocos[i - 1]?.msgs.at(-1)} soltas={Boolean(query)} />
      ))}
    </>
  )
}

/** The arrows walk from row to row, beginning at the newest; Tab then enters the row's own controls. */
function andar(e: KeyboardEvent<HTMLElement>) {
  const passo = { ArrowUp: -1, ArrowDown: 1 }[e.key]
  if (!passo) return
  const linhas = [...e.currentTarget.querySelectorAll<HTMLElement>('[data-msg-id]')]
  const aqui = linhas.findIndex((linha) => linha.matches(':focus'))
  if (aqui < 0 && e.target !== e.currentTarget) return
  e.preventDefault()
  linhas[aqui < 0 ? linhas.length - 1 : aqui + passo]?.focus()
}

/** The log of the open room. */
export function Registro() {
  const { janela, newMessages, descer } = useRolagem()
  return (
    <div className="chat-registro" data-deixa-escrever>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls must be reachable by the keyboard */}
      <div ref={janela} className="chat-janela" role="log" aria-label="Mensagens" tabIndex={0} onKeyDown={andar}>
        <div className="chat-mensagens">
          <Mensagens />
        </div>
      </div>
      {newMessages && (
        <button type="button" className="chat-novas" onClick={descer}>
          Novas mensagens ↓
        </button>
      )}
    </div>
  )
}
