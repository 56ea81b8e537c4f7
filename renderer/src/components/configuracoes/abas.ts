import { type ComponentType, lazy } from 'react'

interface Aba {
  id: string
  label: string
  titulo: string
  descricao: string
  /** Made anew at every turn of the tab: what has to outlive that lies in a store. */
  Corpo: ComponentType
}

/** The settings' tabs, in the order of their navigation; they open on the first. */
export const TABS: readonly [Aba, ...Aba[]] = [
  {
    id: 'profile',
    label: 'Perfil',
    titulo: 'Seu perfil',
    descricao: 'Deixe seu cartão com a sua cara: foto, cor, efeito, selos e conquistas.',
    Corpo: lazy(() => import('./Perfil.tsx')),
  },
  {
    id: 'security',
    label: 'Segurança',
    titulo: 'Segurança da conta',
    descricao: 'Gerencie a proteção e os acessos à sua conta.',
    Corpo: lazy(() => import('./Seguranca.tsx')),
  },
  {
    id: 'connections',
    label: 'Conexões',
    titulo: 'Conexões',
    descricao: 'Suas contas, jogos e músicas em um só lugar.',
    Corpo: lazy(() => import('./conexoes/Conexoes.tsx')),
  },
  {
    id: 'aparencia',
    label: 'Aparência do app',
    titulo: 'Aparência do app',
    descricao: 'O tema do seu Murel. Vale só para você.',
    Corpo: lazy(() => import('./Aparencia.tsx')),
  },
  {
    id: 'audio',
    label: 'Áudio',
    titulo: 'Áudio',
    descricao: 'Ajuste seus dispositivos e a qualidade da sua voz.',
    Corpo: lazy(() => import('./Audio.tsx')),
  },
  {
    id: 'video',
    label: 'Vídeo',
    titulo: 'Vídeo',
    descricao: 'Ajustes avançados para compartilhar a tela.',
    Corpo: lazy(() => import('./Video.tsx')),
  },
  {
    id: 'jogos',
    label: 'Jogos',
    titulo: 'Jogos',
    descricao: 'A sobreposição da call e as preferências para o League, o CS2 e o Roblox.',
    Corpo: lazy(() => import('./jogos/Jogos.tsx')),
  },
  {
    id: 'windows',
    label: 'Windows',
    titulo: 'Configurações do Windows',
    descricao: 'Como o Murel se comporta no seu computador.',
    Corpo: lazy(() => import('./windows/SistemaSettings.tsx')),
  },
  {
    id: 'about',
    label: 'Sobre',
    titulo: 'Sobre o Murel',
    descricao: 'Sua comunidade, com voz e compartilhamento de tela.',
    Corpo: lazy(() => import('./Sobre.tsx')),
  },
]
