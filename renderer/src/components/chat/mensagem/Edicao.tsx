import { type KeyboardEvent, useEffect, useEffectEvent, useRef, useState } from 'react'
import { MAIOR_TEXTO, type Msg } from '#comum/tipos/mensagens.ts'
import { NAO_CABE } from '../../../lib/chat/mensagem.ts'
import { useChat } from '../../../lib/chat/useChat.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { compondo } from '../compositor/teclas.ts'
import { usePrazoEdicao } from './usePrazoEdicao.ts'

const SEGUNDO_MS = 1000
const POUCO_TEMPO_S = 20

/** Where the next message is written. */
const proxima = (caixa: Element | null) =>
  caixa?.closest('.chat')?.querySelector<HTMLTextAreaElement>('.composer textarea')

/** Changes a message's text in its place, for as long as the service allows. */
export function Edicao({ msg, onFechar }: { msg: Msg; onFechar: () => void }) {
  const editar = useChat((c) => c.editar)
  const [texto, setTexto] = useState(msg.text ?? '')
  const { ocupado, erro, setErro, fazer } = useOperacao()
  const resta = usePrazoEdicao(msg, SEGUNDO_MS)
  const segundos = Math.ceil(resta / SEGUNDO_MS)
  const caixa = useRef<HTMLTextAreaElement>(null)

  // Also after a failure, unless the next message is being written.
  const pegarTeclado = useEffectEvent(() => {
    const seguinte = proxima(caixa.current)
    if (erro && seguinte?.value && seguinte === document.activeElement) return
    const { current } = caixa
    current?.focus()
    current?.setSelectionRange(current.value.length, current.value.length)
  })
  useEffect(() => {
    if (!ocupado) pegarTeclado()
  }, [ocupado])

  function fechar() {
    proxima(caixa.current)?.focus()
    onFechar()
  }

  async function salvar() {
    const novo = texto.trim()
    if (!novo) return setErro('A mensagem não pode ficar vazia. Para tirar, use Excluir.')
    if (novo.length > MAIOR_TEXTO) return setErro(NAO_CABE)
    if (novo === msg.text) return fechar()
    if (!resta) return
    const salvando = fazer(() => editar(msg, novo))
    // What is typed while it saves belongs to the next message. A draft waits: a second Enter would send it.
    const seguinte = proxima(caixa.current)
    const comRascunho = Boolean(seguinte?.value)
    if (!comRascunho) seguinte?.focus()
    if (await salvando) (comRascunho ? fechar : onFechar)()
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
