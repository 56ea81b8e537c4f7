// The first two entries of the channel column.
import { AO_VIVO } from '../../lib/eventos/tabelas.ts'
import { falta } from '../../lib/eventos/tempo.ts'
import { rolando } from '../../lib/eventos/torneio.ts'
import { proximo, useEventos } from '../../lib/eventos/useEventos.ts'
import { useTorneios } from '../../lib/eventos/useTorneios.ts'
import type { DialogoDoServidor } from '../../lib/navegacao/navegacao.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useNoTempo } from '../../lib/pagina/useNoTempo.ts'
import { Contagem, Linha } from '../base/tela/Linha.tsx'
import { IconCalendario, IconTrofeu } from '../icons/index.ts'
import { tingido } from '../perfil/selos/tingido.ts'
import './Atalhos.css'

const OURO = '#e6b93c'

function useAbrir(servidorDialog: DialogoDoServidor) {
  const mudar = useNavegacao((n) => n.mudar)
  return () => mudar({ servidorDialog })
}

export function BotaoEventos() {
  const eventos = useEventos((e) => e.eventos)
  const ativos = useEventos((e) => e.ativos)
  const evento = useNoTempo(() => proximo(eventos))
  const aoVivo = evento?.estado === 'ao_vivo'
  const resta = useNoTempo(() => evento && !aoVivo && falta(evento.inicio))
  return (
    <Linha
      {...(aoVivo && tingido(AO_VIVO))}
      className="agenda-atalho"
      data-ao-vivo={aoVivo || undefined}
      icone={<IconCalendario />}
      nome="Eventos"
      detalhe={
        evento && (
          <>
            <span title={evento.titulo}>{aoVivo ? `Agora: ${evento.titulo}` : evento.titulo}</span>
            {resta && ` · ${resta}`}
          </>
        )
      }
      onClick={useAbrir('eventos')}
    >
      {ativos > 0 && <Contagem>{ativos}</Contagem>}
    </Linha>
  )
}

export function BotaoCampeonatos() {
  const destaque = useTorneios((t) => t.destaque)
  const ativos = useTorneios((t) => t.ativos)
  const aoVivo = destaque && rolando(destaque)
  return (
    <Linha
      {...tingido(aoVivo ? AO_VIVO : OURO)}
      className="agenda-atalho"
      data-ao-vivo={aoVivo || undefined}
      icone={<IconTrofeu />}
      nome="Campeonatos"
      detalhe={destaque && <span title={destaque.nome}>{aoVivo ? `Rolando: ${destaque.nome}` : destaque.nome}</span>}
      onClick={useAbrir('campeonatos')}
    >
      {ativos > 0 && <Contagem>{ativos}</Contagem>}
    </Linha>
  )
}
