import { lazy } from 'react'
import { useTela } from '../../../lib/chamada/tela/useTela.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { SharePreview } from './SharePreview.tsx'

const ScreenPicker = lazy(() => import('./ScreenPicker.tsx'))

export function SeletorDeTela() {
  const mudar = useNavegacao((n) => n.mudar)
  const startShare = useTela((t) => t.startShare)
  return <ScreenPicker onPick={startShare} onClose={() => mudar({ pickerOpen: false })} />
}

export function PreviaDaTela() {
  const { preview, cancelPreview, goLive } = useTela()
  return preview && <SharePreview stream={preview.stream} onCancel={cancelPreview} onGoLive={goLive} />
}
