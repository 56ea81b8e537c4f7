import { definirStore, type Escopo } from '../estado/escopo.ts'

/** The newest notice that something changed in one of the user's servers. It owns the stream that tells them, for the whole session. */
const useAvisos = definirStore({ t: '' }, ({ set, escopo }) => {
  let caiu = false
  const parar = escopo.api.subscribeChannels(
    // Each connection begins with a "ready". The first opens beside the first loads; by any other, changes may have been missed.
    ({ t }) => (t !== 'ready' || caiu) && set({ t }),
    (estado) => {
      caiu ||= estado === 'reconnecting'
    },
  )
  escopo.aoFim(parar)
  return {}
})

/** `catalog` is channels, roles, members, and the list of servers itself. */
export type Assunto = 'catalog' | 'eventos' | 'torneios'

/** Calls back whenever the subject may have changed, in whichever server; answers what stops it. */
export const ouvirComunidade = ({ store }: Escopo, assunto: Assunto, fazer: () => void): (() => void) =>
  store(useAvisos).subscribe(({ t }) => (t === 'ready' || t === `${assunto}:changed`) && fazer())
