import { hospedeiros, SERVICO_PADRAO, sites } from '#comum/enderecos.ts'
import { loadConfig } from '../dados/config.ts'
import { abrirLink } from '../ponte/cerca.ts'

const MAIS_SALTOS = 4
const ESPERA_MS = 8000

/** An https address without credentials or port, on exactly one of these hosts. */
export function linkPermitido(url: string, hosts: string[]): boolean {
  if (!URL.canParse(url)) return false
  const { protocol, username, password, port, hostname } = new URL(url)
  // The parser drops an explicit :443, which is refused like any other port.
  const comPorta = port !== '' || /^https:\/\/[^/?#\\]*:\d*(?:[/?#\\]|$)/i.test(url.trim())
  return protocol === 'https:' && !username && !password && !comPorta && hosts.includes(hostname)
}

const hostDe = (url: unknown) => (typeof url === 'string' && URL.canParse(url) ? new URL(url).hostname : undefined)

/** Opens a link of the release notes, which the service writes: only known hosts are followed. */
export async function abrirLinkNovidades(url: string): Promise<boolean> {
  const servico = hostDe(loadConfig().tokenUrl) ?? hostDe(SERVICO_PADRAO) ?? ''
  return linkPermitido(url, [hospedeiros.github, servico]) && abrirLink(url)
}

const noTiktok = (host: string) => host === hospedeiros.tiktok || host.endsWith(`.${hospedeiros.tiktok}`)

function ehLinkCurto({ protocol, hostname, pathname }: URL): boolean {
  if (protocol !== 'https:') return false
  if (hospedeiros.tiktokCurtos.some((curto) => curto === hostname)) return true
  const principal = hostname === hospedeiros.tiktok || hostname === new URL(sites.tiktok).hostname
  return principal && pathname.startsWith('/t/')
}

/** Follows a TikTok short link, without leaving TikTok, to the id of its video. */
export async function resolverTiktok(
  link: string,
  pedir: (url: URL, opcoes: RequestInit) => Promise<Response> = fetch,
): Promise<string | null> {
  if (!URL.canParse(link)) return null
  let url = new URL(link)
  if (!ehLinkCurto(url)) return null
  for (let salto = 0; salto < MAIS_SALTOS; salto++) {
    const resposta = await pedir(url, {
      method: 'HEAD',
      redirect: 'manual',
      signal: AbortSignal.timeout(ESPERA_MS),
    }).catch(() => null)
    const destino = resposta?.headers.get('location')
    if (!destino || !URL.canParse(destino, url.href)) return null
    url = new URL(destino, url)
    if (!noTiktok(url.hostname)) return null
    const id = url.pathname.match(/\/video\/(\d{6,25})/)?.[1]
    if (id) return id
  }
  return null
}
