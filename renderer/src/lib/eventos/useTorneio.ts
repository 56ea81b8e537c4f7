import { createContext, use, useEffect, useMemo, useRef, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { Placar, Torneio } from '#comum/tipos/torneios.ts'
import type { Api } from '../api/index.ts'
import { useEscopo } from '../estado/escopo.ts'
import { juntos, umaPorVez } from '../estado/gatilhos.ts'
import { ouvirComunidade } from '../servidores/useAvisos.ts'
import type { TimesPorId } from './torneio.ts'

const PACIENCIA_MS = 300

/** Each shows the tournament that it is answered with; a failure goes back to the caller. */
function criarAcoes(api: Api, server: string, id: string, mostrar: (resposta: { torneio: Torneio }) => void) {
  return {
    criarTime: (nome: string) => api.criarTime(server, id, nome).then(mostrar),
    chamar: (time: string, conta: string) => api.chamarParaTime(server, id, time, conta).then(mostrar),
    tirar: (time: string, conta: string) => api.tirarDoTime(server, id, time, conta).then(mostrar),
    checkin: () => api.checkinTorneio(server, id).then(mostrar),
    reportar: (partida: string, placar: Placar) => api.reportarPartida(server, id, partida, placar).then(mostrar),
    confirmar: (partida: string) => api.confirmarPartida(server, id, partida).then(mostrar),
    contestar: (partida: string) => api.contestarPartida(server, id, partida).then(mostrar),
    iniciar: (opcoes: { soComCheckin?: false }) => api.iniciarTorneio(server, id, opcoes).then(mostrar),
    cancelar: () => api.cancelarTorneio(server, id),
  }
}

interface TorneioAberto {
  t: Torneio
  times: TimesPorId
  acao: ReturnType<typeof criarAcoes>
}

/** One tournament, kept current while it is shown; none with an empty id. */
export function useCargaDoTorneio(server: string, id: string) {
  const escopo = useEscopo()
  const { api } = escopo
  const [t, setTorneio] = useState<Torneio>()
  const [falha, setFalha] = useState('')
  const atual = useRef('')
  const [demorou, setDemorou] = useState(false)

  const { acao, recarregar } = useMemo(() => {
    function mostrar({ torneio }: { torneio: Torneio }) {
      if (atual.current !== id) return
      setTorneio(torneio)
      setFalha('')
    }
    const falhar = (erro: unknown) => atual.current === id && setFalha(textoDaFalha(erro))
    return {
      acao: criarAcoes(api, server, id, mostrar),
      recarregar: umaPorVez(() => api.torneio(server, id).then(mostrar, falhar)),
    }
  }, [api, server, id])

  useEffect(() => {
    if (!id) return
    atual.current = id
    recarregar()
    const espera = setTimeout(setDemorou, PACIENCIA_MS, true)
    return juntos(ouvirComunidade(escopo, 'torneios', recarregar), () => {
      clearTimeout(espera)
      atual.current = ''
      setTorneio(undefined)
      setFalha('')
      setDemorou(false)
    })
  }, [escopo, id, recarregar])

  const aberto = useMemo(
    (): TorneioAberto | undefined => t && { t, times: new Map(t.times.map((time) => [time.id, time])), acao },
    [t, acao],
  )
  return {
    aberto,
    falha,
    recarregar,
    /** There is something to show. A quick answer is waited for, so that no empty screen flashes before it. */
    visivel: Boolean(id && (t || falha || demorou)),
  }
}

export type CargaDoTorneio = ReturnType<typeof useCargaDoTorneio>

export const TorneioContext = createContext<TorneioAberto | null>(null)

export function useTorneio(): TorneioAberto {
  const aberto = use(TorneioContext)
  if (!aberto) throw new Error('Esta peça só funciona dentro de um campeonato.')
  return aberto
}
