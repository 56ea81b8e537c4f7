import { nomeDoJogoSquad } from '#comum/squad.ts'
import type { SquadDeAlguem } from '#comum/tipos/pessoa.ts'
import { horaDoServico } from '../../../lib/estado/horaDoServico.ts'
import { useNoTempo } from '../../../lib/pagina/useNoTempo.ts'
import { tempoQueFalta } from '../../../lib/presenca/squad.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import './convites.css'

interface Props {
  squad: SquadDeAlguem | null | undefined
  eu?: boolean
  onChamar?: (() => void) | undefined
}

/** Somebody is looking for company in a game. */
export function SquadAviso({ squad, eu = false, onChamar }: Props) {
  const resta = useNoTempo(() => squad && squad.ate > horaDoServico() && tempoQueFalta(squad.ate - horaDoServico()))
  if (!squad || !resta) return null
  return (
    <div className="pj-convite" data-squad>
      <span className="pj-convite-ponto" />
      <div>
        <b>Procurando squad · {squad.nome || nomeDoJogoSquad(squad.jogo)}</b>
        <small>
          {squad.recado && `"${squad.recado}" · `}
          {resta}
        </small>
      </div>
      {!eu && onChamar && (
        <Botao tamanho="pequeno" estilo="cheio" onClick={onChamar}>
          Chamar
        </Botao>
      )}
    </div>
  )
}
