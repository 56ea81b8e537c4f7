import { useId, useState } from 'react'
import type { ScreenSource } from '#comum/tipos/captura.ts'
import { useFontes } from '../../../lib/chamada/tela/fontes.ts'
import { DEFAULT_SHARE_QUALITY, type ShareQuality } from '../../../lib/chamada/tela/qualidade.ts'
import { Botao, BotaoIcone } from '../../base/controles/Botao.tsx'
import { Modal } from '../../base/dialogos/Modal.tsx'
import { Carregando, Vazio } from '../../base/estados/Estado.tsx'
import { IconMonitor, IconMonitorOff, IconX } from '../../icons/index.ts'
import { Grid } from './Grid.tsx'
import { Qualidade } from './Qualidade.tsx'
import './ScreenPicker.css'

interface PropsDasFontes {
  fontes: readonly ScreenSource[] | null
  sel: string | null
  onSel: (id: string) => void
}

function Fontes({ fontes, sel, onSel }: PropsDasFontes) {
  if (!fontes) return <Carregando />
  if (!fontes.length) return <Vazio icone={<IconMonitorOff size={26} />} titulo="Nenhuma fonte encontrada." />
  const telas = fontes.filter(({ kind }) => kind === 'screen')
  const janelas = fontes.filter(({ kind }) => kind !== 'screen')
  return (
    <>
      {telas.length > 0 && (
        <section>
          <h3>Tela inteira</h3>
          <Grid items={telas} sel={sel} onSel={onSel} />
        </section>
      )}
      {janelas.length > 0 && (
        <section>
          <h3>Janelas</h3>
          <p className="seletor-nota">
            jogos e vídeos às vezes saem pretos numa janela — se acontecer, compartilhe a tela inteira
          </p>
          <Grid items={janelas} sel={sel} onSel={onSel} />
        </section>
      )}
    </>
  )
}

interface Props {
  onPick: (sourceId: string, withAudio: boolean, quality: ShareQuality) => void
  onClose: () => void
}

/** What to share, and how well. Nothing is remembered from one share to the next. */
export default function ScreenPicker({ onPick, onClose }: Props) {
  const titulo = useId()
  const fontes = useFontes()
  const [sel, setSel] = useState<string | null>(null)
  const [quality, setQuality] = useState(DEFAULT_SHARE_QUALITY)
  const [withAudio, setWithAudio] = useState(false)
  // The fresh list may no longer hold what was chosen from the cached one.
  const escolhida = fontes?.find(({ id }) => id === sel)

  return (
    <Modal papel="dialog" titulo={titulo} ocupado={false} onFechar={onClose} largura={980}>
      <div className="seletor">
        <header>
          <h2 id={titulo}>Compartilhar tela</h2>
          <BotaoIcone rotulo="Fechar" data-initial-focus onClick={onClose}>
            <IconX size={18} />
          </BotaoIcone>
        </header>
        <div className="seletor-fontes">
          <Fontes fontes={fontes} sel={sel} onSel={setSel} />
        </div>
        <div className="seletor-opcoes">
          <Qualidade quality={quality} onMudar={setQuality} />
          <div className="seletor-som">
            <label>
              <input type="checkbox" checked={withAudio} onChange={(e) => setWithAudio(e.target.checked)} />
              Incluir o áudio do computador (jogos, vídeos)
            </label>
            {withAudio && (
              <p className="seletor-nota">O Murel tenta remover as vozes da chamada do áudio compartilhado.</p>
            )}
          </div>
        </div>
        <footer>
          <p>
            {quality.maxHeight ? `${quality.maxHeight}p` : 'Nativa'} · até {quality.fps} FPS
          </p>
          <Botao onClick={onClose}>Cancelar</Botao>
          <Botao
            estilo="cheio"
            icone={<IconMonitor size={16} />}
            disabled={!escolhida}
            onClick={() => escolhida && onPick(escolhida.id, withAudio, quality)}
          >
            Compartilhar
          </Botao>
        </footer>
      </div>
    </Modal>
  )
}
