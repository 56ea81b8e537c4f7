import { type RefObject, useEffect } from 'react'
import { useChat } from '../../../lib/chat/useChat.ts'
import { focaveis } from '../../../lib/pagina/foco.ts'
import { andarPor } from '../../../lib/pagina/setas.ts'
import { IconArquivo, IconFilme, IconImagem, IconSearch, IconSparkles } from '../../icons/index.ts'
import { nomeDaSala, useSala } from '../sala.ts'

const ESCOLHAS = [
  {
    nome: 'Fotos',
    Icone: IconImagem,
    tipos: 'image/png,image/jpeg,image/webp,image/gif',
    detalhe: 'JPG, PNG, WebP e GIF',
  },
  { nome: 'Vídeos', Icone: IconFilme, tipos: 'video/*', detalhe: 'Reproduzir no chat ou baixar' },
  { nome: 'Arquivos', Icone: IconArquivo, tipos: '*/*', detalhe: 'Documentos, ZIP e outros arquivos' },
  { nome: 'GIF do computador', Icone: IconSparkles, tipos: 'image/gif,.gif', detalhe: 'Enviar uma animação salva' },
]

const andar = andarPor('button:enabled')

interface Props {
  ref: RefObject<HTMLElement | null>
  /** Opens the system's chooser for files of these types. */
  onEscolher: (tipos: string) => void
  onGifs: () => void
}

export function MenuDeAnexos({ ref, onEscolher, onGifs }: Props) {
  const sala = useSala()
  const ocupado = useChat((c) => Boolean(c.busy[sala.channel]))
  useEffect(() => {
    if (ref.current) focaveis(ref.current)[0]?.focus()
  }, [ref])
  return (
    <section ref={ref} className="composer-painel composer-anexar" aria-label="Anexar" onKeyDown={andar}>
      <p>Enviar para {nomeDaSala(sala)}</p>
      {ESCOLHAS.map(({ nome, Icone, tipos, detalhe }) => (
        <button key={nome} type="button" disabled={ocupado} onClick={() => onEscolher(tipos)}>
          <Icone size={20} />
          <b>{nome}</b>
          <small>{detalhe}</small>
        </button>
      ))}
      <button type="button" onClick={onGifs}>
        <IconSearch size={20} />
        <b>Buscar GIFs</b>
        <small>Pesquisar e escolher no chat</small>
      </button>
      <p>Até 50 MB por arquivo</p>
    </section>
  )
}
