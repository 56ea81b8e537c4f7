import { useCallback, useEffect, useRef, useState } from 'react'
import type { PartidaLeetify, PerfilLeetify } from '#comum/cs2/leetify.ts'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { useApi } from '../../estado/escopo.ts'

type Aba = 'partida' | 'perfil'

interface Leetify {
  dados?: PerfilLeetify
  partida: PartidaLeetify | null
  aba: Aba
  erro: string
  /** Until the profile and its newest match have both answered. */
  carregando: boolean
  /** The user has picked a tab or a match. */
  escolheu: boolean
}

const INICIO: Leetify = { partida: null, aba: 'partida', erro: '', carregando: true, escolheu: false }

/** The user's career and the open match, which at first is the newest. Only the latest request for a match counts. */
export function useLeetify() {
  const api = useApi()
  const [estado, setEstado] = useState(INICIO)
  const ultimo = useRef(0)
  const mudar = useCallback((mudanca: Partial<Leetify>) => setEstado((antes) => ({ ...antes, ...mudanca })), [])

  const buscar = useCallback(
    async (id: string) => {
      const este = ++ultimo.current
      const resultado = await api.cs2Partida(id).then(
        ({ partida }) => (partida ? { partida } : { erro: 'Não consegui carregar essa partida.' }),
        (falha) => ({ erro: textoDaFalha(falha) }),
      )
      if (este === ultimo.current) mudar({ ...resultado, carregando: false })
    },
    [api, mudar],
  )

  useEffect(() => {
    let aberta = true
    api.cs2Perfil().then(
      (dados) => {
        if (!aberta) return
        const recente = dados.perfil?.recent_matches[0]
        if (recente) buscar(recente.id)
        else mudar(dados.vinculada ? { carregando: false, aba: 'perfil' } : { carregando: false })
        mudar({ dados })
      },
      (falha) => aberta && mudar({ erro: textoDaFalha(falha), carregando: false }),
    )
    return () => {
      aberta = false
    }
  }, [api, buscar, mudar])

  return {
    ...estado,
    escolherAba: (aba: Aba) => mudar({ aba, escolheu: true }),
    abrirPartida(id: string) {
      mudar({ aba: 'partida', partida: null, erro: '', escolheu: true })
      buscar(id)
    },
  }
}
