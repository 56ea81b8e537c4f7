import { memo, useCallback } from 'react'
import { useChatNotifications } from '../../lib/chat/useChatNotifications.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { escreverNaSala } from '../../lib/pagina/escrever.ts'
import { plural } from '../../lib/pagina/plural.ts'
import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { mutedChannels, toggleChannelMute } from '../../lib/preferencias/pessoas.ts'
import { useCommunity } from '../../lib/servidores/useCommunity.ts'
import { BotaoIcone } from '../base/controles/Botao.tsx'
import { Contagem, GrupoDeLinhas, Linha } from '../base/tela/Linha.tsx'
import { IconBell, IconBellOff, IconHash } from '../icons/index.ts'
import { CriarCanal, EditarCanal, usePodeEditar } from './edicao.tsx'

interface Props {
  id: string
  nome: string
  aberto: boolean
  mudo: boolean
  naoLido: boolean
  mencoes: number
  editavel: boolean
  onAbrir: (id: string) => void
}

/** The list reads the stores once for all of its rows, of which there may be hundreds. */
const CanalDeTexto = memo(function CanalDeTexto({
  id,
  nome,
  aberto,
  mudo,
  naoLido,
  mencoes,
  editavel,
  onAbrir,
}: Props) {
  const acoes = (
    <>
      <BotaoIcone
        rotulo={mudo ? `Reativar notificações de #${nome}` : `Silenciar #${nome}`}
        title={mudo ? 'Notificações silenciadas — reativar' : 'Silenciar canal'}
        ligado={mudo}
        data-deixa-escrever
        onClick={() => toggleChannelMute(id)}
      >
        {mudo ? <IconBellOff /> : <IconBell />}
      </BotaoIcone>
      {editavel && <EditarCanal kind="text" id={id} nome={nome} />}
    </>
  )
  return (
    <Linha
      icone={<IconHash />}
      nome={nome}
      aberta={aberto}
      forte={naoLido}
      acoes={acoes}
      data-text-channel={id}
      onClick={() => onAbrir(id)}
    >
      {mencoes > 0 ? (
        <Contagem
          role="img"
          title="Mencionaram você"
          aria-label={`${plural(mencoes, 'menção', 'menções')} em #${nome}`}
        >
          @{mencoes}
        </Contagem>
      ) : (
        naoLido && (
          <span className="canais-sino" data-mudo={mudo || undefined} role="img" title={`Novas mensagens em #${nome}`}>
            <IconBell size={14} />
          </span>
        )
      )}
    </Linha>
  )
})

export function CanaisDeTexto() {
  const text = useCommunity((c) => c.text)
  const textNames = useCommunity((c) => c.textNames)
  const aberto = useNavegacao((n) => n.textChannel)
  const mudos = useConfig(mutedChannels)
  const unread = useChatNotifications((n) => n.unread)
  const mentions = useChatNotifications((n) => n.mentions)
  const editavel = usePodeEditar('text')
  const abrirTexto = useNavegacao((n) => n.abrirTexto)
  const abrir = useCallback(
    (id: string) => {
      abrirTexto(id)
      escreverNaSala()
    },
    [abrirTexto],
  )
  return (
    <GrupoDeLinhas titulo="Canais de texto" acao={<CriarCanal kind="text" />}>
      {text.map((id) => (
        <CanalDeTexto
          key={id}
          id={id}
          nome={textNames[id] ?? id}
          aberto={id === aberto}
          mudo={Boolean(mudos[id])}
          naoLido={Boolean(unread[id])}
          mencoes={mentions[id] ?? 0}
          editavel={editavel}
          onAbrir={abrir}
        />
      ))}
      {!text.length && <p className="canais-nota">Nenhum canal de texto.</p>}
    </GrupoDeLinhas>
  )
}
