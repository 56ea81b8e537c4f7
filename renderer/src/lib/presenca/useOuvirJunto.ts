import { useCallback, useEffect, useRef, useState } from 'react'
import type { Api } from '../api/index.ts'
import type { Membro } from './membros.ts'
import { seguir } from './ouvirJunto.ts'

const RECARREGAR_MS = 3000

interface Entradas {
  api: Api
  membros: readonly Membro[]
  /** Asks for fresh presence while somebody is followed. */
  recarregar?: () => void
}

/** Listening together: whom the user follows, and why it ended when there is something to do about it. */
export function useOuvirJunto({ api, membros, recarregar }: Entradas) {
  const [alvo, setAlvo] = useState<string | null>(null)
  const [erro, setErro] = useState<string | null>(null)
  const atuais = useRef({ membros, recarregar })
  useEffect(() => {
    atuais.current = { membros, recarregar }
  })

  useEffect(() => {
    if (!alvo) return
    const pedir = () => atuais.current.recarregar?.()
    pedir()
    const relogio = setInterval(pedir, RECARREGAR_MS)
    const parar = seguir({
      api,
      anfitriao: () => atuais.current.membros.find(({ name }) => name === alvo),
      onFim: (motivo) => {
        setAlvo(null)
        setErro(motivo)
      },
    })
    return () => {
      clearInterval(relogio)
      parar()
    }
  }, [alvo, api])

  const iniciar = useCallback((nome: string) => {
    setErro(null)
    setAlvo(nome)
  }, [])
  const parar = useCallback(() => {
    setErro(null)
    setAlvo(null)
  }, [])
  return { alvo, erro, iniciar, parar }
}
