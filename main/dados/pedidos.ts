import { app } from 'electron'
import { ehRegistro } from '#comum/json.ts'
import { ponte } from '#comum/ponte/index.ts'
import { handleTrusted } from '../ponte/portao.ts'
import { preserveGamePreferences } from './ajustes.ts'
import { anotarConfig, configInteira, gravarDevido, loadConfig } from './config.ts'

export function registrarConfig(): void {
  handleTrusted(ponte.loadConfig, async () => {
    // The key that Counter-Strike posts with is no page's business.
    const { cs2GsiToken: _, ...registro } = await configInteira()
    return registro
  })
  handleTrusted(ponte.saveConfig, (registro) => {
    if (!ehRegistro(registro)) throw new Error('Configuração inválida.')
    return anotarConfig(preserveGamePreferences(registro, loadConfig()))
  })
  // The last windows are closed by now, and an update that waits for the end hasn't begun.
  app.on('will-quit', () => {
    try {
      gravarDevido()
    } catch (erro) {
      console.error('[murel] configuração não gravada:', erro)
    }
  })
}
