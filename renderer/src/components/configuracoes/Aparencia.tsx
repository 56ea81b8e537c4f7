import { onConfigChange, useConfig } from '../../lib/preferencias/configuracao.ts'
import { TEMA_PADRAO } from '../../lib/tema/index.ts'
import { murelApp } from '../../ponte.ts'
import { FundoEscolha } from './aparencia/FundoEscolha.tsx'
import { IconeEscolha } from './aparencia/IconeEscolha.tsx'
import { ModoEscolha } from './aparencia/ModoEscolha.tsx'
import { TemaEscolha } from './aparencia/TemaEscolha.tsx'
import { Bloco } from './Bloco.tsx'

/** How the app looks on this computer: theme, background and icon. */
export default function Aparencia() {
  const tema = useConfig((c) => c.tema ?? TEMA_PADRAO)
  const fundo = useConfig((c) => c.fundo)
  const icone = useConfig((c) => c.icone)
  const onTema = (id: string) => onConfigChange({ tema: id })

  function onIcone(icone: string) {
    onConfigChange({ icone })
    murelApp.aplicarIcone(icone).catch((erro) => console.warn('[murel] ícone não aplicado:', erro))
  }

  return (
    <>
      <Bloco
        titulo="Modo Claro & Escuro"
        descricao="Escolha rápida entre um visual claro ou escuro neutro, limpo e pronto para leitura."
      >
        <ModoEscolha tema={tema} onTema={onTema} />
      </Bloco>
      <Bloco
        titulo="Temas especiais"
        descricao="Paletas com personalidade e fundos animados. Vale só para você — não é a cor do seu perfil."
      >
        <TemaEscolha tema={tema} onTema={onTema} />
      </Bloco>
      <Bloco titulo="Imagem de fundo" descricao="O que fica atrás do chat e das configurações. Vale só para você.">
        <FundoEscolha fundo={fundo} tema={tema} onFundo={(fundo) => onConfigChange({ fundo })} />
      </Bloco>
      <Bloco titulo="Ícone do Murel" descricao="O ícone do app no seu computador. Ninguém mais vê.">
        <IconeEscolha icone={icone} onIcone={onIcone} />
      </Bloco>
    </>
  )
}
