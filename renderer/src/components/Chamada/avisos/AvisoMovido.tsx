import { useEffect, useState } from 'react'
import { useControles } from '../../../lib/chamada/controles.ts'
import { useNomesDeVoz } from '../../../lib/nomesDeVoz.ts'
import { type Movido, useChamada } from '../../../lib/sala/estado.ts'
import { Botao, BotaoIcone } from '../../base/controles/Botao.tsx'
import { Avatar } from '../../base/pessoa/Avatar.tsx'
import { IconSpeaker, IconX } from '../../icons/index.ts'
import './AvisoMovido.css'

const TEMPO_AVISO_MOVIDO = 8000
const SAIDA_MS = 180

function Aviso({ aviso: { por, origem, destino } }: { aviso: Movido }) {
  const { voltarPara, fecharMovido } = useControles()
  const { nomeDaSala } = useNomesDeVoz()
  const [saindo, setSaindo] = useState(false)
  const fechar = () => setSaindo(true)

  useEffect(() => {
    if (!saindo) return undefined
    const relogio = setTimeout(fecharMovido, SAIDA_MS)
    return () => clearTimeout(relogio)
  }, [saindo, fecharMovido])

  function voltar() {
    voltarPara(origem)
    fechar()
  }

  return (
    <div className="movido" role="status" data-saindo={saindo || undefined}>
      <Avatar name={por.nome} src={por.avatar ?? undefined} cor={por.cor} size={38} />
      <div className="movido-texto">
        <strong>Você foi movido</strong>
        <p>{por.nome} te levou para a call</p>
        <p className="movido-salas">
          <s>{nomeDaSala(origem)}</s> → <IconSpeaker size={14} />
          &nbsp;<b>{nomeDaSala(destino)}</b>
        </p>
        <Botao tamanho="pequeno" className="movido-voltar" onClick={voltar}>
          <span>Voltar para {nomeDaSala(origem)}</span>
        </Botao>
      </div>
      <BotaoIcone className="movido-fechar" rotulo="Fechar aviso" onClick={fechar}>
        <IconX size={14} />
      </BotaoIcone>
      {/* The bar is the clock: whatever pauses it keeps the notice. */}
      <i className="movido-tempo" style={{ animationDuration: `${TEMPO_AVISO_MOVIDO}ms` }} onAnimationEnd={fechar} />
    </div>
  )
}

/** Tells the user that a moderator took them to another room, and offers the way back. */
export function AvisoMovido() {
  const movido = useChamada((c) => c.movido)
  return movido && <Aviso key={movido.id} aviso={movido} />
}
