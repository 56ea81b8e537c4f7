import { lazy, Suspense, useState } from 'react'
import { createApi } from '../../lib/api/index.ts'
import type { ConfiguracaoDaPagina } from '../../lib/preferencias/carga.ts'
import type { OnConfigChange } from '../../lib/preferencias/useConfiguracao.ts'
import { useMembros } from '../../lib/presenca/useMembros.ts'
import { BotaoIcone } from '../base/controles/Botao.tsx'
import { EdgeVines } from '../base/fundo/EdgeVines.tsx'
import { FundoVivo } from '../base/fundo/FundoVivo.tsx'
import { IconGear } from '../icons/index.ts'
import { perfilDe } from './perfil.ts'
import './RoomView.css'

const Settings = lazy(() => import('../configuracoes/Settings.tsx'))

interface Props {
  config: ConfiguracaoDaPagina
  onConfigChange: OnConfigChange
  onLogout: () => void
}

/** The main screen: it lives as long as the user is signed in, and so do the client of the service and presence. */
export function RoomView({ config, onConfigChange, onLogout }: Props) {
  const { tokenUrl = '', name = '' } = config
  const [api] = useState(() => createApi({ tokenUrl, name }))
  const [ajustes, setAjustes] = useState(true)
  useMembros({ api, room: null, me: name, profile: perfilDe(config), onPerfilDoServidor: onConfigChange })

  return (
    <>
      <main className="room palco">
        <FundoVivo />
        <EdgeVines />
        <BotaoIcone className="room-ajustes" rotulo="Configurações" onClick={() => setAjustes(true)}>
          <IconGear size={18} />
        </BotaoIcone>
      </main>
      {ajustes && (
        <Suspense>
          <Settings
            config={config}
            onConfigChange={onConfigChange}
            onLogout={onLogout}
            onClose={() => setAjustes(false)}
          />
        </Suspense>
      )}
    </>
  )
}
