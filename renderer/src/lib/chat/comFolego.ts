import { umaPorVez } from '../estado/gatilhos.ts'

const FOLEGO_MS = 200

/**
 * A read that runs at once when asked, one at a time, and takes a breath before the next: in a flood of messages they
 * come in handfuls, and the page has time left for what the user types.
 */
export const comFolego = (ler: () => Promise<void>) =>
  umaPorVez(async () => {
    await ler()
    await new Promise((pronto) => setTimeout(pronto, FOLEGO_MS))
  })
