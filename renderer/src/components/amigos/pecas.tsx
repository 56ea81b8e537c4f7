import type { ComponentProps } from 'react'
import { useMembros } from '../../lib/presenca/useMembros.ts'
import { Foto, type PropsDaFoto } from '../base/pessoa/Foto.tsx'
import { Presenca } from '../base/pessoa/Presenca.tsx'
import { IconSearch, IconUsers } from '../icons/index.ts'
import './pecas.css'

/** Somebody's picture, with the dot of their presence. */
export function Retrato(props: PropsDaFoto) {
  const presenca = useMembros(({ porConta }) => {
    const membro = porConta.get(props.conta ?? '')
    return membro?.online ? membro.presenca : 'offline'
  })
  return (
    <span className="privado-retrato" aria-hidden="true">
      <Foto {...props} />
      <Presenca presenca={presenca} />
    </span>
  )
}

export const RetratoDeGrupo = ({ size }: { size: number }) => (
  <span className="privado-grupo" style={{ width: size, height: size }}>
    <IconUsers size={size / 2} />
  </span>
)

interface PropsDaBusca extends ComponentProps<'input'> {
  rotulo: string
  onMudar: (texto: string) => void
}

export const Busca = ({ rotulo, onMudar, ...resto }: PropsDaBusca) => (
  <label className="privado-busca">
    <IconSearch size={15} />
    <input
      {...resto}
      type="search"
      aria-label={rotulo}
      placeholder={rotulo}
      onChange={(e) => onMudar(e.target.value)}
    />
  </label>
)

/** A round button with an icon: green takes a call, red ends it. */
export const BotaoDeLigacao = ({ tom, ...resto }: ComponentProps<'button'> & { tom: 'atender' | 'desligar' }) => (
  <button type="button" {...resto} className="privado-ligacao" data-tom={tom} />
)
