import * as electron from 'electron'

const WIDEVINE = 'oimompecagnajdejgnnjijobebaeigek'
const ESPERA_MS = 20_000

/** The updater of protected-media components, in the builds of the shell that have one. */
interface Componentes {
  whenReady(): Promise<unknown>
  status(): Record<string, { version?: string } | undefined>
}

/** Waits for the protected-media component, which some music players need. The app opens without it too. */
export async function prepararCdm(
  componentes = (electron as unknown as { components?: Componentes }).components,
): Promise<void> {
  let relogio: NodeJS.Timeout | undefined
  try {
    if (!componentes) throw new Error('este programa não traz o atualizador de componentes')
    const demora = new Promise<never>((_, recusar) => {
      relogio = setTimeout(() => recusar(new Error('demorou demais')), ESPERA_MS)
    })
    await Promise.race([componentes.whenReady(), demora])
    const versao = componentes.status()[WIDEVINE]?.version
    console.log(versao ? `[murel] Widevine pronto (CDM ${versao})` : '[murel] Widevine pronto')
  } catch (erro) {
    console.warn('[murel] Widevine indisponível:', (erro as Error).message, '— Spotify ficará de fora')
  } finally {
    clearTimeout(relogio)
  }
}
