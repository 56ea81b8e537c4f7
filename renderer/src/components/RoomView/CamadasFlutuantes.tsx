import { lazy, type ReactNode, Suspense } from 'react'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useServidorAberto } from '../../lib/servidores/useServidores.ts'
import { Ligacao } from '../amigos/ligacao/Ligacao.tsx'
import { AvisoMovido } from '../Chamada/avisos/AvisoMovido.tsx'
import { PreviaDaTela, SeletorDeTela } from '../Chamada/tela/DialogosDaTela.tsx'
import { AvisoNovidades } from '../configuracoes/novidades/AvisoNovidades.tsx'
import { DenunciaHost } from '../denuncias/DenunciaHost.tsx'
import { DIALOGOS, POPUPS } from './telas.ts'

const NovoServidorDialog = lazy(() => import('../servidores/entrada/NovoServidorDialog.tsx'))
const NovoGrupo = lazy(() => import('../amigos/conversa/NovoGrupo.tsx'))
const Settings = lazy(() => import('../configuracoes/Settings.tsx'))
const PainelNovidades = lazy(() => import('../configuracoes/novidades/PainelNovidades.tsx'))
const RolesDialog = lazy(() => import('../servidores/gestao/cargos/RolesDialog.tsx'))
const ChannelDialog = lazy(() => import('../servidores/gestao/ChannelDialog.tsx'))
const SoundboardDialog = lazy(() => import('../soundboard/SoundboardDialog.tsx'))

function PopupDePessoa() {
  const popup = useNavegacao((n) => n.popup)
  const Popup = popup && POPUPS[popup.tipo]
  return Popup && <Popup key={`${popup.nome} ${popup.completo ? 'completo' : 'cartao'}`} popup={popup} />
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

function DialogoDeCargos() {
  return useNavegacao((n) => n.rolesOpen) && <RolesDialog />
}

function DialogoDeCanal() {
  const pedido = useNavegacao((n) => n.channelDialog)
  return pedido && <ChannelDialog {...pedido} />
}

function Soundboard() {
  return useNavegacao((n) => n.soundboardOpen) && <SoundboardDialog />
}

function DialogoDeGrupo() {
  const pedido = useNavegacao((n) => n.novoGrupo)
  return pedido && <NovoGrupo {...pedido} />
}

function Novidades() {
  return useNavegacao((n) => n.novidadesAbertas) && <PainelNovidades />
}

function Ajustes() {
  return useNavegacao((n) => n.settingsOpen) && <Settings />
}

/** Each knows by itself when it is open; later ones lie above earlier ones. */
const CAMADAS: Record<string, () => ReactNode> = {
  PopupDePessoa,
  DialogosDoServidor,
  DialogoDeCargos,
  DialogoDeCanal,
  DialogoDeGrupo,
  DenunciaHost,
  Soundboard,
  SeletorDeTela,
  PreviaDaTela,
  Novidades,
  AvisoNovidades,
  Ajustes,
  AvisoMovido,
  Ligacao,
}

export function CamadasFlutuantes() {
  return Object.entries(CAMADAS).map(([nome, Camada]) => (
    <Suspense key={nome}>
      <Camada />
    </Suspense>
  ))
}
