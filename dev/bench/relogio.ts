import type { Page } from 'playwright-core'

/**
 * What the page's `performance.now()` says at this moment, without a trip to it; good until it loads another document.
 * Two processes' `timeOrigin` come from the wall clock, and can be milliseconds apart.
 */
export async function relogioDe(pagina: Page): Promise<() => number> {
  const devtools = await pagina.context().newCDPSession(pagina)
  await devtools.send('Performance.enable')
  const { metrics } = await devtools.send('Performance.getMetrics')
  await devtools.detach()
  const origem = 1000 * (metrics.find(({ name }) => name === 'NavigationStart')?.value ?? Number.NaN)
  return () => Number(process.hrtime.bigint()) / 1e6 - origem
}
