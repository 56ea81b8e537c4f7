import { usePrivado } from '../../../lib/amigos/usePrivado.ts'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import { type ItemDeMenu, Menu } from '../../base/controles/Menu.tsx'
import { denunciarConta } from '../../denuncias/abrirDenuncia.ts'
import { IconDots } from '../../icons/index.ts'

/** What is seldom done about a friend. */
export function MaisOpcoes({ conta, nome }: { conta: string; nome: string }) {
  const { acao, desfazer, bloquear } = useEscopo().ler(usePrivado)
  const itens: ItemDeMenu[] = [
    {
      id: 'desfazer',
      rotulo: 'Desfazer amizade',
      acao: () => acao(() => desfazer(conta), `Você e ${nome} não são mais amigos.`),
    },
    {
      id: 'bloquear',
      rotulo: 'Bloquear',
      perigo: true,
      acao: () => acao(() => bloquear(conta), `${nome} foi bloqueado.`),
    },
    { id: 'denunciar', rotulo: 'Denunciar', perigo: true, acao: () => denunciarConta(conta, nome) },
  ]
  return (
    <Menu rotulo={`Mais opções para ${nome}`} title="Mais" itens={itens}>
      <IconDots size={17} />
    </Menu>
  )
}
