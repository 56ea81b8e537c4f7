// Compile-time only: what the stand-in offers fits Electron's own types. ('on' and 'once' can't be picked: their
// overloads return the whole class.)
import type * as Electron from 'electron'
import type * as casca from './index.ts'

type Cabe<Nosso extends Deles, Deles> = Nosso

export type Conferido = [
  Cabe<
    typeof casca.app,
    Pick<
      typeof Electron.app,
      | 'whenReady'
      | 'isReady'
      | 'getPath'
      | 'setPath'
      | 'getAppPath'
      | 'getName'
      | 'getVersion'
      | 'getLocale'
      | 'setAppUserModelId'
      | 'getGPUInfo'
      | 'getAppMetrics'
      | 'getGPUFeatureStatus'
      | 'getLoginItemSettings'
      | 'setLoginItemSettings'
      | 'requestSingleInstanceLock'
      | 'isPackaged'
      | 'userAgentFallback'
      | 'quit'
      | 'exit'
    >
  >,
  Cabe<
    typeof casca.app.commandLine,
    Pick<Electron.CommandLine, 'appendSwitch' | 'hasSwitch' | 'getSwitchValue' | 'removeSwitch'>
  >,
  Cabe<typeof casca.ipcMain, Pick<Electron.IpcMain, 'handle' | 'removeHandler'>>,
  Cabe<
    casca.BrowserWindow,
    Pick<
      Electron.BrowserWindow,
      | 'id'
      | 'loadURL'
      | 'getBounds'
      | 'setBounds'
      | 'getMediaSourceId'
      | 'getTitle'
      | 'show'
      | 'showInactive'
      | 'hide'
      | 'focus'
      | 'blur'
      | 'close'
      | 'destroy'
      | 'minimize'
      | 'maximize'
      | 'unmaximize'
      | 'restore'
      | 'setFullScreen'
      | 'isFullScreen'
      | 'isVisible'
      | 'isFocused'
      | 'isMinimized'
      | 'isMaximized'
      | 'isDestroyed'
      | 'setTitleBarOverlay'
      | 'setAlwaysOnTop'
      | 'moveTop'
      | 'setVisibleOnAllWorkspaces'
      | 'setIgnoreMouseEvents'
      | 'setContentProtection'
      | 'setResizable'
    >
  >,
  Cabe<
    casca.BrowserWindow['webContents'],
    Pick<
      Electron.WebContents,
      | 'id'
      | 'send'
      | 'getURL'
      | 'loadURL'
      | 'executeJavaScript'
      | 'isDestroyed'
      | 'openDevTools'
      | 'isDevToolsOpened'
      | 'reload'
      | 'setZoomMode'
      | 'setZoomFactor'
      | 'getZoomFactor'
    >
  >,
  Cabe<
    typeof casca.session.defaultSession,
    Pick<
      Electron.Session,
      'setPermissionRequestHandler' | 'setPermissionCheckHandler' | 'setDisplayMediaRequestHandler' | 'fetch'
    >
  >,
  Cabe<typeof casca.shell, Pick<Electron.Shell, 'openExternal' | 'readShortcutLink'>>,
  Cabe<typeof casca.clipboard, Pick<Electron.Clipboard, 'clear' | 'readText' | 'writeText'>>,
  Cabe<
    typeof casca.safeStorage,
    Pick<
      Electron.SafeStorage,
      'isEncryptionAvailable' | 'getSelectedStorageBackend' | 'encryptString' | 'decryptString'
    >
  >,
  Cabe<typeof casca.powerMonitor, Pick<Electron.PowerMonitor, 'getSystemIdleTime' | 'isOnBatteryPower'>>,
  Cabe<
    ReturnType<typeof casca.nativeImage.createEmpty>,
    Pick<Electron.NativeImage, 'isEmpty' | 'getSize' | 'toBitmap' | 'toPNG' | 'toJPEG' | 'toDataURL'>
  >,
  Cabe<
    Awaited<ReturnType<typeof casca.desktopCapturer.getSources>>[number],
    Pick<Electron.DesktopCapturerSource, 'id' | 'name' | 'display_id'>
  >,
  Cabe<
    ReturnType<typeof casca.screen.getAllDisplays>[number],
    Pick<Electron.Display, 'id' | 'bounds' | 'size' | 'scaleFactor' | 'displayFrequency'>
  >,
  Cabe<
    typeof casca.screen,
    Pick<Electron.Screen, 'getAllDisplays' | 'getPrimaryDisplay' | 'getDisplayMatching' | 'screenToDipRect'>
  >,
  Cabe<typeof casca.dialog, Pick<Electron.Dialog, 'showErrorBox'>>,
  Cabe<ReturnType<typeof casca.net.request>, Pick<Electron.ClientRequest, 'abort'>>,
  Cabe<casca.Tray, Pick<Electron.Tray, 'setToolTip' | 'displayBalloon' | 'destroy' | 'isDestroyed'>>,
]
