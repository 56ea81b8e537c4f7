import { RemoteTrackPublication, type TrackPublication, type VideoQuality } from 'livekit-client'
import { type CSSProperties, useEffect, useMemo } from 'react'
import { type Fala, useAnelDeFala } from '../../../lib/chamada/fala/useFala.ts'
import type { ItemPessoa } from '../../../lib/chamada/palco/itens.ts'
import { nomeDe, usePerfil } from '../../../lib/presenca/usePerfil.ts'
import { parseProfile } from '../../../lib/sala/metadados.ts'
import { Avatar } from '../../base/pessoa/Avatar.tsx'
import { useCliquesDePessoa } from '../../perfil/popup/useCliquesDePessoa.ts'
import { Plaquinha } from './Plaquinha.tsx'
import { type Acao, Ampliar, type Lugar, Video } from './partes.tsx'

const COR_PADRAO = '#7e58ff'

/** The user's ring obeys their own meter and the server alike. */
const falaNoPalco = ({ falando, quemFala }: Fala, conta: string) => falando.has(conta) || quemFala.has(conta)

function useQualidadeDaCamera(pub: TrackPublication | undefined, camada: VideoQuality | undefined): void {
  useEffect(() => {
    if (pub instanceof RemoteTrackPublication && camada !== undefined) pub.setVideoQuality(camada)
  }, [pub, camada])
}

interface Props {
  item: ItemPessoa
  lugar: Lugar
  acao: Acao
  camada: VideoQuality | undefined
}

export function LadrilhoPessoa({ item: { p, camera, cameraPub }, lugar, acao, camada }: Props) {
  const perfil = usePerfil(p.identity)
  const nome = nomeDe(perfil, p)
  // The text holds a whole picture.
  const { avatar, deafened } = useMemo(() => parseProfile(p.metadata), [p.metadata])
  const { onClick, onContextMenu } = useCliquesDePessoa(p.identity)
  useQualidadeDaCamera(cameraPub, camada)
  const anel = useAnelDeFala(p.identity, falaNoPalco)

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the menu key reaches it through the tile's button
    <div
      ref={anel}
      className="ladrilho"
      data-tipo="pessoa"
      data-lugar={lugar}
      style={{ '--cor': perfil.cor || COR_PADRAO } as CSSProperties}
      onContextMenu={onContextMenu}
    >
      {camera ? (
        <>
          <Video track={camera} espelhar={p.isLocal} />
          <Ampliar acao={acao} de={nome} />
        </>
      ) : (
        <>
          <Avatar
            className="ladrilho-avatar"
            name={nome}
            src={avatar ?? perfil.avatar ?? undefined}
            cor={perfil.cor}
            size="clamp(min(44px, 78cqmin), 34cqmin, 132px)"
          />
          <button
            type="button"
            className="ladrilho-alvo"
            aria-label={`Perfil de ${nome}`}
            title={`Perfil de ${nome}`}
            onClick={onClick}
          />
        </>
      )}
      <Plaquinha p={p} surdo={deafened} />
    </div>
  )
}
