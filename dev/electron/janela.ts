import { EventEmitter } from 'node:events'
import { readFileSync } from 'node:fs'
import type * as Electron from 'electron'
import { abertas, app, evitavel, motor } from './app.ts'
import { filmarFonte } from './captura.ts'
import type { Cdp, Dados } from './cdp.ts'
import { levarParaFora, padroesDeFora } from './fora.ts'
import { NativeImage, nativeImage } from './imagem.ts'
import { ipcMain } from './ipc.ts'
import { Menu } from './menu.ts'
import { avisarGestos, correio, ligar, mundoDaPagina, mundoDoPreload } from './pagina.ts'
import { session } from './sessao.ts'
import { Zoom } from './zoom.ts'

const { escrever, ler } = correio()

/** A function as text for a page. */
const emTexto = (f: unknown) => `(${f})`

/** One frame of a page, as DevTools tells it. */
class Quadro {
  url = ''
  readonly parent: Quadro | null
  constructor(parent: Quadro | null) {
    this.parent = parent
  }
  get top(): Quadro {
    return this.parent?.top ?? this
  }
}

class WebContents extends EventEmitter {
  readonly id: number
  readonly session = session.defaultSession
  /** There once the window has opened. */
  cdp!: Cdp
  readonly #janela: BrowserWindow
  readonly #quadros = new Map<string, Quadro>()
  readonly #sessoes = new Set<Cdp>()
  /** Script worlds named as the preload's, and the frame that each one belongs to. */
  readonly #mundos = new Map<number, string>()
  #mundoPrincipal: number | undefined
  #abrirJanela: (detalhes: Dados) => unknown = () => ({ action: 'deny' })
  #endereco = ''
  #ultimaFoto: Promise<unknown> = Promise.resolve()
  readonly zoom: Zoom

  constructor(id: number, janela: BrowserWindow) {
    super()
    this.id = id
    this.#janela = janela
    this.zoom = new Zoom(janela)
  }

  get mainFrame() {
    return this.#quadro(this.#janela.alvo)
  }
  getURL() {
    return this.mainFrame.url
  }
  isDestroyed() {
    return this.#janela.isDestroyed()
  }
  setWindowOpenHandler(f: (detalhes: Dados) => unknown) {
    this.#abrirJanela = f
  }
  setZoomMode(modo: string) {
    this.zoom.isolado = modo === 'isolated'
  }
  setZoomFactor(fator: number) {
    this.zoom.mudar(fator)
  }
  getZoomFactor() {
    return this.zoom.fator
  }
  reload() {
    this.cdp.send('Page.reload').catch(() => {})
  }
  openDevTools(opcoes?: Electron.OpenDevToolsOptions) {
    this.#janela.anotar('openDevTools', opcoes)
  }
  isDevToolsOpened() {
    return 'openDevTools' in this.#janela.anotado
  }

  /** What any frame can do. One of another site has a process of its own, and with it a session. */
  async #ligarQuadros(cdp: Cdp) {
    this.#sessoes.add(cdp)
    // The new page itself is closed by the window list: only its address reaches the app.
    cdp.on('Page.windowOpen', ({ url }) => this.#abrirJanela({ url, disposition: 'new-window' }))
    cdp.on('Runtime.bindingCalled', (e) => this.#receber(ler(e.payload), e.executionContextId))
    cdp.on('Target.attachedToTarget', async ({ sessionId }) => {
      const deFora = motor.chromium.sessao(sessionId)
      // It may have gone meanwhile.
      await this.#ligarQuadros(deFora).catch(() => {})
      deFora.send('Runtime.runIfWaitingForDebugger').catch(() => {})
    })
    await Promise.all([
      cdp.send('Page.enable'),
      cdp.send('Runtime.enable'),
      cdp.send('Runtime.addBinding', { name: 'cascaEnviar', executionContextName: 'preload' }),
      cdp.send('Page.addScriptToEvaluateOnNewDocument', {
        source: `${emTexto(avisarGestos)}()`,
        worldName: 'preload',
      }),
      cdp.send('Target.setAutoAttach', {
        autoAttach: true,
        waitForDebuggerOnStart: true,
        flatten: true,
        filter: [{ type: 'iframe' }],
      }),
    ])
  }

  /** Resolves once what now runs in its frames has ended. */
  emRepouso(): Promise<unknown> {
    return Promise.allSettled([...this.#sessoes].map((cdp) => cdp.send('Runtime.evaluate', { expression: '0' })))
  }

  async ligar(cdp: Cdp, preload: string | undefined) {
    this.cdp = cdp
    this.#seguirQuadros(cdp)
    this.#seguirMensagens(cdp)
    this.#seguirSaida(cdp)
    const aoNascer = (source: string, worldName?: string) =>
      cdp.send('Page.addScriptToEvaluateOnNewDocument', { source, worldName })
    const codigo = preload ? readFileSync(preload, 'utf8') : ''
    await Promise.all([
      this.#ligarQuadros(cdp),
      cdp.send('Inspector.enable'),
      cdp.send('Log.enable'),
      cdp.send('Emulation.setUserAgentOverride', {
        userAgent: app.userAgentFallback.replace('CHROMIUM', motor.versao),
        acceptLanguage: 'pt-BR,pt',
      }),
      aoNascer(`if (window === top) ${emTexto(mundoDaPagina)}(${emTexto(ligar)}, ${emTexto(filmarFonte)})`),
      aoNascer(
        `if (window === top) { ${emTexto(mundoDoPreload)}(${emTexto(ligar)}, ${emTexto(correio)}());
        (function (require, module, exports) { ${codigo}\n })(() => cascaElectron, {}, {}) }`,
        'preload',
      ),
      cdp.send('Fetch.enable', {
        patterns: [
          ...['Request', 'Response'].map((requestStage) => ({ resourceType: 'Document', requestStage })),
          ...padroesDeFora,
          ...session.defaultSession.padroes,
        ],
      }),
    ])
  }

  #quadro(id: string, pai: Quadro | null = null): Quadro {
    let quadro = this.#quadros.get(id)
    if (!quadro) {
      quadro = new Quadro(pai)
      this.#quadros.set(id, quadro)
    }
    return quadro
  }

  #seguirQuadros(cdp: Cdp) {
    cdp.on('Page.frameAttached', ({ frameId, parentFrameId }) => this.#quadro(frameId, this.#quadro(parentFrameId)))
    cdp.on('Page.frameDetached', ({ frameId }) => this.#quadros.delete(frameId))
    cdp.on('Page.frameNavigated', ({ frame }) => {
      this.#quadro(frame.id, frame.parentId ? this.#quadro(frame.parentId) : null).url = frame.url
      if (!frame.parentId) this.emit('did-navigate', {}, frame.url)
    })
    cdp.on('Page.navigatedWithinDocument', ({ frameId, url }) => {
      this.#quadro(frameId).url = url
    })
    cdp.on('Runtime.executionContextCreated', ({ context }) => {
      if (context.name !== 'preload') return
      this.#mundos.set(context.id, context.auxData.frameId)
      if (context.auxData.frameId === this.#janela.alvo) this.#mundoPrincipal = context.id
    })
    cdp.on('Runtime.executionContextDestroyed', ({ executionContextId }) => this.#mundos.delete(executionContextId))
  }

  #seguirMensagens(cdp: Cdp) {
    const contar = (level: string, message: string, sourceId = '', lineNumber = 0) =>
      this.emit('console-message', { level, message, sourceId, lineNumber, frame: this.mainFrame })
    const niveis: Record<string, string> = { log: 'info', warn: 'warning', verbose: 'debug' }
    cdp.on('Runtime.consoleAPICalled', ({ type, args, stackTrace }) => {
      const [onde] = stackTrace?.callFrames ?? []
      const texto = args.map((a: Dados) => a.value ?? a.description ?? a.type).join(' ')
      contar(niveis[type] ?? type, texto, onde?.url, onde?.lineNumber)
    })
    cdp.on('Runtime.exceptionThrown', ({ exceptionDetails: e }) =>
      contar('error', `Uncaught ${e.exception?.description ?? e.text}`, e.url, e.lineNumber),
    )
    cdp.on('Log.entryAdded', ({ entry }) =>
      contar(niveis[entry.level] ?? entry.level, entry.text, entry.url, entry.lineNumber),
    )
  }

  #seguirSaida(cdp: Cdp) {
    cdp.on('Page.loadEventFired', () => {
      this.emit('did-finish-load')
      this.#janela.pintada()
    })
    cdp.on('Inspector.targetCrashed', () => this.emit('render-process-gone', {}, { reason: 'crashed', exitCode: 1 }))
    // The page always objects to being unloaded. If no navigation has begun, someone closes the window.
    let navegando = false
    const comeca = (e: Dados) => {
      if (e.frameId === this.#janela.alvo && !/same/i.test(e.navigationType)) navegando = true
    }
    cdp.on('Page.frameRequestedNavigation', comeca)
    cdp.on('Page.frameStartedNavigating', comeca)
    cdp.on('Page.frameStoppedLoading', (e) => {
      if (e.frameId === this.#janela.alvo) navegando = false
    })
    cdp.on('Page.javascriptDialogOpening', (e) => {
      if (e.type !== 'beforeunload') return
      cdp.send('Page.handleJavaScriptDialog', { accept: navegando || this.#janela.podeFechar() }).catch(() => {})
    })
    cdp.on('Fetch.requestPaused', async (e) => {
      try {
        if (await session.defaultSession.desviar(cdp, e)) return
        const daJanela = e.resourceType === 'Document' && e.frameId === this.#janela.alvo
        if (daJanela || !(await levarParaFora(cdp, e))) await this.#documento(e)
      } catch {
        // It ended meanwhile.
      }
    })
  }

  async loadURL(url: string) {
    await this.#janela.aberta
    this.#endereco = url
    const carregada = new Promise((pronto) => this.cdp.once('Page.loadEventFired', pronto))
    const { errorText } = await this.cdp.send('Page.navigate', { url })
    if (errorText) {
      this.emit('did-fail-load', {}, -2, errorText, url, true)
      throw new Error(`${errorText} loading '${url}'`)
    }
    await carregada
    // Without a gesture Chromium skips the page's objection, and with it our 'close'.
    await this.cdp.send('Runtime.evaluate', { expression: '0', userGesture: true })
  }

  async executeJavaScript(expression: string, userGesture = false): Promise<Dados> {
    const { result, exceptionDetails: e } = await this.cdp.send('Runtime.evaluate', {
      expression,
      userGesture,
      awaitPromise: true,
      returnByValue: true,
    })
    if (e) throw new Error(e.exception?.description ?? e.text)
    return result.value
  }

  async capturePage(): Promise<NativeImage> {
    const { data } = await this.cdp.send('Page.captureScreenshot', { format: 'png' })
    return nativeImage.createFromBuffer(Buffer.from(data, 'base64'))
  }

  /** A small picture of the page, as a list of windows shows it; empty while it is out of sight, as on Windows. */
  async miniatura(maior: Electron.Size): Promise<NativeImage> {
    const { width, height } = this.#janela.getBounds()
    const scale = Math.min(maior.width / width, maior.height / height)
    if (!scale || !this.#janela.isVisible() || this.#janela.isMinimized()) return nativeImage.createEmpty()
    const clip = { x: 0, y: 0, width, height, scale }
    // Chromium shrinks the page for the picture and then restores it: with two at once, to the other's small size.
    const foto = this.#ultimaFoto.then(() =>
      this.cdp.send('Page.captureScreenshot', { format: 'jpeg', quality: 76, clip }),
    )
    this.#ultimaFoto = foto.catch(() => {})
    const { data } = await foto
    const tamanho = { width: Math.round(width * scale), height: Math.round(height * scale) }
    return new NativeImage({ tipo: 'jpeg', bytes: Buffer.from(data, 'base64'), ...tamanho })
  }

  send(canal: string, ...args: unknown[]) {
    this.#entregar({ tipo: 'send', canal, args })
  }

  #entregar(mensagem: object, contextId = this.#mundoPrincipal) {
    const expression = `cascaReceber(${JSON.stringify(escrever(mensagem))})`
    // The page may not be there yet, or have gone.
    this.cdp?.send('Runtime.evaluate', { expression, contextId }).catch(() => {})
  }

  async #receber({ tipo, canal, args, id, ...estado }: Dados, mundo: number) {
    if (tipo === 'estado') return this.#janela.mudou(estado)
    if (tipo === 'arrasto') return this.#janela.arrastar(estado.lugar)
    if (tipo === 'gesto') return this.emit(estado.nome, {}, estado.gesto)
    if (tipo === 'tecla') return Menu.apertar(estado.tecla, this.#janela)
    const senderFrame = this.#quadros.get(this.#mundos.get(mundo) ?? '') ?? null
    const evento = { sender: this, senderFrame, reply: (c: string, ...valores: unknown[]) => this.send(c, ...valores) }
    if (tipo === 'send') return ipcMain.emit(canal, evento, ...args)
    try {
      const responder = ipcMain.respostas.get(canal)
      if (!responder) throw new Error(`No handler registered for '${canal}'`)
      this.#entregar({ id, valor: await responder(evento, ...args) }, mundo)
    } catch (erro) {
      this.#entregar({ id, erro: `Error invoking remote method '${canal}': ${erro}` }, mundo)
    }
  }

  /** A document on its way: first the request, which the app may stop, then the answer, whose headers it may change. */
  async #documento(e: Dados) {
    const { requestId, request, frameId, responseHeaders, responseStatusCode: status } = e
    const naJanela = frameId === this.#janela.alvo
    if (!responseHeaders && !e.responseErrorReason) {
      const evento = evitavel({ url: request.url, isMainFrame: naJanela, isSameDocument: false })
      if (naJanela && request.url !== this.#endereco) this.emit('will-navigate', evento, request.url)
      return evento.defaultPrevented
        ? this.cdp.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' })
        : this.cdp.send('Fetch.continueRequest', { requestId })
    }
    const porCabecalhos = session.defaultSession.ouvinteDosCabecalhos(request.url)
    if (!porCabecalhos || !responseHeaders || (status >= 300 && status < 400)) {
      return this.cdp.send('Fetch.continueRequest', { requestId })
    }
    const antes: Record<string, string[]> = {}
    for (const { name, value } of responseHeaders) {
      antes[name] ??= []
      antes[name].push(value)
    }
    const resposta = await new Promise<Electron.HeadersReceivedResponse>((pronto) =>
      porCabecalhos(
        {
          url: request.url,
          method: request.method,
          statusCode: status,
          resourceType: naJanela ? 'mainFrame' : 'subFrame',
          responseHeaders: antes,
        } as Electron.OnHeadersReceivedListenerDetails,
        pronto,
      ),
    )
    if (resposta.cancel) return this.cdp.send('Fetch.failRequest', { requestId, errorReason: 'BlockedByClient' })
    if (!resposta.responseHeaders) return this.cdp.send('Fetch.continueRequest', { requestId })
    // Chromium enforces a new content policy only in an answer that is given anew.
    const { body, base64Encoded } = await this.cdp.send('Fetch.getResponseBody', { requestId })
    return this.cdp.send('Fetch.fulfillRequest', {
      requestId,
      responseCode: status,
      responseHeaders: Object.entries(resposta.responseHeaders).flatMap(([name, v]) =>
        [v].flat().map((value) => ({ name, value })),
      ),
      body: base64Encoded ? body : Buffer.from(body).toString('base64'),
    })
  }
}

let abrindo: Promise<unknown> = Promise.resolve()

export class BrowserWindow extends EventEmitter {
  static #ultimo = 0
  /** The one window that has the focus. Pages out of sight all believe they have it. */
  static #focada: BrowserWindow | undefined
  static #focar(janela: BrowserWindow | undefined) {
    const antes = BrowserWindow.#focada
    if (antes === janela) return
    BrowserWindow.#focada = janela
    antes?.emit('blur')
    janela?.emit('focus')
  }
  /** The real shell promises no order, and lists the newest first. */
  static getAllWindows() {
    return ([...abertas] as BrowserWindow[]).reverse()
  }
  static fromWebContents(pagina: WebContents) {
    return BrowserWindow.getAllWindows().find((janela) => janela.webContents === pagina) ?? null
  }

  readonly id: number
  readonly webContents: WebContents
  readonly aberta: Promise<void>
  /** What only Windows can show, by the method that asked for it: the arguments of its last call. */
  readonly anotado: Record<string, unknown[]> = {}
  readonly opcoes: Electron.BrowserWindowConstructorOptions
  alvo = ''
  #janelaId = 0
  #limites: Electron.Rectangle
  #visivel = false
  #modo = 'normal'
  #pintada = false

  constructor(opcoes: Electron.BrowserWindowConstructorOptions = {}) {
    super()
    if (!app.isReady()) throw new Error('Cannot create BrowserWindow before app is ready')
    const { x = 100, y = 100, width = 800, height = 600 } = opcoes
    this.id = ++BrowserWindow.#ultimo
    this.opcoes = opcoes
    this.#limites = { x, y, width, height }
    this.webContents = new WebContents(this.id, this)
    abertas.add(this)
    this.aberta = this.#abrir()
    abrindo = this.aberta.catch(() => {})
  }

  async #abrir() {
    await abrindo // one at a time: that is how a new page is known to be ours
    const { navegador } = motor.chromium
    const ligada = new Promise<Dados>((pronto) => {
      const nossa = (e: Dados) => {
        if (e.targetInfo.openerId !== motor.lancadorId) return
        navegador.off('Target.attachedToTarget', nossa)
        pronto(e)
      }
      navegador.on('Target.attachedToTarget', nossa)
    })
    await motor.lancador.send('Runtime.evaluate', {
      expression: 'open("about:blank", "_blank", "popup,noopener")',
      userGesture: true,
    })
    const { sessionId, targetInfo } = await ligada
    const cdp = motor.chromium.sessao(sessionId)
    this.alvo = targetInfo.targetId
    await this.webContents.ligar(cdp, this.opcoes.webPreferences?.preload)
    if (this.opcoes.transparent) {
      await cdp.send('Emulation.setDefaultBackgroundColorOverride', { color: { r: 0, g: 0, b: 0, a: 0 } })
    }
    await cdp.send('Runtime.runIfWaitingForDebugger')
    this.#janelaId = (await navegador.send('Browser.getWindowForTarget', { targetId: this.alvo })).windowId
    const { x: left, y: top, width, height } = this.#limites
    await this.#colocar({ left, top, width, height })
    if (this.opcoes.show === false) await this.#colocar({ windowState: 'minimized' })
    else this.#visivel = true
    navegador.on('Target.detachedFromTarget', (e) => {
      if (e.sessionId === sessionId) this.#sumir()
    })
  }

  #colocar(bounds: object) {
    return motor.chromium.navegador.send('Browser.setWindowBounds', { windowId: this.#janelaId, bounds })
  }
  #mandar(bounds: object) {
    this.aberta.then(() => this.#colocar(bounds)).catch(() => {})
  }
  anotar(metodo: string, ...args: unknown[]) {
    this.anotado[metodo] = args
  }

  loadURL(url: string) {
    return this.webContents.loadURL(url)
  }
  getBounds() {
    return { ...this.#limites }
  }
  setBounds(limites: Partial<Electron.Rectangle>) {
    Object.assign(this.#limites, limites)
    this.#mandar({ left: limites.x, top: limites.y, width: limites.width, height: limites.height })
    this.webContents.zoom.aplicar()
  }
  getMediaSourceId() {
    return `window:${this.id}:0`
  }
  getTitle() {
    return this.opcoes.title ?? ''
  }
  isVisible() {
    return this.#visivel
  }
  isFocused() {
    return BrowserWindow.#focada === this
  }
  isMinimized() {
    return this.#modo === 'minimized'
  }
  isMaximized() {
    return this.#modo === 'maximized'
  }
  isFullScreen() {
    return this.#modo === 'fullscreen'
  }
  #mudarModo(modo: string, evento: string) {
    this.#modo = modo
    this.#mandar({ windowState: modo })
    this.emit(evento)
  }
  minimize() {
    this.#mudarModo('minimized', 'minimize')
  }
  maximize() {
    this.#mudarModo('maximized', 'maximize')
  }
  unmaximize() {
    this.#mudarModo('normal', 'unmaximize')
  }
  restore() {
    this.#mudarModo('normal', 'restore')
  }
  setFullScreen(ligar: boolean) {
    if (ligar === this.isFullScreen()) return
    this.#mudarModo(ligar ? 'fullscreen' : 'normal', ligar ? 'enter-full-screen' : 'leave-full-screen')
  }
  /** DevTools can't unmap a window: a hidden one is minimised here, and its page counts as hidden, as it should. */
  hide() {
    this.#visivel = false
    this.#mandar({ windowState: 'minimized' })
    this.blur()
    this.emit('hide')
  }
  show() {
    this.showInactive()
    this.focus()
  }
  showInactive() {
    if (this.#visivel) return
    this.#visivel = true
    this.#mandar({ windowState: this.#modo === 'minimized' ? 'normal' : this.#modo })
    this.emit('show')
  }
  focus() {
    if (this.opcoes.focusable === false) return
    this.aberta.then(() => this.webContents.cdp.send('Page.bringToFront')).catch(() => {})
    if (this.#visivel) BrowserWindow.#focar(this)
  }
  blur() {
    if (this.isFocused()) BrowserWindow.#focar(undefined)
  }

  /** The user drags the window by its page, and drops it where it is. */
  arrastar(lugar: Electron.Point | undefined) {
    if (this.anotado['setIgnoreMouseEvents']?.[0]) return
    if (lugar) this.setBounds(lugar)
    else this.emit('moved')
  }
  /** The user drags the window's right edge to this width, as far as the window lets them. */
  esticar(largura: number) {
    if (!this.anotado['setResizable']?.[0]) return
    const { minWidth = 0, maxWidth = largura } = this.opcoes
    this.setBounds({ width: Math.min(maxWidth, Math.max(minWidth, largura)) })
    this.emit('resized')
  }
  setResizable(ligar: boolean) {
    this.anotar('setResizable', ligar)
  }
  setAlwaysOnTop(...args: Parameters<Electron.BrowserWindow['setAlwaysOnTop']>) {
    this.anotar('setAlwaysOnTop', ...args)
  }
  moveTop() {
    this.anotar('moveTop')
  }
  setVisibleOnAllWorkspaces(...args: Parameters<Electron.BrowserWindow['setVisibleOnAllWorkspaces']>) {
    this.anotar('setVisibleOnAllWorkspaces', ...args)
  }
  setIgnoreMouseEvents(ignorar: boolean) {
    this.anotar('setIgnoreMouseEvents', ignorar)
  }
  setContentProtection(ligar: boolean) {
    this.anotar('setContentProtection', ligar)
  }
  setIcon(icone: unknown) {
    this.anotar('setIcon', icone)
  }
  setTitleBarOverlay(cores: Electron.TitleBarOverlayOptions) {
    this.anotar('setTitleBarOverlay', cores)
  }

  /** Tells the listeners of 'close'; true if none of them prevented it. */
  podeFechar() {
    const evento = evitavel()
    this.emit('close', evento)
    return !evento.defaultPrevented
  }
  close() {
    if (this.podeFechar()) this.destroy()
  }
  destroy() {
    this.#sumir()
    this.aberta.then(() => motor.chromium.navegador.send('Target.closeTarget', { targetId: this.alvo })).catch(() => {})
  }
  isDestroyed() {
    return !abertas.has(this)
  }
  #sumir() {
    if (!abertas.delete(this)) return
    this.blur()
    this.emit('closed')
    if (!abertas.size && !app.emit('window-all-closed')) app.quit()
  }

  /** The first load has painted the page. */
  pintada() {
    if (this.#pintada || this.webContents.getURL() === 'about:blank') return
    this.#pintada = true
    this.emit('ready-to-show')
  }
  /** What the page itself sees of its window. */
  mudou({ limites, visivel, comFoco }: { limites: Electron.Rectangle; visivel: boolean; comFoco?: boolean }) {
    if (comFoco && this.opcoes.focusable !== false) BrowserWindow.#focar(this)
    if (comFoco === false) this.blur()
    const { width, height } = this.#limites
    // A window without a frame is where the app put it; its page hears of that later.
    if (!visivel || !limites.width || this.opcoes.frame === false) return
    this.#limites = limites
    if (limites.width !== width || limites.height !== height) this.emit('resize')
  }
}

ipcMain.handle('casca:acabar', ({ sender }) => BrowserWindow.fromWebContents(sender)?.destroy())

/**
 * A page that one of ours opens (a link for a new window) never stays: its address went to the app. It begins first, and
 * ends once `open` has returned to the script that called it: else that script may wait for ever.
 */
export function fecharFilhas() {
  const { chromium } = motor
  chromium.navegador.on('Target.attachedToTarget', async ({ sessionId, targetInfo }) => {
    const mae = BrowserWindow.getAllWindows().find(({ alvo }) => alvo && alvo === targetInfo.openerId)
    if (!mae) return
    await chromium
      .sessao(sessionId)
      .send('Runtime.runIfWaitingForDebugger')
      .catch(() => {})
    await mae.webContents.emRepouso()
    chromium.navegador.send('Target.closeTarget', { targetId: targetInfo.targetId }).catch(() => {})
  })
}
app.once('ready', fecharFilhas)
