import { useEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import type { Anexo } from '#comum/tipos/mensagens.ts'
import { baixar } from '../../../lib/chat/anexos.ts'
import { nomeVisivel, tamanho } from '../../../lib/chat/mensagem.ts'
import { useCamada } from '../../../lib/pagina/camadas.ts'
import { useFocoEmprestado } from '../../../lib/pagina/foco.ts'
import { BotaoIcone } from '../../base/controles/Botao.tsx'
import { IconDownload, IconX } from '../../icons/index.ts'
import { useBytes } from './useBytes.ts'
import { usePerto } from './usePerto.ts'
import './ChatAttachment.css'

const Erro = ({ texto }: { texto: string }) => texto && <p role="alert">{texto}</p>

function Ampliada({ url, alt, onFechar }: { url: string; alt: string; onFechar: () => void }) {
  const caixa = useRef<HTMLDivElement>(null)
  useFocoEmprestado(caixa)
  useCamada(caixa, onFechar, { tab: 'preso' })
  return createPortal(
    // biome-ignore lint/a11y/useKeyWithClickEvents: a click anywhere; the keyboard has Escape
    <div
      ref={caixa}
      className="anexo-ampliada"
      role="dialog"
      aria-modal="true"
      aria-label="Imagem ampliada"
      tabIndex={-1}
      // The second half of a double click belongs to the picture that opened it.
      onClick={({ detail }) => detail < 2 && onFechar()}
    >
      <img src={url} alt={alt} />
      <BotaoIcone className="anexo-fechar" rotulo="Fechar">
        <IconX size={20} />
      </BotaoIcone>
    </div>,
    document.body,
  )
}

function ParaBaixar({ media, bytes }: { media: Anexo; bytes: ReturnType<typeof useBytes> }) {
  const { carregando, erro, carregar } = bytes
  const salvar = () => carregar().then((url) => url && baixar(url, media))
  return (
    <div className="anexo">
      <button type="button" className="anexo-arquivo" title="Baixar anexo" disabled={carregando} onClick={salvar}>
        <i>{carregando ? <span className="giro" /> : <IconDownload size={18} />}</i>
        <b>{nomeVisivel(media.name) || 'Baixar anexo'}</b>
        <small>{tamanho(media.size)}</small>
      </button>
      <Erro texto={erro} />
    </div>
  )
}

const Arquivo = ({ media }: { media: Anexo }) => <ParaBaixar media={media} bytes={useBytes(media.id)} />

function Imagem({ media }: { media: Anexo }) {
  const { lugar, perto } = usePerto()
  const bytes = useBytes(media.id, lugar)
  const { url, carregando, erro, carregar } = bytes
  const [ampliada, setAmpliada] = useState(false)
  const nome = nomeVisivel(media.name)
  const alt = nome || 'Imagem enviada'

  useEffect(() => {
    if (perto) carregar()
  }, [perto, carregar])

  if (url && !bytes.desenhavel) return <ParaBaixar media={media} bytes={bytes} />
  return (
    <div ref={lugar} className="anexo">
      <button
        type="button"
        className={url ? 'anexo-imagem' : 'anexo-lugar'}
        aria-label={`Ampliar ${nome || 'imagem'}`}
        onClick={url ? () => setAmpliada(true) : carregar}
      >
        {url ? <img src={url} alt={alt} /> : carregando ? 'Carregando imagem…' : 'Carregar imagem'}
      </button>
      <Erro texto={erro} />
      {ampliada && <Ampliada url={url} alt={alt} onFechar={() => setAmpliada(false)} />}
    </div>
  )
}

function Video({ media }: { media: Anexo }) {
  const { url, carregando, erro, carregar } = useBytes(media.id)
  const [naoToca, setNaoToca] = useState(false)
  return (
    <div className="anexo">
      {url ? (
        // biome-ignore lint/a11y/useMediaCaption: people's own videos come without captions
        <video src={url} controls playsInline preload="metadata" onError={() => setNaoToca(true)} />
      ) : (
        <button type="button" className="anexo-lugar" disabled={carregando} onClick={carregar}>
          <b>{carregando ? 'Carregando vídeo…' : '▶ Carregar vídeo'}</b>
          <small>
            <bdi>{nomeVisivel(media.name)}</bdi> · {tamanho(media.size)}
          </small>
        </button>
      )}
      <Erro texto={naoToca ? 'Este vídeo não toca aqui. Você pode baixá-lo.' : erro} />
    </div>
  )
}

const BLOCOS = new Map([
  ['image', Imagem],
  ['video', Video],
])

/** Pictures load as they come near the view, the rest when asked for. What is neither picture nor video is a file. */
export function ChatAttachment({ media, kind }: { media: Anexo; kind: string }) {
  const Bloco = BLOCOS.get(kind) ?? Arquivo
  return <Bloco key={media.id} media={media} />
}
