import { type Canal, OFICIAL, type TipoDeCanal } from '#comum/tipos/servidores.ts'

/** A screen that fills the centre, whatever server is open. */
export type TelaAberta = 'conquistas' | 'descobrir' | 'loja'
export type TelaDeJogo = 'lol' | 'cs2' | 'pubg' | 'fortnite' | 'robrun' | 'agora'
export type DialogoDoServidor =
  'novo' | 'convidar' | 'perfil' | 'eventos' | 'campeonatos' | 'mascote' | 'banidos' | 'sair'

/** Where direct-message mode stands. */
export type Privado = { tela: 'amigos'; conversa?: never } | { conversa: string }

/** A person's menu or card, at the place of the click; the full profile has no place. */
export interface Popup {
  tipo: 'menu' | 'card'
  /** The account id. */
  nome: string
  x?: number
  y?: number
  completo?: boolean
}

/** Where the user is, and what lies open over it. */
export interface Navegacao {
  servidorAtual: string
  /** Empty in a server without text channels. */
  textChannel: string
  /** The text channel last open in each server. */
  ultimoTexto: Readonly<Record<string, string>>
  /** Null in server mode. */
  privado: Privado | null
  ultimoPrivado: Privado
  /** In a narrow window: the conversation list is pulled out. */
  directListOpen: boolean
  telaAberta: TelaAberta | null
  /** Waits underneath while `telaAberta` has the centre. */
  telaPartidas: TelaDeJogo | null
  tvMinimizada: boolean
  showMembers: boolean
  chatNaChamada: boolean

  popup: Popup | null
  servidorDialog: DialogoDoServidor | null
  /** With a `channel` it edits that one. */
  channelDialog: { kind: TipoDeCanal; channel?: Canal } | null
  rolesOpen: boolean
  /** `grupo` is the id of the group to change; `chamada` is there when the dialog came from a call. */
  novoGrupo: { grupo?: string; chamada?: { inclui?: string[] } } | null
  soundboardOpen: boolean
  pickerOpen: boolean
  novidadesAbertas: boolean
  settingsOpen: boolean
  /** The settings' current tab; none, or an unknown one, is the usual one. */
  settingsTab: string | null
  /** The account whose card the connections tab was opened for. */
  conexaoPedida: 'lol' | 'pubg' | 'fortnite' | null
}

const AMIGOS: Privado = { tela: 'amigos' }

export const primeiroTexto = (servidor: string): string => (servidor === OFICIAL ? 'geral' : '')

export const INICIO: Navegacao = {
  servidorAtual: OFICIAL,
  textChannel: primeiroTexto(OFICIAL),
  ultimoTexto: {},
  privado: null,
  ultimoPrivado: AMIGOS,
  directListOpen: false,
  telaAberta: null,
  telaPartidas: null,
  tvMinimizada: false,
  showMembers: true,
  chatNaChamada: true,
  popup: null,
  servidorDialog: null,
  channelDialog: null,
  rolesOpen: false,
  novoGrupo: null,
  soundboardOpen: false,
  pickerOpen: false,
  novidadesAbertas: false,
  settingsOpen: false,
  settingsTab: null,
  conexaoPedida: null,
}

const SEM_TELAS = { telaAberta: null, telaPartidas: null }

/** Whatever is open underneath is closed by each way out of direct messages. */
const emPrivado = (privado: Privado) => ({ privado, ultimoPrivado: privado, directListOpen: false })

/** Every move that changes several things at once: what it makes of where the user is. */
export const PASSOS = {
  abrirServidor({ servidorAtual, textChannel, ultimoTexto: antes }, id: string) {
    const ultimoTexto = { ...antes, [servidorAtual]: textChannel }
    return {
      ...SEM_TELAS,
      privado: null,
      tvMinimizada: true,
      servidorAtual: id,
      ultimoTexto,
      textChannel: ultimoTexto[id] ?? primeiroTexto(id),
    }
  },
  /** The open server is gone. Its dialogs go with it, or they would act on the one that takes its place. */
  perderServidor: ({ servidorDialog }, outro: string | undefined) => ({
    ...(outro && { servidorAtual: outro, textChannel: primeiroTexto(outro) }),
    servidorDialog: servidorDialog === 'novo' ? servidorDialog : null,
    channelDialog: null,
    rolesOpen: false,
  }),
  abrirTexto: (_, textChannel: string) => ({ ...SEM_TELAS, textChannel, tvMinimizada: true }),
  abrirTela: (_, telaAberta: TelaAberta) => ({ ...SEM_TELAS, privado: null, telaAberta }),
  abrirPartidas: (_, telaPartidas: TelaDeJogo) => ({ ...SEM_TELAS, telaPartidas }),
  /** Clears the centre for a watch-together room that is being entered. */
  fecharTelas: () => SEM_TELAS,
  expandirTv: () => ({ ...SEM_TELAS, privado: null, settingsOpen: false, settingsTab: null, tvMinimizada: false }),
  abrirPrivado: ({ ultimoPrivado }) => ({ privado: ultimoPrivado, directListOpen: true }),
  abrirAmigos: () => emPrivado(AMIGOS),
  abrirConversa: (_, conversa: string) => (conversa ? { ...emPrivado({ conversa }), popup: null } : {}),
  abrirUsuario: (_, tipo: Popup['tipo'], nome: string, x: number, y: number) => ({ popup: { tipo, nome, x, y } }),
  /** Opens the settings on a tab, or turns the open ones to it. */
  abrirAjustes: (_, settingsTab: string | null = null, conexaoPedida: Navegacao['conexaoPedida'] = null) => ({
    settingsOpen: true,
    settingsTab,
    conexaoPedida,
  }),
  fecharAjustes: () => ({ settingsOpen: false, settingsTab: null }),
  /** Opens or closes one thing, and nothing else with it. */
  mudar: (_, mudanca: Partial<Navegacao>) => mudanca,
} satisfies Record<string, (de: Navegacao, ...args: never[]) => Partial<Navegacao>>
