import { usePrivado } from '../../lib/amigos/usePrivado.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { plural } from '../../lib/pagina/plural.ts'
import { IconChat } from '../icons/index.ts'
import { BotaoDoTrilho } from './BotaoDoTrilho.tsx'

const NOME = 'Mensagens diretas'

/** The most pressing of what waits. */
function marcaDe(ligando: number, pedidos: number, naoLidas: number) {
  if (ligando) return { sinal: '•', legenda: ligando > 1 ? `${ligando} ligações chegando` : 'Alguém está te ligando' }
  if (pedidos)
    return { sinal: pedidos > 9 ? '9+' : pedidos, legenda: plural(pedidos, 'pedido de amizade', 'pedidos de amizade') }
  if (!naoLidas) return undefined
  return {
    sinal: naoLidas > 99 ? '99+' : naoLidas,
    legenda: plural(naoLidas, 'mensagem não lida', 'mensagens não lidas'),
  }
}

/** The rail's way to friends and conversations. */
export function BotaoDoPrivado() {
  const ligando = usePrivado((p) => p.ligacoes.length)
  const pedidos = usePrivado((p) => p.pendentes)
  const naoLidas = usePrivado((p) => p.naoLidas)
  const aberto = useNavegacao((n) => Boolean(n.privado))
  const abrir = useNavegacao((n) => n.abrirPrivado)
  const marca = marcaDe(ligando, pedidos, naoLidas)
  return (
    <BotaoDoTrilho
      rotulo={NOME}
      title={marca ? `${NOME} · ${marca.legenda}` : NOME}
      aria-description={marca?.legenda}
      aria-pressed={aberto}
      data-ligando={ligando > 0 || undefined}
      onClick={abrir}
      marca={marca && <span className="trilho-marca" role="img" aria-label={marca.legenda} data-sinal={marca.sinal} />}
    >
      <IconChat size={20} />
    </BotaoDoTrilho>
  )
}
