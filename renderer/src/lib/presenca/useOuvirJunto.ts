import { definirStore } from '../estado/escopo.ts'
import { juntos, repetir } from '../estado/gatilhos.ts'
import { seguir } from './ouvirJunto.ts'
import { atualizarPresenca, useMembros } from './useMembros.ts'

const RECARREGAR_MS = 3000

/** Listening together: whom the user follows, and why it ended when there is something to do about it. */
export const useOuvirJunto = definirStore(
  { alvo: null as string | null, erro: null as string | null },
  ({ set, get, escopo }) => {
    let largar: (() => void) | undefined

    function encerrar(erro: string | null) {
      largar?.()
      largar = undefined
      set({ alvo: null, erro })
    }
    const parar = () => encerrar(null)

    function iniciar(alvo: string) {
      largar?.()
      set({ alvo, erro: null })
      atualizarPresenca()
      largar = juntos(
        repetir(atualizarPresenca, RECARREGAR_MS),
        seguir({ api: escopo.api, anfitriao: () => escopo.ler(useMembros).porConta.get(alvo), onFim: encerrar }),
      )
      // Following somebody who has just gone ends before it began.
      if (!get().alvo) largar()
    }

    escopo.aoFim(parar)
    return { iniciar, parar, alternar: (nome: string) => (get().alvo === nome ? parar() : iniciar(nome)) }
  },
)
