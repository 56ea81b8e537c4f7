/*
 * Shows every style in ESTILOS in three rows: enabled, disabled and small. Each row ends with
 * variants that the styles don't cover: a leading icon, a busy button, and buttons made of an icon
 * alone.
 */
import { Botao, BotaoIcone } from '../../../renderer/src/components/base/controles/Botao.tsx'
import { IconHeadphones, IconMic, IconPlus, IconTrash } from '../../../renderer/src/components/icons/index.ts'

export const titulo = 'Botões'

/**
 * `as const` keeps the literal types, which lets each entry fit the `estilo` prop instead of
 * widening to string. The same word serves as key and as label.
 */
const ESTILOS = ['cheio', 'leve', 'nu', 'perigo'] as const

export default function Botoes() {
  // The icon buttons hold no text, so `rotulo` is what names them.
  return (
    <>
      <div className="fila">
        {ESTILOS.map((estilo) => (
          <Botao key={estilo} estilo={estilo}>
            {estilo}
          </Botao>
        ))}
        <Botao estilo="cheio" icone={<IconPlus />}>
          Criar canal
        </Botao>
      </div>
      <div className="fila">
        {ESTILOS.map((estilo) => (
          <Botao key={estilo} estilo={estilo} disabled>
            {estilo}
          </Botao>
        ))}
        <Botao estilo="cheio" ocupado>
          Aguarde…
        </Botao>
      </div>
      <div className="fila">
        {ESTILOS.map((estilo) => (
          <Botao key={estilo} estilo={estilo} tamanho="pequeno">
            {estilo}
          </Botao>
        ))}
        <BotaoIcone rotulo="Apagar">
          <IconTrash size={18} />
        </BotaoIcone>
        <BotaoIcone rotulo="Microfone" ligado>
          <IconMic size={18} />
        </BotaoIcone>
        <BotaoIcone rotulo="Fone" disabled>
          <IconHeadphones size={18} />
        </BotaoIcone>
      </div>
    </>
  )
}
