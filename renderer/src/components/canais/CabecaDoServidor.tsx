import type { ReactNode } from 'react'
import type { Permissao, Servidor } from '../../../../comum/tipos/servidores.ts'
import marca from '../../assets/marca.svg'
import { editaMascote } from '../../lib/mascote/membro.ts'
import type { DialogoDoServidor } from '../../lib/navegacao/navegacao.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useCommunity } from '../../lib/servidores/useCommunity.ts'
import { editaPerfil, useServidorAberto } from '../../lib/servidores/useServidores.ts'
import { type ItemDeMenu, Menu } from '../base/controles/Menu.tsx'
import { IconChevron, IconGear, IconLock, IconLogout, IconSmile, IconTrash, IconUserPlus } from '../icons/index.ts'
import { SeloServidor } from '../servidores/SeloServidor.tsx'
import './CabecaDoServidor.css'

interface Entrada {
  id: DialogoDoServidor
  rotulo: string
  icone: ReactNode
  pode: (servidor: Servidor, can: (permissao: Permissao) => boolean) => boolean
}

const ENTRADAS: readonly Entrada[] = [
  {
    id: 'convidar',
    rotulo: 'Convidar pessoas',
    icone: <IconUserPlus />,
    pode: (s, can) => !s.oficial && can('invites.create'),
  },
  { id: 'perfil', rotulo: 'Perfil do servidor', icone: <IconGear />, pode: editaPerfil },
  { id: 'mascote', rotulo: 'Mascote do servidor', icone: <IconSmile />, pode: editaMascote },
  { id: 'banidos', rotulo: 'Membros banidos', icone: <IconLock />, pode: (s, can) => !s.oficial && can('members.ban') },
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
    ...ENTRADAS.filter(({ pode }) => pode(servidor, can)).map((e) => ({ ...e, acao: abrir(e.id) })),
    ...(dono ? [{ id: 'dono', rotulo: `Gerido por ${dono}` }] : []),
    {
      id: 'sair',
      rotulo: souDono ? 'Excluir servidor' : 'Sair do servidor',
      icone: souDono ? <IconTrash /> : <IconLogout />,
      perigo: true,
      acao: abrir('sair'),
    },
  ]
  return (
    <Menu rotulo={oficial ? 'Menu do servidor oficial do Murel' : nome} itens={itens} className="cabeca-botao" fugaz>
      {oficial ? (
        <Logo />
      ) : (
        <span className="cabeca-nome">
          <strong>{nome}</strong>
          <SeloServidor selo={selo} />
        </span>
      )}
      <IconChevron className="cabeca-seta" />
    </Menu>
  )
}

/** The open server's name and its menu; without a server, the logo alone. */
export function CabecaDoServidor() {
  const servidor = useServidorAberto((s) => s.servidorAberto)
  return (
    <header className="cabeca">{servidor ? <MenuDoServidor key={servidor.id} servidor={servidor} /> : <Logo />}</header>
  )
}
