import { useMembro } from '../../lib/presenca/useMembros.ts'
import { useOuvirJunto } from '../../lib/presenca/useOuvirJunto.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Faixa } from '../base/tela/Faixa.tsx'
import { IconMusic } from '../icons/index.ts'

/** Says whose music the user follows, or why that ended. */
export function OuvindoJunto() {
  const { alvo, erro, parar } = useOuvirJunto()
  const nome = useMembro(alvo)?.exibicao ?? 'essa pessoa'
  if (!alvo)
    return (
      erro && (
        <Faixa tipo="erro" onLimpar={parar}>
          {erro}
        </Faixa>
      )
    )
  const acao = (
    <Botao tamanho="pequeno" onClick={parar}>
      Parar
    </Botao>
  )
  return (
    <Faixa icone={<IconMusic />} acao={acao}>
      Ouvindo junto com <strong>{nome}</strong>
    </Faixa>
  )
}
