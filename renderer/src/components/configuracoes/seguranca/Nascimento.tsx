import { useState } from 'react'
import type { Conta } from '#comum/tipos/sessao.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { CampoNascimento } from '../../entrada/CampoNascimento.tsx'
import { Bloco } from '../Bloco.tsx'
import type { Run } from './operacoes.ts'

interface Props {
  account: Conta
  busy: boolean
  run: Run
}

const porExtenso = (data: string) =>
  // Noon, so that no time zone moves the day.
  new Date(`${data}T12:00`).toLocaleDateString('pt-BR', { day: 'numeric', month: 'long', year: 'numeric' })

export function Nascimento({ account: { birthDate }, busy, run }: Props) {
  const [data, setData] = useState('')
  const [declaracao, setDeclaracao] = useState(false)
  if (birthDate) {
    return (
      <Bloco
        titulo="Data de nascimento"
        descricao={`${porExtenso(birthDate)}. Só você vê. Para corrigir, fale com o suporte.`}
      />
    )
  }
  return (
    <Bloco titulo="Data de nascimento">
      <form className="seg-form" onSubmit={aoEnviar(() => run('birth-date', { birthDate: data, declaracao }))}>
        <CampoNascimento
          value={data}
          onChange={setData}
          declarou={declaracao}
          onDeclarar={setDeclaracao}
          disabled={busy}
        />
        <Botao type="submit" estilo="cheio" disabled={busy || !data || !declaracao}>
          Salvar
        </Botao>
      </form>
    </Bloco>
  )
}
