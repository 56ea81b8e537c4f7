import { textoDaFalha } from '#comum/ponte/falha.ts'
import { definirStore } from '../estado/escopo.ts'

/** The two banners over the centre that anybody may speak through; a click clears each. */
export const useFaixas = definirStore({ error: null as string | null, voiceNotice: '' }, ({ set }) => ({
  setError: (error: string | null) => set({ error }),
  /** Shows a failure in the error banner: `.catch(falhou)`. */
  falhou: (falha: unknown) => set({ error: textoDaFalha(falha) }),
  setVoiceNotice: (voiceNotice: string) => set({ voiceNotice }),
}))
