import { join } from 'node:path'
import type { WebPreferences } from 'electron'

/** How every page of the program runs: in the sandbox, with the bridge as its only way out. */
export const comPonte: WebPreferences = {
  preload: join(import.meta.dirname, '../preload/preload.cjs'),
  sandbox: true,
  contextIsolation: true,
  nodeIntegration: false,
  // Calls, shared screens and what is drawn over games keep their pace while a game has the focus.
  backgroundThrottling: false,
}
