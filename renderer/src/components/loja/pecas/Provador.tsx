import { useMemo } from 'react'
import { useEu } from '../../../lib/perfil/eu.ts'
import { ConteudoDoCartao, RaizDoCartao } from '../../perfil/cartao/ConteudoDoCartao.tsx'
import './Provador.css'

interface Props {
  efeito: string
  /** A colour phase to lay over the user's options. */
  fase?: number | undefined
  chave: number
  ativo: boolean
}

/** The user's own card in an effect. Their stored options hold only for the effect that they were stored with. */
export function Provador({ efeito, fase, chave, ativo }: Props) {
  const eu = useEu()
  const user = useMemo(() => {
    const base = efeito === eu.efeito ? eu.efeitoOpcoes : {}
    return { ...eu, efeito, efeitoOpcoes: { ...base, ...(fase !== undefined && { fase }) } }
  }, [eu, efeito, fase])
  return (
    <div className="loja-provador">
      <RaizDoCartao efeito={efeito}>
        <ConteudoDoCartao user={user} chaveEfeito={chave} efeitoPausado={!ativo} previa />
      </RaizDoCartao>
    </div>
  )
}
