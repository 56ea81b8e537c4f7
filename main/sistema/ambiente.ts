import { join } from 'node:path'
import { app } from 'electron'

/** Runs from its installed package on Windows, where shortcuts and a login item exist. */
export const instaladoNoWindows = (): boolean => process.platform === 'win32' && app.isPackaged

/** Files that ship beside the program. */
export const recurso = (...partes: string[]): string =>
  app.isPackaged ? join(process.resourcesPath, ...partes) : join(app.getAppPath(), 'resources', ...partes)

/** Helper scripts and native parts, which the package keeps unpacked. */
export const nativo = (...partes: string[]): string =>
  app.isPackaged
    ? join(process.resourcesPath, 'app.asar.unpacked', 'native', ...partes)
    : join(app.getAppPath(), 'native', ...partes)
