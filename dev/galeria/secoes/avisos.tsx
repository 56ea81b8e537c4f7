/*
 * Offers three buttons that raise a notice through `avisar`, and a menu whose items cover the
 * plain, disabled and dangerous looks.
 */
import { Botao } from '../../../renderer/src/components/base/controles/Botao.tsx'
import { Menu } from '../../../renderer/src/components/base/controles/Menu.tsx'
import { avisar } from '../../../renderer/src/components/base/estados/avisar.ts'
import { IconBellOff, IconCopy, IconDots, IconTrash } from '../../../renderer/src/components/icons/index.ts'

export const titulo = 'Avisos e menu'

/**
 * Stands in as every item's action, so the menu can be opened and used without consequences.
 */
const nada = () => {}
const ITENS = [
  { id: 'copiar', rotulo: 'Copiar convite', icone: <IconCopy />, acao: nada },
  { id: 'silenciar', rotulo: 'Silenciar', icone: <IconBellOff />, disabled: true, acao: nada },
  { id: 'apagar', rotulo: 'Apagar conversa', icone: <IconTrash />, perigo: true, acao: nada },
]

export default function Avisos() {
  // The last notice leaves out the second argument, and so shows what `avisar` does when no kind
  // is given.
  return (
    <div className="fila">
      <Botao onClick={() => avisar('Convite copiado.', 'certo')}>Certo</Botao>
      <Botao onClick={() => avisar('Não consegui salvar a sua foto. Tente uma menor.', 'erro')}>Erro</Botao>
      <Botao onClick={() => avisar('Ana entrou na chamada.')}>Nota</Botao>
      <Menu rotulo="Mais" itens={ITENS}>
        <IconDots size={18} />
      </Menu>
    </div>
  )
}
