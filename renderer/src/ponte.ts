import type { MurelApp } from '#comum/ponte/index.ts'

declare global {
  interface Window {
    readonly murelApp: MurelApp
  }
}

/** The only way from a page to the machine. */
export const { murelApp } = window
