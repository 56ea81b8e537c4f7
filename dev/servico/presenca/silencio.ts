/** After this long without a heartbeat somebody is gone. The app sends one every 20 s: two may get lost. */
export const SILENCIO_MS = 50_000
