import { Track } from 'livekit-client'
import { VOLUME_TELA_MAX } from '../../../lib/chamada/mistura/ganhos.ts'
import type { ItemTela } from '../../../lib/chamada/palco/itens.ts'
import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import { setUpref, uprefs, VOLUME_NORMAL } from '../../../lib/preferencias/pessoas.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { IconSpeaker, IconVolumeX, IconX } from '../../icons/index.ts'

function SomDaTela({ conta, nome }: { conta: string; nome: string }) {
  const prefs = useConfig((config) => uprefs(config)[conta])
  const mudo = prefs?.sfx === false
  const atual = mudo ? 0 : (prefs?.telaVol ?? VOLUME_NORMAL)
  const alternar = mudo ? 'Reativar o som da tela' : 'Silenciar o som da tela'
  return (
    <>
      <button
        type="button"
        aria-pressed={mudo}
        aria-label={`${alternar} de ${nome}`}
        title={alternar}
        onClick={() => setUpref(conta, { sfx: mudo })}
      >
        {mudo ? <IconVolumeX size={15} /> : <IconSpeaker size={15} />}
      </button>
      <input
        type="range"
        max={VOLUME_TELA_MAX}
        step={5}
        value={atual}
        aria-label={`Volume do som da tela de ${nome}`}
        title={`Som da tela: ${atual}% — só para você`}
        onChange={(e) => setUpref(conta, { telaVol: e.target.valueAsNumber, sfx: true })}
      />
      <span>{atual}%</span>
    </>
  )
}

/** Over somebody's screen that the user watches: its sound, for the user alone, and the way to stop watching. */
export function ControlesDaTela({ item: { id, p }, aoParar }: { item: ItemTela; aoParar: () => void }) {
  const screenSubscriptions = useChamada((c) => c.screenSubscriptions)
  const nome = p.name || p.identity
  const temAudio = p.getTrackPublication(Track.Source.ScreenShareAudio)

  function onParar() {
    screenSubscriptions?.stop(id)
    aoParar()
  }

  return (
    <fieldset className="ladrilho-controles">
      {temAudio && <SomDaTela conta={p.identity} nome={nome} />}
      <button
        type="button"
        aria-label={`Parar de assistir a tela de ${nome}`}
        title="Parar de assistir"
        onClick={onParar}
      >
        <IconX size={15} />
      </button>
    </fieldset>
  )
}
