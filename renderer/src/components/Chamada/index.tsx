import { type Room, VideoQuality } from 'livekit-client'
import { type ReactNode, useRef } from 'react'
import { useCentro } from '../../lib/centro.ts'
import { type Item, temVideo } from '../../lib/chamada/palco/itens.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Cabecalho } from '../base/tela/Cabecalho.tsx'
import { IconSpeaker, IconX } from '../icons/index.ts'
import { Alca, useAlturaGuardada } from './Alca.tsx'
import { BarraDoCinema } from './BarraDoCinema.tsx'
import { ControlesChamada } from './ControlesChamada.tsx'
import { LadrilhoConvite } from './ladrilhos/LadrilhoConvite.tsx'
import { LadrilhoPessoa } from './ladrilhos/LadrilhoPessoa.tsx'
import { LadrilhoTela } from './ladrilhos/LadrilhoTela.tsx'
import type { Acao, Lugar } from './ladrilhos/partes.tsx'
import { useDisposicao } from './useDisposicao.ts'
import { useFoco } from './useFoco.ts'
import { useItens } from './useItens.ts'
import './Chamada.css'
import './ladrilhos/Ladrilho.css'

interface Props {
  room: Room
  titulo: string
  /** Drawn over the tiles. */
  sobreposto?: ReactNode
  onLeave: () => void
  /** Calls a friend in. */
  onAdicionar?: (() => void) | undefined
}

/**
 * The stage of a call. Grid, focus and cinema view are one list of tiles that the style sheet places in different ways,
 * so a video's element lives through every change of layout.
 */
export function Chamada({ room, titulo, sobreposto, onLeave, onAdicionar }: Props) {
  const palco = useRef<HTMLElement>(null)
  const quadro = useRef<HTMLDivElement>(null)
  const bloco = useRef<HTMLDivElement>(null)
  const chatVisivel = useCentro((c) => c.abaixo === 'chat')
  const temChat = useCentro((c) => Boolean(c.activeText))
  const onChat = useNavegacao((n) => n.alternarChat)
  useAlturaGuardada(palco)

  const { telas, gente } = useItens(room)
  const itens = [...telas, ...gente]
  const foco = useFoco(itens, quadro)
  const { focado, noCinema } = foco
  const comFoco = Boolean(focado) && itens.length > 1
  const camadas = useDisposicao(bloco, itens.length, comFoco)

  function lugarDe(item: Item): Lugar {
    if (noCinema) return item === noCinema ? 'cinema' : 'fora'
    if (!comFoco) return 'grade'
    return item === focado ? 'foco' : 'fita'
  }

  const acaoDe = (item: Item): Acao =>
    item === focado || itens.length === 1
      ? { rotulo: 'Ampliar', clique: () => foco.entrarCinema(item.id) }
      : { rotulo: 'Destacar', clique: () => foco.focar(item.id) }

  function ladrilho(item: Item) {
    const lugar = lugarDe(item)
    if (item.tipo === 'convite') return <LadrilhoConvite key={item.id} item={item} lugar={lugar} />
    if (item.tipo === 'tela') {
      const aoParar = () => item === focado && foco.desfocar()
      return <LadrilhoTela key={item.id} item={item} lugar={lugar} acao={acaoDe(item)} aoParar={aoParar} />
    }
    const camada = lugar === 'cinema' ? VideoQuality.HIGH : lugar === 'foco' ? camadas.doFoco : camadas.doBloco
    return <LadrilhoPessoa key={item.id} item={item} lugar={lugar} acao={acaoDe(item)} camada={camada} />
  }

  return (
    <section ref={palco} className="chamada" data-com-chat={chatVisivel || undefined}>
      <div
        ref={quadro}
        className="chamada-quadro"
        {...(noCinema && {
          role: 'dialog',
          'aria-modal': true,
          'aria-label': `Visualização ampliada: ${noCinema.p.name || 'Alguém'}`,
          tabIndex: -1,
        })}
      >
        {!noCinema && (
          <Cabecalho
            icone={<IconSpeaker size={18} />}
            titulo={titulo}
            detalhe={gente.length === 1 ? 'só você' : `${gente.length} na call`}
          >
            {comFoco && (
              <Botao estilo="nu" tamanho="pequeno" icone={<IconX size={14} />} onClick={() => foco.focar(undefined)}>
                Voltar à grade
              </Botao>
            )}
          </Cabecalho>
        )}
        <section className="chamada-area" aria-label={`Chamada: ${titulo}`}>
          <div ref={bloco} className="chamada-bloco">
            {itens.map(ladrilho)}
          </div>
          {sobreposto && !noCinema && <div className="chamada-sobreposto">{sobreposto}</div>}
        </section>
        <div className="chamada-pe">
          <ControlesChamada
            onLeave={onLeave}
            onAdicionar={onAdicionar}
            chatVisivel={chatVisivel}
            onChat={temChat && !noCinema ? onChat : undefined}
            noCinema={Boolean(noCinema)}
            onCinema={itens.some(temVideo) ? () => foco.entrarCinema() : undefined}
          />
          {noCinema && <BarraDoCinema quadro={quadro} item={noCinema} foco={foco} />}
        </div>
      </div>
      {chatVisivel && <Alca palco={palco} />}
    </section>
  )
}
