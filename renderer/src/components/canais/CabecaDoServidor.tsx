import type { ReactNode } from 'react'
import type { Servidor } from '#comum/tipos/servidores.ts'
import marca from '../../assets/marca.svg'
import type { DialogoDoServidor } from '../../lib/navegacao/navegacao.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { podeAbrir } from '../../lib/servidores/direitos.ts'
import { useCommunity } from '../../lib/servidores/useCommunity.ts'
import { useServidorAberto } from '../../lib/servidores/useServidores.ts'
import { type ItemDeMenu, Menu } from '../base/controles/Menu.tsx'
import { IconChevron, IconGear, IconLock, IconLogout, IconSmile, IconTrash, IconUserPlus } from '../icons/index.ts'
import { nomeDoSelo, SeloServidor } from '../servidores/SeloServidor.tsx'
import './CabecaDoServidor.css'

const ENTRADAS: readonly { id: DialogoDoServidor; rotulo: string; icone: ReactNode }[] = [
  { id: 'convidar', rotulo: 'Convidar pessoas', icone: <IconUserPlus /> },
  { id: 'perfil', rotulo: 'Perfil do servidor', icone: <IconGear /> },
  { id: 'mascote', rotulo: 'Mascote do servidor', icone: <IconSmile /> },
  { id: 'banidos', rotulo: 'Membros banidos', icone: <IconLock /> },
]

const Logo = () => (
  <span className="cabeca-logo">
    <img src={marca} alt="" draggable={false} />
    Murel
  </span>
)

function MenuDoServidor({ servidor }: { servidor: Servidor }) {
  const { nome, oficial, selo, dono, souDono } = servidor
  const can = useCommunity((c) => c.can)
  const mudar = useNavegacao((n) => n.mudar)
  const abrir = (servidorDialog: DialogoDoServidor) => () => mudar({ servidorDialog })

  const itens: ItemDeMenu[] = [
    ...ENTRADAS.filter(({ id }) => podeAbrir(id, servidor, can)).map((e) => ({ ...e, acao: abrir(e.id) })),
    ...(dono ? [{ id: 'dono', rotulo: `Gerido por ${dono}` }] : []),
    {
      id: 'sair',
      rotulo: souDono ? 'Excluir servidor' : 'Sair do servidor',
      icone: souDono ? <IconTrash /> : <IconLogout />,
      perigo: true,
      acao: abrir('sair'),
    },
  ]
  const title = oficial ? 'Menu do servidor oficial do Murel' : nome
  return (
    <Menu
      rotulo={oficial ? title : `${nome} ${nomeDoSelo(selo)}`}
      title={title}
      itens={itens}
      className="cabeca-botao"
      fugaz
    >
      {oficial ? (
        <Logo />
      ) : (
        <span className="cabeca-nome">
          <strong>{nome}</strong> <SeloServidor selo={selo} />
        </span>
      )}
      <IconChevron className="cabeca-seta" />
    </Menu>
  )
}

/** The open server's name and its menu; without a server, or beside the conversations, the logo alone. */
export function CabecaDoServidor() {
  const direto = useNavegacao((n) => Boolean(n.privado))
  const servidor = useServidorAberto((s) => s.servidorAberto)
  return (
    <header className="cabeca">
      {servidor && !direto ? <MenuDoServidor key={servidor.id} servidor={servidor} /> : <Logo />}
    </header>
  )
}
