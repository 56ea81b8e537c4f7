/*
 * Describes each site that can be linked through the browser, and decides whether an address may
 * be opened for it. A description holds the words to show and the names of the API methods to
 * call, so the code that runs a link needs no case for a site. The login method's answer goes
 * through `enderecoDeAutorizacao` before the browser gets it.
 */
import { autorizacoes } from '#comum/enderecos.ts'

/** A site whose own page, in the browser, makes the link. An empty notice is none. */
export interface Plataforma {
  titulo: string
  sub: string
  texto: string
  dica?: string
  /**
   * Compared whole with what `URL` reports: `origem` is scheme, host and any unusual port, without
   * a slash at the end, and `caminho` begins with one.
   */
  autorizacao: { origem: string; caminho: string }
  /**
   * These three are keys into the API object. The type takes the name of any site, so keeping one
   * entry's three keys on the same site is up to whoever writes it.
   */
  status: `${Site}Status`
  login: `${Site}LoginUrl`
  desvincular: `${Site}Unlink`
  /** The button that ends the wait. */
  desistir: string
  avisos: Record<'indisponivel' | 'esperando' | 'vinculado' | 'desvinculado' | 'desistiu' | 'esgotou', string>
  /** For failures that bring no words of their own. */
  falhas: Record<'endereco' | 'conferir' | 'abrir' | 'desvincular', string>
}

export type Site = 'spotify' | 'twitch' | 'youtube'

/**
 * Builds the entry of a site that shows live streams. The API keys come from the id: 'twitch'
 * gives `twitchStatus`, `twitchLoginUrl` and `twitchUnlink`. The empty notices let a wait end
 * without a word.
 */
const aoVivo = (site: Site, titulo: string, texto: string): Plataforma => ({
  titulo,
  sub: 'Ao vivo no seu perfil',
  texto,
  autorizacao: autorizacoes[site],
  status: `${site}Status`,
  login: `${site}LoginUrl`,
  desvincular: `${site}Unlink`,
  desistir: 'Cancelar',
  avisos: {
    indisponivel: `A integração com a ${titulo} ainda não está disponível neste servidor.`,
    esperando: `Autorize o Murel na página da ${titulo} e volte para cá.`,
    vinculado: '',
    desvinculado: `${titulo} desvinculada. O "ao vivo" não aparece mais no seu perfil.`,
    desistiu: '',
    esgotou: '',
  },
  falhas: {
    endereco: `O endereço de autorização da ${titulo} é inválido.`,
    conferir: `Não consegui verificar a ${titulo}.`,
    abrir: `Não consegui abrir a ${titulo}.`,
    desvincular: `Não consegui desvincular a ${titulo}.`,
  },
})

/**
 * The `Record` makes the compiler ask for an entry as soon as `Site` gains a name. Spotify is
 * written out because it has a hint and words for the endings that `aoVivo` leaves silent.
 */
export const PLATAFORMAS: Record<Site, Plataforma> = {
  spotify: {
    titulo: 'Spotify',
    sub: 'Música no seu perfil e ouvir junto',
    texto:
      'Mostre o que você está escutando e acompanhe a música dos seus amigos. A reprodução continua no seu Spotify.',
    dica: 'Para ouvir junto, você precisa de Spotify Premium e do Spotify aberto em um aparelho.',
    autorizacao: autorizacoes.spotify,
    status: 'spotifyStatus',
    login: 'spotifyLoginUrl',
    desvincular: 'spotifyUnlink',
    desistir: 'Tentar novamente depois',
    avisos: {
      indisponivel:
        'A integração com o Spotify ainda não está disponível neste servidor. Peça a quem administra para habilitá-la.',
      esperando: 'Autorize o Murel na página do Spotify e volte para cá. A conexão será confirmada automaticamente.',
      vinculado: 'Spotify vinculado. Sua música pode aparecer no seu perfil.',
      desvinculado: 'Spotify desvinculado. Sua música não será mais exibida no perfil.',
      desistiu: 'Você pode tentar vincular novamente quando quiser.',
      esgotou:
        'A conexão ainda não foi confirmada. Se você fechou o navegador ou recusou o acesso, tente vincular novamente.',
    },
    falhas: {
      endereco: 'O endereço de autorização do Spotify é inválido.',
      conferir: 'Não consegui verificar o Spotify. Tente novamente.',
      abrir: 'Não consegui abrir o Spotify. Tente novamente.',
      desvincular: 'Não consegui desvincular o Spotify.',
    },
  },
  twitch: aoVivo(
    'twitch',
    'Twitch',
    'Quando você abrir uma live na Twitch, seu perfil e a lista de membros mostram "Ao vivo na Twitch" com o link.',
  ),
  youtube: aoVivo(
    'youtube',
    'YouTube',
    'Quando você abrir uma live pública no seu canal, seu perfil e a lista de membros mostram "Ao vivo no YouTube". Live não listada ou privada não aparece.',
  ),
}

/** The address to open, if it is the site's own authorisation page and nothing else. */
export function enderecoDeAutorizacao(dito: string, { autorizacao }: Plataforma): string | undefined {
  // Gives null for text that is no address, such as 'nada', where `new URL` would throw.
  const url = URL.parse(dito)
  const daPagina = url?.origin === autorizacao.origem && url.pathname === autorizacao.caminho
  // An origin leaves out the user name and password, so they need their own check. The query isn't
  // looked at, and stays in the answer.
  return daPagina && !url.username && !url.password ? url.href : undefined
}
