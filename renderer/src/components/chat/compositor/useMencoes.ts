import { type KeyboardEvent, useMemo, useRef, useState } from 'react'
import { type BuscaDeMencao, type Candidato, mentionCandidates, mentionQuery } from '#comum/mencoes.ts'
import { semAcento } from '../../../lib/pagina/busca.ts'
import { useSala } from '../sala.ts'

const MAIS_SUGESTOES = 8

/** The people whose names fit what is being typed after an "@". `inserir` puts a text in place of a stretch. */
export function useMencoes(inserir: (trecho: string, start: number, end: number) => boolean) {
  const { mentionMembers } = useSala()
  const candidatos = useMemo(() => mentionCandidates(mentionMembers), [mentionMembers])
  const [busca, setBusca] = useState<BuscaDeMencao | null>(null)
  const [indice, setIndice] = useState(0)
  /** Until the text changes again. */
  const dispensada = useRef(true)

  const procura = busca?.query ?? ''
  const semAcentos = semAcento(procura)
  const comoEscrita = ({ label }: Candidato) => Number(label.toLowerCase().startsWith(procura))
  const sugestoes = busca
    ? candidatos
        .filter(({ label }) => semAcento(label).startsWith(semAcentos))
        // Enter after "@Jose" mustn't name José, if there is a Jose.
        .sort((a, b) => comoEscrita(b) - comoEscrita(a))
        .slice(0, MAIS_SUGESTOES)
    : []
  const ativa = Math.min(indice, sugestoes.length - 1)

  function dispensar() {
    dispensada.current = true
    setBusca(null)
  }

  function seguirCursor({ value, selectionStart }: HTMLTextAreaElement) {
    if (!dispensada.current) setBusca(mentionQuery(value, selectionStart))
  }

  function chooseMention({ label }: Candidato) {
    if (busca && inserir(`@${label} `, busca.start, busca.end)) dispensar()
  }

  /** Answers whether the list took the key. */
  function tecla(e: KeyboardEvent): boolean {
    const escolhida = sugestoes[ativa]
    if (!escolhida || e.shiftKey) return false
    const passo = { ArrowDown: 1, ArrowUp: -1 }[e.key]
    if (passo) setIndice((ativa + passo + sugestoes.length) % sugestoes.length)
    else if (e.key === 'Enter' || e.key === 'Tab') chooseMention(escolhida)
    else if (e.key === 'Escape') dispensar()
    else return false
    e.preventDefault()
    return true
  }

  return {
    sugestoes,
    ativa,
    chooseMention,
    dispensar,
    tecla,
    seguirCursor,
    digitou(caixa: HTMLTextAreaElement) {
      dispensada.current = false
      seguirCursor(caixa)
      setIndice(0)
    },
  }
}
