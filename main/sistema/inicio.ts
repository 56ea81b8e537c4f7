import { app } from 'electron'
import { instaladoNoWindows } from './ambiente.ts'

const OCULTO = '--oculto'

/** Started by Windows at login: everything runs, and no window shows until it is asked for. */
export const abreOculto = (): boolean => process.argv.includes(OCULTO)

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
