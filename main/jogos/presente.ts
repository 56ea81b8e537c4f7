import { powerMonitor } from 'electron'

const OCIOSO_MAX_S = 300

/** Somebody touched the keyboard or the mouse lately. */
export const estaNoPc = (): boolean => powerMonitor.getSystemIdleTime() < OCIOSO_MAX_S
