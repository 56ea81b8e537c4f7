import { IconX } from '../../icons/index.ts'
import { fecharAviso, useAvisos } from './avisar.ts'
import './Avisos.css'

/** Where `avisar` speaks: one region, drawn once by the page's root. */
export function Avisos() {
  return (
    <div className="avisos" role="log" aria-live="polite" data-deixa-escrever>
      {useAvisos().map(({ id, tipo, texto }) => (
        <div key={id} className="aviso" data-tipo={tipo}>
          <p>{texto}</p>
          <button type="button" aria-label="Dispensar" onClick={() => fecharAviso(id)}>
            <IconX />
          </button>
        </div>
      ))}
    </div>
  )
}
