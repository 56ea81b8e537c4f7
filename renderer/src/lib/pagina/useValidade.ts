import { type FormEvent, useState } from 'react'

type Textos = Readonly<Record<string, string>>

const VAZIO: Textos = {
  checkbox: 'Marque esta caixa para continuar.',
  date: 'Escolha uma data.',
  time: 'Escolha um horário.',
  'select-one': 'Escolha uma opção.',
}
const PELA_METADE: Textos = {
  date: 'Essa data não existe ou está incompleta.',
  time: 'Complete o horário.',
  number: 'Digite um número.',
}

const INVALIDO = ':is(input, select, textarea):invalid'

const porExtenso = (limite: string) => limite.replace(/^(\d+)-(\d+)-(\d+)$/, '$3/$2/$1')

/** Why a control can't be sent. One with a `pattern` says in its `title` what it wants. */
function motivo(controle: HTMLInputElement): string {
  const { validity, type, pattern, title, min, max, minLength, validationMessage } = controle
  const valor = type === 'date' ? 'Escolha uma data' : 'Use um número'
  if (validity.badInput) return PELA_METADE[type] ?? validationMessage
  if (validity.valueMissing) return (pattern && title) || (VAZIO[type] ?? 'Preencha este campo.')
  if (validity.tooShort) return `Use pelo menos ${minLength} caracteres.`
  if (validity.typeMismatch) return 'Digite o e-mail completo, como voce@exemplo.com.'
  if (validity.rangeUnderflow) return `${valor} a partir de ${porExtenso(min)}.`
  if (validity.rangeOverflow) return `${valor} até ${porExtenso(max)}.`
  if (validity.stepMismatch) return 'Use um número inteiro.'
  return title || validationMessage
}

/**
 * Says in the app's own words what the browser would say in a bubble: `falta` is what keeps the controls inside an
 * element with these `ouvintes` from being sent, until that is mended.
 */
export function useValidade() {
  const [falta, setFalta] = useState('')
  const ouvintes = {
    onInvalidCapture(e: FormEvent) {
      const controle = e.target as HTMLInputElement
      e.preventDefault()
      setFalta(motivo(controle))
      // Without its bubble the browser doesn't go there either.
      if (controle.form?.querySelector(INVALIDO) === controle) controle.focus()
    },
    onInput({ currentTarget }: FormEvent) {
      if (!falta) return
      // After the event a field may hold what was pasted in a form of its own.
      queueMicrotask(() => {
        const controle = currentTarget.querySelector<HTMLInputElement>(INVALIDO)
        setFalta(controle ? motivo(controle) : '')
      })
    },
  }
  return { falta, ouvintes }
}
