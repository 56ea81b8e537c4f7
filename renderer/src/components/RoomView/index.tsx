import { lazy, Suspense, useState } from 'react'
import type { ConfiguracaoDaPagina } from '../../lib/preferencias/carga.ts'
import type { OnConfigChange } from '../../lib/preferencias/useConfiguracao.ts'
import { BotaoIcone } from '../base/Botao.tsx'
import { EdgeVines } from '../base/EdgeVines.tsx'
import { IconGear } from '../icons/index.ts'
import './RoomView.css'

const Settings = lazy(() => import('../configuracoes/Settings.tsx'))

interface Props {
  config: ConfiguracaoDaPagina
  onConfigChange: OnConfigChange
}

/** The main screen. */
export function RoomView({ config, onConfigChange }: Props) {
  const [ajustes, setAjustes] = useState(true)
  return (
    <>
      <main className="room palco">
        <EdgeVines />
        <BotaoIcone className="room-ajustes" rotulo="Configurações" onClick={() => setAjustes(true)}>
          <IconGear size={18} />
        </BotaoIcone>
      </main>
      {ajustes && (
        <Suspense>
          <Settings config={config} onConfigChange={onConfigChange} onClose={() => setAjustes(false)} />
        </Suspense>
      )}
    </>
  )
}
