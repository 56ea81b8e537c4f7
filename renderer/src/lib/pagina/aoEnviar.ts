import type { FormEvent } from 'react'

/** A form's submit that stays on the page. */
export const aoEnviar = (enviar: () => unknown) => (e: FormEvent) => {
  e.preventDefault()
  enviar()
}
