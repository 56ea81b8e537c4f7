import type { TipoDeCanal } from '#comum/tipos/servidores.ts'
import { useEscopo } from '../../lib/estado/escopo.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useCommunity } from '../../lib/servidores/useCommunity.ts'
import { BotaoIcone } from '../base/controles/Botao.tsx'
import { IconGear, IconPlus } from '../icons/index.ts'

const TIPOS = { text: 'canal de texto', voice: 'sala de voz' }

export const usePodeEditar = (kind: TipoDeCanal): boolean =>
  useCommunity((c) => c.can('channels.manage') || c.can(`channels.create_${kind}`))

export function CriarCanal({ kind }: { kind: TipoDeCanal }) {
  const pode = useCommunity((c) => c.can(`channels.create_${kind}`))
  const mudar = useNavegacao((n) => n.mudar)
  if (!pode) return null
  return (
    <BotaoIcone rotulo={`Criar ${TIPOS[kind]}`} onClick={() => mudar({ channelDialog: { kind } })}>
      <IconPlus />
    </BotaoIcone>
  )
}

export function EditarCanal({ kind, id, nome }: { kind: TipoDeCanal; id: string; nome: string }) {
  const { ler } = useEscopo()
  function editar() {
    const channel = ler(useCommunity).channels.find((canal) => canal.kind === kind && canal.id === id)
    if (channel) ler(useNavegacao).mudar({ channelDialog: { kind, channel } })
  }
  return (
    <BotaoIcone rotulo={`Editar ${TIPOS[kind]} ${nome}`} onClick={editar}>
      <IconGear />
    </BotaoIcone>
  )
}
