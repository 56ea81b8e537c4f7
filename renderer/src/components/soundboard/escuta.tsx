// What concerns only the user's own ears.
import { useChamada } from '../../lib/sala/estado.ts'
import type { Tocando } from '../../lib/soundboard/player.ts'
import { useSoundboard } from '../../lib/soundboard/useSoundboard.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { IconHeadphones, IconSpeaker } from '../icons/index.ts'

export function MeuVolume() {
  const { volume, muted } = useSoundboard((s) => s.prefs)
  const configure = useSoundboard((s) => s.configure)
  const deafened = useChamada((c) => c.deafened)
  return (
    <div className="efeitos-volume">
      <IconSpeaker />
      <span>Volume dos efeitos</span>
      <b>{volume}%</b>
      <input
        type="range"
        aria-label="Volume dos efeitos"
        min={0}
        max={100}
        value={volume}
        onChange={(e) => configure({ volume: e.target.valueAsNumber })}
      />
      <Botao tamanho="pequeno" aria-pressed={muted} onClick={() => configure({ muted: !muted })}>
        {muted ? 'Reativar efeitos' : 'Silenciar efeitos'}
      </Botao>
      <small>
        Esses controles valem só para você, incluindo os sons de entrada.
        {deafened && ' O áudio geral está silenciado.'}
      </small>
    </div>
  )
}

/** Three bars that dance while a sound plays. */
export const Ondas = () => (
  <span className="efeitos-ondas">
    <i />
    <i />
    <i />
  </span>
)

function rotuloDe({ loading, preview, entry }: Tocando): string {
  if (loading) return 'Carregando'
  if (preview) return 'Prévia só para você'
  return entry ? 'Som de entrada' : 'Tocando na chamada'
}

export function OQueToca() {
  const active = useSoundboard((s) => s.active)
  const stop = useSoundboard((s) => s.stop)
  return (
    <div className="efeitos-agora" aria-live="polite" data-tocando={Boolean(active) || undefined}>
      {active ? (
        <>
          {active.loading ? <span className="giro" /> : <Ondas />}
          <p>
            {rotuloDe(active)}: <strong>{active.name}</strong>
          </p>
          <Botao tamanho="pequeno" onClick={stop}>
            Parar para mim
          </Botao>
        </>
      ) : (
        <>
          <IconHeadphones size={14} />
          <p>Use o fone para ouvir uma prévia. Cada efeito toca por até 20 segundos.</p>
        </>
      )}
    </div>
  )
}
