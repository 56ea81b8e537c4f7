import { SITE } from '#comum/enderecos.ts'
import { IDADE_MINIMA, nascimentoMaximo } from '../../lib/entrada/nascimento.ts'
import { CampoDeTexto, SemRotulo } from '../base/controles/Campo.tsx'
import './CampoNascimento.css'

interface Props {
  value: string
  onChange: (data: string) => void
  declarou: boolean
  onDeclarar: (sim: boolean) => void
  disabled: boolean
  required?: boolean
}

/** The birth date, given once, with the declaration that goes with it. */
export function CampoNascimento({ value, onChange, declarou, onDeclarar, disabled, required = true }: Props) {
  return (
    <>
      <CampoDeTexto
        rotulo="Data de nascimento"
        dica={`O Murel é para quem tem ${IDADE_MINIMA} anos ou mais. Ninguém vê essa data, e ela não pode ser trocada depois.`}
        type="date"
        value={value}
        min="1900-01-01"
        max={nascimentoMaximo()}
        required={required}
        disabled={disabled}
        onMudar={onChange}
      />
      <SemRotulo>
        <label className="nascimento-declaracao">
          <input
            type="checkbox"
            checked={declarou}
            required={required}
            disabled={disabled}
            onChange={(e) => onDeclarar(e.target.checked)}
          />
          <span>
            Declaro que a data é verdadeira e que respondo pelas informações da minha conta. Se eu tiver menos de 18
            anos, meus pais ou responsáveis sabem e autorizam que eu use o Murel, conforme os{' '}
            <a href={`${SITE}/termos`} target="_blank" rel="noreferrer">
              Termos de Uso
            </a>
            .
          </span>
        </label>
      </SemRotulo>
    </>
  )
}
