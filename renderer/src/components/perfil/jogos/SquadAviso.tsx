import { nomeDoJogoSquad } from '#comum/squad.ts'
import type { SquadDeAlguem } from '#comum/tipos/pessoa.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import './convites.css'

interface Props {
  squad: SquadDeAlguem | null | undefined
  eu?: boolean
  onChamar?: (() => void) | undefined
}

/** Somebody is looking for company in a game. */
export function SquadAviso({ squad, eu = false, onChamar }: Props) {
  if (!squad || squad.ate <= Date.now()) return null
  const minutos = Math.max(1, Math.round((squad.ate - Date.now()) / 60_000))
  return (
    <div className="pj-convite" data-squad>
      <span className="pj-convite-ponto" />
      <div>
        <b>Procurando squad · {squad.nome || nomeDoJogoSquad(squad.jogo)}</b>
        <small>
          {squad.recado && `"${squad.recado}" · `}
          {minutos >= 60 ? `mais ${Math.round(minutos / 60)} h` : `mais ${minutos} min`}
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
