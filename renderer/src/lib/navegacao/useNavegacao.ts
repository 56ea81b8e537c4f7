import { definirStore } from '../estado/escopo.ts'
import { guardado } from '../pagina/guardado.ts'
import { ESTREITA_PX } from '../pagina/useNarrow.ts'
import { INICIO, type Navegacao, PASSOS } from './navegacao.ts'
import { usePresas } from './presas.ts'

type Acoes = {
  [K in keyof typeof PASSOS]: (typeof PASSOS)[K] extends (de: Navegacao, ...args: infer A) => unknown
    ? (...args: A) => void
    : never
}

const chatNaChamada = guardado('murel:chatNaChamada')

/** Where the user is, with an action for each of `PASSOS`. */
export const useNavegacao = definirStore(INICIO, ({ set, escopo }) => {
  const estreita = matchMedia(`(max-width: ${ESTREITA_PX}px)`)
  estreita.addEventListener('change', () => set({ showMembers: !estreita.matches }), { signal: escopo.fim })
  set({ showMembers: !estreita.matches, chatNaChamada: chatNaChamada.ler() !== '0' })

  const acoes = Object.entries(PASSOS).map(([nome, passo]) => [
    nome,
    (...args: unknown[]) =>
      set((de) => ({
        ...Reflect.apply(passo, undefined, [de, ...args]),
        // A call's notice and the corner player float above the settings, and lead out of them.
        ...(usePresas.getState() && { settingsOpen: de.settingsOpen, settingsTab: de.settingsTab }),
      })),
  ])
  return {
    ...(Object.fromEntries(acoes) as Acoes),
    alternarChat: () =>
      set(({ chatNaChamada: antes }) => {
        chatNaChamada.gravar(antes ? '0' : '1')
        return { chatNaChamada: !antes }
      }),
  }
})
