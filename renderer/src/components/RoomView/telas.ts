import { type ComponentType, lazy } from 'react'
import type { Servidor } from '#comum/tipos/servidores.ts'
import type { TelaDoCentro } from '../../lib/centro.ts'
import type { DialogoDoServidor, Popup } from '../../lib/navegacao/navegacao.ts'
import { CartaoDePessoa } from '../perfil/cartao/CartaoDePessoa.tsx'
import { ChatAberto } from './ChatAberto.tsx'

interface Tela {
  /** What its failure is called: "A Loja". */
  nome: string
  Tela: ComponentType
}

/** The centre's screens. */
export const TELAS: Record<TelaDoCentro, Tela> = {
  conquistas: { nome: 'A tela de conquistas', Tela: lazy(() => import('../conquistas/Conquistas.tsx')) },
  cs2: { nome: 'A tela de CS2', Tela: lazy(() => import('../jogos/cs2/PartidaCs2.tsx')) },
  lol: { nome: 'A tela da partida', Tela: lazy(() => import('../jogos/lol/PartidaLol.tsx')) },
  pubg: { nome: 'A tela do jogo', Tela: lazy(() => import('../jogos/pubg/PartidaPubg.tsx')) },
  fortnite: { nome: 'A tela do jogo', Tela: lazy(() => import('../jogos/fortnite/LojaFortnite.tsx')) },
  robrun: { nome: 'A tela do jogo', Tela: lazy(() => import('../jogos/robrun/PartidaRobrun.tsx')) },
  agora: { nome: 'A tela do jogo', Tela: lazy(() => import('../jogos/agora/JogandoAgora.tsx')) },
  chamada: { nome: 'A chamada', Tela: lazy(() => import('../Chamada/ChamadaDoServidor.tsx')) },
  conversaEmChamada: { nome: 'A ligação', Tela: lazy(() => import('../amigos/ligacao/ChamadaDaConversa.tsx')) },
  descobrir: { nome: 'O Descobrir', Tela: lazy(() => import('../servidores/descobrir/Descobrir.tsx')) },
  loja: { nome: 'A Loja', Tela: lazy(() => import('../loja/Loja.tsx')) },
}

/** What stands below the centre's screen. */
export const ABAIXO: Record<'chat' | 'amigos', Tela> = {
  chat: { nome: 'O chat', Tela: ChatAberto },
  amigos: { nome: 'A tela de amigos', Tela: lazy(() => import('../amigos/tela/AmigosTela.tsx')) },
}

type Dialogo = ComponentType<{ servidor: Servidor; onFechar: () => void }>

/** The dialogs of the open server. */
export const DIALOGOS: Record<Exclude<DialogoDoServidor, 'novo'>, Dialogo> = {
  convidar: lazy(() => import('../servidores/entrada/ConviteDialog.tsx')),
  sair: lazy(() => import('../servidores/entrada/SairServidorDialog.tsx')),
  perfil: lazy(() => import('../servidores/gestao/PerfilServidorDialog.tsx')),
  eventos: lazy(() => import('../eventos/EventosDialog.tsx')),
  campeonatos: lazy(() => import('../eventos/torneios/TorneiosDialog.tsx')),
  mascote: lazy(() => import('../mascote/editor/MascoteDialog.tsx')),
  banidos: lazy(() => import('../servidores/gestao/BanidosDialog.tsx')),
}

export const POPUPS: Record<Popup['tipo'], ComponentType<{ popup: Popup }>> = {
  card: CartaoDePessoa,
  menu: lazy(() => import('../perfil/menu/UserContextMenu.tsx')),
}
