import { useState } from 'react'
import { useModeracao } from '../../../lib/moderacao.ts'
import { useMembros } from '../../../lib/presenca/useMembros.ts'
import { isConversa } from '../../../lib/sala/salas.ts'
import { useCommunity } from '../../../lib/servidores/useCommunity.ts'
import { IconLogout } from '../../icons/index.ts'
import { Grupo, Item, Toggle } from './pecas.tsx'
import { useNaChamada } from './useNaChamada.ts'

/** What a moderator does to somebody for the whole call. Only the person lifts it again. */
export function ParaTodos({ conta }: { conta: string }) {
  const { moderar, desconectar } = useModeracao()
  const { emSalaDeServidor, vozNoServidor, temAudioDeTela, audioNoServidor } = useNaChamada(conta)
  const podeModerar = useCommunity((c) => c.can('voice.moderate'))
  const naSala = podeModerar && emSalaDeServidor
  const sala = useMembros((m) => m.porConta.get(conta)?.voice)
  const impedido = podeModerar && !naSala && sala && !isConversa(sala) ? 'Entre na sala para fazer isso' : undefined
  const [armado, setArmado] = useState(false)
  // A microphone that is off may only wait for its push-to-talk key, so the order can still be given.
  const [silenciada, setSilenciada] = useState(false)
  return (
    <Grupo titulo="Para todo mundo no canal">
      <Toggle
        label="Silenciar voz no servidor"
        on={vozNoServidor}
        disabled={!naSala}
        impedido={impedido}
        semVolta={silenciada}
        onChange={async () => setSilenciada(await moderar(conta, 'voice', true))}
      />
      <Toggle
        label="Desativar áudio no servidor"
        hint="o som da tela compartilhada"
        on={audioNoServidor}
        disabled={!naSala || !temAudioDeTela}
        impedido={impedido}
        semVolta
        onChange={() => moderar(conta, 'screen', true)}
      />
      {naSala && (
        <Item
          icone={<IconLogout />}
          perigo
          armado={armado}
          onClick={() => (armado ? desconectar(conta) : setArmado(true))}
        >
          {armado ? 'Confirmar: desconectar?' : 'Desconectar do canal'}
        </Item>
      )}
    </Grupo>
  )
}
