import { EventEmitter } from 'node:events'
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, watch, writeFileSync } from 'node:fs'
import { homedir, tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { DatabaseSync } from 'node:sqlite'
import type * as Electron from 'electron'
import { acharChromium } from '../chromium.mjs'
import { type Cdp, Chromium, type Dados } from './cdp.ts'
import { maquina } from './maquina.ts'
import { medirProcessos } from './processos.ts'

const semTela = process.platform === 'linux' && !process.env['DISPLAY'] && !process.env['WAYLAND_DISPLAY']

const OPCOES = [
  ...(semTela ? ['--headless=new', '--screen-info={1920x1080}'] : []),
  // Chromium refuses its sandbox to root.
  ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
  '--test-type', // no warning bar, which would take height from the pages
  '--no-first-run',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--disable-popup-blocking', // the real shell has none
  '--disable-quic',
  '--enable-unsafe-swiftshader',
  '--disable-gpu-compositing', // with no real GPU behind it, it only makes pages slower
  '--use-fake-device-for-media-stream',
  '--use-fake-ui-for-media-stream',
  '--allow-loopback-in-peer-connection',
  '--disable-renderer-backgrounding',
  '--disable-backgrounding-occluded-windows',
  '--disable-background-timer-throttling',
  '--accept-lang=pt-BR,pt',
]

/** An event whose default can be prevented. */
export const evitavel = <T extends object>(campos?: T) => ({
  ...(campos as T),
  defaultPrevented: false,
  preventDefault() {
    this.defaultPrevented = true
  },
})

export const pausa = (ms: number) => new Promise<void>((pronto) => setTimeout(pronto, ms))

/** Windows that the app has open; filled by the window class, asked by `quit`. */
export const abertas = new Set<{ close(): void; isDestroyed(): boolean }>()

/** The one running Chromium, from `start` on. */
export const motor = {
  chromium: undefined as unknown as Chromium,
  /** A page out of sight that opens the app's windows: popups have exactly the size asked for. */
  lancador: undefined as unknown as Cdp,
  lancadorId: '',
  versao: '',
  gpu: {} as Dados,
}

/** The app's own folder: this stand-in lies in it. */
const raiz = resolve(import.meta.dirname, '../..')
const pacote: { name: string; version: string } = JSON.parse(readFileSync(join(raiz, 'package.json'), 'utf8'))

const config = process.env['XDG_CONFIG_HOME'] ?? join(homedir(), '.config')
const pastas: Record<string, string> = {
  home: homedir(),
  appData: config,
  userData: join(config, pacote.name),
  desktop: join(homedir(), 'Desktop'),
  temp: tmpdir(),
  exe: process.execPath,
}

/** Engine switches, set before Chromium starts. */
class CommandLine {
  readonly #chaves = new Map<string, string>()
  appendSwitch(nome: string, valor = '') {
    this.#chaves.set(nome, valor)
  }
  hasSwitch(nome: string) {
    return this.#chaves.has(nome)
  }
  getSwitchValue(nome: string) {
    return this.#chaves.get(nome) ?? ''
  }
  removeSwitch(nome: string) {
    this.#chaves.delete(nome)
  }
  paraChromium() {
    // `--enable-logging=file` is Electron's own; Chromium logs to a file when it is told nothing else.
    const chaves = new Map(this.#chaves)
    if (chaves.get('enable-logging') === 'file') chaves.set('enable-logging', '')
    // Documents are answered anew for their content policy, and then no longer count as coming from this machine: their
    // pages would have to ask before they speak to a service on it.
    const desligadas = [chaves.get('disable-features'), 'LocalNetworkAccessChecks'].filter(Boolean)
    chaves.set('disable-features', desligadas.join())
    return [...chaves].map(([nome, valor]) => (valor ? `--${nome}=${valor}` : `--${nome}`))
  }
}

/** The resources folder of an installed program, for a run that plays one. */
const instalado = process.env['MUREL_COMO_INSTALADO']
if (instalado) Object.defineProperty(process, 'resourcesPath', { value: resolve(instalado) })

class App extends EventEmitter {
  readonly commandLine = new CommandLine()
  readonly name = pacote.name
  /** What the taskbar would know the app by. */
  idNoWindows = ''
  isPackaged = Boolean(instalado)
  /** As the real shell composes it: the app's and the shell's own names stand among the browser's. */
  userAgentFallback = `Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) ${pacote.name}/${pacote.version} Chrome/CHROMIUM Electron/45.8.2 Safari/537.36`
  #pronto: Promise<void> | undefined
  #trava: DatabaseSync | undefined
  #login: Electron.Settings = {}
  #saiu = false

  whenReady(): Promise<void> {
    this.#pronto ??= this.#iniciar()
    return this.#pronto
  }
  isReady() {
    return Boolean(motor.lancador)
  }
  getPath(nome: string) {
    const pasta = pastas[nome]
    if (!pasta) throw new Error(`Failed to get '${nome}' path`)
    return pasta
  }
  setPath(nome: string, pasta: string) {
    pastas[nome] = pasta
  }
  getAppPath() {
    return raiz
  }
  getName() {
    return pacote.name
  }
  getVersion() {
    return pacote.version
  }
  getLocale() {
    return this.commandLine.getSwitchValue('lang') || 'en-US'
  }
  setAppUserModelId(id: string) {
    this.idNoWindows = id
  }

  async getGPUInfo(_tipo: 'basic' | 'complete'): Promise<unknown> {
    const { gpu } = await motor.chromium.navegador.send('SystemInfo.getInfo')
    return { gpuDevice: gpu.devices.map((placa: object, i: number) => ({ ...placa, active: i === 0 })) }
  }
  getAppMetrics() {
    return medirProcessos()
  }
  getGPUFeatureStatus(): Electron.GPUFeatureStatus {
    return { ...motor.gpu.featureStatus, ...(maquina.codificaNaPlaca && { video_encode: 'enabled' }) }
  }

  setLoginItemSettings(item: Electron.Settings) {
    this.#login = item
  }
  getLoginItemSettings(): Electron.LoginItemSettings {
    const { openAtLogin = false, enabled = true } = this.#login
    return {
      openAtLogin,
      wasOpenedAtLogin: false,
      status: openAtLogin ? 'enabled' : 'not-registered',
      executableWillLaunchAtLogin: openAtLogin && enabled,
      launchItems: [],
    }
  }

  /** A database that only one process can hold: the system frees it however that process ends. */
  requestSingleInstanceLock(): boolean {
    const pasta = this.getPath('userData')
    const recado = join(pasta, 'segunda-instancia.json')
    mkdirSync(pasta, { recursive: true })
    const trava = new DatabaseSync(join(pasta, 'instancia.trava'))
    try {
      trava.exec('PRAGMA busy_timeout = 0; BEGIN EXCLUSIVE')
    } catch {
      trava.close()
      writeFileSync(`${recado}.novo`, JSON.stringify([process.argv, process.cwd()]))
      renameSync(`${recado}.novo`, recado)
      console.log(`[casca] já há um Murel aberto com os dados de ${pasta}: é ele que vem à frente`)
      return false
    }
    this.#trava = trava
    rmSync(recado, { force: true })
    const vigia = watch(pasta, { persistent: false }, (_, nome) => {
      if (nome !== 'segunda-instancia.json' || !existsSync(recado)) return
      const [argv, cwd] = JSON.parse(readFileSync(recado, 'utf8'))
      rmSync(recado, { force: true })
      this.emit('second-instance', {}, argv, cwd, null)
    })
    vigia.on('error', () => {})
    return true
  }

  quit() {
    const evento = evitavel()
    this.emit('before-quit', evento)
    if (evento.defaultPrevented) return
    for (const janela of [...abertas]) {
      janela.close()
      if (!janela.isDestroyed()) return
    }
    // The last window's end may have asked to quit as well.
    if (!this.#saiu) this.emit('will-quit', evitavel())
    this.exit()
  }

  exit(codigo = 0) {
    if (this.#saiu) return
    this.#saiu = true
    this.emit('quit', {}, codigo)
    process.exitCode = codigo
    this.#trava?.close()
    if (!motor.chromium) process.exit(codigo)
    // This process ends with Chromium's.
    motor.chromium.navegador.send('Browser.close').catch(() => {})
  }

  async #iniciar() {
    const binario = acharChromium()
    if (!binario) throw new Error('Nenhum Chromium nesta máquina; aponte um com MUREL_CHROMIUM.')
    const perfil = join(this.getPath('userData'), 'Chromium')
    mkdirSync(perfil, { recursive: true })
    // On Linux Chromium takes its language from the environment alone, and needs that language's pack.
    process.env['LANGUAGE'] = this.getLocale().replace('-', '_')
    const chromium = new Chromium(binario, [
      ...OPCOES,
      ...this.commandLine.paraChromium(),
      ...(process.env['MUREL_CHROMIUM_OPCOES']?.split(' ') ?? []),
      // Tests and people attach here; this process itself speaks through the pipe.
      `--remote-debugging-port=${process.env['MUREL_PORTA_DEVTOOLS'] ?? 0}`,
      `--user-data-dir=${perfil}`,
      '--app=data:text/html,<title>lancador</title>',
    ])
    motor.chromium = chromium
    chromium.processo.once('error', (erro) => {
      console.error('[casca] o Chromium não abriu:', erro.message)
      process.exit(1)
    })
    chromium.processo.once('exit', () => process.exit())
    await this.#prepararLancador(chromium)
    this.emit('ready', {}, {})
    for (const sinal of ['SIGINT', 'SIGTERM'] as const) process.on(sinal, () => this.quit())
    if (semTela) this.#contarOndeVer(perfil)
  }

  async #prepararLancador({ navegador, sessao }: Chromium) {
    let pagina: Dados
    while (!pagina) {
      const { targetInfos } = await navegador.send('Target.getTargets')
      pagina = targetInfos.find((alvo: Dados) => alvo.type === 'page')
      if (!pagina) await pausa(10)
    }
    const { targetId } = pagina
    const { sessionId } = await navegador.send('Target.attachToTarget', { targetId, flatten: true })
    const { windowId } = await navegador.send('Browser.getWindowForTarget', { targetId })
    await navegador.send('Browser.setWindowBounds', { windowId, bounds: { windowState: 'minimized' } })
    motor.lancadorId = targetId
    motor.lancador = sessao.call(motor.chromium, sessionId)
    const [{ product }, { gpu }] = await Promise.all([
      navegador.send('Browser.getVersion'),
      navegador.send('SystemInfo.getInfo'),
      navegador.send('Target.setAutoAttach', {
        autoAttach: true,
        waitForDebuggerOnStart: true,
        flatten: true,
        filter: [{ type: 'page' }],
      }),
    ])
    motor.versao = product.replace(/^.*\//, '').replace(/\..*/, '.0.0.0')
    motor.gpu = gpu
  }

  #contarOndeVer(perfil: string) {
    // Chromium writes down only a port that it chose itself.
    const porta =
      process.env['MUREL_PORTA_DEVTOOLS'] ?? readFileSync(join(perfil, 'DevToolsActivePort'), 'utf8').split('\n')[0]
    console.log(`[casca] sem tela: as janelas estão num Chromium invisível, em 127.0.0.1:${porta}`)
    console.log('[casca] para ver e usar: chrome://inspect → "Configure…" → esse endereço; ou `npm run foto`,')
    console.log('[casca]   com o --exemplo e a --pessoa deste Murel, se os teve')
  }
}

export const app = new App()
