import { type KeyboardEvent, type SyntheticEvent, useRef, useState } from 'react'
import { MAIOR_COMBO, nomeDoAtalho, ordenar, vkDoMouse, vkDoTeclado } from '../../../lib/preferencias/teclas.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Campo } from '../../base/controles/Campo.tsx'
import './Gravador.css'

interface Props {
  rotulo: string
  valor: readonly number[]
  aviso: string | undefined
  onMudar: (combo: number[]) => void
}

/** A field that records keys and mouse buttons held together, and takes them when the last one is let go. */
export function Gravador({ rotulo, valor, aviso, onMudar }: Props) {
  const [gravacao, setGravacao] = useState<{ presas: Set<number>; colhidas: Set<number> } | null>(null)
  const botao = useRef<HTMLButtonElement>(null)
  const nome = nomeDoAtalho(valor)

  /** What is being recorded means nothing else: no dialog closes, no focus moves, no page goes back. */
  function consumir(evento: SyntheticEvent) {
    evento.preventDefault()
    evento.stopPropagation()
  }

  function apertar(evento: SyntheticEvent, vk: number | null) {
    if (!gravacao || vk === null) return
    consumir(evento)
    gravacao.presas.add(vk)
    if (gravacao.colhidas.size < MAIOR_COMBO) gravacao.colhidas.add(vk)
  }

  function soltar(evento: SyntheticEvent, vk: number | null) {
    if (!gravacao || vk === null) return
    consumir(evento)
    gravacao.presas.delete(vk)
    if (gravacao.presas.size || !gravacao.colhidas.size) return
    onMudar(ordenar([...gravacao.colhidas]))
    setGravacao(null)
  }

  function onKeyDown(evento: KeyboardEvent) {
    if (!gravacao) return
    consumir(evento)
    if (evento.key === 'Escape' && !gravacao.presas.size) setGravacao(null)
    else if (!evento.repeat) apertar(evento, vkDoTeclado(evento))
  }

  function limpar() {
    onMudar([])
    botao.current?.focus()
  }

  return (
    <Campo rotulo={rotulo}>
      {(ligacao) => (
        <div className="atalho">
          <button
            {...ligacao}
            ref={botao}
            type="button"
            className="atalho-gravador"
            data-estado={gravacao ? 'gravando' : nome ? undefined : 'vazio'}
            aria-label={`${rotulo}: ${gravacao ? 'aperte as teclas' : nome || 'nenhum'}. Clique para trocar.`}
            onClick={() => setGravacao(gravacao ?? { presas: new Set(), colhidas: new Set() })}
            onBlur={() => setGravacao(null)}
            onKeyDown={onKeyDown}
            onKeyUp={(e) => soltar(e, vkDoTeclado(e))}
            onMouseDown={(e) => apertar(e, vkDoMouse(e.button))}
            onMouseUp={(e) => soltar(e, vkDoMouse(e.button))}
          >
            {gravacao ? 'Aperte as teclas… (Esc cancela)' : nome ? <kbd>{nome}</kbd> : 'Nenhum'}
          </button>
          {nome && !gravacao && (
            <Botao estilo="nu" aria-label={`Tirar o atalho de ${rotulo.toLowerCase()}`} onClick={limpar}>
              Limpar
            </Botao>
          )}
          {aviso && (
            <p className="atalho-aviso" role="status">
              {aviso}
            </p>
          )}
        </div>
      )}
    </Campo>
  )
}
