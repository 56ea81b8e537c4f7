import { Alerta } from '../../base/estados/Alerta.tsx'

/** How the last action of a dialog ended. It stays at the dialog's lower edge, however far that is scrolled. */
export function Desfecho({ aviso = '', erro }: { aviso?: string; erro: string }) {
  return (
    <div className="gestao-desfecho">
      <p role="status">{erro ? '' : aviso}</p>
      {erro && <Alerta>{erro}</Alerta>}
    </div>
  )
}
