/*
 * Connects the main page's requests about the desktop to the functions that carry them out. Most
 * handlers are passed on as they are; the icon and the system settings need a little work here.
 * Reading and changing the settings both answer through lerSistema, so the page gets the same
 * shape from either.
 */
import { ponte } from '#comum/ponte/index.ts'
import type { Sistema } from '#comum/ponte/sistema.ts'
import { ajustes } from '../dados/ajustes.ts'
import { janelaDe } from '../ponte/abertas.ts'
import { abrirLink } from '../ponte/cerca.ts'
import { handleTrusted } from '../ponte/portao.ts'
import { bandeja } from './bandeja.ts'
import { copiarImagem, copiarTexto } from './copiar.ts'
import { apagarFundo, lerFundo, salvarFundo } from './fundo.ts'
import { aplicarIcone } from './icones.ts'
import { gravarInicioComWindows, lerInicioComWindows } from './inicio.ts'
import { abrirLinkNovidades, resolverTiktok } from './links.ts'

function lerSistema(): Sistema {
  const { disponivel, ligado } = lerInicioComWindows()
  return {
    inicioDisponivel: disponivel,
    iniciarComWindows: ligado,
    fecharParaBandeja: ajustes.fecharParaBandeja.ler(),
  }
}

/** What the main page asks of the desktop: icons, start, background file, clipboard and links. */
export function registrarSistema(): void {
  handleTrusted(ponte.aplicarIcone, (id) => {
    bandeja.trocarIcone(id)
    // The page is answered with the variant really applied, which is "gotico" for an unknown id.
    return aplicarIcone(janelaDe('principal'), id)
  })
  handleTrusted(ponte.lerSistema, lerSistema)
  handleTrusted(ponte.gravarSistema, (mudanca) => {
    const { iniciarComWindows, fecharParaBandeja } = mudanca ?? {}
    // Only a real boolean touches the login item, so a change that leaves this field out keeps it
    // as it was.
    if (typeof iniciarComWindows === 'boolean') gravarInicioComWindows(iniciarComWindows)
    ajustes.fecharParaBandeja.mudar(fecharParaBandeja)
    // Reads the state back instead of repeating the request: where starting with Windows is
    // unavailable, asking for true still answers false.
    return lerSistema()
  })
  handleTrusted(ponte.salvarFundo, salvarFundo)
  handleTrusted(ponte.lerFundo, lerFundo)
  handleTrusted(ponte.apagarFundo, apagarFundo)
  handleTrusted(ponte.copiar, copiarTexto)
  handleTrusted(ponte.copiarImagem, copiarImagem)
  handleTrusted(ponte.openExternal, abrirLink)
  handleTrusted(ponte.resolverTiktok, (link) => resolverTiktok(link ?? ''))
  handleTrusted(ponte.abrirLinkNovidades, abrirLinkNovidades)
}
