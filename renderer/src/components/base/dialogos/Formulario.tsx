import { type ReactNode, useEffect, useRef } from 'react'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import './Formulario.css'

interface Props {
  /** Something runs: all of it is disabled. */
  ocupado: boolean
  onEnviar: () => unknown
  children: ReactNode
}

/** One step of a dialog. When it appears, and after every wait, the focus is on its last `data-initial-focus`. */
export function Formulario({ ocupado, onEnviar, children }: Props) {
  const form = useRef<HTMLFormElement>(null)

  useEffect(() => {
    if (ocupado) return
    // After the dialog has noted whom to give the focus back to.
    queueMicrotask(() =>
      [...(form.current?.querySelectorAll<HTMLElement>('[data-initial-focus]') ?? [])].at(-1)?.focus(),
    )
  }, [ocupado])

  return (
    <form ref={form} className="formulario" onSubmit={aoEnviar(onEnviar)}>
      <fieldset disabled={ocupado}>{children}</fieldset>
    </form>
  )
}
