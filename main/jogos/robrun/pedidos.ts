/*
 * Creates the one automatic counter when the module loads, and joins it to the game's log, the
 * screen reader, the preferences and the bridge to the interface. News goes out through empurrar,
 * while requests are answered only once registrarRobrunAuto has run.
 */
import { join } from 'node:path'
import { app } from 'electron'
import { ponte } from '#comum/ponte/index.ts'
import { ajustes } from '../../dados/ajustes.ts'
import { painelRobrunLigado } from '../../painelRobrun/pedidos.ts'
import { pararComAJanela } from '../../paradas.ts'
import { empurrar, handleTrusted } from '../../ponte/portao.ts'
import { nativo } from '../../sistema/ambiente.ts'
import { criarRobrunAuto } from './contador.ts'
import { diarioRobrun } from './diario.ts'
import { criarLeitorDeTela } from './tela/leitor.ts'

const { ler: lerPrefsRobrunAuto, mudar } = ajustes.robrunAuto

const robrunAuto = criarRobrunAuto({
  caminhoLog: join(app.getPath('home'), 'AppData', 'LocalLow', 'Kefir', 'ROB RUN', 'Player.log'),
  leitorTela: criarLeitorDeTela({
    script: nativo('murel-robrun', 'ocr.ps1'),
    // Asked again at each reading, so a moved window is followed. Without a panel it gives null,
    // and the screen reader then takes the whole primary display.
    retangulo: () => painelRobrunLigado()?.retangulo() ?? null,
    log: diarioRobrun('ocr'),
  }),
  lerPrefs: lerPrefsRobrunAuto,
  avisarCorrida: (acao) => empurrar(ponte.painelRobrun.onAcao, acao),
  avisarEstado: (estado) => empurrar(ponte.robrunAuto.onEstado, estado),
  log: diarioRobrun('auto'),
})

/** Tells the panel and the counter whether the game runs; detection does so each time that it looks. */
export function avisarRobrun(aberto: boolean): void {
  painelRobrunLigado()?.jogoAberto(aberto)
  robrunAuto.jogoAberto(aberto)
}

export function registrarRobrunAuto(): void {
  handleTrusted(ponte.robrunAuto.estado, robrunAuto.estado)
  handleTrusted(ponte.robrunAuto.mudar, (mudanca) => {
    mudar(mudanca)
    // The answer is the state after the change, so the caller needs no second request.
    return robrunAuto.estado()
  })
  pararComAJanela(robrunAuto.destruir)
}
