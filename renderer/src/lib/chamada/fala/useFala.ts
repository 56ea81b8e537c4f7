import { type RefCallback, useCallback } from 'react'
import { definirStore, useEscopo } from '../../estado/escopo.ts'
import { juntos } from '../../estado/gatilhos.ts'
import { aCadaSala, naSala } from '../sala.ts'
import { obterMedidorLocal } from './medidor.ts'

type Contas = ReadonlySet<string>

export interface Fala {
  /** Who speaks, as the media server says. */
  quemFala: Contas
  /** Whether the user speaks, as their own meter says. */
  euFalando: boolean
  /** Both together: the server decides for the others, the meter for the user. */
  falando: Contas
}

const VAZIO: Contas = new Set()
const SILENCIO: Fala = { quemFala: VAZIO, euFalando: false, falando: VAZIO }

export const mesmos = (a: Contas, b: Contas): boolean => a.size === b.size && [...a].every((conta) => b.has(conta))

const seMudou = (antes: Contas, agora: Contas) => (mesmos(antes, agora) ? antes : agora)

/** Who speaks in the call. A set stays the same object until its members change. */
export const useFala = definirStore(SILENCIO, ({ set, get, escopo }) => {
  aCadaSala(escopo, (room) => {
    function juntar(quemFala: Contas, euFalando: boolean) {
      const antes = get()
      if (quemFala === antes.quemFala && euFalando === antes.euFalando) return
      const falando = new Set(quemFala)
      falando[euFalando ? 'add' : 'delete'](room.localParticipant.identity)
      set({ quemFala, euFalando, falando: seMudou(antes.falando, falando) })
    }

    function doServidor() {
      // The client goes on counting whoever left while speaking.
      const presentes = room.activeSpeakers.filter((p) => p.isLocal || room.remoteParticipants.get(p.identity) === p)
      const contas = new Set(presentes.map(({ identity }) => identity).filter(Boolean))
      juntar(seMudou(get().quemFala, contas), get().euFalando)
    }

    doServidor()
    return juntos(
      naSala(room, ['activeSpeakersChanged', 'participantDisconnected'], doServidor),
      obterMedidorLocal(room).assinar((euFalando) => juntar(get().quemFala, euFalando)),
      () => set(SILENCIO),
    )
  })
  return {}
})

export const useQuemFala = (): Contas => useFala((f) => f.quemFala)
export const useEuFalando = (): boolean => useFala((f) => f.euFalando)
export const useFalando = (): Contas => useFala((f) => f.falando)

const estaFalando = ({ falando }: Fala, conta: string) => falando.has(conta)

/** A `ref` whose element carries `data-speaking` while this person speaks. Nothing is drawn again for it. */
export function useAnelDeFala(conta: string, acende = estaFalando): RefCallback<Element> {
  const fala = useEscopo().store(useFala)
  return useCallback(
    (elemento) => {
      const marcar = (agora: Fala) => elemento?.toggleAttribute('data-speaking', acende(agora, conta))
      marcar(fala.getState())
      return fala.subscribe(marcar)
    },
    [fala, conta, acende],
  )
}
