import { useState } from 'react'
import { useModeracao } from '../../../lib/moderacao.ts'
import { useCommunity } from '../../../lib/servidores/useCommunity.ts'
import { IconLogout } from '../../icons/index.ts'
import { Grupo, Item, Toggle } from './pecas.tsx'
import { useNaChamada } from './useNaChamada.ts'

/** What a moderator does to somebody for the whole call. Only the person lifts it again. */
export function ParaTodos({ conta }: { conta: string }) {
  const { moderar, desconectar } = useModeracao()
  const { emSalaDeServidor, vozNoServidor, temAudioDeTela, audioNoServidor } = useNaChamada(conta)
  const naSala = useCommunity((c) => c.can('voice.moderate')) && emSalaDeServidor
  const [armado, setArmado] = useState(false)
  return (
    <Grupo titulo="Para todo mundo no canal">
      <Toggle
        label="Silenciar voz no servidor"
        on={vozNoServidor}
        disabled={!naSala}
        semVolta
        onChange={() => moderar(conta, 'voice', true)}
      />
      <Toggle
        label="Desativar áudio no servidor"
        hint="o som da tela compartilhada"
        on={audioNoServidor}
        disabled={!naSala || !temAudioDeTela}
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
