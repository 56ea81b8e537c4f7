import { useEffect, useState } from 'react'
import { aoEnviar } from '../../lib/pagina/aoEnviar.ts'
import { useMembros } from '../../lib/presenca/useMembros.ts'
import { nomeDe, usePerfil } from '../../lib/presenca/usePerfil.ts'
import { useTv } from '../../lib/tv/useTv.ts'
import { idDoYouTube, paginaDoVideo } from '../../lib/tv/youtube.ts'
import { murelApp } from '../../ponte.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Faixa } from '../base/tela/Faixa.tsx'
import { IconMonitor, IconPlus } from '../icons/index.ts'
import { Andamento } from './Andamento.tsx'

export function PalcoDoYouTube() {
  const videoId = useTv((tv) => tv.state.videoId)
  const erro = useTv((tv) => tv.player.erro)
  const montarPlayer = useTv((tv) => tv.montarPlayer)
  if (!videoId) {
    return (
      <div className="tv-cartaz">
        <IconMonitor size={28} />
        <h2>Nada tocando ainda</h2>
        <p>Cole um link do YouTube aqui embaixo para todo mundo assistir junto.</p>
      </div>
    )
  }
  return (
    <>
      <div key="player" ref={montarPlayer} className="tv-player" inert={Boolean(erro)} />
      {erro && (
        <div className="tv-cartaz" role="alert">
          <h3>{erro}</h3>
          <Botao estilo="cheio" onClick={() => murelApp.openExternal(paginaDoVideo(videoId))}>
            Abrir no navegador
          </Botao>
          <small>Se abrirem juntos, o play e a pausa continuam sincronizados.</small>
        </div>
      )}
    </>
  )
}

function QuemControla({ host }: { host: string }) {
  const participante = useMembros((m) => m.naCall.get(host))
  return (
    <span>
      · controlado por <strong>{nomeDe(usePerfil(host), participante)}</strong>
    </span>
  )
}

export function SituacaoDoVideo() {
  const { videoId, host, position = 0 } = useTv((tv) => tv.state)
  const { pronto, travado } = useTv((tv) => tv.player)
  if (!videoId) return null
  return (
    <p className="tv-situacao">
      <Andamento /> {host && <QuemControla host={host} />} {!pronto && !travado && <span>· carregando player…</span>}
      {travado && (
        <button type="button" onClick={() => murelApp.openExternal(paginaDoVideo(videoId, position))}>
          player não abriu — assistir no navegador
        </button>
      )}
    </p>
  )
}

export function LinkDoYouTube() {
  const tocarParaTodos = useTv((tv) => tv.tocarParaTodos)
  const [link, setLink] = useState('')
  const [pedido, setPedido] = useState('')
  const tocando = useTv((tv) => tv.state.videoId)
  const [estranho, setEstranho] = useState(false)

  // Until the room plays it the link waits here: a line may be dead long before that shows.
  useEffect(() => {
    if (!pedido || pedido !== tocando) return
    setPedido('')
    setLink((atual) => (idDoYouTube(atual) === pedido ? '' : atual))
  }, [pedido, tocando])

  function enviar() {
    const videoId = idDoYouTube(link)
    setEstranho(!videoId)
    if (videoId && tocarParaTodos(videoId)) setPedido(videoId)
  }

  return (
    <>
      <form className="tv-link" onSubmit={aoEnviar(enviar)}>
        <IconPlus />
        <input
          aria-label="Cole um link do YouTube"
          placeholder="Cole um link do YouTube"
          spellCheck={false}
          value={link}
          onChange={(e) => setLink(e.target.value)}
        />
        <Botao type="submit" estilo="cheio" tamanho="pequeno" disabled={!link.trim()}>
          Tocar para todos
        </Botao>
      </form>
      {estranho && (
        <Faixa tipo="erro" onLimpar={() => setEstranho(false)}>
          Não reconheci esse link do YouTube.
        </Faixa>
      )}
    </>
  )
}
