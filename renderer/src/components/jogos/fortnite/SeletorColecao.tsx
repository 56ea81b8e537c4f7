import { type KeyboardEvent, type ReactNode, type RefObject, useEffect, useId, useMemo, useRef, useState } from 'react'
import type { Colecao } from '#comum/tipos/fortnite.ts'
import { buscarOpcoes, corDoItem, type Opcao, opcoesDe } from '../../../lib/jogos/fortnite/loja.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Imagem } from '../../base/Imagem.tsx'
import { IconChevron } from '../../icons/index.ts'
import { useDismiss } from '../../perfil/popup/useDismiss.ts'
import { tingido } from '../../perfil/selos/tingido.ts'
import './SeletorColecao.css'

const Miniatura = ({ opcao, reserva }: { opcao: Opcao | undefined; reserva: ReactNode }) => (
  <span className="fn-seletor-mini" aria-hidden="true" {...tingido(corDoItem(opcao?.primeiro))}>
    <Imagem fontes={[opcao?.primeiro?.imagem]} reserva={reserva} loading="lazy" />
  </span>
)

interface Escolha {
  /** The chosen collection's name; null for all of them. */
  valor: string | null
  onEscolher: (nome: string | null) => void
}

interface PropsDoPainel extends Escolha {
  todas: readonly Opcao[]
  /** The button with the panel: a press on either is not outside. */
  raiz: RefObject<HTMLElement | null>
  busca: string
  onBuscar: (busca: string) => void
  onFechar: () => void
}

function Painel({ todas, valor, raiz, busca, onBuscar, onEscolher, onFechar }: PropsDoPainel) {
  const id = useId()
  const campo = useRef<HTMLInputElement>(null)
  const lista = useRef<HTMLDivElement>(null)
  const [marcado, setMarcado] = useState(0)
  const opcoes = buscarOpcoes(todas, busca)
  useDismiss(raiz, onFechar)

  useEffect(() => {
    campo.current?.focus({ preventScroll: true })
    campo.current?.parentElement?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
  }, [])

  function marcar(qual: number) {
    setMarcado(qual)
    lista.current?.children[qual]?.scrollIntoView({ block: 'nearest' })
  }

  function teclar(e: KeyboardEvent) {
    const marcada = opcoes[marcado]
    const acao = {
      ArrowDown: () => marcada && marcar(Math.min(marcado + 1, opcoes.length - 1)),
      ArrowUp: () => marcar(Math.max(marcado - 1, 0)),
      Enter: () => marcada && onEscolher(marcada.nome),
    }[e.key]
    if (!acao) return
    e.preventDefault()
    acao()
  }

  return (
    <div className="fn-seletor-painel">
      <input
        ref={campo}
        role="combobox"
        aria-label="Buscar coleção"
        aria-expanded="true"
        aria-controls={id}
        aria-activedescendant={opcoes[marcado] && `${id}-${marcado}`}
        placeholder={`Buscar entre ${todas.length - 1} coleções`}
        spellCheck={false}
        value={busca}
        onKeyDown={teclar}
        onChange={(e) => {
          onBuscar(e.target.value)
          marcar(0)
        }}
      />
      <div ref={lista} id={id} role="listbox" aria-label="Coleções da loja" tabIndex={-1} onKeyDown={teclar}>
        {opcoes.map((opcao, i) => (
          <button
            key={opcao.nome ?? ''}
            id={`${id}-${i}`}
            type="button"
            role="option"
            tabIndex={-1}
            aria-selected={opcao.nome === valor}
            data-marcada={i === marcado || undefined}
            // Not on entering: a list that the arrows scroll passes under a pointer at rest.
            onPointerMove={() => i !== marcado && marcar(i)}
            onClick={() => onEscolher(opcao.nome)}
          >
            <Miniatura opcao={opcao} reserva="✦" />
            <b>{opcao.nome ?? 'Tudo'}</b> <small>{plural(opcao.itens, 'item', 'itens')}</small>
          </button>
        ))}
      </div>
      {!opcoes.length && <p role="status">Nenhuma coleção com esse nome hoje.</p>}
    </div>
  )
}

/** Chooses one of the shop's collections, by its picture or by typing. */
export function SeletorColecao({ secoes, valor, onEscolher }: Escolha & { secoes: readonly Colecao[] }) {
  const raiz = useRef<HTMLDivElement>(null)
  const botao = useRef<HTMLButtonElement>(null)
  const [aberto, setAberto] = useState(false)
  const [busca, setBusca] = useState('')
  const todas = useMemo(() => opcoesDe(secoes), [secoes])
  const escolhida = todas.find(({ nome }) => nome === valor)

  function voltar() {
    setAberto(false)
    botao.current?.focus({ preventScroll: true })
  }
  function escolher(nome: string | null) {
    onEscolher(nome)
    setBusca('')
    voltar()
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only hears the focus of the controls inside
    <div
      ref={raiz}
      className="fn-seletor"
      onBlur={({ relatedTarget }) => relatedTarget && !raiz.current?.contains(relatedTarget) && setAberto(false)}
    >
      <button
        ref={botao}
        type="button"
        className="fn-seletor-botao"
        aria-haspopup="listbox"
        aria-expanded={aberto}
        onClick={() => setAberto(!aberto)}
      >
        <Miniatura opcao={escolhida} reserva={todas.length - 1} />
        <span>
          <small>Coleção</small> <b>{valor ?? 'Todas as coleções'}</b>
        </span>{' '}
        <small>{escolhida?.itens} itens</small>
        <IconChevron size={14} />
      </button>
      {aberto && (
        <Painel
          todas={todas}
          valor={valor}
          raiz={raiz}
          busca={busca}
          onBuscar={setBusca}
          onEscolher={escolher}
          onFechar={voltar}
        />
      )}
      {valor !== null && (
        <Botao estilo="nu" onClick={() => escolher(null)}>
          Ver tudo
        </Botao>
      )}
    </div>
  )
}
