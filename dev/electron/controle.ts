import type { Dados } from './cdp.ts'

/** Tests that started this process run functions in it: `main(({ app }) => app.getVersion())`. */
export function atender(abrirCasca: () => Promise<object>): void {
  process.on('message', async ({ id, fonte, args }: Dados) => {
    const casca = await abrirCasca()
    try {
      // biome-ignore lint/security/noGlobalEval: running the tests' own functions is what this is for
      const valor = await globalThis.eval(`(${fonte})`)(casca, ...args)
      process.send?.({ id, valor })
    } catch (erro) {
      process.send?.({ id, erro: String((erro as Error).stack) })
    }
  })
  // Tests that are killed would leave the app behind, playing on.
  process.once('disconnect', () => process.exit())
  process.channel?.unref()
}
