import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { useOperacao } from '../../lib/pagina/useOperacao.ts'
import { useStepUp } from '../../lib/pagina/useStepUp.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { CampoDoAutenticador } from '../base/controles/CampoDoAutenticador.tsx'
import { Formulario } from '../base/dialogos/Formulario.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import { Carregando, Falha, Vazio } from '../base/estados/Estado.tsx'
import { IconLock } from '../icons/index.ts'
import './denuncias.css'
import './Fila.css'

interface Props<T> {
  carregar: () => Promise<readonly T[]>
  textos: { carregando: string; codigo: string; vazia: string }
  icone: ReactNode
  /** Draws one entry; `recarregar` follows a decision on it. */
  children: (item: T, recarregar: () => void) => ReactNode
}

/** A queue of the staff, behind the authenticator code that the service asks for. A failed reload keeps the list. */
export function Fila<T>({ carregar, textos, icone, children }: Props<T>) {
  const [itens, setItens] = useState<readonly T[]>()
  const stepUp = useStepUp(textos.codigo)
  const { ocupado, erro, fazer } = useOperacao()
  const recarregar = () => void fazer(() => stepUp.confirmado(carregar).then(setItens))

  const abrir = useEffectEvent(recarregar)
  useEffect(() => abrir(), [])

  if (stepUp.pedido) {
    return (
      <div className="fila-codigo">
        <IconLock size={28} />
        <Formulario ocupado={ocupado} onEnviar={recarregar}>
          <p>{textos.codigo}</p>
          <CampoDoAutenticador stepUp={stepUp} disabled={ocupado} />
          <Botao type="submit" estilo="cheio" ocupado={ocupado} disabled={stepUp.falta}>
            Confirmar
          </Botao>
          {erro && erro !== textos.codigo && <Alerta aVista>{erro}</Alerta>}
        </Formulario>
      </div>
    )
  }
  if (!itens) return erro ? <Falha texto={erro} onTentar={recarregar} /> : <Carregando texto={textos.carregando} />
  if (!itens.length) return <Vazio icone={icone} titulo={textos.vazia} />
  return <div className="fila">{itens.map((item) => children(item, recarregar))}</div>
}
