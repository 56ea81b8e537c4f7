/*
 * Ties the bridge's overlay channels to the one sobreposicao object, with ouvir for what is merely
 * told and handleTrusted for the requests.
 */
import { ponte } from '#comum/ponte/index.ts'
import { pararComAPagina } from '../paradas.ts'
import { handleTrusted, ouvir } from '../ponte/portao.ts'
import { sobreposicao } from './sobreposicao.ts'

/** What the main page asks of the overlay, and what the overlay's own page says. */
export function registrarSobreposicao(): void {
  ouvir(ponte.sobreposicao.estado, sobreposicao.estado)
  handleTrusted(ponte.sobreposicao.prefs, sobreposicao.prefs)
  handleTrusted(ponte.sobreposicao.mudar, sobreposicao.mudarPrefs)
  handleTrusted(ponte.sobreposicao.posicionar, sobreposicao.posicionar)
  handleTrusted(ponte.sobreposicao.jogos, sobreposicao.jogosNativos)
  handleTrusted(ponte.sobreposicao.conectar, sobreposicao.conectarNativo)

  ouvir(ponte.sobreposicao.tamanho, sobreposicao.tamanho)
  // Whatever the overlay's page sends along is dropped: this channel can end edit mode but not
  // start it.
  ouvir(ponte.sobreposicao.concluir, () => sobreposicao.posicionar(false))
  pararComAPagina(sobreposicao.destruir)
}
