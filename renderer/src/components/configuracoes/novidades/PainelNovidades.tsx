import { useEffect, useId } from 'react'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useNovidades } from '../../../lib/novidades/useNovidades.ts'
import { BotaoIcone } from '../../base/controles/Botao.tsx'
import { Modal } from '../../base/dialogos/Modal.tsx'
import { IconX } from '../../icons/index.ts'
import { ListaNovidades } from './ListaNovidades.tsx'

export default function PainelNovidades() {
  const versao = useNovidades((n) => n.atual?.version)
  const marcarVista = useNovidades((n) => n.marcarVista)
  const mudar = useNavegacao((n) => n.mudar)
  const nome = useId()
  const fechar = () => mudar({ novidadesAbertas: false })

  useEffect(() => {
    if (versao) marcarVista()
  }, [versao, marcarVista])

  return (
    <Modal papel="dialog" titulo={nome} ocupado={false} onFechar={fechar} largura={620}>
      <header>
        <span id={nome} hidden>
          Novidades do Murel
        </span>
        <h2>Novidades</h2>
        <BotaoIcone rotulo="Fechar" onClick={fechar}>
          <IconX size={18} />
        </BotaoIcone>
      </header>
      <ListaNovidades />
    </Modal>
  )
}
