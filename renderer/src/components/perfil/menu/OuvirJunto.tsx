import type { Spotify } from '#comum/tipos/pessoa.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useOuvirJunto } from '../../../lib/presenca/useOuvirJunto.ts'
import { IconMusic } from '../../icons/index.ts'
import { Item } from './pecas.tsx'

export function OuvirJunto({ conta, musica: { name, artist } }: { conta: string; musica: Spotify }) {
  const mudar = useNavegacao((n) => n.mudar)
  const { alvo, alternar } = useOuvirJunto()
  return (
    <Item
      icone={<IconMusic />}
      title={artist ? `${name} — ${artist}` : name}
      aria-pressed={alvo === conta}
      onClick={() => {
        mudar({ popup: null })
        alternar(conta)
      }}
    >
      {alvo === conta ? 'Parar de ouvir junto' : 'Escutar junto'}
      <small>{name}</small>
    </Item>
  )
}
