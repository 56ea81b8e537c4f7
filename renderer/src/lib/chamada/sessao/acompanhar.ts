import type { Escopo } from '../../estado/escopo.ts'
import { useNavegacao } from '../../navegacao/useNavegacao.ts'
import { useConfig } from '../../preferencias/configuracao.ts'
import { uprefs } from '../../preferencias/pessoas.ts'
import { useChamada } from '../../sala/estado.ts'
import { buildMetadata } from '../../sala/metadados.ts'
import { aCadaSala } from '../sala.ts'

/** Keeps the room in step with the user's profile and preferences. */
export function acompanharSala(escopo: Escopo): void {
  escopo.observar(
    (ler) => {
      const { room, deafened } = ler(useChamada)
      const { avatar = null, status = '' } = ler(useConfig)
      // Whoever reconnects under a new id starts without metadata.
      return { room, sid: room?.localParticipant.sid, avatar, status, deafened }
    },
    ({ room, ...perfil }) => room?.localParticipant.setMetadata(buildMetadata(perfil)).catch(() => {}),
  )
  escopo.observar(
    (ler) => [ler(useChamada).screenSubscriptions, uprefs(ler(useConfig))],
    ([telas, prefs]) => telas?.setPrefs(prefs),
  )
  aCadaSala(escopo, () => () => escopo.ler(useNavegacao).mudar({ soundboardOpen: false }))
}
