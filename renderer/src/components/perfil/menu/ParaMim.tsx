import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import { setUpref, setVolume, uprefs, VOLUME_NORMAL, volumes } from '../../../lib/preferencias/pessoas.ts'
import { IconMonitor, IconSpeaker } from '../../icons/index.ts'
import { ATALHOS_DE_VOLUME, Grupo, Toggle, Volume } from './pecas.tsx'
import { useNaChamada } from './useNaChamada.ts'

/** How the user alone hears and sees somebody. */
export function ParaMim({ conta }: { conta: string }) {
  const volume = useConfig((c) => volumes(c)[conta] ?? VOLUME_NORMAL)
  const { sfx = true, video = true, telaVol = VOLUME_NORMAL } = useConfig((c) => uprefs(c)[conta]) ?? {}
  const { temAudioDeTela } = useNaChamada(conta)
  return (
    <Grupo>
      <Volume
        icone={<IconSpeaker />}
        titulo="Volume"
        valor={volume}
        atalhos={ATALHOS_DE_VOLUME}
        onMudar={(novo) => setVolume(conta, novo)}
      />
      <Toggle label="Silenciar" on={volume === 0} onChange={(on) => setVolume(conta, on ? 0 : VOLUME_NORMAL)} />
      <Toggle
        label="Silenciar efeitos sonoros"
        hint="o áudio da tela que a pessoa compartilha"
        on={!sfx}
        onChange={(on) => setUpref(conta, { sfx: !on })}
      />
      {temAudioDeTela && (
        <Volume
          icone={<IconMonitor />}
          titulo="Som da tela"
          rotulo="Volume do som da tela, só para você"
          valor={sfx ? telaVol : 0}
          onMudar={(novo) => setUpref(conta, { telaVol: novo, sfx: true })}
        />
      )}
      <Toggle
        label="Desativar vídeo"
        hint="esconde câmera e tela dessa pessoa"
        on={!video}
        onChange={(on) => setUpref(conta, { video: !on })}
      />
    </Grupo>
  )
}
