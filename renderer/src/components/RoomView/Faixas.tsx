import { useFaixas } from '../../lib/navegacao/useFaixas.ts'

/** The banners at the top of the centre, each while it has something to say. */
export function Faixas() {
  const { error, voiceNotice, setError, setVoiceNotice } = useFaixas()
  return (
    <div className="room-faixas" aria-live="polite">
      {voiceNotice && (
        <button type="button" className="faixa" onClick={() => setVoiceNotice('')}>
          {voiceNotice}
        </button>
      )}
      {error && (
        <button type="button" className="faixa" data-tipo="erro" onClick={() => setError(null)}>
          {error}
        </button>
      )}
    </div>
  )
}
