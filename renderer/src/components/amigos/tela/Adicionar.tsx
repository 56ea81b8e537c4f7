import { useEffect, useRef, useState } from 'react'
import { usePrivado } from '../../../lib/amigos/usePrivado.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { useCopia } from '../../../lib/pagina/useCopia.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { IconCopy } from '../../icons/index.ts'
import './Adicionar.css'

const ETIQUETA = /^.+#\d{1,4}$/s
const MAIOR_ETIQUETA = 40
const COPIADO_MS = 1800

function Pedido() {
  const pedir = usePrivado((p) => p.pedir)
  const refresh = usePrivado((p) => p.refresh)
  const { ocupado, erro, setErro, fazer } = useOperacao()
  const [texto, setTexto] = useState('')
  const [feito, setFeito] = useState('')
  const campo = useRef<HTMLInputElement>(null)
  const etiqueta = texto.trim()
  const valida = ETIQUETA.test(etiqueta)
  useEffect(() => campo.current?.focus(), [])

  function digitar(novo: string) {
    setTexto(novo)
    setFeito('')
    setErro('')
  }

  async function enviar() {
    // Its button is about to be disabled, and would take the keyboard with it.
    campo.current?.focus()
    const { amizade } = await pedir(etiqueta)
    setFeito(amizade === true ? 'Pronto! Vocês agora são amigos.' : `Pedido enviado para ${etiqueta}.`)
    setTexto('')
  }

  return (
    <form
      className="adicionar-pedido"
      data-tom={erro ? 'ruim' : feito ? 'boa' : undefined}
      onSubmit={aoEnviar(() => valida && !ocupado && fazer(enviar, refresh))}
    >
      <div>
        <input
          ref={campo}
          aria-label="Etiqueta do amigo"
          placeholder="nome#0000"
          maxLength={MAIOR_ETIQUETA}
          autoComplete="off"
          spellCheck={false}
          value={texto}
          onChange={(e) => digitar(e.target.value)}
        />
        <Botao type="submit" estilo="cheio" disabled={!valida} ocupado={ocupado}>
          {ocupado ? 'Enviando…' : 'Enviar pedido de amizade'}
        </Botao>
      </div>
      <p role="status">{erro || feito}</p>
    </form>
  )
}

function MinhaEtiqueta() {
  const etiqueta = usePrivado((p) => p.etiqueta)
  const { dito = 'Copiar', copiar } = useCopia(COPIADO_MS)
  return (
    <section className="adicionar-minha" aria-label="Sua etiqueta">
      <h3>Sua etiqueta</h3>
      <b>{etiqueta || '…'}</b>
      <Botao icone={<IconCopy />} disabled={!etiqueta} aria-live="polite" onClick={() => copiar(etiqueta)}>
        {dito}
      </Botao>
    </section>
  )
}

/** Asks somebody to be the user's friend by their tag, and hands out the user's own. */
export function Adicionar() {
  return (
    <div className="adicionar" role="tabpanel">
      <h2>Adicionar amigo</h2>
      <p>
        Você pode adicionar amigos com a etiqueta deles — o nome e o número, como <b>Joana#4821</b>.
      </p>
      <Pedido />
      <MinhaEtiqueta />
      <p className="adicionar-dica">
        Passe a sua etiqueta para quem você quer adicionar. Quem não tiver a etiqueta não consegue te encontrar.
      </p>
    </div>
  )
}
