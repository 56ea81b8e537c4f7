import { useMembro } from '../../lib/presenca/useMembros.ts'
import { useOuvirJunto } from '../../lib/presenca/useOuvirJunto.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { IconMusic, IconX } from '../icons/index.ts'
import './OuvindoJunto.css'

/** Says whose music the user follows, or why that ended. */
export function OuvindoJunto() {
  const { alvo, erro, parar } = useOuvirJunto()
  const nome = useMembro(alvo)?.exibicao ?? 'essa pessoa'
  if (alvo) {
    return (
      <div className="ouvindo" role="status">
        <IconMusic />
        <span>
          Ouvindo junto com <strong>{nome}</strong>
        </span>
        <Botao tamanho="pequeno" onClick={parar}>
          Parar
        </Botao>
      </div>
    )
  }
  if (!erro) return null
  return (
    <button type="button" className="ouvindo" data-erro title="Fechar" onClick={parar}>
      <span role="alert">{erro}</span>
      <IconX size={14} />
    </button>
  )
}
