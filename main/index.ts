import { app, dialog, session } from 'electron'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { registrarDiagnostico } from './captura/diagnostico/index.ts'
import { registrarCaptura } from './captura/pedidos.ts'
import {
  FEATURES_CAPTURA,
  FEATURES_DESATIVAR,
  featuresDoEncoder,
  lerOuDetectarVendor,
  salvarVendor,
  vendorAtivo,
} from './captura/placa.ts'
import { registrarContas } from './contas/pedidos.ts'
// The user data folder is set where this loads; it decides which instance is the only one.
import { pastaDeDados } from './dados/pasta.ts'
import { registrarConfig } from './dados/pedidos.ts'
import { atualizarAntesDeAbrir, checagemDeFundo } from './janelas/atualizacao.ts'
import { instalarMenu } from './janelas/menu.ts'
import { createWindow, registrarJanela } from './janelas/principal.ts'
import { instalarRegras } from './janelas/regras.ts'
import { servirRendererLocal } from './janelas/servidor.ts'
import { ajustarAceiteDoCs2, registrarCs2 } from './jogos/cs2/pedidos.ts'
import { registrarDeteccao } from './jogos/deteccao/pedidos.ts'
import { instalarImagensLol } from './jogos/lol/imagens.ts'
import { ajustarAceiteAutomatico, registrarLol } from './jogos/lol/pedidos.ts'
import { registrarRoblox } from './jogos/roblox/pedidos.ts'
import { registrarRobrunAuto } from './jogos/robrun/pedidos.ts'
import { registrarValorant } from './jogos/valorant/pedidos.ts'
import { ligarPainelLol, registrarPainelLol } from './painelLol/pedidos.ts'
import { ligarPainelRobrun, registrarPainelRobrun } from './painelRobrun/pedidos.ts'
import { programaSaindo } from './paradas.ts'
import { janelaDe, trazer } from './ponte/abertas.ts'
import { paginaDeDesenvolvimento } from './ponte/endereco.ts'
import { prepararCdm } from './sistema/cdm.ts'
import { registrarMyinstants } from './sistema/myinstants/index.ts'
import { registrarSistema } from './sistema/pedidos.ts'
import { registrarSobreposicao } from './sobreposicao/pedidos.ts'
import { registrarTeclas } from './teclas/teclas.ts'

/** The installer's `appId`: by it Windows ties windows and notices to the program's shortcut. */
const ID_DO_APP = 'app.murel.desktop'

/** The engine reads its switches once, before the platform is ready. */
function prepararMotor() {
  const featuresAmd = featuresDoEncoder(lerOuDetectarVendor(pastaDeDados))
  app.commandLine.appendSwitch('enable-features', [...FEATURES_CAPTURA, ...featuresAmd].join(','))
  app.commandLine.appendSwitch('disable-features', FEATURES_DESATIVAR.join(','))
  app.commandLine.appendSwitch('autoplay-policy', 'no-user-gesture-required')
  // Date fields and the forms' own complaints follow the engine's language, which would be the system's.
  app.commandLine.appendSwitch('lang', 'pt-BR')
  // Sites get the user agent of a plain browser.
  app.userAgentFallback = app.userAgentFallback.replace(/ murel-app\/\S+/i, '').replace(/ Electron\/\S+/i, '')
}

/** Every channel answers from the first moment, before any window exists. Quitting stops things in this same order. */
function registrarPonte() {
  registrarContas()
  registrarConfig()
  registrarSistema()
  registrarMyinstants()
  registrarCaptura()
  registrarDiagnostico()
  registrarJanela()
  registrarSobreposicao()
  registrarTeclas()
  registrarCs2()
  registrarLol()
  registrarPainelLol()
  registrarPainelRobrun()
  registrarRobrunAuto()
  registrarDeteccao()
  registrarRoblox()
  registrarValorant()
}

function responderAoSistema() {
  if (process.platform === 'win32') app.setAppUserModelId(ID_DO_APP)
  app.on('second-instance', () => {
    const janela = janelaDe('principal') ?? janelaDe('splash')
    if (janela) trazer(janela)
  })
  app.on('activate', () => {
    if (!janelaDe('principal') && !janelaDe('splash')) createWindow()
  })
  app.on('window-all-closed', () => {
    if (process.platform !== 'darwin') app.quit()
  })
  app.on('before-quit', programaSaindo)
  // Electron would stop everything behind a window with the English trace.
  process.on('uncaughtException', (erro) => console.error('[murel] erro que ninguém tratou:', erro))
  // Where nobody reads the log any more, writing that line would be the next such error, without end.
  for (const saida of [process.stdout, process.stderr]) saida.on('error', () => {})
}

/** The road from a ready platform to the open app; each step waits for the one before it. */
async function abrir() {
  // 1. The pages, and the rules that they live by.
  if (!paginaDeDesenvolvimento) await servirRendererLocal()
  instalarRegras(session.defaultSession)
  instalarMenu()
  // 2. The splash, and the update behind it.
  await atualizarAntesDeAbrir().catch((erro: Error) => console.error('[update] tela de abertura falhou:', erro.message))
  // 3. Protected media.
  await prepararCdm()
  // 4. What the games' pictures need.
  instalarImagensLol(session.defaultSession, { pastaCache: pastaDeDados })
  anotarPlaca()
  // 5. The main window.
  createWindow()
  // 6. Panels over games.
  ligarPainelLol()
  ligarPainelRobrun()
  // 7. Newer versions, found while the program runs.
  checagemDeFundo().catch((erro: Error) => console.error('[update] check falhou:', erro.message))
  // 8. Automatic match acceptance.
  ajustarAceiteAutomatico()
  ajustarAceiteDoCs2()
}

/** The encoder's features of the next start follow the card that is really in use. */
function anotarPlaca() {
  app
    .getGPUInfo('basic')
    .then((info) => salvarVendor(pastaDeDados, vendorAtivo((info as { gpuDevice?: unknown }).gpuDevice)))
    .catch(() => {})
}

if (app.requestSingleInstanceLock()) {
  prepararMotor()
  registrarPonte()
  responderAoSistema()
  app
    .whenReady()
    .then(abrir)
    .catch((erro: Error) => {
      // Without pages there is nothing to show; staying would only keep the next start out.
      console.error('[murel] não abriu:', erro)
      dialog.showErrorBox('O Murel não conseguiu abrir', textoDaFalha(erro))
      app.exit(1)
    })
} else {
  app.exit(0)
}
