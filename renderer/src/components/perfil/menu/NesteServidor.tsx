import { useState } from 'react'
import { useModeracao } from '../../../lib/moderacao.ts'
import { useMembrosDoServidor } from '../../../lib/presenca/useMembrosDoServidor.ts'
import { useCommunity } from '../../../lib/servidores/useCommunity.ts'
import { useServidorAberto } from '../../../lib/servidores/useServidores.ts'
import { IconLogout } from '../../icons/index.ts'
import { Grupo, Item } from './pecas.tsx'

type AcaoNoServidor = 'expulsar' | 'banir'

/** Putting somebody out of the open server. Each entry takes two clicks. */
export function NesteServidor({ conta }: { conta: string }) {
  const { moderarServidor } = useModeracao()
  const alcanca = useServidorAberto(({ servidorAberto: s }) => s && !s.oficial && s.donoId !== conta)
  const ehMembro = useMembrosDoServidor((m) => m.membrosDoServidor?.membros.includes(conta))
  const expulsa = useCommunity((c) => c.can('members.kick')) && ehMembro
  const bane = useCommunity((c) => c.can('members.ban'))
  const [armada, setArmada] = useState<AcaoNoServidor>()
  if (!alcanca || !(expulsa || bane)) return null

  const item = (acao: AcaoNoServidor) => ({
    icone: <IconLogout />,
    perigo: true,
    armado: armada === acao,
    onClick: () => (armada === acao ? moderarServidor(acao, conta) : setArmada(acao)),
  })
  return (
    <Grupo titulo="Neste servidor">
      {expulsa && (
        <Item {...item('expulsar')}>{armada === 'expulsar' ? 'Confirmar: expulsar?' : 'Expulsar do servidor'}</Item>
      )}
      {bane && (
        <Item {...item('banir')} title="Tira do servidor e impede de voltar, mesmo com outra conta no mesmo celular">
          {armada === 'banir' ? 'Confirmar: banir?' : 'Banir do servidor'}
        </Item>
      )}
    </Grupo>
  )
}
