import { useEffect, useRef } from 'react'
import type { Alcance, Anexo, Msg } from '#comum/tipos/mensagens.ts'
import { copiarImagem, salvarComo } from '../../../lib/chat/anexos.ts'
import { useEhBot, useNomeDoAutor } from '../../../lib/chat/autores.ts'
import { ehMinha } from '../../../lib/chat/mensagem.ts'
import { useChat } from '../../../lib/chat/useChat.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { type ControleDoMenu, type ItemDeMenu, Menu } from '../../base/controles/Menu.tsx'
import { denunciarMensagem } from '../../denuncias/abrirDenuncia.ts'
import {
  IconCopy,
  IconDots,
  IconDownload,
  IconEditar,
  IconEncaminhar,
  IconFlag,
  IconResponder,
  IconTrash,
} from '../../icons/index.ts'
import { useSala } from '../sala.ts'
import { usePrazoEdicao } from './usePrazoEdicao.ts'

/** What can be done with a stored message: its quick controls, and the menu that a right click on its row opens too. */
export function Acoes({ msg, onEditar }: { msg: Msg; onEditar: () => void }) {
  const api = useApi()
  const podeEscrever = !useSala().travado
  const mudar = useChat((c) => c.mudar)
  const noPrazo = usePrazoEdicao(msg) > 0
  const barra = useRef<HTMLDivElement>(null)
  const menu = useRef<ControleDoMenu>(null)
  const autor = useNomeDoAutor(msg.author)
  const deBot = useEhBot(msg.author)
  const denunciavel = Boolean(msg.room) && !deBot && !ehMinha(msg, api.name)
  const { media } = msg

  useEffect(() => {
    const linha = barra.current?.parentElement
    function abrir(e: MouseEvent) {
      if (getSelection()?.toString()) return
      e.preventDefault()
      menu.current?.abrirEm(e)
    }
    linha?.addEventListener('contextmenu', abrir)
    return () => linha?.removeEventListener('contextmenu', abrir)
  }, [])

  const responder = () => mudar({ respondendo: msg })
  const excluir = (scope: Alcance) => () => mudar({ dialogo: { tipo: 'excluir', msg, scope } })
  const copiar = async (imagem: Anexo) =>
    mudar({ aviso: (await copiarImagem(api, imagem)) ? 'Imagem copiada.' : 'Não consegui copiar a imagem.' })
  const salvar = (anexo: Anexo) => salvarComo(api, anexo).catch(() => {})

  const itens: (ItemDeMenu | false | undefined)[] = [
    podeEscrever && { id: 'responder', rotulo: 'Responder', icone: <IconResponder />, acao: responder },
    podeEscrever && noPrazo && { id: 'editar', rotulo: 'Editar', icone: <IconEditar />, acao: onEditar },
    {
      id: 'encaminhar',
      rotulo: 'Encaminhar',
      icone: <IconEncaminhar />,
      acao: () => mudar({ dialogo: { tipo: 'encaminhar', msg } }),
    },
    msg.kind === 'image' &&
      media && { id: 'copiar-imagem', rotulo: 'Copiar imagem', icone: <IconCopy />, acao: () => copiar(media) },
    media && { id: 'salvar-como', rotulo: 'Salvar como…', icone: <IconDownload />, acao: () => salvar(media) },
    { id: 'excluir-me', rotulo: 'Excluir para mim', icone: <IconTrash />, acao: excluir('me') },
    msg.canDeleteForEveryone && {
      id: 'excluir-todos',
      rotulo: 'Excluir para todos',
      icone: <IconTrash />,
      perigo: true,
      acao: excluir('everyone'),
    },
    denunciavel && {
      id: 'denunciar',
      rotulo: 'Denunciar',
      icone: <IconFlag />,
      perigo: true,
      acao: () => denunciarMensagem(msg, autor),
    },
  ]

  return (
    <div ref={barra} className="message-acoes">
      {podeEscrever && (
        <button type="button" className="message-acao" title="Responder" aria-label="Responder" onClick={responder}>
          <IconResponder />
        </button>
      )}
      <Menu
        ref={menu}
        className="message-acao"
        rotulo="Opções da mensagem"
        rotuloDaLista="Ações da mensagem"
        itens={itens.filter((item) => !!item)}
      >
        <IconDots />
      </Menu>
    </div>
  )
}
