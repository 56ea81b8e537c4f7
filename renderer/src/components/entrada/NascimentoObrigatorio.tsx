import { useRef, useState } from 'react'
import type { Conta } from '#comum/tipos/sessao.ts'
import { operarConta } from '../../lib/entrada/operarConta.ts'
import { aoEnviar } from '../../lib/pagina/aoEnviar.ts'
import { useFocoNoPasso } from '../../lib/pagina/foco.ts'
import { useOperacao } from '../../lib/pagina/useOperacao.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import { CampoNascimento } from './CampoNascimento.tsx'
import { Cenario } from './Cenario.tsx'

interface Props {
  base: string
  onPronto: (conta: Conta) => void
  onSair: () => void
}

/** A signed-in account without a birth date gives it here before the app opens. */
export function NascimentoObrigatorio({ base, onPronto, onSair }: Props) {
  const [birthDate, setBirthDate] = useState('')
  const [declaracao, setDeclaracao] = useState(false)
  const [pronto, setPronto] = useState(false)
  const operacao = useOperacao()
  const ocupado = operacao.ocupado || pronto
  const formulario = useRef<HTMLFormElement>(null)
  useFocoNoPasso(formulario, 'nascimento', ocupado)

  const enviar = aoEnviar(() =>
    operacao.fazer(async () => {
      const { account } = await operarConta(base, 'birth-date', { birthDate, declaracao }, (account) =>
        account.birthDate ? { account } : undefined,
      )
      setPronto(true)
      onPronto(account)
    }),
  )

  return (
    <Cenario titulo="SÓ MAIS UMA COISA">
      <p className="entrada-sub">
        Para continuar no Murel, informe a sua data de nascimento. É ela que liga as proteções para quem tem menos de 18
        anos.
      </p>
      <form ref={formulario} onSubmit={enviar}>
        <CampoNascimento
          value={birthDate}
          onChange={setBirthDate}
          declarou={declaracao}
          onDeclarar={setDeclaracao}
          disabled={ocupado}
        />
        {operacao.erro && <Alerta>{operacao.erro}</Alerta>}
        <Botao type="submit" estilo="cheio" ocupado={ocupado} disabled={!birthDate || !declaracao}>
          {ocupado ? 'AGUARDANDO…' : 'CONTINUAR'}
        </Botao>
      </form>
      <nav className="entrada-saidas">
        <Botao estilo="nu" disabled={ocupado} onClick={onSair}>
          Sair da conta
        </Botao>
      </nav>
    </Cenario>
  )
}
