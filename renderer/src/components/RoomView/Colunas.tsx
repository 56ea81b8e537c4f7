import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { BotaoIcone } from '../base/controles/Botao.tsx'
import { EdgeVines } from '../base/fundo/EdgeVines.tsx'
import { IconGear } from '../icons/index.ts'
import { Centro } from './Centro.tsx'
import './RoomView.css'

export function Colunas() {
  const abrirAjustes = useNavegacao((n) => n.abrirAjustes)
  return (
    <main className="room">
      <EdgeVines />
      <Centro />
      <BotaoIcone className="room-ajustes" rotulo="Configurações" onClick={() => abrirAjustes()}>
        <IconGear size={18} />
      </BotaoIcone>
    </main>
  )
}
