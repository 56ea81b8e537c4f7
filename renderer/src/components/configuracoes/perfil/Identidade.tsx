import type { ChangeEvent, InputEvent } from 'react'
import { cortar } from '#comum/letras.ts'
import { LIMITES_DO_PERFIL } from '#comum/perfil.ts'
import { onConfigChange, useConfig } from '../../../lib/preferencias/configuracao.ts'
import { Campo } from '../../base/controles/Campo.tsx'

type Caixa = HTMLInputElement | HTMLTextAreaElement

/** The box's own limit would cut what is typed or pasted in the middle of an emoji that is made of several. */
function inserir(e: InputEvent<Caixa>) {
  const { maxLength, value, selectionStart, selectionEnd } = e.currentTarget
  const vaga = maxLength - value.length + (selectionEnd ?? 0) - (selectionStart ?? 0)
  const novo = e.data.replaceAll('\r\n', '\n')
  if (novo.length <= vaga) return
  e.preventDefault()
  // The only way to insert that Ctrl+Z takes back.
  document.execCommand('insertText', false, cortar(novo, vaga))
}

interface Props {
  campo: keyof typeof LIMITES_DO_PERFIL
  rotulo: string
  placeholder: string
  dica: string
}

function Texto({ campo, rotulo, placeholder, dica }: Props) {
  const valor = useConfig((c) => c[campo] ?? '')
  const maior = LIMITES_DO_PERFIL[campo]
  const caixa = {
    value: valor,
    maxLength: maior,
    placeholder,
    onBeforeInput: inserir,
    onChange: (e: ChangeEvent<Caixa>) => onConfigChange({ [campo]: cortar(e.target.value, maior) }),
  }
  const letras = `${maior}/${maior}`.length
  const nota = (
    <>
      {dica}{' '}
      <span
        className="cfg-perfil-conta"
        style={{ width: `${letras}ch` }}
        data-cheio={valor.length >= maior || undefined}
      >
        <span>{`${valor.length}/${maior}`}</span>
      </span>
    </>
  )
  return (
    <Campo rotulo={rotulo} dica={nota}>
      {(ligacao) => (
        <div>{campo === 'bio' ? <textarea rows={3} {...caixa} {...ligacao} /> : <input {...caixa} {...ligacao} />}</div>
      )}
    </Campo>
  )
}

export function Identidade() {
  const registrado = useConfig((c) => c.account?.displayName)
  return (
    <div className="cfg-perfil-identidade">
      <Texto
        campo="apelido"
        rotulo="Apelido"
        placeholder={registrado || 'Seu nome'}
        dica="É o nome que a galera vê — e como o mascote te chama."
      />
      <Texto
        campo="status"
        rotulo="Status"
        placeholder="ex: jogando Elden Ring"
        dica="Uma linha curta, do seu lado na lista."
      />
      <Texto
        campo="bio"
        rotulo="Sobre você"
        placeholder="duas linhas que aparecem no seu cartão"
        dica="Duas linhas que aparecem no seu cartão."
      />
    </div>
  )
}
