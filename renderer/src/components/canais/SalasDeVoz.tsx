import { memo } from 'react'
import { useControles } from '../../lib/chamada/controles.ts'
import { useEscopo } from '../../lib/estado/escopo.ts'
import { useFaixas } from '../../lib/navegacao/useFaixas.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { useCommunity } from '../../lib/servidores/useCommunity.ts'
import { BotaoIcone } from '../base/controles/Botao.tsx'
import { GrupoDeLinhas, Linha } from '../base/tela/Linha.tsx'
import { IconLock, IconLockOpen, IconMusic, IconSpeaker } from '../icons/index.ts'
import { CriarCanal, EditarCanal, usePodeEditar } from './edicao.tsx'
import { useAlvoDeArrasto } from './voz/arrasto.ts'
import { Ocupantes } from './voz/Ocupantes.tsx'

interface Sala {
  id: string
  nome: string
  trancada: boolean
}

function Tranca({ id, nome, trancada }: Sala) {
  const { api, ler } = useEscopo()
  function trancar() {
    const { server, refresh } = ler(useCommunity)
    if (server) api.trancarVoz(id, !trancada, server).catch(ler(useFaixas).falhou).then(refresh)
  }
  return (
    <BotaoIcone
      className="canais-tranca"
      rotulo={`${trancada ? 'Abrir' : 'Fechar'} a sala de voz ${nome}`}
      title={trancada ? 'Abrir: qualquer um pode entrar' : 'Fechar: ninguém novo entra, quem está dentro fica'}
      ligado={trancada}
      data-deixa-escrever
      onClick={trancar}
    >
      {trancada ? <IconLock /> : <IconLockOpen />}
    </BotaoIcone>
  )
}

interface Props extends Sala {
  podeTrancar: boolean
  editavel: boolean
}

const SalaDeVoz = memo(function SalaDeVoz({ podeTrancar, editavel, ...sala }: Props) {
  const { id, nome, trancada } = sala
  const aberta = useChamada((c) => c.channel === id)
  const entrando = useChamada((c) => Boolean(c.connectingTo))
  const entrarNaSala = useControles((c) => c.entrarNaSala)
  const acoes = (
    <>
      {podeTrancar && <Tranca {...sala} />}
      {editavel && <EditarCanal kind="voice" id={id} nome={nome} />}
    </>
  )
  return (
    <div className="canais-sala" {...useAlvoDeArrasto(id)}>
      <Linha
        icone={id === 'musica' ? <IconMusic /> : <IconSpeaker />}
        nome={nome}
        aberta={aberta}
        disabled={entrando}
        aria-busy={entrando}
        acoes={acoes}
        onClick={() => entrarNaSala(id)}
      >
        {trancada && !podeTrancar && (
          <span className="canais-trancada" role="img" title="Esta chamada está fechada">
            <IconLock />
          </span>
        )}
      </Linha>
      <Ocupantes sala={id} />
    </div>
  )
})

export function SalasDeVoz() {
  const voice = useCommunity((c) => c.voice)
  const voiceNames = useCommunity((c) => c.voiceNames)
  const trancados = useCommunity((c) => c.trancados)
  const podeTrancar = useCommunity((c) => c.can('voice.lock'))
  const editavel = usePodeEditar('voice')
  return (
    <GrupoDeLinhas titulo="Canais de voz" acao={<CriarCanal kind="voice" />}>
      {voice.map((id) => (
        <SalaDeVoz
          key={id}
          id={id}
          nome={voiceNames[id] ?? id}
          trancada={trancados.has(id)}
          podeTrancar={podeTrancar}
          editavel={editavel}
        />
      ))}
      {!voice.length && <p className="canais-nota">Nenhuma sala de voz.</p>}
    </GrupoDeLinhas>
  )
}
