import { existsSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { app } from 'electron'
import { pastaDeDados } from '../dados/pasta.ts'
import { instaladoNoWindows } from './ambiente.ts'

const OCULTO = '--oculto'
/** All that an installer says to the program when it starts it again. */
const ATUALIZADO = '--updated'
const NOTA = join(pastaDeDados, 'reabrir-oculto')

let oculto: boolean | undefined

/** Started by Windows at login: everything runs, and no window shows until it is asked for. */
export function abreOculto(): boolean {
  if (oculto === undefined) {
    oculto = process.argv.includes(OCULTO) || (process.argv.includes(ATUALIZADO) && existsSync(NOTA))
    rmSync(NOTA, { force: true })
  }
  return oculto
}

/** The next start stays hidden too, if it is the installer's. */
export const reabrirOculto = (): void => writeFileSync(NOTA, '')

const item = () => ({ path: process.execPath, args: [OCULTO] })

export function lerInicioComWindows(): { disponivel: boolean; ligado: boolean } {
  if (!instaladoNoWindows()) return { disponivel: false, ligado: false }
  const { executableWillLaunchAtLogin, openAtLogin } = app.getLoginItemSettings(item())
  return { disponivel: true, ligado: executableWillLaunchAtLogin ?? openAtLogin }
}

export function gravarInicioComWindows(ligado: boolean): ReturnType<typeof lerInicioComWindows> {
  if (instaladoNoWindows()) app.setLoginItemSettings({ ...item(), openAtLogin: ligado, enabled: ligado })
  return lerInicioComWindows()
}
