import { type KeyboardEvent, useEffect, useRef, useState } from 'react'
import { MAIOR_TEXTO, type Msg } from '#comum/tipos/mensagens.ts'
import { NAO_CABE } from '../../../lib/chat/mensagem.ts'
import { useChat } from '../../../lib/chat/useChat.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { compondo } from '../compositor/teclas.ts'
import { usePrazoEdicao } from './usePrazoEdicao.ts'

const SEGUNDO_MS = 1000
const POUCO_TEMPO_S = 20

const escreverProxima = (caixa: Element | null) =>
  caixa?.closest('.chat')?.querySelector<HTMLElement>('.composer textarea')?.focus()

/** Changes a message's text in its place, for as long as the service allows. */
export function Edicao({ msg, onFechar }: { msg: Msg; onFechar: () => void }) {
  const editar = useChat((c) => c.editar)
  const [texto, setTexto] = useState(msg.text ?? '')
  const { ocupado, erro, setErro, fazer } = useOperacao()
  const resta = usePrazoEdicao(msg, SEGUNDO_MS)
  const segundos = Math.ceil(resta / SEGUNDO_MS)
  const caixa = useRef<HTMLTextAreaElement>(null)
  /** The user has gone on to something else since the text was handed in. */
  const seguiu = useRef(false)

  // Also after a failure.
  useEffect(() => {
    const { current } = caixa
    if (ocupado || seguiu.current) return
    current?.focus()
    current?.setSelectionRange(current.value.length, current.value.length)
  }, [ocupado])

  useEffect(() => {
    if (!ocupado) return
    // What is typed from here on belongs to the next message. A second Enter doesn't: it would send a draft.
    escreverProxima(caixa.current)
    seguiu.current = false
    const ouvir = (e: Event) => {
      seguiu.current ||= !('key' in e && e.key === 'Enter')
      if (seguiu.current) return
      e.preventDefault()
      e.stopPropagation()
    }
    const fim = new AbortController()
    const opcoes = { capture: true, signal: fim.signal }
    window.addEventListener('keydown', ouvir, opcoes)
    window.addEventListener('pointerdown', ouvir, opcoes)
    return () => fim.abort()
  }, [ocupado])

  function fechar() {
    escreverProxima(caixa.current)
    onFechar()
  }

  async function salvar() {
    const novo = texto.trim()
    if (!novo) return setErro('A mensagem não pode ficar vazia. Para tirar, use Excluir.')
    if (novo.length > MAIOR_TEXTO) return setErro(NAO_CABE)
    if (novo === msg.text) return fechar()
    // Closed before it is enabled again, or it would take the keyboard along.
    if (resta) await fazer(() => editar(msg, novo).then(onFechar))
  }

  function tecla(e: KeyboardEvent) {
    if (compondo(e)) return
    if (e.key === 'Escape') {
      e.stopPropagation()
      fechar()
    }
    if (e.key === 'Enter' && !e.shiftKey) {
      e.preventDefault()
      salvar()
    }
  }

  const atalho = (rotulo: string, acao: () => void) => (
    <button type="button" onClick={acao}>
      {rotulo}
    </button>
  )

  return (
    <div className="message-edicao">
      <textarea
        ref={caixa}
        aria-label="Editar mensagem"
        dir="auto"
        value={texto}
        disabled={ocupado}
        onChange={(e) => setTexto(e.target.value)}
        onKeyDown={tecla}
      />
      {ocupado && <p>salvando…</p>}
      {!ocupado && !resta && <p>Passou o tempo de editar (2 minutos). Esc para {atalho('fechar', fechar)}</p>}
      {!ocupado && resta > 0 && (
        <p>
          Esc para {atalho('cancelar', fechar)} · Enter para {atalho('salvar', salvar)} ·{' '}
          <span role="timer" data-pouco={segundos < POUCO_TEMPO_S || undefined}>
            {Math.floor(segundos / 60)}:{`${segundos % 60}`.padStart(2, '0')} para editar
          </span>
        </p>
      )}
      {erro && <p role="alert">{erro}</p>}
    </div>
  )
}
