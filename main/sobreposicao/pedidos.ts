import { ponte } from '../../comum/ponte/index.ts'
import { handleTrusted, ouvir } from '../ponte/portao.ts'
import { sobreposicao } from './sobreposicao.ts'

/** What the main page asks of the overlay, and what the overlay's own page says. */
export function registrarSobreposicao(): void {
  ouvir(ponte.sobreposicao.estado, sobreposicao.estado)
  handleTrusted(ponte.sobreposicao.prefs, sobreposicao.prefs)
  handleTrusted(ponte.sobreposicao.mudar, sobreposicao.mudarPrefs)
  handleTrusted(ponte.sobreposicao.posicionar, sobreposicao.posicionar)
  // No native module draws inside games in exclusive full screen.
  handleTrusted(ponte.sobreposicao.jogos, () => [])
  handleTrusted(ponte.sobreposicao.conectar, () => ({ ok: false, erro: 'Módulo nativo indisponível.' }))

  ouvir(ponte.sobreposicao.tamanho, sobreposicao.tamanho)
  ouvir(ponte.sobreposicao.concluir, () => sobreposicao.posicionar(false))
}
