import { textoDaFalha } from '#comum/ponte/falha.ts'
import { definirStore, type Escopo, type Ler } from '../estado/escopo.ts'

const sempre = (_: Ler): boolean => true

/** The two banners over the centre that anybody may speak through; a click clears each. */
export const useFaixas = definirStore(
  { error: null as string | null, voiceNotice: '', enquanto: sempre },
  ({ set }) => ({
    setError: (error: string | null) => set({ error }),
    /** Shows a failure in the error banner: `.catch(falhou)`. */
    falhou: (falha: unknown) => set({ error: textoDaFalha(falha) }),
    /** Takes a failure back that has been mended, if the banner still tells of it. */
    retirar: (falha: string) => set(({ error }) => ({ error: error === falha ? null : error })),
    /** `enquanto` says whether the notice still holds: it goes by itself once it doesn't. */
    setVoiceNotice: (voiceNotice: string, enquanto = sempre) => set({ voiceNotice, enquanto }),
  }),
)

export function retirarAvisoVencido({ ler, observar }: Escopo): void {
  observar(
    (ler) => ler(useFaixas).enquanto(ler),
    (vale) => vale || ler(useFaixas).setVoiceNotice(''),
  )
}
