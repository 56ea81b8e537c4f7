import { useEffect, useState } from 'react'
import { hospedeiros } from '#comum/enderecos.ts'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { GifDaMensagem } from '#comum/tipos/mensagens.ts'
import marca from '../../../assets/powered-by-giphy.svg'
import type { Gif } from '../../../lib/api/giphy.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { TentarNovamente } from '../../base/estados/TentarNovamente.tsx'
import { semMover } from './semMover.ts'
import { usePerto } from './usePerto.ts'
import './ChatAttachment.css'

const GIPHY = `https://${hospedeiros.giphy}`

/** GIPHY asks for this mark wherever its GIFs are shown. */
export const GiphyCredit = ({ href = GIPHY }: { href?: string | undefined }) => (
  <a className="anexo-giphy" href={href} target="_blank" rel="noreferrer">
    <img src={marca} alt="Powered by GIPHY" width={200} height={20} />
  </a>
)

function GiphyMessage({ id, onTentar }: { id: string; onTentar: () => void }) {
  const api = useApi()
  const { lugar, perto } = usePerto()
  const [gif, setGif] = useState<Gif>()
  const [erro, setErro] = useState('')

  useEffect(() => {
    if (!perto) return
    api.getGif(id).then(
      (achado) => semMover(lugar.current, () => setGif(achado)),
      (falha) => setErro(textoDaFalha(falha)),
    )
  }, [api, id, perto, lugar])

  return (
    <div ref={lugar} className="anexo">
      {gif && !erro ? (
        <img
          className="anexo-gif"
          src={gif.url}
          alt={gif.name}
          width={gif.w}
          height={gif.h}
          referrerPolicy="no-referrer"
          onError={() => setErro('Não consegui carregar este GIF.')}
        />
      ) : (
        <div className="anexo-lugar" role="status">
          {erro || 'Carregando GIF…'}
          {erro && <TentarNovamente onClick={onTentar} />}
        </div>
      )}
      <GiphyCredit href={`${GIPHY}/gifs/${encodeURIComponent(id)}`} />
    </div>
  )
}

export function GifDoChat({ gif }: { gif: GifDaMensagem }) {
  const { provider, id = '', url, name, credit, license, sourceUrl } = gif
  const [tentativa, setTentativa] = useState(0)
  if (provider === 'giphy') return <GiphyMessage key={tentativa} id={id} onTentar={() => setTentativa(tentativa + 1)} />
  return (
    <div className="anexo">
      <img className="anexo-gif" src={url} alt={name} loading="lazy" referrerPolicy="no-referrer" />
      <a href={sourceUrl} target="_blank" rel="noreferrer">
        {[credit, license, 'Wikimedia Commons · créditos'].filter(Boolean).join(' · ')}
      </a>
    </div>
  )
}
