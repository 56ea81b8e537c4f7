import { type ComponentType, lazy, Suspense } from 'react'
import { ehRegistro } from '#comum/json.ts'
import { INICIO, type Navegacao, type Popup } from '../../lib/navegacao/navegacao.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useServidorAberto } from '../../lib/servidores/useServidores.ts'
import { Ligacao } from '../amigos/ligacao/Ligacao.tsx'
import { ErrorBoundary } from '../base/estados/ErrorBoundary.tsx'
import { AvisoMovido } from '../Chamada/avisos/AvisoMovido.tsx'
import { PreviaDaTela, SeletorDeTela } from '../Chamada/tela/DialogosDaTela.tsx'
import { AvisoNovidades } from '../configuracoes/novidades/AvisoNovidades.tsx'
import { DenunciaHost } from '../denuncias/DenunciaHost.tsx'
import { DIALOGOS, POPUPS } from './telas.ts'

const NovoServidorDialog = lazy(() => import('../servidores/entrada/NovoServidorDialog.tsx'))

function PopupDePessoa(popup: Popup) {
  const Conteudo = POPUPS[popup.tipo]
  return <Conteudo key={`${popup.nome} ${popup.completo ? 'completo' : 'cartao'}`} popup={popup} />
}

function DialogosDoServidor() {
  const nome = useNavegacao((n) => n.servidorDialog)
  const mudar = useNavegacao((n) => n.mudar)
  const servidor = useServidorAberto((s) => s.servidorAberto)
  const fechar = () => mudar({ servidorDialog: null })
  if (nome === 'novo') return <NovoServidorDialog onFechar={fechar} />
  const Dialogo = nome && DIALOGOS[nome]
  return Dialogo && servidor && <Dialogo servidor={servidor} onFechar={fechar} />
}

interface Camada {
  /** As the sentence about its failure begins. */
  nome: string
  Tela: ComponentType<Record<string, unknown>>
  /** It stands while this is set; without one, it knows by itself when it has something to show. */
  campo?: keyof Navegacao
}

/** A layer that gets what its field holds as its props, if that is a record. */
const camada = <C extends keyof Navegacao>(
  campo: C,
  nome: string,
  Tela: ComponentType<Extract<Navegacao[C], object>>,
): Camada => ({ campo, nome, Tela: Tela as Camada['Tela'] })

/** Later ones lie above earlier ones. */
const CAMADAS: Camada[] = [
  camada('popup', 'O perfil', PopupDePessoa),
  camada('servidorDialog', 'A janela do servidor', DialogosDoServidor),
  camada(
    'rolesOpen',
    'A janela de cargos',
    lazy(() => import('../servidores/gestao/cargos/RolesDialog.tsx')),
  ),
  camada(
    'channelDialog',
    'A janela do canal',
    lazy(() => import('../servidores/gestao/ChannelDialog.tsx')),
  ),
  camada(
    'novoGrupo',
    'A janela do grupo',
    lazy(() => import('../amigos/conversa/NovoGrupo.tsx')),
  ),
  { nome: 'A denúncia', Tela: DenunciaHost },
  camada(
    'soundboardOpen',
    'O soundboard',
    lazy(() => import('../soundboard/SoundboardDialog.tsx')),
  ),
  camada('pickerOpen', 'A escolha da tela', SeletorDeTela),
  { nome: 'A prévia da tela', Tela: PreviaDaTela },
  camada(
    'novidadesAbertas',
    'O painel de novidades',
    lazy(() => import('../configuracoes/novidades/PainelNovidades.tsx')),
  ),
  { nome: 'O aviso de novidades', Tela: AvisoNovidades },
  camada(
    'settingsOpen',
    'A tela de configurações',
    lazy(() => import('../configuracoes/Settings.tsx')),
  ),
  { nome: 'O aviso da mudança de sala', Tela: AvisoMovido },
  { nome: 'O aviso de ligação', Tela: Ligacao },
]

/** In a net of its own: one that fails to draw leaves the main screen alone, and a call its buttons. */
function Flutuante({ nome, Tela, campo }: Camada) {
  const pedido: unknown = useNavegacao((n) => !campo || n[campo])
  const mudar = useNavegacao((n) => n.mudar)
  if (!pedido) return null
  return (
    <ErrorBoundary nome={nome} de={pedido} onFechar={campo && (() => mudar({ [campo]: INICIO[campo] }))}>
      <Suspense>
        <Tela {...(ehRegistro(pedido) && pedido)} />
      </Suspense>
    </ErrorBoundary>
  )
}

export const CamadasFlutuantes = () => CAMADAS.map((camada) => <Flutuante key={camada.nome} {...camada} />)
