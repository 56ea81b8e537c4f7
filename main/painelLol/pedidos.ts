/*
 * Holds the single panel controller and connects the bridge's channels to it. Requests create the
 * controller when there is none, while one-way messages reach only one that already exists. When
 * the main window's stops run, the controller is destroyed and forgotten, and a later request
 * builds a new one.
 */
import { session } from 'electron'
import { ehRegistro } from '#comum/json.ts'
import { ponte } from '#comum/ponte/index.ts'
import { pastaDeDados } from '../dados/pasta.ts'
import { partidaAoVivo } from '../jogos/lol/aoVivo.ts'
import { pararComAJanela } from '../paradas.ts'
import { handleTrusted, ouvir } from '../ponte/portao.ts'
import { nativo } from '../sistema/ambiente.ts'
import { criarPainelLol, type PainelLol } from './painel.ts'

let painel: PainelLol | undefined

/**
 * May run twice, at the window's closing and at quit; with painel cleared, the second run does
 * nothing.
 */
function desligar() {
  painel?.destruir()
  painel = undefined
}

/** The panel's one controller. It lives as long as the main window. */
export function ligarPainelLol(): PainelLol {
  painel ??= criarPainelLol({
    pastaCache: pastaDeDados,
    script: nativo('murel-lol', 'tab.ps1'),
    lerPartida: partidaAoVivo,
    buscar: (url, opcoes) => session.defaultSession.fetch(url, opcoes),
  })
  return painel
}

/** What the main page asks of the panel, and what the panel's own page says. */
export function registrarPainelLol(): void {
  handleTrusted(ponte.painelLol.prefs, () => ligarPainelLol().prefs())
  handleTrusted(ponte.painelLol.mudar, (mudanca) => ligarPainelLol().mudarPrefs(mudanca))
  handleTrusted(ponte.painelLol.posicionar, (ligar) => ligarPainelLol().posicionar(ligar))
  handleTrusted(ponte.painelLol.layoutPadrao, () => ligarPainelLol().mudarLayout({ padrao: true }))

  ouvir(ponte.painelLol.tamanho, (altura) => painel?.tamanho(altura))
  // Anything but a record is dropped, since mudarLayout takes its argument apart.
  ouvir(ponte.painelLol.layout, (mudanca) => ehRegistro(mudanca) && painel?.mudarLayout(mudanca))
  ouvir(ponte.painelLol.concluir, () => painel?.posicionar(false))
  pararComAJanela(desligar)
}
