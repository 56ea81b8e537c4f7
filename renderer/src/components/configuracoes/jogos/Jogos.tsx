import { Cs2Settings } from './Cs2Settings.tsx'
import { PainelLolSettings, PainelRobrunSettings, SobreposicaoSettings } from './janelas.tsx'
import { LolSettings } from './LolSettings.tsx'
import { RobloxSettings } from './RobloxSettings.tsx'
import './Jogos.css'

/** Every value here is the privileged process's own: each section reads and changes its own over the bridge. */
export default function Jogos() {
  return (
    <div className="cfg-jogos">
      <div>
        <SobreposicaoSettings />
        <PainelLolSettings />
        <PainelRobrunSettings />
      </div>
      <div>
        <LolSettings />
        <Cs2Settings />
        <RobloxSettings />
      </div>
    </div>
  )
}
