import { useId } from 'react'
import {
  ALTA_FLUIDEZ_FPS,
  ALTURAS,
  normalizeShareQuality,
  type ShareQuality,
  TAXAS_FPS,
} from '../../../lib/chamada/tela/qualidade.ts'
import { Campo } from '../../base/controles/Campo.tsx'

const NOTA_DO_FPS = { 30: 'Mais leve', 60: 'Padrão', 120: 'Alta fluidez' }

const NORMAL = {
  alturas: { 720: '720p', 1080: '1080p — padrão', 1440: '1440p', 0: 'Nativa da tela ou janela' },
  nota: 'O Murel prioriza manter os FPS escolhidos. A taxa real depende do PC, do conteúdo e da conexão.',
}

const EM_ALTA_FLUIDEZ = {
  alturas: { ...NORMAL.alturas, 720: '720p — mais fluido em 120 FPS', 1080: '1080p — teto da GPU em 120 FPS' },
  nota: '120 FPS usa até 1080p na placa de vídeo e depende de o seu PC, a tela capturada (120 Hz+) e a conexão aguentarem. Se o jogo usar 99% da GPU, prefira 720p.',
}

interface Props {
  quality: ShareQuality
  onMudar: (quality: ShareQuality) => void
}

export function Qualidade({ quality, onMudar }: Props) {
  const grupo = useId()
  const exigente = quality.fps === ALTA_FLUIDEZ_FPS
  const { alturas, nota } = exigente ? EM_ALTA_FLUIDEZ : NORMAL
  return (
    <section className="seletor-qualidade" aria-label="Qualidade da transmissão">
      <Campo rotulo="Resolução máxima">
        {(ligacao) => (
          <select
            {...ligacao}
            value={quality.maxHeight}
            onChange={(e) => onMudar(normalizeShareQuality({ ...quality, maxHeight: e.target.value }))}
          >
            {ALTURAS.map((altura) => (
              <option key={altura} value={altura}>
                {alturas[altura]}
              </option>
            ))}
          </select>
        )}
      </Campo>
      <fieldset className="seletor-fps">
        <legend>Até quantos FPS?</legend>
        {TAXAS_FPS.map((fps) => (
          <label key={fps}>
            <input
              type="radio"
              name={grupo}
              checked={fps === quality.fps}
              onChange={() => onMudar({ ...quality, fps })}
            />
            <strong>{fps} FPS</strong>
            <small>{NOTA_DO_FPS[fps]}</small>
          </label>
        ))}
      </fieldset>
      <p className="seletor-nota" role="status" data-alerta={exigente || undefined}>
        {nota}
      </p>
    </section>
  )
}
