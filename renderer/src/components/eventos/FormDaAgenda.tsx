import type { ReactNode } from 'react'
import { Botao } from '../base/controles/Botao.tsx'
import { Formulario } from '../base/dialogos/Formulario.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'

/** The dialog does the saving, since it may not close meanwhile. */
export interface PropsDoForm<Forma> {
  ocupado: boolean
  erro: string
  onSalvar: (forma: Forma) => void
  onVoltar: () => void
}

interface Props<Forma> extends PropsDoForm<Forma> {
  /** What the fields say now. */
  forma: Forma
  nome: string
  /** What the button says, at rest and while it waits. */
  acao: string
  fazendo: string
  dica: string | false
  children: ReactNode
}

/** What lies around the fields of an event or a tournament. Neither is saved without a name. */
export function FormDaAgenda<Forma>(props: Props<Forma>) {
  const { forma, nome, acao, fazendo, dica, ocupado, erro, onSalvar, onVoltar, children } = props
  return (
    <Formulario ocupado={ocupado} onEnviar={() => onSalvar(forma)}>
      {children}
      <div className="modal-pe">
        {erro && <Alerta>{erro}</Alerta>}
        <div className="acoes">
          <Botao onClick={onVoltar}>Voltar</Botao>
          <Botao
            type="submit"
            estilo="cheio"
            data-initial-focus={erro || undefined}
            ocupado={ocupado}
            disabled={!nome.trim()}
          >
            {ocupado ? fazendo : acao}
          </Botao>
        </div>
        {dica && <p className="agenda-dica">{dica}</p>}
      </div>
    </Formulario>
  )
}
