import type { Cs2AcceptorSnapshot } from '../cs2/aceite.ts'
import type { StatusCs2AoVivo } from '../cs2/aoVivo.ts'
import type { ConjuntoDoCliente, PaginaDoCliente, SelecaoLol } from '../lol/cliente.ts'
import type { EstadoPainelLol, LayoutPainelLol, MudancaDeLayout, PrefsPainelLol } from '../lol/painel.ts'
import type { PartidaLolAoVivo } from '../lol/partida.ts'
import type { Registro } from '../tipos/configuracao.ts'
import type { ConviteRoblox, DeteccaoDeJogo, Importacao, PrefsJogos } from '../tipos/jogos.ts'
import type { PerfilValorantLocal } from '../tipos/valorant.ts'
import { evento, mensagem, pedido } from './linhas.ts'

export interface Aceite {
  aceitar: boolean
  soPresente: boolean
}

export const jogos = {
  lolStatus: pedido<[], { texto: string } | null>('lol:status'),
  lolAutoAceitar: pedido<[mudanca: Partial<Aceite>], Aceite>('lol:auto'),
  lolSelecao: pedido<[], SelecaoLol | null>('lol:selecao'),
  lolAoVivo: pedido<[], PartidaLolAoVivo | null>('lol:aovivo'),
  lolImportarRunas: pedido<[pagina: PaginaDoCliente, opcoes?: { substituirAtual?: boolean }], Importacao>('lol:runas'),
  lolImportarItens: pedido<[conjunto: ConjuntoDoCliente], Importacao>('lol:itens'),
  onLolAceitou: evento<[]>('lol:aceitou'),

  cs2Status: pedido<[], Cs2AcceptorSnapshot>('cs2:status'),
  cs2AutoAceitar: pedido<[mudanca: Partial<Aceite>], Cs2AcceptorSnapshot>('cs2:auto'),
  onCs2Status: evento<[Cs2AcceptorSnapshot]>('cs2:status'),
  cs2AoVivo: pedido<[], StatusCs2AoVivo>('cs2:gsi'),
  cs2InstalarAoVivo: pedido<[], StatusCs2AoVivo>('cs2:gsi-instalar'),
  onCs2AoVivo: evento<[StatusCs2AoVivo]>('cs2:ao-vivo'),

  cs2Aberto: pedido<[], boolean>('jogo:cs2-aberto'),
  valorantAberto: pedido<[], boolean>('jogo:valorant-aberto'),
  jogoDetectado: pedido<[], DeteccaoDeJogo | null>('jogo:detectado'),
  robloxEntrar: pedido<[ConviteRoblox], boolean>('roblox:entrar'),
  lerPrefsJogos: pedido<[], PrefsJogos>('jogos:prefs'),
  gravarPrefsJogos: pedido<[mudanca: Partial<PrefsJogos>], PrefsJogos>('jogos:prefs-gravar'),
  valorantLocal: pedido<[], PerfilValorantLocal>('valorant:local'),
}

/** The League panel over the game: the main page's side, then the panel page's. */
export const painelLol = {
  prefs: pedido<[], PrefsPainelLol>('painel-lol:prefs'),
  mudar: pedido<[{ ativo?: boolean }], PrefsPainelLol>('painel-lol:mudar'),
  posicionar: pedido<[ligar: boolean], void>('painel-lol:posicionar'),
  layoutPadrao: pedido<[], LayoutPainelLol>('painel-lol:layout-padrao'),
  onEditando: evento<[boolean]>('painel-lol:editando'),

  onEstado: evento<[EstadoPainelLol]>('painel-lol:estado', 'painel-lol'),
  tamanho: mensagem<[altura: number]>('painel-lol:tamanho', 'painel-lol'),
  layout: mensagem<[mudanca: MudancaDeLayout]>('painel-lol:layout', 'painel-lol'),
  concluir: mensagem<[]>('painel-lol:concluir', 'painel-lol'),
}

/** The ROB RUN panel over the game: the main page's side, then the panel page's. */
export const painelRobrun = {
  prefs: pedido<[], Registro>('painel-robrun:prefs'),
  mudar: pedido<[{ ativo?: boolean; modo?: string }], Registro>('painel-robrun:mudar'),
  posicionar: pedido<[ligar: boolean], void>('painel-robrun:posicionar'),
  dados: mensagem<[Registro]>('painel-robrun:dados'),
  onEditando: evento<[boolean]>('painel-robrun:editando'),
  onAcao: evento<[Registro]>('painel-robrun:acao'),

  onEstado: evento<[Registro]>('painel-robrun:estado', 'painel-robrun'),
  tamanho: mensagem<[altura: number]>('painel-robrun:tamanho', 'painel-robrun'),
  acao: mensagem<[Registro]>('painel-robrun:acao', 'painel-robrun'),
  concluir: mensagem<[]>('painel-robrun:concluir', 'painel-robrun'),
}

export const robrunAuto = {
  estado: pedido<[], Registro>('robrun-auto:estado'),
  mudar: pedido<[{ lerTela?: boolean }], Registro>('robrun-auto:mudar'),
  onEstado: evento<[Registro]>('robrun-auto:estado'),
}
