import { useEffect, useRef } from 'react'
import { CINEMA } from '#comum/tipos/tv.ts'
import { useCentro } from '../../lib/centro.ts'
import { useControles } from '../../lib/chamada/controles.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { SEM_CANAIS_PX, useNarrow } from '../../lib/pagina/useNarrow.ts'
import { useMembros } from '../../lib/presenca/useMembros.ts'
import { useTv } from '../../lib/tv/useTv.ts'
import { Botao, BotaoIcone } from '../base/controles/Botao.tsx'
import { Cabecalho } from '../base/tela/Cabecalho.tsx'
import { Faixa } from '../base/tela/Faixa.tsx'
import { BotaoDoMicrofone } from '../canais/voz/BotoesDeVoz.tsx'
import { VoiceUser } from '../canais/voz/VoiceUser.tsx'
import { IconExpandir, IconMaximize, IconMonitor, IconPhoneOff, IconUsers, IconX } from '../icons/index.ts'
import { AjudaDoCinema, PalcoDoCinema } from './Cinema.tsx'
import { useTelaCheia } from './useTelaCheia.ts'
import { LinkDoYouTube, PalcoDoYouTube, SituacaoDoVideo } from './YouTube.tsx'
import './TVRoom.css'

const AVATAR_PX = 24

function Quantos() {
  const naVoz = useMembros((m) => m.naCall.size)
  const viewers = useTv((tv) => tv.viewers)
  return (
    <span className="tv-quantos">
      <IconUsers size={14} />
      {naVoz || viewers}
    </span>
  )
}

function Conexao() {
  const conexao = useTv((tv) => tv.conexao)
  return !conexao.ligado && <Faixa tipo="espera">{conexao.motivo}</Faixa>
}

function Plateia() {
  const naCall = useMembros((m) => m.naCall)
  return (
    <div className="tv-plateia">
      {[...naCall.values()].map((p) => (
        <VoiceUser key={p.sid} p={p} size={AVATAR_PX} />
      ))}
      {!naCall.size && (
        <p>
          <span className="giro" /> entrando na voz da sala…
        </p>
      )}
    </div>
  )
}

/** A watch-together room. In the centre, the corner or full view it is the same elements, styled by `data-forma`. */
export default function TVRoom({ channel }: { channel: string }) {
  const noCentro = useCentro((c) => c.tvNoCentro)
  const expandirTv = useNavegacao((n) => n.expandirTv)
  const sairTv = useControles((c) => c.sairTv)
  const title = useTv((tv) => tv.state.title)
  const vazia = useTv(({ state }) => !(channel === CINEMA ? state.service : state.videoId))
  const sala = useRef<HTMLElement>(null)
  const { cheia, noMonitor, alternar, monitor } = useTelaCheia(sala)
  const ampliar = useRef<HTMLButtonElement>(null)
  // The bar goes with the full view, and would take the focus along.
  useEffect(() => {
    if (!cheia) return
    return () => {
      if (document.activeElement === document.body) ampliar.current?.focus()
    }
  }, [cheia])
  const mini = !noCentro && !cheia
  // Elsewhere it is in the sidebar.
  const semCanais = useNarrow(SEM_CANAIS_PX)
  const ehCinema = channel === CINEMA
  const nome = ehCinema ? 'Sala de Cinema' : 'Sala do YouTube'

  return (
    <section
      ref={sala}
      className="tv"
      aria-label={nome}
      data-forma={cheia ? 'cheia' : mini ? 'mini' : 'centro'}
      data-vazia={vazia || undefined}
    >
      <Cabecalho icone={<IconMonitor size={18} />} titulo={(mini && title) || nome}>
        {mini && (
          <BotaoIcone rotulo="Voltar para a sala" onClick={() => expandirTv()}>
            <IconExpandir />
          </BotaoIcone>
        )}
        <Quantos />
        <BotaoIcone
          ref={ampliar}
          className="tv-ampliar"
          rotulo={cheia ? 'Sair da tela cheia (Esc)' : 'Tela cheia (F)'}
          onClick={alternar}
        >
          <IconMaximize size={17} />
        </BotaoIcone>
        {(cheia || semCanais) && <BotaoDoMicrofone />}
        <BotaoIcone className="tv-sair" rotulo="Sair da sala" data-saida onClick={() => sairTv()}>
          <IconPhoneOff size={17} />
        </BotaoIcone>
      </Cabecalho>
      <Conexao />
      {cheia && (
        <div className="tv-barra">
          <strong>{title || nome}</strong>
          <Botao tamanho="pequeno" icone={<IconExpandir size={14} />} onClick={() => monitor(!noMonitor)}>
            {noMonitor ? 'Voltar' : 'Monitor'}
          </Botao>
          <Botao tamanho="pequeno" icone={<IconX size={14} />} onClick={alternar}>
            {' Sair (Esc)'}
          </Botao>
        </div>
      )}
      <div className="tv-palco">{ehCinema ? <PalcoDoCinema /> : <PalcoDoYouTube />}</div>
      <footer className="tv-pe">
        {ehCinema ? (
          <AjudaDoCinema />
        ) : (
          <>
            <SituacaoDoVideo />
            <LinkDoYouTube />
          </>
        )}
        <Plateia />
      </footer>
    </section>
  )
}
