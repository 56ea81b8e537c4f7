/*
 * Lists the game side of the bridge: the state of each game, the changes a page may ask for, and
 * the two panels drawn over a game. A request answers once through a promise, a message answers
 * nothing, and an event calls its listener until the function it returned is called. The rows of
 * `jogos` lie directly on the bridge; the panels and `robrunAuto` stay groups. Some channel names
 * serve two rows, as "cs2:status" does for a request and an event, so a renamed channel may need
 * changing in both.
 */
import type { Cs2AcceptorSnapshot } from '../cs2/aceite.ts'
import type { StatusCs2AoVivo } from '../cs2/aoVivo.ts'
import type { ConjuntoDoCliente, PaginaDoCliente, SelecaoLol, StatusLol } from '../lol/cliente.ts'
import type { EstadoPainelLol, LayoutPainelLol, MudancaDeLayout, PrefsPainelLol } from '../lol/painel.ts'
import type { PartidaLolAoVivo } from '../lol/partida.ts'
import type { AcaoRobrun, RegistroRobrun } from '../robrun/contadores.ts'
import type { EstadoRobrunAuto } from '../robrun/corrida.ts'
import type { EstadoPainelRobrun, MudancaDoPainel, PrefsPainelRobrun } from '../robrun/painel.ts'
import type { ConviteRoblox, DeteccaoDeJogo, Importacao, PrefsJogos } from '../tipos/jogos.ts'
import type { PerfilValorantLocal } from '../tipos/valorant.ts'
import { evento, mensagem, pedido } from './linhas.ts'

/**
 * Changes are sent as a part of this, so { soPresente: true } alone leaves `aceitar` unmentioned.
 * League answers with the whole pair, Counter-Strike with its snapshot.
 */
export interface Aceite {
  aceitar: boolean
  soPresente: boolean
}

/**
 * These names share one level with the account, settings, sound and capture rows, and `jogos` is
 * spread after them: a name used there too would replace the earlier row without an error. Several
 * answers may be null, such as `lolStatus` and `jogoDetectado`, and a page has to allow for that.
 */
export const jogos = {
  lolStatus: pedido<[], StatusLol | null>('lol:status'),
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
  prefs: pedido<[], PrefsPainelRobrun>('painel-robrun:prefs'),
  mudar: pedido<[MudancaDoPainel], PrefsPainelRobrun>('painel-robrun:mudar'),
  posicionar: pedido<[ligar: boolean], void>('painel-robrun:posicionar'),
  dados: mensagem<[RegistroRobrun]>('painel-robrun:dados'),
  onEditando: evento<[boolean]>('painel-robrun:editando'),
  onAcao: evento<[AcaoRobrun]>('painel-robrun:acao'),

  onEstado: evento<[EstadoPainelRobrun]>('painel-robrun:estado', 'painel-robrun'),
  tamanho: mensagem<[altura: number]>('painel-robrun:tamanho', 'painel-robrun'),
  acao: mensagem<[AcaoRobrun]>('painel-robrun:acao', 'painel-robrun'),
  concluir: mensagem<[]>('painel-robrun:concluir', 'painel-robrun'),
}

/**
 * All three rows carry the same whole state, so a page can read it once with `estado`, then put
 * whatever `mudar` or `onEstado` brings in its place without merging.
 */
export const robrunAuto = {
  estado: pedido<[], EstadoRobrunAuto>('robrun-auto:estado'),
  mudar: pedido<[{ lerTela?: boolean }], EstadoRobrunAuto>('robrun-auto:mudar'),
  onEstado: evento<[EstadoRobrunAuto]>('robrun-auto:estado'),
}
