import { useState } from 'react'
import type { RobloxDeAlguem } from '#comum/tipos/pessoa.ts'
import { murelApp } from '../../../ponte.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Figura } from './pecas.tsx'
import './convites.css'

interface Props {
  roblox: RobloxDeAlguem | null | undefined
  /** It is the user's own server. */
  eu?: boolean
  previa?: boolean
  compacto?: boolean
}

function linhaDe({ privado, jobId }: RobloxDeAlguem, eu: boolean): string {
  if (privado) return 'Servidor privado'
  if (eu) return 'Seus amigos podem entrar no seu servidor'
  return jobId ? 'Roblox' : 'Roblox · só amigos podem entrar junto'
}

/** The Roblox game that somebody is in, and the way into their server. */
export function RobloxEntrar({ roblox, eu = false, previa = false, compacto = false }: Props) {
  const [abrindo, setAbrindo] = useState(false)
  if (!roblox) return null
  const { placeId, jobId, privado, nome, icone } = roblox
  return (
    <div className="pj-convite" data-compacto={compacto || undefined}>
      <Figura src={icone} letra="R" />
      <div>
        <b>{nome || 'Um jogo do Roblox'}</b>
        <small>{linhaDe(roblox, eu)}</small>
      </div>
      {jobId && !privado && !eu && !previa && (
        <Botao
          tamanho="pequeno"
          title="Abre o Roblox direto no servidor dessa pessoa"
          // The ids are somebody else's words: the privileged process checks them and builds the address.
          onClick={() => murelApp.robloxEntrar({ placeId, jobId }).then(setAbrindo, () => setAbrindo(false))}
        >
          {abrindo ? 'Abrindo o Roblox…' : 'Entrar no servidor'}
        </Botao>
      )}
    </div>
  )
}
