import { OFICIAL } from '#comum/tipos/servidores.ts'
import { CINEMA } from '#comum/tipos/tv.ts'
import { useControles } from '../../lib/chamada/controles.ts'
import { useEscopo } from '../../lib/estado/escopo.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { TV_ROOMS } from '../../lib/sala/salas.ts'
import { useCommunity } from '../../lib/servidores/useCommunity.ts'
import { GrupoDeLinhas, Linha } from '../base/tela/Linha.tsx'
import { IconMonitor } from '../icons/index.ts'
import { useAlvoDeArrasto } from './voz/arrasto.ts'
import { Ocupantes } from './voz/Ocupantes.tsx'

const DICAS = {
  cinema: 'Netflix, Disney+, Crunchyroll… cada um na sua conta',
  player: 'Player dentro do Murel — não precisa de nada instalado',
}

function SalaDeTv({ id, label }: { id: string; label: string }) {
  const { ler } = useEscopo()
  const aberta = useChamada((c) => c.tvRoom === id)
  const entrando = useChamada((c) => Boolean(c.connectingTo))

  function onPickTv() {
    if (aberta) return ler(useNavegacao).expandirTv()
    ler(useNavegacao).fecharTelas()
    ler(useControles).entrarTv(id)
  }

  return (
    <div className="canais-sala" {...useAlvoDeArrasto(id)}>
      <Linha
        icone={<IconMonitor />}
        nome={label}
        title={id === CINEMA ? DICAS.cinema : DICAS.player}
        aberta={aberta}
        disabled={entrando}
        aria-busy={entrando}
        onClick={onPickTv}
      />
      <Ocupantes sala={id} />
    </div>
  )
}

export function SalasDeTv() {
  const tvRooms = useCommunity((c) => (c.server === OFICIAL ? TV_ROOMS : c.tv))
  if (!tvRooms.length) return null
  return (
    <GrupoDeLinhas titulo="Assistir junto">
      {tvRooms.map((sala) => (
        <SalaDeTv key={sala.id} {...sala} />
      ))}
    </GrupoDeLinhas>
  )
}
